-- Codes live for minutes only, so they needn't be carried over.
drop table if exists sign_in_code;
create table sign_in_code (hash blob primary key, platform_user text not null, expires integer not null) strict;
create index identity_account on identity (account);
create index ticket_account on ticket (account);
create index ticket_expires on ticket (expires);

-- What a player was answered, for the case that the answer got lost.
create table answer (
    account text references account on delete cascade, request text, body text not null, time integer not null,
    primary key (account, request)) strict;
create index answer_time on answer (time);

-- Every change of a balance. The sum of a player's changes is what he has.
create table balance_change (
    id integer primary key, account text not null references account on delete cascade, currency text not null,
    change integer not null, balance integer not null, reason text not null, request text, time integer not null) strict;
create index balance_change_account on balance_change (account, currency, id);
insert into balance_change (account, currency, change, balance, reason, time)
    select account, currency, amount, amount, 'carried over', 0 from balance;

alter table item add column received integer not null default 0;
create table item_change (
    id integer primary key, account text not null references account on delete cascade, item text not null,
    change integer not null, reason text not null, request text, time integer not null) strict;
create index item_change_account on item_change (account, id);

-- Work that nobody asks for.
create table due (kind text, key text, time integer not null, primary key (kind, key)) strict;
create index due_time on due (time);

create table sign_up (address text not null, time integer not null) strict;
create index sign_up_address on sign_up (address, time);
create index sign_up_time on sign_up (time);

-- When a damaged store was replaced, and by a copy of which time.
create table mishap (time integer not null, copied integer) strict;
alter table account add column seen integer not null default 0;

create index statistic_order on statistic (name, value desc, account);
