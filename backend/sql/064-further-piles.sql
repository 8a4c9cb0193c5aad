-- What one account reports, writes or keeps is read by others, or by its own pages, in one statement. Each bound is many times
-- what a person fills in ten years.
create index on public.jx_library_events (user_id, kelderhall_id) where event_type = 'report';
create trigger limit_pile after insert on public.jx_library_events referencing new table as added
for each statement execute function private.limit_pile('user_id', 'kelderhall_id', 'event_type = ''report''', '1000', '4');

create trigger limit_pile after insert on public.notebook_goal_links referencing new table as added
for each statement execute function private.limit_pile('user_id', 'user_id', 'true', '20000', '8');
create trigger limit_pile after insert on public.jx_library_notes referencing new table as added
for each statement execute function private.limit_pile('user_id', 'user_id', 'true', '20000', '32');
create trigger limit_changed_pile after update on public.jx_library_notes referencing new table as added
for each statement execute function private.limit_pile('user_id', 'user_id', 'true', '20000', '32');
create trigger limit_pile after insert on public.jx_submissions referencing new table as added
for each statement execute function private.limit_pile('student_id', 'kelderhall_id', 'true', '2000', '4');
create trigger limit_pile after insert on public.jx_doc_annotations referencing new table as added
for each statement execute function private.limit_pile('created_by', 'submission_id', 'true', '2000', '8');
create trigger limit_pile after insert on public.jx_feedback_replies referencing new table as added
for each statement execute function private.limit_pile('author_id', 'submission_id', 'true', '2000', '8');
create trigger limit_pile after insert on public.jx_library_assets referencing new table as added
for each statement execute function private.limit_pile('item_id', 'item_id', 'true', '500', '1');

-- A library's figures are of its latest events: eighty a day for ten years.
create function private.latest_events(p_kelderhall_id uuid, p_from timestamptz, p_to timestamptz)
returns setof public.jx_library_events language sql stable set search_path = '' as $$
  select * from public.jx_library_events
  where kelderhall_id = p_kelderhall_id
    and created_at >= coalesce(p_from, '-infinity') and created_at <= coalesce(p_to, 'infinity')
  order by created_at desc limit 300000
$$;

create or replace function public.jx_library_analytics_summary(p_kelderhall_id uuid, p_from timestamptz, p_to timestamptz)
returns json
language plpgsql stable set search_path = '' as $$
begin
  perform private.refuse_others(p_kelderhall_id);
  return (
    with events as materialized (
      select event_type, user_id from private.latest_events(p_kelderhall_id, p_from, p_to)
    )
    select json_build_object(
      'events', (
        select coalesce(json_object_agg(event_type, count), '{}')
        from (select event_type, count(*) from events group by event_type) as counted
      ),
      'readers', (select count(distinct user_id) from events),
      'active_borrows', (
        select count(*) from public.jx_library_borrows
        where kelderhall_id = p_kelderhall_id and status = 'active' and due_at > now()
      ),
      'waiting_holds', (
        select count(*) from public.jx_library_holds where kelderhall_id = p_kelderhall_id and status = 'waiting'
      )
    )
  );
end
$$;

create or replace function public.jx_library_analytics_top_items(
  p_kelderhall_id uuid, p_limit int, p_from timestamptz, p_to timestamptz
) returns table (item_id uuid, title text, events bigint)
language plpgsql stable set search_path = '' as $$
begin
  perform private.refuse_others(p_kelderhall_id);
  return query
    select item.id, item.title, count(*)
    from private.latest_events(p_kelderhall_id, p_from, p_to) as event
      join public.jx_library_items as item on item.id = event.item_id
    group by item.id order by count(*) desc, item.title limit least(greatest(p_limit, 0), 100);
end
$$;

-- Each title was compared with those of the whole library, once for each facet. In one of 20,000 that took longer than anybody's
-- statement may.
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
    union select id, 'subject', unnest(subjects) from titles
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

-- Each title is compared with all that is chosen. There are three kinds of facets.
create function private.few_facets(p_facets jsonb) returns jsonb
language plpgsql immutable set search_path = '' as $$
begin
  if octet_length(p_facets::text) > 2000 or (select count(*) from jsonb_object_keys(p_facets)) > 10 then
    raise exception 'That is too much to choose by.' using errcode = 'program_limit_exceeded';
  end if;
  return p_facets;
end
$$;

create or replace function public.jx_library_search(
  p_kelderhall_id uuid, p_query text, p_facets jsonb, p_limit int, p_offset int
) returns json
language sql stable set search_path = '' as $$
  select private.find_titles(
    p_kelderhall_id, private.first_ten_words(p_query), private.few_facets(coalesce(p_facets, '{}')), false, p_limit, p_offset
  )
$$;
