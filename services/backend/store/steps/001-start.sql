create table if not exists account (
    id text primary key, entity text not null unique, name text, avatar text, language text,
    session blob, data_version integer not null default 0, created integer not null) strict;
create table if not exists identity (
    kind text, key text, account text not null references account on delete cascade, primary key (kind, key)) strict;
create table if not exists ticket (
    hash blob primary key, account text not null references account on delete cascade, expires integer not null) strict;
create table if not exists player_data (
    account text references account on delete cascade, store integer, key text, value text not null, public integer not null,
    primary key (account, store, key)) strict;
create table if not exists statistic (
    account text references account on delete cascade, name text, value integer not null, primary key (account, name)) strict;
create table if not exists balance (
    account text references account on delete cascade, currency text, amount integer not null check (amount >= 0),
    primary key (account, currency)) strict;
create table if not exists item (
    id text primary key, account text not null references account on delete cascade, item text not null,
    uses integer check (uses > 0), expires integer) strict;
create index if not exists item_account on item (account);
create table if not exists event (
    id integer primary key, account text not null references account on delete cascade, name text not null, body text not null,
    time integer not null) strict;
create index if not exists event_account on event (account);
create table if not exists file (
    id integer primary key, account text not null references account on delete cascade, name text not null, content blob not null,
    time integer not null) strict;
create index if not exists file_account on file (account);
