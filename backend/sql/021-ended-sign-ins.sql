-- A token outlives its sign-in by up to an hour: of whoever was thrown out by a new password, for one. What nobody can
-- undo asks whether the sign-in still lasts.
create function private.has_signed_out() returns boolean
language sql stable security definer set search_path = '' as $$
  select not exists (select from auth.sessions where id = (auth.jwt() ->> 'session_id')::uuid)
$$;

create or replace function public.qv_delete_my_account() returns void
language plpgsql security definer set search_path = '' as $$
declare
  me uuid := private.user_id();
begin
  -- Who asks again after the account has gone is no stranger: the first answer was lost.
  if me is null or (private.has_signed_out() and exists (select from auth.users where id = me)) then
    raise exception 'Sign in again to delete your account.' using errcode = 'insufficient_privilege';
  end if;
  if exists (select from public.user_profiles where user_id = me and role = 'admin') then
    raise exception 'is_site_admin';
  end if;
  delete from auth.users where id = me;
end
$$;

-- A new set replaces the one before.
create or replace function public.qv_generate_backup_codes(p_user_id uuid) returns table (code text)
language plpgsql security definer set search_path = '' as $$
begin
  if p_user_id is distinct from private.user_id() or private.has_signed_out() then
    raise exception 'Backup codes are for the signed-in user.' using errcode = 'insufficient_privilege';
  end if;
  delete from private.backup_codes where user_id = p_user_id;
  for place in 1..10 loop
    code := left(gen_random_uuid()::text, 13);
    insert into private.backup_codes values (p_user_id, sha256(code::bytea));
    return next;
  end loop;
end
$$;
