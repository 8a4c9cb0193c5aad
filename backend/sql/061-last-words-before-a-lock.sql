-- Of the moments before locks, only the first and the last are offered, and a note may be written and locked between the two.
-- So what a note said last is kept by itself, and the moment before a lock has that of all notes that were locked by then.
alter table private.texts_before_locks
  add column is_last boolean not null default false,
  add column size int generated always as (octet_length(data::text)) stored;

-- Those of the notes with these ids that can be read, as a notebook; nothing where there is none.
create function private.readable_in(p_notebook json, p_ids jsonb) returns json
language sql immutable set search_path = '' as $$
  select json_build_object('notes', json_agg(note)) from jsonb_array_elements(p_notebook::jsonb -> 'notes') as note
  where p_ids ? (note ->> 'id') and note ->> 'encrypted' is distinct from 'true' having count(*) > 0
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

  begin
    readable := private.readable_in(old.data, newly);
  exception when others then
    readable := null;
  end;
  -- Nobody writes and locks so much in two weeks.
  if readable is not null and 16 * 1048576 > octet_length(readable::text) + (
    select coalesce(sum(size), 0) from private.texts_before_locks where user_id = new.user_id and is_last
  ) then
    insert into private.texts_before_locks (user_id, tool, since, data, is_last)
    values (new.user_id, new.tool, now(), readable, true);
  end if;

  for version in
    select since from private.save_versions
    where user_id = new.user_id and tool = new.tool and until < 'infinity' and data is not null order by since desc
  loop
    begin
      -- Nobody waits longer than a moment.
      if clock_timestamp() > started + interval '2 seconds' then raise exception 'too slow'; end if;
      select private.readable_in(data, newly) into readable
      from private.save_versions
      where user_id = new.user_id and tool = new.tool and since = version.since;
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

create or replace function public.qv_get_locked_texts(p_id uuid) returns table (data json, ids json)
language plpgsql stable security definer set search_path = '' as $$
declare
  me constant uuid := private.user_id();
  point private.save_points;
begin
  if private.has_just_signed_in() is not true then
    raise exception 'Sign in again to have the texts of locked notes.' using errcode = 'insufficient_privilege';
  end if;
  select * into point from private.save_points where id = p_id and user_id = me;
  return query
    with version as (
      select tool, since from private.save_versions where user_id = me and since <= point.at and until > point.at
      union
      select tool, since from private.versions_to_seal where user_id = me and since <= point.at and until > point.at
    )
    select texts.data, (
      select json_agg(id) from private.sealed_notes where user_id = me and texts.tool in ('notebook', part)
    )
    from private.texts_before_locks as texts
    where user_id = me and at > now() - interval '14 days' and case
      when is_last then at <= point.locked_at
      else (tool, since) in (select version.tool, version.since from version)
    end
    -- What a note said at that very moment comes first.
    order by is_last, at;
end
$$;

-- Says whether this sign-in has versions to seal.
create or replace function public.qv_snapshot_account() returns boolean
language plpgsql security definer set search_path = '' as $$
declare
  has_versions boolean := private.thin_out_the_past();
begin
  delete from private.texts_before_locks as texts
  where user_id = private.user_id() and (at < now() - interval '14 days' or not is_last and not exists (
    select from private.save_versions as version
    where version.user_id = texts.user_id and version.tool = texts.tool and version.since = texts.since
  ) and not exists (
    select from private.versions_to_seal as version
    where version.user_id = texts.user_id and version.tool = texts.tool and version.since = texts.since
  ));
  return has_versions;
end
$$;
