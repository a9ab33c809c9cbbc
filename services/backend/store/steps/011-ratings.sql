-- Of those who have as much, who came to it first stands before the others. What was there already came before all that follows.
alter table score add column reached integer not null default 0;
drop index score_order;
create index score_order on score (name, version, value desc, reached, account);

-- The chips rating follows every purse. Until now it knew what was there after somebody's last match.
update score set value = (
    select case when amount > 2147483647 then 2147483647 else amount end from balance
    where balance.account = score.account and currency = 'ch')
where name = 'MonthlyChips' and version = (select max(version) from score where name in ('MonthlyGamesPlayed', 'Stardust', 'GoldSpent'))
and exists (select 1 from balance where balance.account = score.account and currency = 'ch');

-- Whom somebody met in his leagues was kept by days. Now it's by weeks.
delete from player_data where store = 2 and key = 'LeagueRivals';
