-- Tables in this publication tell their changes to whoever follows them:
--   alter publication supabase_realtime add table …
create publication supabase_realtime;

create schema realtime;

-- Changes that nobody has been told yet.
create table realtime.changes (
  id bigint generated always as identity primary key,
  table_name text not null,
  type text not null,
  record json,
  old_record json,
  -- The row in PostgreSQL's own notation, which brings back every type unharmed.
  row_text text not null,
  at timestamptz not null default now()
);

create function realtime.note_change() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  insert into realtime.changes (table_name, type, record, old_record, row_text) values (
    tg_table_name,
    tg_op,
    case when tg_op <> 'DELETE' then to_json(new) end,
    case when tg_op <> 'INSERT' then to_json(old) end,
    coalesce(new, old)::text
  );
  notify table_changes;
  return null;
end
$$;
