-- A wrong name or a merged folder makes nothing smaller, so the last hour has nothing to choose by but the time. Where there
-- are few earlier save points, those of that hour lie apart: the latest five would all be of the last minutes.
create or replace function private.offered_points(p_user uuid) returns setof uuid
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
      row_number() over (partition by span order by amount desc nulls last, at desc) as place,
      row_number() over (partition by span, step order by amount desc nulls last, at desc) as place_in_step
    from private.save_points left join missing using (id), lateral (
      select count(*) as span from unnest(array['1 hour', '1 day', '3 days', '1 week', '1 month']::interval[]) as age
      where at <= now() - age
    ) as spans, lateral (
      select count(*) as step from unnest(array['3 minutes', '10 minutes', '20 minutes', '40 minutes']::interval[]) as age
      where at <= now() - age
    ) as steps
    where user_id = p_user
  )
  select id from ranked where not (is_latest and misses_some)
  order by place > 1, place_in_step > 1, is_latest, place, at desc limit 5
$$;
