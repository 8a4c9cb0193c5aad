-- Looking for a long text in a long name would take minutes, and everybody else would wait.
create or replace function public.qv_search_users(p_query text)
returns table (user_id uuid, full_name text, avatar_url text)
language sql stable security definer set search_path = '' as $$
  select user_id, left(full_name, 200), avatar_url from private.profiles
  where user_id <> private.user_id()
    and trim(p_query) <> ''
    and length(p_query) <= 200
    and (position(lower(trim(p_query)) in lower(left(full_name, 200))) > 0 or email = lower(trim(p_query)))
  order by left(full_name, 200) limit 20
$$;
