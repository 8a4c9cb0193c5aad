-- Whoever deletes an account deletes all that refers to it, and what refers to that: for each of these rows PostgreSQL
-- read the whole table. Of thousands of messages that took longer than a statement may.
do $$
declare
  place record;
begin
  for place in
    select conrelid::regclass as name, attname as key
    from pg_constraint join pg_attribute on attrelid = conrelid and attnum = conkey[1]
    where contype = 'f' and connamespace = 'public'::regnamespace and not exists (
      select from pg_index where indrelid = conrelid and indkey[0] = conkey[1] and indpred is null
    )
  loop
    execute format('create index on %s (%I)', place.name, place.key);
  end loop;
end
$$;
