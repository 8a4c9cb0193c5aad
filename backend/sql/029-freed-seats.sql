-- Whoever gives up their seat, or loses it, is off the session's channels at once. The service asks their rights when they
-- join a channel; this tells it to ask again.
create function private.tell_of_freed_seat() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform pg_notify('channel_rights', format('collab:%s:%s', old.session_id, channel))
  from unnest(array['live', 'db']) as channel;
  return null;
end
$$;
create trigger tell_of_freed_seat after delete or update of has_left on public.gw_collab_participants
for each row execute function private.tell_of_freed_seat();
