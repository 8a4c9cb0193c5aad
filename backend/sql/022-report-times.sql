-- A report is filed now. One from the future would stand above all later ones for good.
alter policy report on public.jx_library_events with check (
  user_id = (select private.user_id())
  and event_type = 'report'
  and created_at = now()
  and exists (
    select from public.jx_library_items as item
    where item.id = item_id and item.kelderhall_id = jx_library_events.kelderhall_id
  )
);
