-- What players make, boards for instance. Its maker sees the draft, everybody else what was published last.
create table creation (
    number integer primary key, id text not null unique, account text not null references account on delete cascade,
    draft text not null, published text, created integer not null, modified integer not null) strict;
create index creation_account on creation (account, number);

-- A file that no creation names yet has just been handed in.
create table creation_file (
    address text primary key, account text not null references account on delete cascade,
    creation text references creation (id) on delete cascade, content blob not null, is_public integer not null,
    time integer not null) strict;
create index creation_file_account on creation_file (account);
create index creation_file_creation on creation_file (creation);
