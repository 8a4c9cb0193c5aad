-- A request may name what a save point holds many times. It is put together once for each of them, and only where it is asked for.
create or replace view public.user_account_snapshots with (security_invoker = true) as
select id, user_id, at as snapshot_at, tools, data
from (
  select id, user_id, at from private.save_points
  where id in (
    select offered from (select distinct user_id from private.save_points) as owner, private.offered_points(user_id) as offered
  )
  offset 0
) as point, lateral (
  -- A tool may have further rows, whose names begin with its own.
  select array_agg(distinct split_part(tool, '~', 1)) as tools, json_object_agg(tool, data order by tool) as data
  from private.saves_at(user_id, at)
) as saves;
