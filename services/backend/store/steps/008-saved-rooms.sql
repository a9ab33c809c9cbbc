-- Rooms between two processes of the server. Only one at a time lets people play on a store, so nobody has to say which.
create table saved_room (id integer primary key, entry text not null, time integer not null) strict;
alter table match drop column server;
alter table resident drop column server;
