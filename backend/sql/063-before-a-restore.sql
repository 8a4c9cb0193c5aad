-- Whoever brings a save point back writes over their work on purpose, also what they wrote in that very minute. So the moment before
-- is a save point of its own.
alter table private.save_points add column precedes_restore boolean not null default false;

-- Whoever doesn't find at once what they miss tries one save point after the other. What they had is there before the first.
create function private.points_before_restores(p_user uuid) returns setof uuid
language sql stable set search_path = '' as $$
  select distinct unnest(array[first, id]) from (
    select id, first_value(id) over (order by at range interval '1 day' preceding) as first
    from private.save_points
    where user_id = p_user and precedes_restore and at > now() - interval '14 days' order by at desc limit 1
  ) as latest
$$;

-- Pages call this before they restore anything. As each save makes a save point, the latest holds what the account has now.
create function public.qv_snapshot_before_restore() returns void
language plpgsql security definer set search_path = '' as $$
declare
  me constant uuid := private.user_id();
begin
  update private.save_points set at = greatest(at, now()), precedes_restore = true
  where id = (select id from private.save_points where user_id = me order by at desc limit 1 for update);
  if not found then raise exception 'This account has no save point.'; end if;

  -- Nobody tries more than that in an hour, after which they thin out like others.
  delete from private.save_points where id in (
    select id from private.save_points
    where user_id = me and precedes_restore and id <> all (array(select private.points_before_restores(me)))
    order by at desc offset 10
  );
end
$$;

-- The moments before the last losses, which stay for a month, and those before locks and restores.
create or replace function private.last_losses(p_user uuid) returns setof uuid
language sql stable set search_path = '' as $$
  (
    select id from private.save_points
    where user_id = p_user and precedes_loss and at > now() - interval '1 month' order by at desc limit 5
  )
  union select private.points_before_locks(p_user)
  union select private.points_before_restores(p_user)
$$;

create or replace function private.follow_save() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  me uuid := coalesce(new.user_id, old.user_id);
begin
  -- The account itself is being deleted.
  if not exists (select from auth.users where id = me) then return null; end if;

  -- One accident may come in many saves, and so may one removal or restore.
  if private.takes_much(me, coalesce(new.tool, old.tool), old.data, new.data) and not exists (
    select from private.save_points where user_id = me
      and (precedes_loss and at > now() - interval '10 minutes' or precedes_restore and at > now() - interval '1 minute')
  ) then
    update private.save_points set precedes_loss = true, precedes_removal = false
    where user_id = me and precedes_removal and at > now() - interval '10 seconds';
    if not found then
      insert into private.save_points (user_id, at, precedes_loss) values (me, now() - interval '1 microsecond', true);
    end if;
  elsif private.takes_some(coalesce(new.tool, old.tool), old.data, new.data) and not exists (
    select from private.save_points
    where user_id = me and (precedes_loss or precedes_removal or precedes_restore) and at > now() - interval '10 seconds'
  ) then
    insert into private.save_points (user_id, at, precedes_removal) values (me, now() - interval '1 microsecond', true);
  end if;
  delete from private.save_points
  where user_id = me and precedes_removal and at < now() - interval '1 hour'
    and id <> all (array(select private.points_before_locks(me)));
  update private.save_points set at = now()
  where user_id = me and at >= date_trunc('minute', now())
    and not precedes_loss and not precedes_removal and not precedes_restore;
  if not found then insert into private.save_points (user_id, at) values (me, now()); end if;

  if tg_op <> 'INSERT' then
    update private.save_versions as version set until = now(), data = old.data
    where user_id = me and tool = old.tool and until = 'infinity'
      and exists (select from private.save_points where user_id = me and at >= since and at < now());
    delete from private.save_versions where user_id = me and tool = old.tool and until = 'infinity';
  end if;
  if tg_op <> 'DELETE' then
    insert into private.save_versions (user_id, tool, since) values (me, new.tool, now());
  end if;
  return null;
end
$$;

-- The moment before the last loss stays in sight beside them, for as long as it would bring anything back.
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
      max(at) filter (where precedes_loss and amount > 0 and at > now() - interval '1 month') over () as last_loss,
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
  order by
    id <> all (array(select private.points_before_locks(p_user) union select private.points_before_restores(p_user))),
    at is distinct from last_loss, place > 1, place_in_step > 1, is_latest, place, at desc limit 5
$$;

create or replace view public.user_account_snapshots with (security_invoker = true) as
select id, user_id, at as snapshot_at, tools, data, precedes_restore
from (
  select id, user_id, at, precedes_restore from private.save_points
  where id in (
    select offered from (select distinct user_id from private.save_points) as owner, private.offered_points(user_id) as offered
  )
  offset 0
) as point, lateral (
  -- A tool may have further rows, whose names begin with its own.
  select array_agg(distinct split_part(tool, '~', 1)) as tools, json_object_agg(tool, data order by tool) as data
  from private.saves_at(user_id, at)
) as saves;
