-- Each region may have a server of its own: its rooms between two processes, and the players who are connected to it.
alter table saved_room add column region text not null default '';
create table visitor (account text primary key, region text not null, since integer not null) strict;
create index visitor_region on visitor (region);
