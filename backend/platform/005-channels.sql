-- Who may listen and speak on a channel is for row rules on this table to say. Nothing stays in it: to find out, the
-- service tries to read and to write a message in the client's name, and takes it back.
create table realtime.messages (
  topic text not null,
  extension text not null check (extension in ('broadcast', 'presence'))
);
alter table realtime.messages enable row level security;
grant usage on schema realtime to anon, authenticated, service_role;
grant select, insert on realtime.messages to anon, authenticated, service_role;

-- The name of the channel that is asked for.
create function realtime.topic() returns text language sql stable as $$
  select nullif(current_setting('realtime.topic', true), '')
$$;
grant execute on function realtime.topic() to public;
