-- A text in which all write, as each writer's page has known it last: its edits since it was shared. Whoever comes late,
-- or was elsewhere at the end, has it from here.
create table public.gw_collab_texts (
  resource_id uuid not null references public.gw_collab_shared_resources on delete cascade,
  writer_id uuid not null default private.user_id() references auth.users on delete cascade,
  session_id uuid not null references public.gw_collab_sessions on delete cascade,
  edits text not null check (length(edits) <= 1048576),
  changed_at timestamptz not null default now(),
  primary key (resource_id, writer_id)
);
create index on public.gw_collab_texts (session_id, changed_at);

-- Last words may have waited for a connection.
create function private.writes_in(p_session_id uuid, p_resource_id uuid) returns boolean
language sql stable security definer set search_path = '' as $$
  select exists (
    select from public.gw_collab_shared_resources as shared
    join public.gw_collab_sessions as session on session.id = shared.session_id
    where shared.id = p_resource_id and session.id = p_session_id and share_mode = 'collaborate'
      and session.id in (select private.own_sessions())
      and (status = 'active' or ended_at > now() - interval '10 minutes')
  )
$$;

alter table public.gw_collab_texts enable row level security;
create policy together on public.gw_collab_texts for select to authenticated
  using (session_id in (select private.own_sessions()));
create policy own on public.gw_collab_texts for insert to authenticated
  with check (writer_id = (select private.user_id()) and private.writes_in(session_id, resource_id));
create policy own_again on public.gw_collab_texts for update to authenticated
  using (writer_id = (select private.user_id()))
  with check (writer_id = (select private.user_id()) and private.writes_in(session_id, resource_id));
revoke all on public.gw_collab_texts from anon, authenticated;
grant select on public.gw_collab_texts to authenticated;
grant insert (resource_id, session_id, edits), update (resource_id, session_id, edits)
on public.gw_collab_texts to authenticated;

create trigger note_change_time before update on public.gw_collab_texts
for each row execute function private.note_change_time();
create trigger limit_pile after insert on public.gw_collab_texts referencing new table as added
for each statement execute function private.limit_pile('writer_id', 'session_id', 'true', '200', '8');
create trigger limit_changed_pile after update on public.gw_collab_texts referencing new table as added
for each statement execute function private.limit_pile('writer_id', 'session_id', 'true', '200', '8');

-- Two people may have documents of one id, and anybody can name one. So a suggestion names the row in which its document
-- was shared, which has one owner.
create or replace function private.owns_document(p_session_id uuid, p_doc_id text) returns boolean
language sql stable security definer set search_path = '' as $$
  select coalesce((
    select owner_id = private.user_id() from public.gw_collab_shared_resources
    where session_id = p_session_id and p_doc_id in (id::text, resource_id) and resource_type like 'builder%'
    order by id::text = p_doc_id desc, shared_at, id limit 1
  ), false)
$$;
