-- Tables and rules that only tests use.
create table public.test_verses (
  id int primary key,
  ref text unique,
  words text[],
  note json,
  read_at timestamptz,
  seen boolean
);
alter table public.test_verses enable row level security;
create policy everyone on public.test_verses using (true);

create table public.test_comments (id int primary key, session_id int, author_id uuid, body text, extra json);
alter table public.test_comments enable row level security;
create policy own on public.test_comments to authenticated using (author_id = (select private.user_id()));
alter publication supabase_realtime add table public.test_comments;

insert into storage.buckets (id, name) values ('test-essays', 'test-essays');
create policy own_essays on storage.objects to authenticated
  using (bucket_id = 'test-essays' and name like private.user_id() || '/%');

create function public.test_tables_without_row_rules() returns table (name name) language sql as $$
  select relname from pg_class
  where relnamespace = 'public'::regnamespace and relkind in ('r', 'v') and not relrowsecurity
    -- A view that asks with its reader's rights has the rules of its tables.
    and not coalesce(reloptions && array['security_invoker=true'], false)
$$;

-- Lets time pass for an account's save points, as if all its saves had been made so much earlier.
create function public.test_age_saves(p_user uuid, p_by interval) returns void language sql security definer as $$
  update private.save_points set at = at - p_by, locked_at = locked_at - p_by where user_id = p_user;
  update private.save_versions set since = since - p_by, until = until - p_by where user_id = p_user;
  update private.versions_to_seal set since = since - p_by, until = until - p_by, at = at - p_by where user_id = p_user;
  update private.texts_before_locks set since = since - p_by, at = at - p_by where user_id = p_user;
$$;

-- Lets time pass since the user's sign-ins showed what they did.
create function public.test_age_sign_ins(p_user uuid, p_by interval) returns void language sql security definer as $$
  update auth.sessions set amr = (
    select jsonb_agg(proof || jsonb_build_object('timestamp', (proof ->> 'timestamp')::bigint - extract(epoch from p_by)::bigint))
    from jsonb_array_elements(amr) as proof
  ) where user_id = p_user
$$;

create function public.test_procedures_for_visitors() returns table (name name) language sql as $$
  select proname from pg_proc
  where pronamespace = 'public'::regnamespace and has_function_privilege('anon', oid, 'execute')
$$;

-- How many versions are kept of each tool.
create function public.test_versions_of(p_user uuid) returns json language sql security definer as $$
  select json_object_agg(tool, count) from (
    select tool, count(*) from private.save_versions where user_id = p_user group by tool
  ) as versions
$$;

-- The tables in which an id still stands, in whatever column.
create function public.test_tables_naming(p_id uuid) returns text[] language plpgsql security definer as $$
declare
  one record;
  is_named boolean;
  found text[] := '{}';
begin
  for one in select table_schema, table_name from information_schema.tables
    where table_schema in ('public', 'private', 'auth', 'storage') and table_type = 'BASE TABLE' order by 1, 2
  loop
    execute format('select exists (select from %I.%I as line where line::text like $1)', one.table_schema, one.table_name)
      into is_named using '%' || p_id || '%';
    if is_named then found := found || format('%s.%s', one.table_schema, one.table_name); end if;
  end loop;
  return found;
end
$$;

create policy test_channels on realtime.messages to authenticated
  using (realtime.topic() like 'test:%' and (select private.user_id()) is not null);

-- As if the user had kept as much of their past as an account may.
create function public.test_fill_past(p_user uuid) returns void language plpgsql security definer as $$
begin
  execute format(
    'create or replace function private.has_much_past(p_user uuid) returns boolean language sql as %L',
    format('select p_user = %L', p_user)
  );
end
$$;

-- As if the user's files were of this size.
create function public.test_resize_files(p_user uuid, p_bytes bigint) returns void language sql security definer as $$
  update storage.objects set metadata = jsonb_set(metadata, '{size}', to_jsonb(p_bytes)) where owner = p_user
$$;
