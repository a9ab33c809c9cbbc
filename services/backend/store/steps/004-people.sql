-- Some identities open an account for a while only, such as the code for another device.
alter table identity add column expires integer;
create index identity_expires on identity (expires);

-- From both sides.
create table friend (
    account text references account on delete cascade, friend text references account on delete cascade,
    since integer not null, primary key (account, friend)) strict;
create index friend_friend on friend (friend);
create table friend_request (
    account text references account on delete cascade, sender text references account on delete cascade,
    time integer not null, primary key (account, sender)) strict;
create index friend_request_sender on friend_request (sender);
create table invitation (
    account text references account on delete cascade, sender text references account on delete cascade,
    room text not null, expires integer not null, primary key (account, sender)) strict;
create index invitation_sender on invitation (sender);
create index invitation_expires on invitation (expires);

create table letter (
    id text primary key, account text not null references account on delete cascade, sender text references account on delete cascade,
    content text not null, is_read integer not null, expires integer not null) strict;
create index letter_account on letter (account, expires);
create index letter_sender on letter (sender);
create index letter_expires on letter (expires);

create table report (
    id integer primary key, account text not null references account on delete cascade, kind text not null, message text not null,
    time integer not null) strict;
create index report_account on report (account, id);
