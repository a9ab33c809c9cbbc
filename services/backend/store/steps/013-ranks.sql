-- The chips rating is what lies in the purses, without exception.
update score set value = (
    select case when amount > 2147483647 then 2147483647 else amount end from balance
    where balance.account = score.account and currency = 'ch')
where name = 'MonthlyChips' and version = (select max(version) from score where name in ('MonthlyGamesPlayed', 'Stardust', 'GoldSpent'))
and exists (select 1 from balance where balance.account = score.account and currency = 'ch');

-- Nobody asks any more where players sit and who gave them chips, and rivals are counted in all leagues together.
delete from player_data where store = 2 and key in ('Home', 'ChipsGivenAway', 'LeagueRivals');
