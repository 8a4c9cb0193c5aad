-- Attempts count on when the service starts again, or whoever can end it may guess as often as they like. Only a hash tells
-- whose password or code it was.
create table auth.attempts (
  target text primary key,
  made int not null default 1,
  until timestamptz not null
);
