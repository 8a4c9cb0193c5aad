-- What each study tool keeps for its user: one row for each tool.
create table public.user_saves (
  user_id uuid not null references auth.users on delete cascade,
  tool text not null,
  -- Kept letter by letter, because clients compare texts: the order of members counts.
  data json,
  updated_at timestamptz not null default now(),
  primary key (user_id, tool)
);
alter table public.user_saves enable row level security;
create policy own on public.user_saves to authenticated
  using (user_id = (select private.user_id()));

-- Saves [{"tool", "data", "updated_at", "seen"}] for the caller, each for itself: one that fails holds up no other.
-- "seen" is the time of the row that the data follows on, or null for none; where another row stands by now, it stays.
-- Without "seen", the data takes the place of any row.
create function public.qv_batch_save(saves text) returns table (tool text, ok boolean, error text)
language plpgsql set search_path = '' as $$
declare
  entry json;
begin
  for entry in select * from json_array_elements(private.readable_json(saves)) loop
    tool := entry ->> 'tool';
    begin
      insert into public.user_saves as save (user_id, tool, data, updated_at)
      values (private.user_id(), entry ->> 'tool', entry -> 'data', coalesce((entry ->> 'updated_at')::timestamptz, now()))
      on conflict on constraint user_saves_pkey
      do update set data = excluded.data, updated_at = excluded.updated_at
      where entry -> 'seen' is null or save.updated_at = (entry ->> 'seen')::timestamptz;
      ok := found;
      error := case when not found then 'changed_elsewhere' end;
    exception when others then
      ok := false;
      error := sqlerrm;
    end;
    return next;
  end loop;
end
$$;

-- A text that was cut in the middle of an emoji holds half a character, and one pasted from elsewhere may hold a
-- null. JSON can name both, PostgreSQL can't read them: they become the sign for an unreadable character.
create function private.readable_json(content text) returns json language sql immutable as $$
  select case when content ~* '\\u(0000|d[89a-f])' then regexp_replace(content,
    '\\u0000|\\ud[89ab][0-9a-f]{2}(?!\\ud[c-f])|(?<!\\ud[89ab][0-9a-f]{2})\\ud[c-f][0-9a-f]{2}', '\\ufffd', 'gi'
  ) else content end::json
$$;

-- The whole account at one moment, to go back to.
create table public.user_account_snapshots (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references auth.users on delete cascade,
  snapshot_at timestamptz not null default now(),
  data json not null
);
create index on public.user_account_snapshots (user_id, snapshot_at);
alter table public.user_account_snapshots enable row level security;
create policy own on public.user_account_snapshots for select to authenticated
  using (user_id = (select private.user_id()));

create function public.qv_snapshot_account() returns void
language plpgsql security definer set search_path = '' as $$
declare
  me uuid := private.user_id();
begin
  -- Somebody who writes saves every few seconds, and copying an account of years holds everyone else up.
  if exists (
    select from public.user_account_snapshots where user_id = me and snapshot_at > now() - interval '1 minute'
  ) then
    return;
  end if;

  insert into public.user_account_snapshots (user_id, data)
  select user_id, json_object_agg(tool, data order by tool) from public.user_saves where user_id = me group by user_id;

  -- One is asked for with every save, so the newest alone would reach back a few minutes. Of the older ones, the oldest of
  -- the last ten minutes, hour, day and week stay: a mistake noticed late can be undone, too.
  delete from public.user_account_snapshots
  where id in (
    select id from (
      select id,
        row_number() over (order by snapshot_at desc) as place,
        row_number() over (
          partition by width_bucket(extract(epoch from now() - snapshot_at), array[600, 3600, 86400, 604800])
          order by snapshot_at
        ) as place_in_age
      from public.user_account_snapshots where user_id = me
    ) as snapshots
    where place > 1 and place_in_age > 1
  );
end
$$;
