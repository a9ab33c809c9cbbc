-- Who has redeemed which code. A code for one player only has no account here, so that nobody can redeem it after him.
create table redeemed (
    code text, account text, player text not null, time integer not null, primary key (code, account)) strict;

-- Statistics that begin anew each day or month keep what was reached before, so that the best can be rewarded.
create table score (
    name text, version integer, account text references account on delete cascade, value integer not null,
    primary key (name, version, account)) strict;
create index score_order on score (name, version, value desc, account);
create index score_account on score (account, name, version);
insert into score (name, version, account, value) select name, 0, account, value from statistic;
drop table statistic;
