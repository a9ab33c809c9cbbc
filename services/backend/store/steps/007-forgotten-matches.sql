-- Only a player's last match is ever asked for again.
delete from match where open = 0 and id not in (select match from match_player where id in (select max(id) from match_player group by account));
create index if not exists match_player_match on match_player (match);
