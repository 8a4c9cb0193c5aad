-- An older note may be written and locked between two others, too, and its packed part can't be read here. So the part as it was
-- set aside last is kept by itself, and the moments before later locks have it.
alter table private.texts_before_locks add column is_newest boolean not null default false;

create or replace function private.set_aside(p_user uuid, p_parts text[], p_since timestamptz) returns void
language sql set search_path = '' as $$
  with taken as materialized (
    select user_id, tool, since, until, data from private.save_versions
    where user_id = p_user and tool = any (p_parts) and until >= p_since and until < 'infinity' and data is not null
  ), emptied as (
    update private.save_versions as version set data = null from taken
    where version.user_id = taken.user_id and version.tool = taken.tool and version.since = taken.since
  ), room as (
    -- Nobody writes and locks so much in two weeks.
    select coalesce(sum(size), 0) < 16 * 1048576 as is_left from private.texts_before_locks
    where user_id = p_user and is_newest
  ), kept as (
    insert into private.texts_before_locks (user_id, tool, since, data, is_newest)
    select user_id, tool, since, data, is_left and since = max(since) over (partition by tool) from taken, room
  )
  insert into private.versions_to_seal (user_id, tool, since, until, data, session_id)
  select user_id, tool, since, until, data, auth.jwt() ->> 'session_id' from taken
$$;

-- Each text tells whether it is of that very moment: one note may have such a text, and another that it said last.
drop function public.qv_get_locked_texts(uuid);
create function public.qv_get_locked_texts(p_id uuid) returns table (data json, ids json, is_of_then boolean)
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
    ), found as (
      select *, not is_last and (tool, since) in (select version.tool, version.since from version) as is_of_then
      from private.texts_before_locks where user_id = me and at > now() - interval '14 days'
    )
    select texts.data, (
      select json_agg(id) from private.sealed_notes where user_id = me and texts.tool in ('notebook', part)
    ), texts.is_of_then
    -- A save point of the lock's own minute comes after it.
    from found as texts where texts.is_of_then or (is_last or is_newest) and at <= greatest(point.at, point.locked_at)
    -- What a note said at that very moment comes first, and then what it said last.
    order by texts.is_of_then desc, case when texts.is_of_then then at end, since desc;
end
$$;

-- Says whether this sign-in has versions to seal.
create or replace function public.qv_snapshot_account() returns boolean
language plpgsql security definer set search_path = '' as $$
declare
  has_versions boolean := private.thin_out_the_past();
begin
  delete from private.texts_before_locks as texts
  where user_id = private.user_id() and (at < now() - interval '14 days' or not is_last and not is_newest and not exists (
    select from private.save_versions as version
    where version.user_id = texts.user_id and version.tool = texts.tool and version.since = texts.since
  ) and not exists (
    select from private.versions_to_seal as version
    where version.user_id = texts.user_id and version.tool = texts.tool and version.since = texts.since
  ));
  return has_versions;
end
$$;
