-- A title may name 60,000 subjects, and whoever looked into such a library held everybody up. It is found by all of them, and offers the
-- first twelve to choose by.
create or replace function private.find_titles(
  p_kelderhall_id uuid, p_query text, p_facets jsonb, p_public_only boolean, p_limit int, p_offset int
) returns json
language sql stable set search_path = '' as $$
  with titles as (
    select * from public.jx_library_items
    where kelderhall_id = p_kelderhall_id and status = 'published' and (visibility = 'public' or not p_public_only)
      and not exists (
        select from regexp_split_to_table(lower(trim(coalesce(p_query, ''))), '\s+') as word
        where position(word in lower(concat_ws(
          ' ', title, author, publisher, published_year, isbn, doi, description, array_to_string(subjects, ' ')
        ))) = 0
      )
  ),
  traits as (
    select titles.id, 'format' as name, format as value
    from titles join public.jx_library_assets on item_id = titles.id
    union select id, 'subject', unnest(subjects[:12]) from titles
    union select id, 'language', language from titles where language is not null
  ),
  chosen as materialized (
    select name, choice from jsonb_each(p_facets) as facet (name, choice) where choice not in ('null', '""', '[]')
  ),
  suited as (
    select traits.id from traits join chosen on chosen.name = traits.name and choice @> to_jsonb(traits.value)
    group by traits.id having count(distinct traits.name) = (select count(*) from chosen)
  ),
  matches as (
    select * from titles where not exists (select from chosen) or id in (select id from suited)
  ),
  page as (
    select * from matches
    order by position(lower(trim(coalesce(p_query, ''))) in lower(title)) > 0 desc, published_at desc nulls last, title
    limit least(greatest(p_limit, 0), 100) offset greatest(p_offset, 0)
  ),
  counts as (
    select name, json_agg(json_build_object('value', value, 'count', count) order by count desc, value) as choices
    from (select name, value, count(*) from traits join matches using (id) group by name, value) as counted
    group by name
  )
  select json_build_object(
    'items', (select coalesce(json_agg(page), '[]') from page),
    'total', (select count(*) from matches),
    'facets', (select coalesce(json_object_agg(name, choices), '{}') from counts)
  )
$$;
