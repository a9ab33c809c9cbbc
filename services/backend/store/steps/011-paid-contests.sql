-- A clock that was ahead may have ended one before its time: its prizes are given once all the same.
create table paid_contest (name text not null, number integer not null, primary key (name, number)) strict;
