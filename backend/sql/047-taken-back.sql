-- Who has brought something to be read may take it back, also once they have left the session or it is over. What all write in
-- holds others' words as well, and stays.
create policy own_everywhere on public.gw_collab_shared_resources for select to authenticated
  using (owner_id = (select private.user_id()) and share_mode = 'readonly');
create policy own_back on public.gw_collab_shared_resources for delete to authenticated
  using (owner_id = (select private.user_id()) and share_mode = 'readonly');
grant delete on public.gw_collab_shared_resources to authenticated;

-- What was found in the session names it, too.
create function private.take_back_pins() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  -- Only its owner's pins are read: another's may hold signs that no text here can.
  with pins as materialized (
    select id, session_id, payload from public.gw_collab_research_tray
    where kind = 'shared_resource' and (session_id, added_by) in (select session_id, owner_id from gone)
  )
  delete from public.gw_collab_research_tray where id in (
    select pins.id from pins join gone using (session_id) where payload ->> 'resourceId' = resource_id
  );
  return null;
exception when data_exception then
  return null;
end
$$;
create trigger take_back_pins after delete on public.gw_collab_shared_resources referencing old table as gone
for each statement execute function private.take_back_pins();

-- Pages follow one session's rows. Of a row that is gone, this alone tells which one it was in.
alter table public.gw_collab_shared_resources replica identity full;
alter table public.gw_collab_research_tray replica identity full;
