-- Each page keeps what its user has written there in a row of its own: two devices would otherwise take each other's place.
-- Others believe of somebody's words only what these rows, or the writer's own messages, say.
alter table public.gw_collab_texts
  add column page text not null default '' check (length(page) <= 40),
  -- Counts the page's saves.
  add column save int not null default 0,
  drop constraint gw_collab_texts_pkey,
  add primary key (resource_id, writer_id, page);
grant insert (page, save), update (page, save) on public.gw_collab_texts to authenticated;

-- On a bad line, an earlier save may arrive after a later one.
create function private.skip_earlier_save() returns trigger
language plpgsql set search_path = '' as $$
begin
  return case when new.save >= old.save then new end;
end
$$;
create trigger skip_earlier_save before update on public.gw_collab_texts
for each row execute function private.skip_earlier_save();

-- Whoever had no connection at the end may come back the next day.
create or replace function private.writes_in(p_session_id uuid, p_resource_id uuid) returns boolean
language sql stable security definer set search_path = '' as $$
  select exists (
    select from public.gw_collab_shared_resources as shared
    join public.gw_collab_sessions as session on session.id = shared.session_id
    where shared.id = p_resource_id and session.id = p_session_id and share_mode = 'collaborate'
      and session.id in (select private.own_sessions())
      and (status = 'active' or ended_at > now() - interval '2 days')
  )
$$;
