-- A save point is a moment to go back to, and copies nothing. Each version of a row of user_saves is kept once, for as
-- long as a save point falls into its time. What stands in user_saves now has no end, and its data only there.
create table private.save_points (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references auth.users on delete cascade,
  at timestamptz not null
);
create index on private.save_points (user_id, at);
create table private.save_versions (
  user_id uuid not null references auth.users on delete cascade,
  tool text not null,
  since timestamptz not null,
  until timestamptz not null default 'infinity',
  data json,
  primary key (user_id, tool, since)
);
alter table private.save_points enable row level security;
alter table private.save_versions enable row level security;
create policy own on private.save_points for select to authenticated using (user_id = (select private.user_id()));
create policy own on private.save_versions for select to authenticated using (user_id = (select private.user_id()));
grant select on private.save_points, private.save_versions to authenticated, service_role;

insert into private.save_points (id, user_id, at)
select id, user_id, snapshot_at from public.user_account_snapshots;
insert into private.save_versions (user_id, tool, since, until, data)
select user_id, key, snapshot_at, lead(snapshot_at, 1, now()) over (partition by user_id, key order by snapshot_at), value
from public.user_account_snapshots, json_each(data);
insert into private.save_versions (user_id, tool, since) select user_id, tool, now() from public.user_saves;
drop table public.user_account_snapshots;

create function private.saves_at(p_user uuid, p_moment timestamptz) returns table (tool text, data json)
language sql stable set search_path = '' as $$
  select version.tool, case when until = 'infinity' then save.data else version.data end
  from private.save_versions as version
    left join public.user_saves as save on save.user_id = version.user_id and save.tool = version.tool
  where version.user_id = p_user and since <= p_moment and until > p_moment
$$;

-- People are shown the first five: the latest, and the last ones of an hour, a day, a week and a month ago.
create view public.user_account_snapshots with (security_invoker = true) as
select
  id,
  user_id,
  at as snapshot_at,
  -- A tool may have further rows, whose names begin with its own.
  (select array_agg(distinct split_part(tool, '~', 1)) from private.saves_at(user_id, at)) as tools,
  (select json_object_agg(tool, data order by tool) from private.saves_at(user_id, at)) as data
from private.save_points as point
where at < now() - interval '1 month'
  or at = (select min(at) from private.save_points as other where other.user_id = point.user_id)
  or at in (
    select max(other.at)
    from private.save_points as other, unnest(array['0', '1 hour', '1 day', '1 week']::interval[]) as age
    where other.user_id = point.user_id and other.at <= now() - age
    group by age
  );

-- Every save makes a save point, also a closing page's last one. Of those within a minute the latest counts.
create function private.follow_save() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  me uuid := coalesce(new.user_id, old.user_id);
begin
  -- The account itself is being deleted.
  if not exists (select from auth.users where id = me) then return null; end if;

  update private.save_points set at = now() where user_id = me and at >= date_trunc('minute', now());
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
create trigger follow_save after insert or update or delete on public.user_saves
for each row execute function private.follow_save();

-- A note that is locked is locked in the past too: nothing but its passphrase gives its text back.
create function private.lock_the_past() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  locked jsonb;
begin
  select jsonb_object_agg(note ->> 'id', note) into locked
  from json_array_elements(new.data -> 'notes') as note
  where note ->> 'encrypted' = 'true' and note ->> 'id' is not null and not exists (
    select from json_array_elements(old.data -> 'notes') as earlier
    where earlier ->> 'id' = note ->> 'id' and earlier ->> 'encrypted' = 'true'
  );
  if locked is null then return null; end if;

  update private.save_versions as version
  set data = (
    select (version.data::jsonb || jsonb_build_object('notes', jsonb_agg(coalesce(locked -> (note ->> 'id'), note) order by place)))::json
    from jsonb_array_elements(version.data::jsonb -> 'notes') with ordinality as notes (note, place)
  )
  where user_id = new.user_id and tool = new.tool and exists (
    select from json_array_elements(version.data -> 'notes') as note
    where locked ? (note ->> 'id') and note ->> 'encrypted' is distinct from 'true'
  );
  return null;
exception when others then
  -- What can't be read can't be locked.
  delete from private.save_versions where user_id = new.user_id and tool = new.tool and until < 'infinity';
  return null;
end
$$;
create trigger lock_the_past after insert or update on public.user_saves
for each row when (new.tool = 'notebook' and new.data::text like '%"encrypted":true%')
execute function private.lock_the_past();

-- Clients call this after each save. Save points thin out with age: one goes where those beside it are close together.
create or replace function public.qv_snapshot_account() returns void
language plpgsql security definer set search_path = '' as $$
declare
  me uuid := private.user_id();
  point record;
  before timestamptz;
begin
  for point in
    select id, at, lead(at) over (order by at) as after from private.save_points where user_id = me order by at
  loop
    if point.after - before <= (case
      when point.at > now() - interval '1 hour' then interval '0'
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
end
$$;
