-- People who study together. Whoever types a session's code in time takes a seat in it, and its rows are open to those
-- who have one. Procedures alone make sessions, seats and codes.
create table public.gw_collab_sessions (
  id uuid primary key default gen_random_uuid(),
  title text not null check (length(title) between 1 and 200),
  passage_anchor text not null check (length(passage_anchor) <= 1000),
  study_objective text not null check (length(study_objective) <= 1000),
  invite_code text not null check (invite_code ~ '^\d{6}$'),
  code_expires_at timestamptz not null,
  max_participants int not null check (max_participants between 2 and 25),
  status text not null default 'active' check (status in ('active', 'ended')),
  started_at timestamptz not null default now(),
  ended_at timestamptz
);
create index on public.gw_collab_sessions (invite_code);

create table public.gw_collab_participants (
  id uuid primary key default gen_random_uuid(),
  session_id uuid not null references public.gw_collab_sessions on delete cascade,
  user_id uuid not null references auth.users on delete cascade,
  role text not null check (role in ('facilitator', 'contributor')),
  display_name text not null check (length(display_name) between 1 and 254),
  color text not null check (color ~ '^#[0-9a-f]{6}$'),
  joined_at timestamptz not null default now(),
  last_seen timestamptz not null default now(),
  -- Set for whoever has been silent for two minutes, and empty again at the next sign of life.
  left_at timestamptz,
  -- Gave the seat up. Only the code leads back.
  has_left boolean not null default false,
  unique (session_id, user_id)
);
create index on public.gw_collab_participants (user_id);

-- The sessions in which the user has a seat. Whoever was there at the end reads for a month more: they may have been
-- offline, and still want to keep what was found.
create function private.own_sessions() returns setof uuid
language sql stable security definer set search_path = '' as $$
  select session.id
  from public.gw_collab_participants join public.gw_collab_sessions as session on session.id = session_id
  where user_id = private.user_id() and not has_left and (status = 'active' or ended_at > now() - interval '30 days')
$$;

-- Those of them that go on. Nobody adds or changes anything after the end.
create function private.live_sessions() returns setof uuid
language sql stable security definer set search_path = '' as $$
  select id from public.gw_collab_sessions where id in (select private.own_sessions()) and status = 'active'
$$;

alter table public.gw_collab_sessions enable row level security;
create policy together on public.gw_collab_sessions for select to authenticated
  using (id in (select private.own_sessions()));
alter table public.gw_collab_participants enable row level security;
create policy together on public.gw_collab_participants for select to authenticated
  using (session_id in (select private.own_sessions()));
create policy own on public.gw_collab_participants for update to authenticated
  using (user_id = (select private.user_id()) and session_id in (select private.live_sessions()));

create function private.leads_session(p_session_id uuid) returns boolean
language sql stable security definer set search_path = '' as $$
  select exists (
    select from public.gw_collab_participants
    where session_id = p_session_id and user_id = private.user_id() and role = 'facilitator' and not has_left
  )
$$;

create table public.gw_collab_annotations (
  id uuid primary key default gen_random_uuid(),
  session_id uuid not null references public.gw_collab_sessions on delete cascade,
  context_type text not null check (length(context_type) <= 40),
  context_key text not null check (length(context_key) <= 200),
  author_id uuid not null default private.user_id() references auth.users on delete cascade,
  annotation_type text not null default 'observation' check (length(annotation_type) <= 40),
  body text not null check (length(body) <= 20000),
  thread_parent_id uuid references public.gw_collab_annotations on delete cascade,
  created_at timestamptz not null default now()
);
create index on public.gw_collab_annotations (session_id, created_at);
alter table public.gw_collab_annotations enable row level security;
create policy together on public.gw_collab_annotations for select to authenticated
  using (session_id in (select private.own_sessions()));
create policy own on public.gw_collab_annotations for insert to authenticated
  with check (author_id = (select private.user_id()) and session_id in (select private.live_sessions()));

create table public.gw_collab_research_tray (
  id uuid primary key default gen_random_uuid(),
  session_id uuid not null references public.gw_collab_sessions on delete cascade,
  added_by uuid not null default private.user_id() references auth.users on delete cascade,
  kind text not null default 'text' check (length(kind) <= 40),
  ref text not null default '' check (length(ref) <= 1000),
  label text not null default '' check (length(label) <= 1000),
  body text not null default '' check (length(body) <= 20000),
  source_tool text not null default '' check (length(source_tool) <= 100),
  payload json not null default '{}' check (json_typeof(payload) = 'object' and octet_length(payload::text) <= 65536),
  added_at timestamptz not null default now()
);
create index on public.gw_collab_research_tray (session_id, added_at);
alter table public.gw_collab_research_tray enable row level security;
create policy together on public.gw_collab_research_tray for select to authenticated
  using (session_id in (select private.own_sessions()));
create policy own on public.gw_collab_research_tray for insert to authenticated
  with check (added_by = (select private.user_id()) and session_id in (select private.live_sessions()));

create table public.gw_collab_discussion (
  id uuid primary key default gen_random_uuid(),
  session_id uuid not null references public.gw_collab_sessions on delete cascade,
  author_id uuid not null default private.user_id() references auth.users on delete cascade,
  message_type text not null default 'observation' check (length(message_type) <= 40),
  body text not null check (length(body) <= 20000),
  thread_parent_id uuid references public.gw_collab_discussion on delete cascade,
  created_at timestamptz not null default now()
);
create index on public.gw_collab_discussion (session_id, created_at);
alter table public.gw_collab_discussion enable row level security;
create policy together on public.gw_collab_discussion for select to authenticated
  using (session_id in (select private.own_sessions()));
create policy own on public.gw_collab_discussion for insert to authenticated
  with check (author_id = (select private.user_id()) and session_id in (select private.live_sessions()));

-- The one table whose rows are everybody's.
create table public.gw_collab_outline (
  id uuid primary key default gen_random_uuid(),
  session_id uuid not null references public.gw_collab_sessions on delete cascade,
  position int not null default 0,
  title text not null check (length(title) <= 1000),
  notes text not null default '' check (length(notes) <= 20000),
  completed boolean not null default false,
  changed_at timestamptz not null default now()
);
create index on public.gw_collab_outline (session_id, changed_at);
alter table public.gw_collab_outline enable row level security;
create policy together on public.gw_collab_outline for select to authenticated
  using (session_id in (select private.own_sessions()));
create policy add_to_it on public.gw_collab_outline for insert to authenticated
  with check (session_id in (select private.live_sessions()));
create policy change_it on public.gw_collab_outline for update to authenticated
  using (session_id in (select private.live_sessions()));

create table public.gw_collab_suggestions (
  id uuid primary key default gen_random_uuid(),
  session_id uuid not null references public.gw_collab_sessions on delete cascade,
  doc_id text not null check (length(doc_id) <= 200),
  section_id text not null check (length(section_id) <= 200),
  author_id uuid not null default private.user_id() references auth.users on delete cascade,
  body_proposed text not null check (octet_length(body_proposed) <= 262144),
  status text not null default 'pending' check (status in ('pending', 'accepted', 'rejected')),
  reviewed_by uuid references auth.users on delete set null,
  reviewed_at timestamptz,
  changed_at timestamptz not null default now()
);
create index on public.gw_collab_suggestions (session_id, changed_at);
alter table public.gw_collab_suggestions enable row level security;
create policy together on public.gw_collab_suggestions for select to authenticated
  using (session_id in (select private.own_sessions()));
create policy own on public.gw_collab_suggestions for insert to authenticated
  with check (author_id = (select private.user_id()) and session_id in (select private.live_sessions()));

create table public.gw_collab_ai_results (
  id uuid primary key default gen_random_uuid(),
  session_id uuid not null references public.gw_collab_sessions on delete cascade,
  requested_by uuid not null default private.user_id() references auth.users on delete cascade,
  question text not null default '' check (length(question) <= 20000),
  result_body text not null default '' check (length(result_body) <= 100000),
  sources json not null default '[]' check (json_typeof(sources) = 'array' and octet_length(sources::text) <= 65536),
  shared_to_session boolean not null default true,
  created_at timestamptz not null default now()
);
create index on public.gw_collab_ai_results (session_id, created_at);
alter table public.gw_collab_ai_results enable row level security;
create policy together on public.gw_collab_ai_results for select to authenticated
  using (session_id in (select private.own_sessions()));
create policy own on public.gw_collab_ai_results for insert to authenticated
  with check (requested_by = (select private.user_id()) and session_id in (select private.live_sessions()));

create table public.gw_collab_shared_resources (
  id uuid primary key default gen_random_uuid(),
  session_id uuid not null references public.gw_collab_sessions on delete cascade,
  owner_id uuid not null default private.user_id() references auth.users on delete cascade,
  resource_type text not null check (length(resource_type) <= 40),
  resource_id text not null check (length(resource_id) <= 200),
  title text not null default '' check (length(title) <= 1000),
  share_mode text not null default 'readonly' check (share_mode in ('readonly', 'collaborate')),
  snapshot json not null default '{}',
  shared_at timestamptz not null default now(),
  constraint gw_collab_shared_resources_snapshot_size_check
    check (json_typeof(snapshot) = 'object' and octet_length(snapshot::text) <= 262144)
);
create index on public.gw_collab_shared_resources (session_id, shared_at);
alter table public.gw_collab_shared_resources enable row level security;
create policy together on public.gw_collab_shared_resources for select to authenticated
  using (session_id in (select private.own_sessions()));
create policy own on public.gw_collab_shared_resources for insert to authenticated
  with check (owner_id = (select private.user_id()) and session_id in (select private.live_sessions()));

-- A document is whose who shared it first: naming another's document takes nothing from its owner.
create function private.owns_document(p_session_id uuid, p_doc_id text) returns boolean
language sql stable security definer set search_path = '' as $$
  select coalesce((
    select owner_id = private.user_id() from public.gw_collab_shared_resources
    where session_id = p_session_id and resource_id = p_doc_id and resource_type like 'builder%'
    order by shared_at, id limit 1
  ), false)
$$;

create policy review on public.gw_collab_suggestions for update to authenticated
  using (session_id in (select private.live_sessions()) and private.owns_document(session_id, doc_id))
  with check (reviewed_by = (select private.user_id()));

-- Authors and times can't be chosen, and what isn't named here nobody changes.
revoke all on
  public.gw_collab_sessions, public.gw_collab_participants, public.gw_collab_annotations,
  public.gw_collab_research_tray, public.gw_collab_discussion, public.gw_collab_outline,
  public.gw_collab_suggestions, public.gw_collab_ai_results, public.gw_collab_shared_resources
from anon, authenticated;
grant select on
  public.gw_collab_sessions, public.gw_collab_participants, public.gw_collab_annotations,
  public.gw_collab_research_tray, public.gw_collab_discussion, public.gw_collab_outline,
  public.gw_collab_suggestions, public.gw_collab_ai_results, public.gw_collab_shared_resources
to authenticated;
grant insert (session_id, author_id, context_type, context_key, annotation_type, body, thread_parent_id)
on public.gw_collab_annotations to authenticated;
grant insert (session_id, added_by, kind, ref, label, body, source_tool, payload)
on public.gw_collab_research_tray to authenticated;
grant insert (session_id, author_id, message_type, body, thread_parent_id)
on public.gw_collab_discussion to authenticated;
grant insert (session_id, doc_id, section_id, author_id, body_proposed), update (status, reviewed_by, reviewed_at)
on public.gw_collab_suggestions to authenticated;
grant insert (session_id, requested_by, question, result_body, sources, shared_to_session)
on public.gw_collab_ai_results to authenticated;
grant insert (session_id, owner_id, resource_type, resource_id, title, share_mode, snapshot)
on public.gw_collab_shared_resources to authenticated;
grant insert (session_id, position, title, notes, completed), update (title, notes, completed)
on public.gw_collab_outline to authenticated;
grant update (last_seen, has_left) on public.gw_collab_participants to authenticated;

alter publication supabase_realtime add table
  public.gw_collab_participants, public.gw_collab_annotations, public.gw_collab_research_tray,
  public.gw_collab_discussion, public.gw_collab_outline, public.gw_collab_suggestions, public.gw_collab_ai_results,
  public.gw_collab_shared_resources;

create function private.note_change_time() returns trigger
language plpgsql set search_path = '' as $$
begin
  new.changed_at := now();
  return new;
end
$$;
create trigger note_change_time before update on public.gw_collab_outline
for each row execute function private.note_change_time();
create trigger note_change_time before update on public.gw_collab_suggestions
for each row execute function private.note_change_time();

-- A participant's page says every few seconds that it is there, or gives the seat up. The service's clock counts, and
-- the seats of the silent are found free.
create function private.note_sign_of_life() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  new.last_seen := now();
  new.left_at := case when new.has_left then now() end;
  update public.gw_collab_participants set left_at = now()
  where id in (
    select id from public.gw_collab_participants
    where session_id = new.session_id and id <> new.id
      and left_at is null and last_seen < now() - interval '2 minutes'
    for update skip locked
  );
  return new;
end
$$;
create trigger note_sign_of_life before update of last_seen, has_left on public.gw_collab_participants
for each row execute function private.note_sign_of_life();

-- Six digits by which no other session can be joined.
create function private.new_session_code() returns text
language plpgsql set search_path = '' as $$
declare
  code text;
begin
  perform pg_advisory_xact_lock(hashtext('gw_collab_sessions.invite_code'));
  loop
    code := lpad((('x' || left(gen_random_uuid()::text, 8))::bit(32)::bigint % 1000000)::text, 6, '0');
    exit when not exists (
      select from public.gw_collab_sessions
      where invite_code = code and status = 'active' and code_expires_at > now()
    );
  end loop;
  return code;
end
$$;

-- A refusal is an answer and no error: what the procedure has noted must stay.
create function private.refusal(p_error text, p_message text) returns json
language sql immutable set search_path = '' as $$
  select json_build_object('error', p_error, 'message', p_message)
$$;

create function private.take_seat(p_session_id uuid, p_role text, p_name text, p_color text) returns json
language sql security definer set search_path = '' as $$
  with seat as (
    insert into public.gw_collab_participants as own (session_id, user_id, role, display_name, color)
    values (
      p_session_id,
      private.user_id(),
      p_role,
      coalesce(nullif(left(trim(p_name), 254), ''), 'Member'),
      case when lower(p_color) ~ '^#[0-9a-f]{6}$' then lower(p_color) else '#c0392b' end
    )
    on conflict (session_id, user_id) do update
      set display_name = excluded.display_name, color = excluded.color, has_left = false
    returning *
  )
  select json_build_object('session', to_json(session), 'participant', to_json(seat))
  from seat join public.gw_collab_sessions as session on session.id = session_id
$$;

create function public.qv_collab_create_session(
  p_title text,
  p_passage_anchor text,
  p_study_objective text,
  p_max_participants int,
  p_facilitator_name text,
  p_facilitator_color text
) returns json
language plpgsql security definer set search_path = '' as $$
declare
  created uuid;
begin
  if private.user_id() is null then
    return private.refusal('not_signed_in', 'You must be signed in to start a session.');
  end if;
  insert into public.gw_collab_sessions (
    title, passage_anchor, study_objective, max_participants, invite_code, code_expires_at
  ) values (
    coalesce(nullif(left(trim(p_title), 200), ''), 'Study Session'),
    left(coalesce(p_passage_anchor, ''), 1000),
    left(coalesce(p_study_objective, ''), 1000),
    least(greatest(coalesce(p_max_participants, 10), 2), 25),
    private.new_session_code(),
    now() + interval '24 hours'
  ) returning id into created;
  return private.take_seat(created, 'facilitator', p_facilitator_name, p_facilitator_color);
end
$$;

-- How many wrong codes a user has tried since a time. There are a million codes, and a few sessions.
create table private.session_guesses (
  user_id uuid primary key references auth.users on delete cascade,
  since timestamptz not null default now(),
  wrong int not null default 0
);

create function public.qv_collab_join_by_code(p_code text, p_name text, p_color text) returns json
language plpgsql security definer set search_path = '' as $$
declare
  caller constant uuid := private.user_id();
  wrong_so_far int;
  wanted public.gw_collab_sessions;
begin
  if caller is null then
    return private.refusal('not_signed_in', 'You must be signed in to join a session.');
  end if;
  -- This holds the row until the end: whoever asks many times at once waits for each answer.
  insert into private.session_guesses as own (user_id) values (caller)
  on conflict (user_id) do update set
    wrong = case when own.since > now() - interval '10 minutes' then own.wrong else 0 end,
    since = case when own.since > now() - interval '10 minutes' then own.since else now() end
  returning wrong into wrong_so_far;
  if wrong_so_far >= 10 then
    return private.refusal('too_many_attempts', 'Too many wrong codes. Wait ten minutes, then try again.');
  end if;

  select * into wanted from public.gw_collab_sessions where invite_code = p_code
  order by status = 'active' and code_expires_at > now() desc, started_at desc limit 1
  for update;
  if wanted.status = 'active' and wanted.code_expires_at > now() then
    if wanted.max_participants <= (
      select count(*) from public.gw_collab_participants
      where session_id = wanted.id and user_id <> caller
        and left_at is null and last_seen > now() - interval '2 minutes'
    ) then
      return private.refusal('session_full', format(
        'This session is full: it has room for %s people.', wanted.max_participants));
    end if;
    return private.take_seat(wanted.id, 'contributor', p_name, p_color);
  end if;

  update private.session_guesses set wrong = wrong + 1 where user_id = caller;
  return case
    when wanted.id is null then
      private.refusal('unknown_code', 'No session has this code. Check the six digits.')
    when wanted.status = 'ended' then
      private.refusal('session_ended', 'This session has ended.')
    else
      private.refusal('code_expired', 'This code has expired. Ask the facilitator for a new one.')
  end;
end
$$;

create function public.qv_collab_regen_code(p_session_id uuid) returns json
language plpgsql security definer set search_path = '' as $$
declare
  renewed public.gw_collab_sessions;
begin
  if not private.leads_session(p_session_id) then
    return private.refusal('not_facilitator', 'Only the facilitator can renew the code.');
  end if;
  update public.gw_collab_sessions
  set invite_code = private.new_session_code(), code_expires_at = now() + interval '24 hours'
  where id = p_session_id and status = 'active'
  returning * into renewed;
  if renewed.id is null then
    return private.refusal('session_ended', 'This session has ended.');
  end if;
  return json_build_object('invite_code', renewed.invite_code, 'code_expires_at', renewed.code_expires_at);
end
$$;

create function public.qv_collab_end_session(p_session_id uuid) returns json
language plpgsql security definer set search_path = '' as $$
begin
  if not private.leads_session(p_session_id) then
    return private.refusal('not_facilitator', 'Only the facilitator can end the session.');
  end if;
  update public.gw_collab_sessions set status = 'ended', ended_at = now()
  where id = p_session_id and status = 'active';
  return json_build_object('status', 'ended');
end
$$;

-- Those who have a seat listen on the session's two channels. One tells of changed rows, and they speak and appear on
-- the other.
create policy session_listen on realtime.messages for select to authenticated
  using (realtime.topic() in (
    select format('collab:%s:%s', id, channel)
    from private.live_sessions() as id cross join unnest(array['live', 'db']) as channel
  ));
create policy session_speak on realtime.messages for insert to authenticated
  with check (realtime.topic() in (select format('collab:%s:live', id) from private.live_sessions() as id));
