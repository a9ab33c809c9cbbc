-- Prizes wait for the matches that began before the end.
alter table match add column began integer not null default 0;
create index match_began on match (began) where open = 1;
