-- A student's paper, and what is written on it. Its files lie in the bucket jx-submissions: <submission>/<file>
create table public.jx_submissions (
  id uuid primary key default gen_random_uuid(),
  kelderhall_id uuid not null references public.jx_kelderhalls on delete cascade,
  student_id uuid not null default auth.uid() references auth.users on delete cascade,
  title text not null check (length(title) between 1 and 1000),
  created_at timestamptz not null default now()
);
create index on public.jx_submissions (kelderhall_id, created_at);
create index on public.jx_submissions (student_id);
alter table public.jx_submissions enable row level security;
create policy own on public.jx_submissions for select to authenticated
  using (student_id = (select private.user_id()));
create policy teachers on public.jx_submissions for select to authenticated
  using (kelderhall_id in (select private.own_kelderhalls('admin', 'instructor')));
create policy hand_in on public.jx_submissions for insert to authenticated
  with check (student_id = (select private.user_id()) and kelderhall_id in (select private.own_kelderhalls()));
create trigger delete_files after delete on public.jx_submissions
for each row execute function private.delete_files('jx-submissions');

insert into storage.buckets (id, name) values ('jx-submissions', 'jx-submissions');
create policy read_papers on storage.objects for select to authenticated
  using (bucket_id = 'jx-submissions' and exists (
    select from public.jx_submissions where id::text = split_part(objects.name, '/', 1)
  ));
-- What has been handed in stays as it is.
create policy hand_in_papers on storage.objects for insert to authenticated
  with check (bucket_id = 'jx-submissions' and exists (
    select from public.jx_submissions
    where id::text = split_part(objects.name, '/', 1) and student_id = (select private.user_id())
  ));

-- The papers that the user marks.
create function private.marked_papers() returns setof uuid
language sql stable security definer set search_path = '' as $$
  select id from public.jx_submissions where kelderhall_id in (select private.own_kelderhalls('admin', 'instructor'))
$$;

-- A teacher's words on a passage of a paper. They stay the student's when the teacher's account goes.
create table public.jx_doc_annotations (
  id uuid primary key default gen_random_uuid(),
  submission_id uuid not null references public.jx_submissions on delete cascade,
  file_path text not null check (length(file_path) <= 2000),
  file_name text not null default '',
  -- The page of a PDF, or the paragraph of another document.
  page_number int,
  anchor_text text not null default '',
  char_start int,
  char_end int,
  comment text not null,
  created_by uuid default auth.uid() references auth.users on delete set null,
  created_at timestamptz not null default now(),
  resolved boolean not null default false,
  constraint jx_doc_annotations_size_check check (octet_length(anchor_text || comment || file_name) <= 262144)
);
create index on public.jx_doc_annotations (submission_id, created_at);
alter table public.jx_doc_annotations enable row level security;
create policy as_the_paper on public.jx_doc_annotations for select to authenticated
  using (exists (select from public.jx_submissions where id = submission_id));
create policy teachers on public.jx_doc_annotations for insert to authenticated
  with check (created_by = (select private.user_id()) and submission_id in (select private.marked_papers()));
create policy resolve on public.jx_doc_annotations for update to authenticated
  using (exists (select from public.jx_submissions where id = submission_id));
revoke update on public.jx_doc_annotations from anon, authenticated;
grant update (resolved) on public.jx_doc_annotations to authenticated;

-- What teacher and student say to each other about a paper.
create table public.jx_feedback_replies (
  id uuid primary key default gen_random_uuid(),
  submission_id uuid not null references public.jx_submissions on delete cascade,
  author_id uuid default auth.uid() references auth.users on delete set null,
  body text not null,
  annotation_id uuid references public.jx_doc_annotations on delete set null,
  -- The words of the paper that are spoken of.
  reply_context text,
  created_at timestamptz not null default now(),
  constraint jx_feedback_replies_size_check check (octet_length(concat(body, reply_context)) <= 262144)
);
create index on public.jx_feedback_replies (submission_id, created_at);
alter table public.jx_feedback_replies enable row level security;
create policy as_the_paper on public.jx_feedback_replies for select to authenticated
  using (exists (select from public.jx_submissions where id = submission_id));
create policy speak on public.jx_feedback_replies for insert to authenticated
  with check (
    author_id = (select private.user_id()) and exists (select from public.jx_submissions where id = submission_id)
  );
