-- A mistake may be noticed after some days, or after the next one. So people are shown the save points that bring most
-- back: of the last hour, day, three days, week and month, and of the time before.
alter table private.save_versions add column size int generated always as (octet_length(data::text)) stored;

-- What each tool holds, its parts included: those are packed, to about half their length.
create function private.size_of(p_tool text, p_size int) returns bigint
language sql immutable set search_path = '' as $$
  select case when p_tool like '%~%' then 2 else 1 end * coalesce(p_size, 0)::bigint
$$;

-- The five save points that are offered. The latest is one of them only where there are few others, and nothing is
-- missing: it would bring nothing back.
create function private.offered_points(p_user uuid) returns setof uuid
language sql stable set search_path = '' as $$
  with present as (
    select tool, octet_length(data::text) as size from public.user_saves where user_id = p_user
  ),
  -- The tray and the snapshots empty by themselves.
  present_tools as (
    select split_part(tool, '~', 1) as name, sum(private.size_of(tool, size)) as size from present group by name
  ),
  earlier_tools as (
    select point.id, split_part(version.tool, '~', 1) as name,
      sum(private.size_of(version.tool, case when until = 'infinity' then present.size else version.size end)) as size
    from private.save_points as point
      join private.save_versions as version on version.user_id = p_user and since <= at and until > at
      left join present on present.tool = version.tool
    where point.user_id = p_user group by point.id, name
  ),
  -- In steps of some words, for every change makes a tool a little longer or shorter.
  missing as (
    select id, sum(greatest(earlier.size - coalesce(present_tools.size, 0), 0)::bigint / 100) as amount
    from earlier_tools as earlier left join present_tools using (name)
    where name not in ('builder_tray', 'sermon_builder_snapshots', 'activity_log')
    group by id
  ),
  ranked as (
    select id, at, at = max(at) over () as is_latest, max(amount) over () > 0 as misses_some,
      row_number() over (partition by span order by amount desc nulls last, at desc) as place
    from private.save_points left join missing using (id), lateral (
      select count(*) as span from unnest(array['1 hour', '1 day', '3 days', '1 week', '1 month']::interval[]) as age
      where at <= now() - age
    ) as spans
    where user_id = p_user
  )
  select id from ranked where not (is_latest and misses_some)
  order by place > 1, is_latest, place, at desc limit 5
$$;

create or replace view public.user_account_snapshots with (security_invoker = true) as
select
  id,
  user_id,
  at as snapshot_at,
  -- A tool may have further rows, whose names begin with its own.
  (select array_agg(distinct split_part(tool, '~', 1)) from private.saves_at(user_id, at)) as tools,
  (select json_object_agg(tool, data order by tool) from private.saves_at(user_id, at)) as data
from private.save_points
where id in (
  select offered from (select distinct user_id from private.save_points) as owner, private.offered_points(user_id) as offered
);

-- All that a save point holds. What is offered changes with each save, and a restore makes many.
create function public.qv_get_account_snapshot(p_id uuid) returns json
language sql stable set search_path = '' as $$
  select (select json_object_agg(tool, data order by tool) from private.saves_at(user_id, at))
  from private.save_points where id = p_id and user_id = private.user_id()
$$;

-- The moments before the last losses, which stay for a month.
create function private.last_losses(p_user uuid) returns setof uuid
language sql stable set search_path = '' as $$
  select id from private.save_points
  where user_id = p_user and precedes_loss and at > now() - interval '1 month' order by at desc limit 5
$$;

-- Says whether this sign-in has versions to seal.
create or replace function public.qv_snapshot_account() returns boolean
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
drop function private.last_loss(uuid);
