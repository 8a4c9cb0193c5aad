-- What holds for everybody: "maintenance_mode" and "registrations_enabled", each the text "true" or "false".
create table public.qv_site_settings (
  key text primary key,
  value text not null
);
alter table public.qv_site_settings enable row level security;
create policy everyone on public.qv_site_settings for select using (true);

create table public.jx_mailboxes (
  id uuid primary key default gen_random_uuid(),
  address text not null unique,
  display_name text,
  assigned_to_user_id uuid references auth.users on delete set null,
  is_active boolean not null default true
);
alter table public.jx_mailboxes enable row level security;
create policy assigned on public.jx_mailboxes for select to authenticated
  using (assigned_to_user_id = (select private.user_id()));

create table public.jx_notifications (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references auth.users on delete cascade,
  title text not null,
  body text,
  link text,
  created_at timestamptz not null default now(),
  read_at timestamptz
);
create index on public.jx_notifications (user_id, created_at);
alter table public.jx_notifications enable row level security;
create policy own on public.jx_notifications for select to authenticated
  using (user_id = (select private.user_id()));
create policy mark on public.jx_notifications for update to authenticated
  using (user_id = (select private.user_id()));
revoke update on public.jx_notifications from anon, authenticated;
grant update (read_at) on public.jx_notifications to authenticated;

create function public.jx_mark_all_notifications_read() returns void
language sql set search_path = '' as $$
  update public.jx_notifications set read_at = now() where user_id = private.user_id() and read_at is null
$$;
