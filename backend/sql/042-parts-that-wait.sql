-- A part of the notebook that waits to be sealed holds the past of other notes, too. So it waits for the two weeks in which
-- its texts are kept anyway. Meanwhile a version without its data stands in the save points, and tells that it is missing.
insert into private.save_versions (user_id, tool, since, until)
select user_id, tool, since, until from private.versions_to_seal on conflict do nothing;

create or replace function private.set_aside(p_user uuid, p_parts text[], p_since timestamptz) returns void
language sql set search_path = '' as $$
  with taken as materialized (
    select user_id, tool, since, until, data from private.save_versions
    where user_id = p_user and tool = any (p_parts) and until >= p_since and until < 'infinity' and data is not null
  ), emptied as (
    update private.save_versions as version set data = null from taken
    where version.user_id = taken.user_id and version.tool = taken.tool and version.since = taken.since
  ), kept as (
    insert into private.texts_before_locks (user_id, tool, since, data) select user_id, tool, since, data from taken
  )
  insert into private.versions_to_seal (user_id, tool, since, until, data, session_id)
  select user_id, tool, since, until, data, auth.jwt() ->> 'session_id' from taken
$$;

-- The sign-in that locked a note may have been ended at once. Then whoever has just shown the password seals: they could
-- have these texts anyway.
create function private.may_seal(p_session_id text) returns boolean
language sql stable set search_path = '' as $$
  select coalesce(p_session_id = auth.jwt() ->> 'session_id', false) or coalesce(private.has_just_signed_in(), false)
$$;

create or replace function public.qv_versions_to_seal() returns table (id uuid, data json, sealed jsonb)
language sql stable security definer set search_path = '' as $$
  select
    id, data,
    (select jsonb_object_agg(note.id, note.sealed) from private.sealed_notes as note
     where note.user_id = version.user_id and part = tool)
  from private.versions_to_seal as version
  where user_id = private.user_id() and at > now() - interval '14 days' and private.may_seal(session_id)
  order by since desc limit 5
$$;

create or replace function public.qv_seal_version(p_id uuid, p_data json) returns void
language sql security definer set search_path = '' as $$
  with sealed as (
    delete from private.versions_to_seal
    where id = p_id and user_id = private.user_id() and private.may_seal(session_id)
    returning user_id, tool, since
  )
  update private.save_versions as version
  set data = case when octet_length(p_data::text) <= 4194304 then p_data end
  from sealed
  where version.user_id = sealed.user_id and version.tool = sealed.tool and version.since = sealed.since
$$;

-- A device may be sealing while a further note is locked. What it brings back without that one is for nothing.
create function private.seal_anew() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  update private.versions_to_seal as version set id = gen_random_uuid()
  from (select distinct user_id, part from newly) as locked
  where version.user_id = locked.user_id and version.tool = locked.part;
  return null;
end
$$;
create trigger seal_anew after insert on private.sealed_notes referencing new table as newly
for each statement execute function private.seal_anew();

-- Says whether this sign-in has versions to seal.
create or replace function private.thin_out_the_past() returns boolean
language plpgsql security definer set search_path = '' as $$
declare
  me uuid := private.user_id();
  losses uuid[] := array(select private.last_losses(me));
  point record;
  before timestamptz;
begin
  -- Clients call this after each save. Save points thin out with age: one goes where those beside it are close together.
  for point in
    select id, at, lead(at) over (order by at) as after from private.save_points where user_id = me order by at
  loop
    if point.after - before <= (case
      when point.at > now() - interval '1 hour' or point.id = any (losses) then interval '0'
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

  delete from private.save_versions as version
  where user_id = me and until < 'infinity' and not exists (
    select from private.save_points as other where other.user_id = me and other.at >= since and other.at < until
  );

  delete from private.versions_to_seal as waiting
  where user_id = me and (at < now() - interval '14 days' or not exists (
    select from private.save_versions as version
    where version.user_id = me and version.tool = waiting.tool and version.since = waiting.since
  ));
  -- Whoever sits at the device that locked a note has no longer than this.
  update private.versions_to_seal set session_id = null
  where user_id = me and at < now() - interval '1 hour' and session_id is not null;

  return exists (select from private.versions_to_seal where user_id = me and private.may_seal(session_id));
end
$$;
