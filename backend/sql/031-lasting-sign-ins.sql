-- A token outlives its sign-in by up to an hour: that of whoever was thrown out by a new password, for one. So everything
-- asks whether the sign-in still lasts. Clients take the refusal for what it is (401); an empty answer would look like an
-- empty account.
create function private.refuse_ended_sign_in() returns boolean
language plpgsql stable set search_path = '' as $$
begin
  raise sqlstate 'PT401' using message = 'Your sign-in has ended. Please sign in again.';
end
$$;

-- Whether the sign-in has shown all that its account demands: the second factor too, where there is one.
create or replace function private.is_proven() returns boolean
language sql stable security definer set search_path = '' as $$
  select case
    when auth.uid() is not null
      and not exists (select from auth.sessions where id = (auth.jwt() ->> 'session_id')::uuid)
    then private.refuse_ended_sign_in()
    else auth.jwt() ->> 'aal' = 'aal2'
      or not exists (select from auth.mfa_factors where user_id = auth.uid() and status = 'verified')
  end
$$;

create or replace function public.qv_delete_my_account() returns void
language plpgsql security definer set search_path = '' as $$
declare
  me uuid;
begin
  -- Who asks again after the account has gone is no stranger: the first answer was lost.
  if auth.uid() is not null and not exists (select from auth.users where id = auth.uid()) then return; end if;
  me := private.user_id();
  if me is null then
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
  if p_user_id is distinct from private.user_id() then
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

drop function private.has_signed_out();
