-- Reports of which nobody who runs the server has heard yet.
create table report_news (
    report integer not null references report on delete cascade, primary key (report)) strict;
