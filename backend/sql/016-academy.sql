-- An academy with its people and its library. Whoever founds one is its first administrator, and can't delete their
-- account before it: the name of that rule is what the account's page is told.
create table public.jx_kelderhalls (
  id uuid primary key default gen_random_uuid(),
  name text not null check (length(name) between 1 and 200),
  created_by uuid not null default auth.uid() constraint owns_jx_kelderhall references auth.users,
  created_at timestamptz not null default now()
);

create table public.jx_memberships (
  kelderhall_id uuid not null references public.jx_kelderhalls on delete cascade,
  user_id uuid not null references auth.users on delete cascade,
  role text not null check (role in ('admin', 'librarian', 'instructor', 'student')),
  status text not null default 'active' check (status in ('active', 'inactive')),
  primary key (kelderhall_id, user_id)
);
create index on public.jx_memberships (user_id);

-- The academies in which the user has one of the roles, or any.
create function private.own_kelderhalls(variadic p_roles text[] default '{}') returns setof uuid
language sql stable security definer set search_path = '' as $$
  select kelderhall_id from public.jx_memberships
  where user_id = private.user_id() and status = 'active' and (p_roles = '{}' or role = any (p_roles))
$$;

create function private.enrol_founder() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  insert into public.jx_memberships (kelderhall_id, user_id, role) values (new.id, new.created_by, 'admin');
  return new;
end
$$;
create trigger enrol_founder after insert on public.jx_kelderhalls
for each row execute function private.enrol_founder();

alter table public.jx_kelderhalls enable row level security;
create policy members on public.jx_kelderhalls for select to authenticated
  using (created_by = (select private.user_id()) or id in (select private.own_kelderhalls()));
create policy found on public.jx_kelderhalls for insert to authenticated
  with check (created_by = (select private.user_id()));
create policy rename on public.jx_kelderhalls for update to authenticated
  using (id in (select private.own_kelderhalls('admin')));
create policy close on public.jx_kelderhalls for delete to authenticated
  using (created_by = (select private.user_id()));
revoke update on public.jx_kelderhalls from anon, authenticated;
grant update (name) on public.jx_kelderhalls to authenticated;

alter table public.jx_memberships enable row level security;
create policy own on public.jx_memberships for select to authenticated
  using (user_id = (select private.user_id()));
create policy leave on public.jx_memberships for delete to authenticated
  using (user_id = (select private.user_id()));
create policy admins on public.jx_memberships to authenticated
  using (kelderhall_id in (select private.own_kelderhalls('admin')));

create table public.jx_classes (
  id uuid primary key default gen_random_uuid(),
  kelderhall_id uuid not null references public.jx_kelderhalls on delete cascade,
  name text not null check (length(name) between 1 and 200)
);
alter table public.jx_classes enable row level security;
create policy members on public.jx_classes for select to authenticated
  using (kelderhall_id in (select private.own_kelderhalls()));
create policy teachers on public.jx_classes to authenticated
  using (kelderhall_id in (select private.own_kelderhalls('admin', 'instructor')));

create table public.jx_class_enrollments (
  class_id uuid not null references public.jx_classes on delete cascade,
  user_id uuid not null references auth.users on delete cascade,
  status text not null default 'active' check (status in ('active', 'inactive')),
  primary key (class_id, user_id)
);
create index on public.jx_class_enrollments (user_id);
alter table public.jx_class_enrollments enable row level security;
create policy own on public.jx_class_enrollments for select to authenticated
  using (user_id = (select private.user_id()));
create policy teachers on public.jx_class_enrollments to authenticated
  using (class_id in (
    select id from public.jx_classes where kelderhall_id in (select private.own_kelderhalls('admin', 'instructor'))
  ));

-- A title of the library.
create table public.jx_library_items (
  id uuid primary key default gen_random_uuid(),
  kelderhall_id uuid not null references public.jx_kelderhalls on delete cascade,
  title text not null check (length(title) between 1 and 1000),
  author text,
  publisher text,
  published_year int,
  isbn text,
  doi text,
  url text,
  description text,
  cover_path text,
  language text,
  subjects text[] not null default '{}',
  -- How many may have it at a time; null for any number.
  digital_seats int check (digital_seats >= 0),
  loan_days int not null default 14 check (loan_days between 1 and 3650),
  allow_download boolean not null default false,
  visibility text not null default 'members' check (visibility in ('public', 'members')),
  status text not null default 'draft' check (status in ('draft', 'published', 'withdrawn')),
  is_featured boolean not null default false,
  published_at timestamptz,
  created_at timestamptz not null default now(),
  updated_at timestamptz not null default now()
);
create index on public.jx_library_items (kelderhall_id, published_at);
alter table public.jx_library_items enable row level security;
create policy everyone on public.jx_library_items for select
  using (status = 'published' and visibility = 'public');
create policy members on public.jx_library_items for select to authenticated
  using (status = 'published' and kelderhall_id in (select private.own_kelderhalls()));
create policy librarians on public.jx_library_items to authenticated
  using (kelderhall_id in (select private.own_kelderhalls('admin', 'librarian')));

-- The items in whose name librarians may act.
create function private.managed_items() returns setof uuid
language sql stable security definer set search_path = '' as $$
  select id from public.jx_library_items where kelderhall_id in (select private.own_kelderhalls('admin', 'librarian'))
$$;

-- A file or link of a title.
create table public.jx_library_assets (
  id uuid primary key default gen_random_uuid(),
  item_id uuid not null references public.jx_library_items on delete cascade,
  position int not null default 0,
  format text not null default 'other'
    check (format in ('pdf', 'docx', 'epub', 'audio', 'video', 'image', 'link', 'other')),
  label text,
  -- Null where the item's own choice holds.
  allow_download boolean,
  external_url text,
  -- In the bucket jx-library: <kelderhall>/<file>
  file_path text,
  size_bytes bigint
);
create index on public.jx_library_assets (item_id, position);
create index on public.jx_library_assets (file_path);
alter table public.jx_library_assets enable row level security;
create policy as_the_item on public.jx_library_assets for select
  using (exists (select from public.jx_library_items where id = item_id));
create policy librarians on public.jx_library_assets to authenticated
  using (item_id in (select private.managed_items()));

create table public.jx_library_borrows (
  id uuid primary key default gen_random_uuid(),
  kelderhall_id uuid not null references public.jx_kelderhalls on delete cascade,
  item_id uuid not null references public.jx_library_items on delete cascade,
  user_id uuid not null references auth.users on delete cascade,
  status text not null default 'active' check (status in ('active', 'returned', 'expired')),
  borrowed_at timestamptz not null default now(),
  due_at timestamptz not null,
  returned_at timestamptz
);
create unique index on public.jx_library_borrows (item_id, user_id) where status = 'active';
create index on public.jx_library_borrows (user_id);
alter table public.jx_library_borrows enable row level security;
create policy own on public.jx_library_borrows for select to authenticated
  using (user_id = (select private.user_id()));
create policy librarians on public.jx_library_borrows for select to authenticated
  using (kelderhall_id in (select private.own_kelderhalls('admin', 'librarian')));

-- A place in the queue for a title. Whoever's turn has come has three days to borrow it.
create table public.jx_library_holds (
  id uuid primary key default gen_random_uuid(),
  kelderhall_id uuid not null references public.jx_kelderhalls on delete cascade,
  item_id uuid not null references public.jx_library_items on delete cascade,
  user_id uuid not null references auth.users on delete cascade,
  status text not null default 'waiting' check (status in ('waiting', 'ready', 'fulfilled', 'cancelled', 'expired')),
  created_at timestamptz not null default now(),
  expires_at timestamptz
);
create unique index on public.jx_library_holds (item_id, user_id) where status in ('waiting', 'ready');
create index on public.jx_library_holds (user_id);

create function private.awaited_items() returns setof uuid
language sql stable security definer set search_path = '' as $$
  select item_id from public.jx_library_holds where user_id = private.user_id() and status = 'waiting'
$$;

alter table public.jx_library_holds enable row level security;
create policy own on public.jx_library_holds for select to authenticated
  using (user_id = (select private.user_id()));
-- Who waits sees the queue: pages count their place in it.
create policy queue on public.jx_library_holds for select to authenticated
  using (status = 'waiting' and item_id in (select private.awaited_items()));
create policy librarians on public.jx_library_holds for select to authenticated
  using (kelderhall_id in (select private.own_kelderhalls('admin', 'librarian')));

-- What happens to a title: "borrow", "return", "view", "download", and the reports of its readers.
create table public.jx_library_events (
  id uuid primary key default gen_random_uuid(),
  kelderhall_id uuid not null references public.jx_kelderhalls on delete cascade,
  item_id uuid not null references public.jx_library_items on delete cascade,
  user_id uuid not null references auth.users on delete cascade,
  event_type text not null check (length(event_type) <= 40),
  meta json not null default '{}' check (octet_length(meta::text) <= 20000),
  created_at timestamptz not null default now()
);
create index on public.jx_library_events (item_id);
create index on public.jx_library_events (kelderhall_id, created_at);
create index on public.jx_library_events (user_id);
alter table public.jx_library_events enable row level security;
create policy own on public.jx_library_events for select to authenticated
  using (user_id = (select private.user_id()));
create policy librarians on public.jx_library_events for select to authenticated
  using (kelderhall_id in (select private.own_kelderhalls('admin', 'librarian')));
create policy report on public.jx_library_events for insert to authenticated
  with check (
    user_id = (select private.user_id())
    and event_type = 'report'
    and exists (
      select from public.jx_library_items as item
      where item.id = item_id and item.kelderhall_id = jx_library_events.kelderhall_id
    )
  );

create function private.note_event(p_item_id uuid, p_type text) returns void
language sql security definer set search_path = '' as $$
  insert into public.jx_library_events (kelderhall_id, item_id, user_id, event_type)
  select kelderhall_id, id, private.user_id(), p_type
  from public.jx_library_items where id = p_item_id and private.user_id() is not null
$$;

create table public.jx_library_takedowns (
  id uuid primary key default gen_random_uuid(),
  kelderhall_id uuid not null references public.jx_kelderhalls on delete cascade,
  item_id uuid references public.jx_library_items on delete set null,
  action text not null check (length(action) between 1 and 100),
  reason text,
  actor_id uuid references auth.users on delete set null,
  created_at timestamptz not null default now()
);
create index on public.jx_library_takedowns (kelderhall_id, created_at);

-- One librarian may record what another has decided, but nobody else's name stands there.
create function private.is_librarian(p_user_id uuid, p_kelderhall_id uuid) returns boolean
language sql stable security definer set search_path = '' as $$
  select exists (
    select from public.jx_memberships
    where user_id = p_user_id and kelderhall_id = p_kelderhall_id
      and status = 'active' and role in ('admin', 'librarian')
  )
$$;
alter table public.jx_library_takedowns enable row level security;
create policy librarians on public.jx_library_takedowns for select to authenticated
  using (kelderhall_id in (select private.own_kelderhalls('admin', 'librarian')));
create policy decide on public.jx_library_takedowns for insert to authenticated
  with check (
    kelderhall_id in (select private.own_kelderhalls('admin', 'librarian'))
    and private.is_librarian(actor_id, kelderhall_id)
  );

-- How far each reader has come, and what they have written on the way.
create table public.jx_library_progress (
  user_id uuid not null references auth.users on delete cascade,
  item_id uuid not null references public.jx_library_items on delete cascade,
  asset_id uuid references public.jx_library_assets on delete set null,
  kelderhall_id uuid references public.jx_kelderhalls on delete cascade,
  locator text check (length(locator) <= 4000),
  percent real not null default 0,
  updated_at timestamptz not null default now(),
  primary key (user_id, item_id)
);
alter table public.jx_library_progress enable row level security;
create policy own on public.jx_library_progress to authenticated using (user_id = (select private.user_id()));

create table public.jx_library_notes (
  id uuid primary key default gen_random_uuid(),
  item_id uuid not null references public.jx_library_items on delete cascade,
  user_id uuid not null references auth.users on delete cascade,
  kelderhall_id uuid references public.jx_kelderhalls on delete cascade,
  asset_id uuid references public.jx_library_assets on delete set null,
  kind text not null default 'note' check (kind in ('highlight', 'note')),
  locator text check (length(locator) <= 4000),
  anchor_text text,
  comment text,
  color text check (length(color) <= 40),
  created_at timestamptz not null default now(),
  updated_at timestamptz not null default now(),
  constraint jx_library_notes_size_check check (octet_length(concat(anchor_text, comment)) <= 262144)
);
create index on public.jx_library_notes (user_id, item_id, created_at);
alter table public.jx_library_notes enable row level security;
create policy own on public.jx_library_notes to authenticated using (user_id = (select private.user_id()));

create table public.jx_library_collections (
  id uuid primary key default gen_random_uuid(),
  kelderhall_id uuid not null references public.jx_kelderhalls on delete cascade,
  name text not null check (length(name) between 1 and 200),
  slug text,
  description text,
  cover_path text,
  visibility text not null default 'members' check (visibility in ('public', 'members', 'staff')),
  position int not null default 0,
  created_at timestamptz not null default now(),
  updated_at timestamptz not null default now()
);
create index on public.jx_library_collections (kelderhall_id, position);
alter table public.jx_library_collections enable row level security;
create policy everyone on public.jx_library_collections for select using (visibility = 'public');
create policy members on public.jx_library_collections for select to authenticated
  using (visibility = 'members' and kelderhall_id in (select private.own_kelderhalls()));
create policy librarians on public.jx_library_collections to authenticated
  using (kelderhall_id in (select private.own_kelderhalls('admin', 'librarian')));

create table public.jx_library_collection_items (
  collection_id uuid not null references public.jx_library_collections on delete cascade,
  item_id uuid not null references public.jx_library_items on delete cascade,
  position int not null default 0,
  primary key (collection_id, item_id)
);
create index on public.jx_library_collection_items (item_id);
alter table public.jx_library_collection_items enable row level security;
create policy as_the_collection on public.jx_library_collection_items for select
  using (exists (select from public.jx_library_collections where id = collection_id));
create policy librarians on public.jx_library_collection_items to authenticated
  using (exists (
    select from public.jx_library_collections
    where id = collection_id and kelderhall_id in (select private.own_kelderhalls('admin', 'librarian'))
  ));

-- What classes, people of a role or a whole academy are to read. Teachers make them, too.
create table public.jx_library_reading_lists (
  id uuid primary key default gen_random_uuid(),
  kelderhall_id uuid not null references public.jx_kelderhalls on delete cascade,
  title text not null check (length(title) between 1 and 200),
  description text,
  kind text,
  visibility text not null default 'members' check (visibility in ('members', 'staff')),
  created_at timestamptz not null default now(),
  updated_at timestamptz not null default now()
);
create index on public.jx_library_reading_lists (kelderhall_id, created_at);
alter table public.jx_library_reading_lists enable row level security;
create policy members on public.jx_library_reading_lists for select to authenticated
  using (visibility = 'members' and kelderhall_id in (select private.own_kelderhalls()));
create policy staff on public.jx_library_reading_lists to authenticated
  using (kelderhall_id in (select private.own_kelderhalls('admin', 'librarian', 'instructor')));

create function private.managed_reading_lists() returns setof uuid
language sql stable security definer set search_path = '' as $$
  select id from public.jx_library_reading_lists
  where kelderhall_id in (select private.own_kelderhalls('admin', 'librarian', 'instructor'))
$$;

create table public.jx_library_reading_list_items (
  list_id uuid not null references public.jx_library_reading_lists on delete cascade,
  item_id uuid not null references public.jx_library_items on delete cascade,
  position int not null default 0,
  required boolean not null default false,
  note text check (length(note) <= 20000),
  primary key (list_id, item_id)
);
alter table public.jx_library_reading_list_items enable row level security;
create policy as_the_list on public.jx_library_reading_list_items for select to authenticated
  using (exists (select from public.jx_library_reading_lists where id = list_id));
create policy staff on public.jx_library_reading_list_items to authenticated
  using (list_id in (select private.managed_reading_lists()));

create table public.jx_library_reading_list_targets (
  id uuid primary key default gen_random_uuid(),
  list_id uuid not null references public.jx_library_reading_lists on delete cascade,
  target_type text not null check (target_type in ('class', 'role', 'kelderhall')),
  target_id text not null check (length(target_id) between 1 and 100),
  unique (list_id, target_type, target_id)
);
alter table public.jx_library_reading_list_targets enable row level security;
create policy as_the_list on public.jx_library_reading_list_targets for select to authenticated
  using (exists (select from public.jx_library_reading_lists where id = list_id));
create policy staff on public.jx_library_reading_list_targets to authenticated
  using (list_id in (select private.managed_reading_lists()));

-- The catalog: titles that have every word of the query and, of each facet, one of the chosen values. With them comes
-- how many of them each value of a facet would leave. The row rules decide whose titles these are.
create function private.find_titles(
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
  matches as (
    select * from titles
    where not exists (
      select from jsonb_each(p_facets) as wanted (name, choice)
      where choice not in ('null', '""', '[]') and not exists (
        select from traits
        where traits.id = titles.id and traits.name = wanted.name and wanted.choice @> to_jsonb(traits.value)
      )
    )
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

create function public.jx_library_search(
  p_kelderhall_id uuid, p_query text, p_facets jsonb, p_limit int, p_offset int
) returns json
language sql stable set search_path = '' as $$
  select private.find_titles(p_kelderhall_id, p_query, coalesce(p_facets, '{}'), false, p_limit, p_offset)
$$;

create function public.jx_library_public_catalog(p_kelderhall_id uuid, p_query text, p_limit int, p_offset int)
returns json
language sql stable set search_path = '' as $$
  select private.find_titles(p_kelderhall_id, p_query, '{}', true, p_limit, p_offset)
$$;

create function public.jx_library_public_item(p_id uuid) returns json
language sql stable set search_path = '' as $$
  select json_build_object('item', item, 'assets', (
    select coalesce(json_agg(asset order by position), '[]') from public.jx_library_assets as asset where item_id = item.id
  ))
  from public.jx_library_items as item where id = p_id and status = 'published' and visibility = 'public'
$$;

-- What is left of a title's seats; null where it has any number.
create function private.free_seats(p_item_id uuid) returns bigint
language sql stable security definer set search_path = '' as $$
  select digital_seats
    - (select count(*) from public.jx_library_borrows where item_id = p_item_id and status = 'active')
    - (select count(*) from public.jx_library_holds where item_id = p_item_id and status = 'ready')
  from public.jx_library_items where id = p_item_id
$$;

-- Ends what is over and gives the free seats to those who have waited longest; tells how many that are. Until the
-- transaction ends, nobody else lends the title.
create function private.settle_title(p_item_id uuid) returns int
language plpgsql security definer set search_path = '' as $$
declare
  promoted int;
begin
  perform from public.jx_library_items where id = p_item_id for update;
  update public.jx_library_borrows set status = 'expired'
  where item_id = p_item_id and status = 'active' and due_at <= now();
  update public.jx_library_holds set status = 'expired'
  where item_id = p_item_id and status = 'ready' and expires_at <= now();
  update public.jx_library_holds set status = 'ready', expires_at = now() + interval '3 days'
  where id in (
    select id from public.jx_library_holds where item_id = p_item_id and status = 'waiting'
    order by created_at, id
    limit (select case when free < 0 then 0 else free end from private.free_seats(p_item_id) as free)
  );
  get diagnostics promoted = row_count;
  return promoted;
end
$$;

create function public.jx_library_borrow(p_item_id uuid) returns json
language plpgsql security definer set search_path = '' as $$
declare
  me uuid := private.user_id();
  item public.jx_library_items;
  loan public.jx_library_borrows;
begin
  select * into item from public.jx_library_items
  where id = p_item_id and status = 'published' and kelderhall_id in (select private.own_kelderhalls());
  if not found then return json_build_object('ok', false, 'reason', 'not_available'); end if;

  perform private.settle_title(item.id);
  select * into loan from public.jx_library_borrows where item_id = item.id and user_id = me and status = 'active';
  if found then return json_build_object('ok', true, 'borrow', loan); end if;

  update public.jx_library_holds set status = 'fulfilled' where item_id = item.id and user_id = me and status = 'ready';
  if not found and private.free_seats(item.id) <= 0 then
    return json_build_object('ok', false, 'reason', 'no_seats');
  end if;
  insert into public.jx_library_borrows (kelderhall_id, item_id, user_id, due_at)
  values (item.kelderhall_id, item.id, me, now() + make_interval(days => item.loan_days))
  returning * into loan;
  perform private.note_event(item.id, 'borrow');
  return json_build_object('ok', true, 'borrow', loan);
end
$$;

create function public.jx_library_return(p_borrow_id uuid) returns json
language plpgsql security definer set search_path = '' as $$
declare
  loan public.jx_library_borrows;
begin
  update public.jx_library_borrows set status = 'returned', returned_at = now()
  where id = p_borrow_id and status = 'active'
    and (user_id = private.user_id() or kelderhall_id in (select private.own_kelderhalls('admin', 'librarian')))
  returning * into loan;
  if not found then return json_build_object('ok', false, 'reason', 'not_borrowed'); end if;
  perform private.note_event(loan.item_id, 'return');
  perform private.settle_title(loan.item_id);
  return json_build_object('ok', true, 'borrow', loan);
end
$$;

create function public.jx_library_join_hold(p_item_id uuid) returns json
language plpgsql security definer set search_path = '' as $$
declare
  me uuid := private.user_id();
  item public.jx_library_items;
  place public.jx_library_holds;
begin
  select * into item from public.jx_library_items
  where id = p_item_id and status = 'published' and kelderhall_id in (select private.own_kelderhalls());
  if not found then return json_build_object('ok', false, 'reason', 'not_available'); end if;

  perform private.settle_title(item.id);
  if exists (select from public.jx_library_borrows where item_id = item.id and user_id = me and status = 'active') then
    return json_build_object('ok', false, 'reason', 'already_borrowed');
  end if;
  insert into public.jx_library_holds (kelderhall_id, item_id, user_id) values (item.kelderhall_id, item.id, me)
  on conflict do nothing;
  perform private.settle_title(item.id);
  select * into place from public.jx_library_holds
  where item_id = item.id and user_id = me and status in ('waiting', 'ready');
  return json_build_object('ok', true, 'hold', place);
end
$$;

create function public.jx_library_leave_hold(p_hold_id uuid) returns json
language plpgsql security definer set search_path = '' as $$
declare
  place public.jx_library_holds;
begin
  update public.jx_library_holds set status = 'cancelled'
  where id = p_hold_id and user_id = private.user_id() and status in ('waiting', 'ready')
  returning * into place;
  if not found then return json_build_object('ok', false, 'reason', 'not_on_hold'); end if;
  perform private.settle_title(place.item_id);
  return json_build_object('ok', true, 'hold', place);
end
$$;

-- Both only do what is due in any case, so every member may ask for it. Titles are settled in one order, or two calls
-- could wait for each other.
create function public.jx_library_promote_holds(p_item_id uuid) returns json
language sql security definer set search_path = '' as $$
  select json_build_object('ok', true, 'promoted', coalesce(sum(private.settle_title(id)), 0)) from (
    select id from public.jx_library_items
    where kelderhall_id in (select private.own_kelderhalls()) and (p_item_id is null or id = p_item_id)
      and id in (select item_id from public.jx_library_holds where status in ('waiting', 'ready'))
    order by id
  ) as awaited
$$;

create function public.jx_library_expire_borrows(p_kelderhall_id uuid) returns json
language plpgsql security definer set search_path = '' as $$
declare
  due uuid[];
begin
  select array_agg(item_id order by item_id) into due from public.jx_library_borrows
  where status = 'active' and due_at <= now() and kelderhall_id in (select private.own_kelderhalls())
    and (p_kelderhall_id is null or kelderhall_id = p_kelderhall_id);
  perform private.settle_title(item_id) from unnest(due) as item_id;
  return json_build_object('ok', true, 'expired', coalesce(cardinality(due), 0));
end
$$;

create function public.jx_library_has_active_borrow(p_item_id uuid, p_uid uuid) returns boolean
language sql stable set search_path = '' as $$
  select exists (
    select from public.jx_library_borrows
    where item_id = p_item_id and user_id = p_uid and status = 'active' and due_at > now()
  )
$$;

-- The figures are for librarians.
create function private.refuse_others(p_kelderhall_id uuid) returns void
language plpgsql stable set search_path = '' as $$
begin
  if p_kelderhall_id in (select private.own_kelderhalls('admin', 'librarian')) then return; end if;
  raise exception 'Only librarians see the figures of a library.' using errcode = 'insufficient_privilege';
end
$$;

create function public.jx_library_analytics_summary(p_kelderhall_id uuid, p_from timestamptz, p_to timestamptz)
returns json
language plpgsql stable set search_path = '' as $$
begin
  perform private.refuse_others(p_kelderhall_id);
  return (
    with events as (
      select * from public.jx_library_events
      where kelderhall_id = p_kelderhall_id
        and created_at >= coalesce(p_from, '-infinity') and created_at <= coalesce(p_to, 'infinity')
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

create function public.jx_library_analytics_top_items(
  p_kelderhall_id uuid, p_limit int, p_from timestamptz, p_to timestamptz
) returns table (item_id uuid, title text, events bigint)
language plpgsql stable set search_path = '' as $$
begin
  perform private.refuse_others(p_kelderhall_id);
  return query
    select item.id, item.title, count(*)
    from public.jx_library_events as event join public.jx_library_items as item on item.id = event.item_id
    where event.kelderhall_id = p_kelderhall_id
      and event.created_at >= coalesce(p_from, '-infinity') and event.created_at <= coalesce(p_to, 'infinity')
    group by item.id order by count(*) desc, item.title limit least(greatest(p_limit, 0), 100);
end
$$;

-- The files of the libraries: <kelderhall>/<file>. A title with few seats opens to whoever has borrowed it.
insert into storage.buckets (id, name) values ('jx-library', 'jx-library');

create function private.may_open(p_item_id uuid) returns boolean
language sql stable security definer set search_path = '' as $$
  select exists (select from public.jx_library_items where id = p_item_id and digital_seats is null)
    or exists (
      select from public.jx_library_borrows
      where item_id = p_item_id and user_id = private.user_id() and status = 'active' and due_at > now()
    )
    or p_item_id in (select private.managed_items())
$$;

-- The academy's name in the path counts, too: a librarian can enter any path, also that of another academy's file.
create policy read_library on storage.objects for select
  using (bucket_id = 'jx-library' and exists (
    select from public.jx_library_assets as asset join public.jx_library_items as item on item.id = asset.item_id
    where asset.file_path = objects.name and item.kelderhall_id::text = split_part(objects.name, '/', 1)
      and private.may_open(item.id)
  ));
create policy keep_library on storage.objects to authenticated
  using (bucket_id = 'jx-library' and split_part(name, '/', 1) in (
    select kelderhall::text from private.own_kelderhalls('admin', 'librarian') as kelderhall
  ));

-- Where an asset's file lies, for whoever may open it in this way: "view" or "download".
create function public.jx_library_asset_file(p_asset_id uuid, p_mode text) returns json
language plpgsql set search_path = '' as $$
declare
  asset public.jx_library_assets;
  item public.jx_library_items;
begin
  select * into asset from public.jx_library_assets where id = p_asset_id and file_path <> '';
  select * into item from public.jx_library_items where id = asset.item_id;
  if not found then raise exception 'This file is not available.'; end if;
  if not private.may_open(item.id) then raise exception 'Borrow this title to open it.'; end if;
  if p_mode = 'download' and not coalesce(asset.allow_download, item.allow_download) then
    raise exception 'This title is only for reading here.';
  end if;
  perform private.note_event(item.id, case p_mode when 'download' then 'download' else 'view' end);
  return json_build_object('path', asset.file_path, 'name', coalesce(nullif(asset.label, ''), item.title));
end
$$;

create function public.jx_library_storage_usage(p_kelderhall_id uuid) returns json
language plpgsql stable set search_path = '' as $$
begin
  perform private.refuse_others(p_kelderhall_id);
  return (
    select json_build_object('files', count(*), 'bytes', coalesce(sum((metadata ->> 'size')::bigint), 0))
    from storage.objects where bucket_id = 'jx-library' and split_part(name, '/', 1) = p_kelderhall_id::text
  );
end
$$;

-- Visitors read what is public.
grant execute on function
  public.jx_library_public_catalog, public.jx_library_public_item, public.jx_library_asset_file
to anon;

-- Files go with what they belong to: the arguments name their bucket, and the row's id the folder in it.
create function private.delete_files() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  -- The hosted service asks for this, lest a slip empties a bucket.
  perform set_config('storage.allow_delete_query', 'true', true);
  delete from storage.objects where bucket_id = tg_argv[0] and split_part(name, '/', 1) = old.id::text;
  return old;
end
$$;
create trigger delete_files after delete on public.jx_kelderhalls
for each row execute function private.delete_files('jx-library');
