-- Whoever holds a sign-in can lock notes, a thief too, and each lock reaches into the past. So what it takes out of earlier
-- versions goes only after two weeks. Until then nobody reads it but who has just signed in by the account's password.
create table private.texts_before_locks (
  user_id uuid not null references auth.users on delete cascade,
  tool text not null,
  since timestamptz not null,
  -- Of a notebook the notes that were locked in this version. A packed part is there whole, and so is what was given up.
  data json not null,
  at timestamptz not null default now()
);
create index on private.texts_before_locks (user_id, tool, since);
alter table private.texts_before_locks enable row level security;

create or replace function private.set_aside(p_user uuid, p_parts text[], p_since timestamptz) returns void
language sql set search_path = '' as $$
  with taken as (
    delete from private.save_versions
    where user_id = p_user and tool = any (p_parts) and until >= p_since and until < 'infinity' and data is not null
    returning *
  ), kept as (
    insert into private.texts_before_locks (user_id, tool, since, data) select user_id, tool, since, data from taken
  )
  insert into private.versions_to_seal (user_id, tool, since, until, data, session_id)
  select user_id, tool, since, until, data, auth.jwt() ->> 'session_id' from taken
$$;

create or replace function private.seal_the_past() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  started constant timestamptz := clock_timestamp();
  newly jsonb;
  version record;
  readable json;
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
      -- Nobody waits longer than a moment.
      if clock_timestamp() > started + interval '2 seconds' then raise exception 'too slow'; end if;
      select json_build_object('notes', json_agg(note)) into readable
      from private.save_versions, jsonb_array_elements(data::jsonb -> 'notes') as note
      where user_id = new.user_id and tool = new.tool and since = version.since
        and newly ? (note ->> 'id') and note ->> 'encrypted' is distinct from 'true'
      having count(*) > 0;
      continue when readable is null;
      insert into private.texts_before_locks (user_id, tool, since, data)
      values (new.user_id, new.tool, version.since, readable);
      update private.save_versions set data = private.with_sealed(data::jsonb, newly)
      where user_id = new.user_id and tool = new.tool and since = version.since;
    exception when others then
      -- What can't be read in time can't be sealed: then all of it goes.
      insert into private.texts_before_locks (user_id, tool, since, data)
      select user_id, tool, since, data from private.save_versions
      where user_id = new.user_id and tool = new.tool and since = version.since;
      update private.save_versions set data = null
      where user_id = new.user_id and tool = new.tool and since = version.since;
    end;
  end loop;

  perform private.set_aside(new.user_id, array(select distinct private.part_of_note(key) from jsonb_each(newly)), '-infinity');
  return null;
end
$$;

-- Whether this sign-in has shown the account's password in the last quarter of an hour. A token that is renewed keeps the
-- time of that, and a second factor alone proves nothing: a thief may have set it up.
create function private.has_just_signed_in() returns boolean
language sql stable set search_path = '' as $$
  select private.user_id() is not null and exists (
    select from jsonb_array_elements(auth.jwt() -> 'amr') as proof
    where proof ->> 'method' in ('password', 'sso/saml')
      and to_timestamp((proof ->> 'timestamp')::bigint) > now() - interval '15 minutes'
  )
$$;

-- Until when any text of a locked note can be had back; nothing where there is none. `is_proven` tells whether it can now.
create function public.qv_locked_texts() returns table (until timestamptz, is_proven boolean)
language sql stable security definer set search_path = '' as $$
  select max(at) + interval '14 days', coalesce(private.has_just_signed_in(), false) from private.texts_before_locks
  where user_id = private.user_id() and at > now() - interval '14 days' having count(*) > 0
$$;

-- What the notes with these ids said at a save point, before anybody locked them: as a notebook, or as a packed part of one.
create function public.qv_get_locked_texts(p_id uuid) returns table (data json, ids json)
language plpgsql stable security definer set search_path = '' as $$
declare
  me constant uuid := private.user_id();
  moment constant timestamptz := (select at from private.save_points where id = p_id and user_id = me);
begin
  if private.has_just_signed_in() is not true then
    raise exception 'Sign in again to have the texts of locked notes.' using errcode = 'insufficient_privilege';
  end if;
  return query
    with version as (
      select tool, since from private.save_versions where user_id = me and since <= moment and until > moment
      union
      select tool, since from private.versions_to_seal where user_id = me and since <= moment and until > moment
    )
    select texts.data, (
      select json_agg(id) from private.sealed_notes where user_id = me and texts.tool in ('notebook', part)
    )
    from private.texts_before_locks as texts join version using (tool, since)
    where user_id = me and at > now() - interval '14 days' order by at;
end
$$;

alter function public.qv_snapshot_account() set schema private;
alter function private.qv_snapshot_account() rename to thin_out_the_past;

-- Says whether this sign-in has versions to seal.
create function public.qv_snapshot_account() returns boolean
language plpgsql security definer set search_path = '' as $$
declare
  has_versions boolean := private.thin_out_the_past();
begin
  delete from private.texts_before_locks as texts
  where user_id = private.user_id() and (at < now() - interval '14 days' or not exists (
    select from private.save_versions as version
    where version.user_id = texts.user_id and version.tool = texts.tool and version.since = texts.since
  ) and not exists (
    select from private.versions_to_seal as version
    where version.user_id = texts.user_id and version.tool = texts.tool and version.since = texts.since
  ));
  return has_versions;
end
$$;
