-- A request, and the friendship it becomes when the other accepts. One row for two people, whoever asked.
create table public.friendships (
  id uuid primary key default gen_random_uuid(),
  requester_id uuid not null references auth.users on delete cascade,
  addressee_id uuid not null references auth.users on delete cascade check (addressee_id <> requester_id),
  status text not null default 'pending' check (status in ('pending', 'accepted')),
  created_at timestamptz not null default now()
);
create unique index on public.friendships (least(requester_id, addressee_id), greatest(requester_id, addressee_id));
create index on public.friendships (requester_id);
create index on public.friendships (addressee_id);
alter table public.friendships enable row level security;
create policy party on public.friendships for select to authenticated
  using ((select private.user_id()) in (requester_id, addressee_id));
create policy ask on public.friendships for insert to authenticated
  with check (requester_id = (select private.user_id()) and status = 'pending');
create policy accept on public.friendships for update to authenticated
  using (addressee_id = (select private.user_id())) with check (status = 'accepted');
create policy finish on public.friendships for delete to authenticated
  using ((select private.user_id()) in (requester_id, addressee_id));
revoke update on public.friendships from anon, authenticated;
grant update (status) on public.friendships to authenticated;

create table public.user_presence (
  user_id uuid primary key references auth.users on delete cascade,
  last_seen timestamptz not null,
  updated_at timestamptz not null default now()
);
alter table public.user_presence enable row level security;
create policy own on public.user_presence to authenticated
  using (user_id = (select private.user_id()));
create policy friends on public.user_presence for select to authenticated
  using (exists (
    select from public.friendships
    where status = 'accepted' and user_presence.user_id in (requester_id, addressee_id)
  ));

create function public.qv_get_friend_profiles(p_ids uuid[])
returns table (user_id uuid, full_name text, avatar_url text)
language sql stable security definer set search_path = '' as $$
  select user_id, full_name, avatar_url from private.profiles
  where user_id = any (p_ids) and private.user_id() is not null
$$;

-- Finds people by a part of their name, or by their whole address.
create function public.qv_search_users(p_query text)
returns table (user_id uuid, full_name text, avatar_url text)
language sql stable security definer set search_path = '' as $$
  select user_id, full_name, avatar_url from private.profiles
  where user_id <> private.user_id()
    and trim(p_query) <> ''
    and (position(lower(trim(p_query)) in lower(full_name)) > 0 or email = lower(trim(p_query)))
  order by full_name limit 20
$$;

-- A copy of something, on its way to a friend; it waits until the friend takes it in or dismisses it.
create table public.document_shares (
  id uuid primary key default gen_random_uuid(),
  sender_id uuid not null references auth.users on delete cascade,
  recipient_id uuid not null references auth.users on delete cascade,
  doc_type text not null check (doc_type in ('notebook_note', 'builder_doc', 'explorer_research', 'qv_resource')),
  doc_snapshot json not null,
  message text,
  imported_at timestamptz,
  created_at timestamptz not null default now(),
  constraint document_shares_snapshot_size_check check (octet_length(doc_snapshot::text) <= 262144)
);
create index on public.document_shares (recipient_id, created_at);
create index on public.document_shares (sender_id);
alter table public.document_shares enable row level security;
create policy party on public.document_shares for select to authenticated
  using ((select private.user_id()) in (sender_id, recipient_id));
create policy share on public.document_shares for insert to authenticated
  with check (
    sender_id = (select private.user_id())
    and exists (
      select from public.friendships where status = 'accepted' and recipient_id in (requester_id, addressee_id)
    )
  );
create policy take_in on public.document_shares for update to authenticated
  using (recipient_id = (select private.user_id()));
revoke update on public.document_shares from anon, authenticated;
grant update (imported_at) on public.document_shares to authenticated;

create function private.tell_recipient() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  insert into public.jx_notifications (user_id, title, body, link)
  select new.recipient_id, full_name || ' shared something with you', new.message, '/my-library/'
  from private.profiles where user_id = new.sender_id;
  return new;
end
$$;
create trigger tell_recipient after insert on public.document_shares
for each row execute function private.tell_recipient();
