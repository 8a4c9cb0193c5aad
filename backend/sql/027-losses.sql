-- An accident is a save like any other, and makes the newest save point. So the moment before a save that takes much
-- away becomes one, too.
alter table private.save_points add column precedes_loss boolean not null default false;

-- Whether this save takes many records away, or most of what a tool has. The tray and the snapshots empty by themselves.
create function private.takes_much(p_user uuid, p_tool text, p_old json, p_new json) returns boolean
language plpgsql stable set search_path = '' as $$
begin
  if p_tool in ('builder_tray', 'sermon_builder_snapshots', 'activity_log') then return false; end if;
  if p_tool = 'qv_removed_v1' then
    return 10 <= (
      select count(*) from (
        select key, value::text from json_each(p_new)
        where value ->> 'back' is null and split_part(key, '/', 1) not in ('builder_tray', 'sermon_builder_snapshots', 'activity_log')
        except select key, value::text from json_each(p_old)
      ) as removed
    );
  end if;
  return octet_length(p_old::text) > greatest(1000, 3 * coalesce(octet_length(p_new::text), 0))
    -- What leaves a row that has parts has mostly gone there.
    and not exists (select from public.user_saves where user_id = p_user and starts_with(tool, p_tool || '~'));
exception when others then
  -- Marks that can't be read tell nothing.
  return false;
end
$$;

create or replace function private.follow_save() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  me uuid := coalesce(new.user_id, old.user_id);
begin
  -- The account itself is being deleted.
  if not exists (select from auth.users where id = me) then return null; end if;

  -- One accident may come in many saves.
  if private.takes_much(me, coalesce(new.tool, old.tool), old.data, new.data) and not exists (
    select from private.save_points where user_id = me and precedes_loss and at > now() - interval '10 minutes'
  ) then
    insert into private.save_points (user_id, at, precedes_loss) values (me, now() - interval '1 microsecond', true);
  end if;
  update private.save_points set at = now()
  where user_id = me and at >= date_trunc('minute', now()) and not precedes_loss;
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

create function private.last_loss(p_user uuid) returns timestamptz
language sql stable set search_path = '' as $$
  select max(at) from private.save_points where user_id = p_user and precedes_loss
$$;

-- People are shown the first five: the latest, the last ones of an hour, a day, a week and a month ago, and the last ones
-- before the latest loss and an hour earlier. For a day after a loss the latest is left out: it would bring nothing back.
create or replace view public.user_account_snapshots with (security_invoker = true) as
select
  id,
  user_id,
  at as snapshot_at,
  -- A tool may have further rows, whose names begin with its own.
  (select array_agg(distinct split_part(tool, '~', 1)) from private.saves_at(user_id, at)) as tools,
  (select json_object_agg(tool, data order by tool) from private.saves_at(user_id, at)) as data
from private.save_points as point
where (
  at < now() - interval '1 month'
  or at = (select min(at) from private.save_points as other where other.user_id = point.user_id)
  or at in (
    select max(other.at)
    from private.save_points as other, unnest(array[
      now(), now() - interval '1 hour', now() - interval '1 day', now() - interval '1 week',
      private.last_loss(point.user_id), private.last_loss(point.user_id) - interval '1 hour'
    ]) as moment
    where other.user_id = point.user_id and other.at <= moment
    group by moment
  )
) and (
  private.last_loss(user_id) is null
  or private.last_loss(user_id) < now() - interval '1 day'
  or at < (select max(at) from private.save_points as other where other.user_id = point.user_id)
);

-- Says whether this sign-in has versions to seal.
create or replace function public.qv_snapshot_account() returns boolean
language plpgsql security definer set search_path = '' as $$
declare
  me uuid := private.user_id();
  point record;
  before timestamptz;
begin
  -- Clients call this after each save. Save points thin out with age: one goes where those beside it are close together.
  -- The one before the last loss stays for a month.
  for point in
    select id, at, lead(at) over (order by at) as after from private.save_points where user_id = me order by at
  loop
    if point.after - before <= (case
      when point.at > now() - interval '1 hour' then interval '0'
      when point.at > now() - interval '1 month' and point.at = private.last_loss(me) then interval '0'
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
