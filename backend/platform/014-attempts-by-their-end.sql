-- Those that are over go with each new one, and a crowd makes a hundred thousand within minutes.
create index on auth.attempts (until);
