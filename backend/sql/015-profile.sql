-- Says so when it deletes nothing, as for a sign-in that has ended or still owes its second factor.
create or replace function public.qv_delete_my_account() returns void
language plpgsql security definer set search_path = '' as $$
declare
  me uuid := private.user_id();
begin
  if me is null then
    raise exception 'Sign in again to delete your account.' using errcode = 'insufficient_privilege';
  end if;
  if exists (select from public.user_profiles where user_id = me and role = 'admin') then
    raise exception 'is_site_admin';
  end if;
  delete from auth.users where id = me;
end
$$;
