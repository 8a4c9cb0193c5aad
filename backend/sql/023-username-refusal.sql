-- Says so when nobody is signed in, as after a first second factor on another device.
create or replace function public.qv_set_username(p_username text) returns table (username text)
language plpgsql security definer set search_path = '' as $$
begin
  if private.user_id() is null then
    raise exception 'Sign in again to change your username.' using errcode = 'insufficient_privilege';
  end if;
  return query
    insert into private.people as person (user_id, username)
    values (private.user_id(), nullif(trim(p_username), ''))
    on conflict (user_id) do update set username = excluded.username
    returning person.username;
exception
  when unique_violation then raise exception 'username_taken';
  when check_violation then raise exception 'invalid_username';
end
$$;
