-- Who has brought something to be read may renew it there, as long as they are in the session and it goes on.
alter table public.gw_collab_shared_resources add column changed_at timestamptz not null default now();
create trigger note_change_time before update on public.gw_collab_shared_resources
for each row execute function private.note_change_time();
create policy renew on public.gw_collab_shared_resources for update to authenticated
  using (
    owner_id = (select private.user_id()) and share_mode = 'readonly'
    and session_id in (select private.live_sessions())
  );
grant update (title, snapshot) on public.gw_collab_shared_resources to authenticated;
create trigger limit_changed_pile after update on public.gw_collab_shared_resources referencing new table as added
for each statement execute function private.limit_pile('owner_id', 'session_id', 'true', '200', '8');

-- Their notes follow each change, from whichever device.
create view public.gw_collab_own_notes with (security_invoker = true) as
select resource_id, title, snapshot from public.gw_collab_shared_resources
where owner_id = (select private.user_id()) and resource_type = 'notebook_note' and share_mode = 'readonly'
  and session_id in (select private.live_sessions());
revoke all on public.gw_collab_own_notes from anon, authenticated;
grant select, update (title, snapshot) on public.gw_collab_own_notes to authenticated;

-- What was found in the session names it, too.
create function private.rename_pins() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  -- Only its owner's pins are read: another's may hold signs that no text here can.
  with pins as materialized (
    select id, payload from public.gw_collab_research_tray
    where kind = 'shared_resource' and session_id = new.session_id and added_by = new.owner_id
  )
  update public.gw_collab_research_tray as pin
  set ref = new.title, payload = (pin.payload::jsonb || jsonb_build_object('title', new.title))::json
  from pins
  where pin.id = pins.id and pins.payload ->> 'resourceId' = new.resource_id
    and coalesce(pins.payload ->> 'mode', new.share_mode) = new.share_mode;
  return null;
exception when data_exception then
  return null;
end
$$;
create trigger rename_pins after update on public.gw_collab_shared_resources
for each row when (old.title <> new.title) execute function private.rename_pins();
