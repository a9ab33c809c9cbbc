create table if not exists match (id text primary key, entry text not null, open integer not null) strict;
create index if not exists match_open on match (open) where open = 1;
create table if not exists match_player (
    id integer primary key, account text not null references account on delete cascade,
    match text not null references match on delete cascade) strict;
create index if not exists match_player_account on match_player (account);
alter table match add column server text not null default '';
