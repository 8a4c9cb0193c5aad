-- Out of the network's reach: what row rules and procedures need among themselves.
create schema private;
grant usage on schema private to anon, authenticated, service_role;

-- Whether the sign-in has shown all that its account demands: the second factor too, where there is one.
create function private.is_proven() returns boolean
language sql stable security definer set search_path = '' as $$
  select auth.jwt() ->> 'aal' = 'aal2'
    or not exists (select from auth.mfa_factors where user_id = auth.uid() and status = 'verified')
$$;

-- An account's standing. Its owner makes the row and reads it; only an administrator of the service changes it.
create table public.user_profiles (
  user_id uuid primary key references auth.users on delete cascade,
  email text,
  role text not null default 'user' check (role in ('user', 'admin')),
  deactivated boolean not null default false
);
alter table public.user_profiles enable row level security;
create policy own on public.user_profiles for select to authenticated
  using (user_id = auth.uid() and (select private.is_proven()));
create policy first_touch on public.user_profiles for insert to authenticated
  with check (user_id = auth.uid() and (select private.is_proven()) and role = 'user' and not deactivated);

-- The signed-in user, or nobody while the second factor is due and once the account is deactivated. Every other row
-- rule and procedure asks this and never auth.uid().
create function private.user_id() returns uuid
language sql stable security definer set search_path = '' as $$
  select auth.uid()
  where private.is_proven()
    and not exists (select from public.user_profiles where user_id = auth.uid() and deactivated)
$$;

-- How others see an account.
create table private.people (
  user_id uuid primary key references auth.users on delete cascade,
  username text check (username ~ '^[A-Za-z][A-Za-z0-9_]{2,23}$'),
  last_seen timestamptz
);
create unique index people_username on private.people (lower(username));

create view private.profiles as
select
  id as user_id,
  email,
  username,
  coalesce(
    username, raw_user_meta_data ->> 'full_name', raw_user_meta_data ->> 'name', split_part(email, '@', 1)
  ) as full_name,
  raw_user_meta_data ->> 'avatar_url' as avatar_url
from auth.users left join private.people on user_id = id;

create function public.qv_update_last_seen() returns void
language sql security definer set search_path = '' as $$
  insert into private.people (user_id, last_seen)
  select private.user_id(), now() where private.user_id() is not null
  on conflict (user_id) do update set last_seen = excluded.last_seen
$$;

create function public.qv_get_my_profile() returns table (username text, email text)
language sql stable security definer set search_path = '' as $$
  select username, email from private.profiles where user_id = private.user_id()
$$;

create function public.qv_check_username_available(p_username text) returns boolean
language sql stable security definer set search_path = '' as $$
  select not exists (
    select from private.people where lower(username) = lower(p_username) and user_id is distinct from private.user_id()
  )
$$;

-- An empty name clears it.
create function public.qv_set_username(p_username text) returns table (username text)
language plpgsql security definer set search_path = '' as $$
begin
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

create function public.qv_delete_my_account() returns void
language plpgsql security definer set search_path = '' as $$
begin
  if exists (select from public.user_profiles where user_id = private.user_id() and role = 'admin') then
    raise exception 'is_site_admin';
  end if;
  delete from auth.users where id = private.user_id();
end
$$;

-- Shown once and kept as hashes.
create table private.backup_codes (
  user_id uuid not null references auth.users on delete cascade,
  code_hash bytea not null,
  primary key (user_id, code_hash)
);

-- A new set replaces the one before.
create function public.qv_generate_backup_codes(p_user_id uuid) returns table (code text)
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
