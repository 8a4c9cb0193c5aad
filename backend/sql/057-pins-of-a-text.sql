-- A sermon may have been brought both to be read and for all to write in. Only what is taken back loses its pin.
create or replace function private.take_back_pins() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  -- Only its owner's pins are read: another's may hold signs that no text here can.
  with pins as materialized (
    select id, session_id, payload from public.gw_collab_research_tray
    where kind = 'shared_resource' and (session_id, added_by) in (select session_id, owner_id from gone)
  )
  delete from public.gw_collab_research_tray where id in (
    select pins.id from pins join gone using (session_id)
    where payload ->> 'resourceId' = resource_id and coalesce(payload ->> 'mode', share_mode) = share_mode
  );
  return null;
exception when data_exception then
  return null;
end
$$;
