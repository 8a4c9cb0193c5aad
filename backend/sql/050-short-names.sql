-- Others see a name in the midst of their own page, where a long one would bury the rest, and signs that turn the direction
-- of writing would turn the words beside it. So nobody is given another than this.
create or replace view private.profiles as
select
  id as user_id,
  email,
  username,
  left(translate(
    coalesce(username, raw_user_meta_data ->> 'full_name', raw_user_meta_data ->> 'name', split_part(email, '@', 1)),
    U&'\061C\200E\200F\202A\202B\202C\202D\202E\2066\2067\2068\2069', ''
  ), 80) as full_name,
  raw_user_meta_data ->> 'avatar_url' as avatar_url
from auth.users left join private.people on user_id = id;

-- No list has more people. Everybody waits while they are looked up.
create or replace function public.qv_get_friend_profiles(p_ids uuid[])
returns table (user_id uuid, full_name text, avatar_url text)
language sql stable security definer set search_path = '' as $$
  select user_id, full_name, avatar_url from private.profiles
  where user_id = any (p_ids[:1000]) and private.user_id() is not null
$$;
