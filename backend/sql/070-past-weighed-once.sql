-- How much an account has of its past was asked for each row that a change had, and read all of that past each time: the more
-- there was, the longer took every save, and a change of all rows kept the others waiting for seconds.
create function private.thins_out_much(p_user uuid) returns boolean
language plpgsql set search_path = '' as $$
declare
  -- Of whose past this transaction knows already, and what.
  known constant text := current_setting('backend.past', true);
  is_much boolean := known = p_user || ' much';
begin
  if is_much or known = p_user || ' little' then return is_much; end if;
  is_much := private.has_much_past(p_user);
  if is_much then perform private.thin_out_the_past(); end if;
  perform set_config('backend.past', p_user || case when is_much then ' much' else ' little' end, true);
  return is_much;
end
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

  -- Beyond that, what stood for less than ten minutes isn't kept.
  if tg_op <> 'INSERT' and private.thins_out_much(me) then
    delete from private.save_points where user_id = me and at < now() and at >= (
      select since from private.save_versions
      where user_id = me and tool = old.tool and until = 'infinity' and since > now() - interval '10 minutes'
    );
  end if;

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

