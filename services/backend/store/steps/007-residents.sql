-- What people have won from each of the server's own players, in chips, and where he sits: until when, and on which server.
create table resident (
    account text primary key references account on delete cascade, lost integer not null, server text not null,
    until integer not null) strict;
