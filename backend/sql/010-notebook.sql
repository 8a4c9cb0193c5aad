-- A note as it was last published. Its id is the secret of its link, so only the service chooses it.
create table public.shared_notes (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references auth.users on delete cascade,
  note_id text not null,
  title text not null default '',
  body text not null default '',
  refs json not null default '[]',
  tags json not null default '[]',
  folder text not null default '',
  color text not null default '',
  updated_at timestamptz not null default now(),
  unique (user_id, note_id),
  constraint shared_notes_size_check
    check (octet_length(note_id || title || body || refs::text || tags::text || folder || color) <= 1048576)
);
alter table public.shared_notes enable row level security;
create policy own on public.shared_notes to authenticated using (user_id = (select private.user_id()));
revoke insert, update on public.shared_notes from anon, authenticated;
grant
  insert (user_id, note_id, title, body, refs, tags, folder, color, updated_at),
  update (user_id, note_id, title, body, refs, tags, folder, color, updated_at)
on public.shared_notes to authenticated;

-- For whoever has the link. A row rule can't demand that the id be named: it would let anybody list all notes.
create function public.qv_get_shared_note(p_id uuid)
returns table (title text, body text, refs json, tags json, folder text, color text, updated_at timestamptz)
language sql stable security definer set search_path = '' as $$
  select title, body, refs, tags, folder, color, updated_at from public.shared_notes where id = p_id
$$;
grant execute on function public.qv_get_shared_note to anon;

-- Every link that a user has ever made between a note and a goal of their journey.
create table public.notebook_goal_links (
  user_id uuid not null references auth.users on delete cascade,
  note_id text not null check (length(note_id) <= 200),
  goal_id text not null check (length(goal_id) <= 200),
  primary key (user_id, note_id, goal_id)
);
alter table public.notebook_goal_links enable row level security;
create policy own on public.notebook_goal_links to authenticated using (user_id = (select private.user_id()));
