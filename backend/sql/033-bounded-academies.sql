-- Whoever founds an academy enrols people without asking them, and they see it among theirs.
create trigger limit_pile after insert on public.jx_kelderhalls referencing new table as added
for each statement execute function private.limit_pile('created_by', 'created_by', 'true', '20', '1');

-- A search goes through all that an academy's titles say, once for each word.
create trigger limit_pile after insert on public.jx_library_items referencing new table as added
for each statement execute function private.limit_pile('kelderhall_id', 'kelderhall_id', 'true', '20000', '8');
create trigger limit_changed_pile after update on public.jx_library_items referencing new table as added
for each statement execute function private.limit_pile('kelderhall_id', 'kelderhall_id', 'true', '20000', '8');

create function private.first_ten_words(p_query text) returns text
language sql immutable set search_path = '' as $$
  select substring(left(trim(p_query), 200) from '^(?:\S+\s+){0,9}\S*')
$$;

create or replace function public.jx_library_search(
  p_kelderhall_id uuid, p_query text, p_facets jsonb, p_limit int, p_offset int
) returns json
language sql stable set search_path = '' as $$
  select private.find_titles(
    p_kelderhall_id, private.first_ten_words(p_query), coalesce(p_facets, '{}'), false, p_limit, p_offset
  )
$$;

create or replace function public.jx_library_public_catalog(
  p_kelderhall_id uuid, p_query text, p_limit int, p_offset int
) returns json
language sql stable set search_path = '' as $$
  select private.find_titles(p_kelderhall_id, private.first_ten_words(p_query), '{}', true, p_limit, p_offset)
$$;
