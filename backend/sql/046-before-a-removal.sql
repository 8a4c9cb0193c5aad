-- The save points of one minute become one, which would take along what was written and deleted within it. So the moment
-- before something is removed is one of its own for an hour. What was there for longer is in others, too.
alter table private.save_points add column precedes_removal boolean not null default false;

-- Whether this save removes a record, or some sentences.
create function private.takes_some(p_tool text, p_old json, p_new json) returns boolean
language plpgsql stable set search_path = '' as $$
begin
  if p_tool in ('builder_tray', 'sermon_builder_snapshots', 'activity_log') then return false; end if;
  if p_tool = 'qv_removed_v1' then
    return exists (
      select key, value::text from json_each(p_new)
      where value ->> 'back' is null and split_part(key, '/', 1) not in ('builder_tray', 'sermon_builder_snapshots', 'activity_log')
      except select key, value::text from json_each(p_old)
    );
  end if;
  return octet_length(p_old::text) >= coalesce(octet_length(p_new::text), 0) + 200;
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
  delete from private.save_points where user_id = me and precedes_removal and at < now() - interval '1 hour';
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
