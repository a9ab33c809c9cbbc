-- Who goes from one region to another is in both for some seconds: each server tells only of its own.
drop table visitor;
create table visitor (region text not null, account text not null, since integer not null, primary key (region, account)) strict;
