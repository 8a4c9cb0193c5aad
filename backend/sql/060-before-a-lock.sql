-- What notes said before they were locked is kept for two weeks, and had back by a save point of that time. So the moment
-- before a lock stays as long, and is offered. It tells when that lock was.
alter table private.save_points add column locked_at timestamptz;

update private.save_points as point set locked_at = lock.at
from (select distinct user_id, at from private.texts_before_locks where tool = 'notebook') as lock
where point.user_id = lock.user_id and point.at = (
  select max(at) from private.save_points as other where other.user_id = lock.user_id and other.at < lock.at
);

create function private.note_lock() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  update private.save_points as point set locked_at = now()
  from (select distinct user_id from newly) as lock
  where point.user_id = lock.user_id and point.at = (
    select max(at) from private.save_points as other where other.user_id = lock.user_id and other.at < now()
  );
  return null;
end
$$;
create trigger note_lock after insert on private.sealed_notes referencing new table as newly
for each statement execute function private.note_lock();

-- Whoever locks all notes does it one by one: before the first lock all could be read, and before the last one the newest.
create function private.points_before_locks(p_user uuid) returns setof uuid
language sql stable set search_path = '' as $$
  select id from (
    select id, at, min(at) over () as first, max(at) over () as last from private.save_points
    where user_id = p_user and locked_at > now() - interval '14 days'
  ) as point where at in (first, last)
$$;

-- The moments before the last losses, which stay for a month, and those before locks.
create or replace function private.last_losses(p_user uuid) returns setof uuid
language sql stable set search_path = '' as $$
  (
    select id from private.save_points
    where user_id = p_user and precedes_loss and at > now() - interval '1 month' order by at desc limit 5
  )
  union select private.points_before_locks(p_user)
$$;

create or replace function private.follow_save() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  me uuid := coalesce(new.user_id, old.user_id);
begin
  -- The account itself is being deleted.
  if not exists (select from auth.users where id = me) then return null; end if;

  -- One accident may come in many saves, and so may one removal.
  if private.takes_much(me, coalesce(new.tool, old.tool), old.data, new.data) and not exists (
    select from private.save_points where user_id = me and precedes_loss and at > now() - interval '10 minutes'
  ) then
    update private.save_points set precedes_loss = true, precedes_removal = false
    where user_id = me and precedes_removal and at > now() - interval '10 seconds';
    if not found then
      insert into private.save_points (user_id, at, precedes_loss) values (me, now() - interval '1 microsecond', true);
    end if;
  elsif private.takes_some(coalesce(new.tool, old.tool), old.data, new.data) and not exists (
    select from private.save_points
    where user_id = me and (precedes_loss or precedes_removal) and at > now() - interval '10 seconds'
  ) then
    insert into private.save_points (user_id, at, precedes_removal) values (me, now() - interval '1 microsecond', true);
  end if;
  delete from private.save_points
  where user_id = me and precedes_removal and at < now() - interval '1 hour'
    and id <> all (array(select private.points_before_locks(me)));
  update private.save_points set at = now()
  where user_id = me and at >= date_trunc('minute', now()) and not precedes_loss and not precedes_removal;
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
  order by id <> all (array(select private.points_before_locks(p_user))), place > 1, place_in_step > 1, is_latest, place, at desc limit 5
$$;

-- It is possible for as long as such a save point is offered. A packed part may be set aside long after the last lock.
create or replace function public.qv_locked_texts() returns table (until timestamptz, is_proven boolean)
language sql stable security definer set search_path = '' as $$
  select max(locked_at) + interval '14 days', coalesce(private.has_just_signed_in(), false) from private.save_points
  where user_id = private.user_id() and locked_at > now() - interval '14 days'
    and exists (select from private.texts_before_locks where user_id = private.user_id())
  having count(*) > 0
$$;
