-- A note that is locked is locked in the past, too: in every earlier version it stands as it was sealed. The row of the
-- recent notes can be read here. Older notes lie in packed parts, "notebook~07", so the device that has locked one, and
-- had its text a moment ago, seals it in their earlier versions. What it doesn't bring back in time goes.
drop trigger lock_the_past on public.user_saves;
drop trigger lock_parts on public.user_saves;
drop trigger lock_parts_again on public.user_saves;
drop function private.lock_the_past();
drop function private.lock_parts();
drop table private.locked_parts;

create table private.sealed_notes (
  user_id uuid not null references auth.users on delete cascade,
  id text not null,
  -- Where the note lies once it is old.
  part text not null,
  sealed jsonb not null,
  primary key (user_id, id)
);
create index on private.sealed_notes (user_id, part);
alter table private.sealed_notes enable row level security;

-- Earlier versions of parts that may still hold a locked note's text. They are in no save point.
create table private.versions_to_seal (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references auth.users on delete cascade,
  tool text not null,
  since timestamptz not null,
  until timestamptz not null,
  data json not null,
  -- The sign-in that gets them, and no other.
  session_id text,
  at timestamptz not null default now()
);
create index on private.versions_to_seal (user_id);
alter table private.versions_to_seal enable row level security;

-- The locked notes of a notebook, by their ids.
create function private.sealed_in(p_notebook json) returns jsonb
language sql immutable set search_path = '' as $$
  select jsonb_object_agg(note ->> 'id', note)
  from json_array_elements(
    case json_typeof(p_notebook -> 'notes') when 'array' then p_notebook -> 'notes' else '[]' end
  ) as note
  where json_typeof(note) = 'object' and note ->> 'encrypted' = 'true' and length(note ->> 'id') <= 100
$$;

insert into private.sealed_notes
select distinct on (user_id, key) user_id, key, private.part_of_note(key), value
from public.user_saves, jsonb_each(private.sealed_in(data))
where tool = 'notebook' and data::text like '%"encrypted":true%';

create function private.with_sealed(p_notebook jsonb, p_sealed jsonb) returns json
language sql immutable set search_path = '' as $$
  select (p_notebook || jsonb_build_object('notes', jsonb_agg(coalesce(p_sealed -> (note ->> 'id'), note) order by place)))::json
  from jsonb_array_elements(p_notebook -> 'notes') with ordinality as notes (note, place)
$$;

-- Takes earlier versions of parts out of the save points until they are sealed.
create function private.set_aside(p_user uuid, p_parts text[], p_since timestamptz) returns void
language sql set search_path = '' as $$
  with taken as (
    delete from private.save_versions
    where user_id = p_user and tool = any (p_parts) and until >= p_since and until < 'infinity' and data is not null
    returning *
  )
  insert into private.versions_to_seal (user_id, tool, since, until, data, session_id)
  select user_id, tool, since, until, data, auth.jwt() ->> 'session_id' from taken
$$;

create function private.seal_the_past() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  started constant timestamptz := clock_timestamp();
  newly jsonb;
  version record;
begin
  select jsonb_object_agg(key, value) into newly
  from jsonb_each(private.sealed_in(new.data))
  where not exists (select from private.sealed_notes as known where known.user_id = new.user_id and known.id = key);
  if newly is null then return null; end if;

  -- No notebook has so many, and each costs everybody time.
  if (select count(*) from jsonb_object_keys(newly))
    + (select count(*) from private.sealed_notes where user_id = new.user_id) > 20000
  then
    raise exception 'An account holds at most 20000 locked notes.';
  end if;
  insert into private.sealed_notes
  select new.user_id, key, private.part_of_note(key), value from jsonb_each(newly);

  for version in
    select since from private.save_versions
    where user_id = new.user_id and tool = new.tool and until < 'infinity' and data is not null order by since desc
  loop
    begin
      -- What can't be read can't be sealed, and nobody waits longer than a moment: then the text goes.
      update private.save_versions
      set data = case when clock_timestamp() < started + interval '2 seconds' then private.with_sealed(data::jsonb, newly) end
      where user_id = new.user_id and tool = new.tool and since = version.since;
    exception when others then
      update private.save_versions set data = null
      where user_id = new.user_id and tool = new.tool and since = version.since;
    end;
  end loop;

  perform private.set_aside(new.user_id, array(select distinct private.part_of_note(key) from jsonb_each(newly)), '-infinity');
  return null;
end
$$;

-- A part may hold the text until the device writes it anew.
create function private.seal_part() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  if exists (select from private.sealed_notes where user_id = old.user_id and part = old.tool) then
    perform private.set_aside(old.user_id, array[old.tool], now());
  end if;
  return null;
end
$$;

-- By their names, these run after the row's last version was kept.
create trigger seal_the_past after insert or update on public.user_saves
for each row when (new.tool = 'notebook' and new.data::text like '%"encrypted":true%')
execute function private.seal_the_past();
create trigger seal_part after update or delete on public.user_saves
for each row when (old.tool like 'notebook~%')
execute function private.seal_part();

-- Some of the versions that this sign-in is to seal, each with the notes that are locked in it.
create function public.qv_versions_to_seal() returns table (id uuid, data json, sealed jsonb)
language sql stable security definer set search_path = '' as $$
  select
    id, data,
    (select jsonb_object_agg(note.id, note.sealed) from private.sealed_notes as note
     where note.user_id = version.user_id and part = tool)
  from private.versions_to_seal as version
  where user_id = private.user_id() and session_id = auth.jwt() ->> 'session_id'
  order by since desc limit 5
$$;

create function public.qv_seal_version(p_id uuid, p_data json) returns void
language sql security definer set search_path = '' as $$
  with sealed as (
    delete from private.versions_to_seal
    where id = p_id and user_id = private.user_id() and session_id = auth.jwt() ->> 'session_id'
    returning *
  )
  insert into private.save_versions (user_id, tool, since, until, data)
  select user_id, tool, since, until, case when octet_length(p_data::text) <= 4194304 then p_data end from sealed
  on conflict do nothing
$$;

-- Says whether this sign-in has versions to seal.
drop function public.qv_snapshot_account();
create function public.qv_snapshot_account() returns boolean
language plpgsql security definer set search_path = '' as $$
declare
  me uuid := private.user_id();
  point record;
  before timestamptz;
begin
  -- Clients call this after each save. Save points thin out with age: one goes where those beside it are close together.
  for point in
    select id, at, lead(at) over (order by at) as after from private.save_points where user_id = me order by at
  loop
    if point.after - before <= (case
      when point.at > now() - interval '1 hour' then interval '0'
      when point.at > now() - interval '1 day' then interval '1 hour'
      when point.at > now() - interval '1 week' then interval '1 day'
      when point.at > now() - interval '1 month' then interval '1 week'
      else interval '1 month'
    end) then
      delete from private.save_points where id = point.id;
    else
      before := point.at;
    end if;
  end loop;

  -- Without its data, a version tells that something is missing there.
  with late as (
    delete from private.versions_to_seal where user_id = me and at < now() - interval '1 hour' returning *
  )
  insert into private.save_versions (user_id, tool, since, until)
  select user_id, tool, since, until from late on conflict do nothing;

  delete from private.save_versions as version
  where user_id = me and until < 'infinity' and not exists (
    select from private.save_points as other where other.user_id = me and other.at >= since and other.at < until
  );

  return exists (
    select from private.versions_to_seal where user_id = me and session_id = auth.jwt() ->> 'session_id'
  );
end
$$;
