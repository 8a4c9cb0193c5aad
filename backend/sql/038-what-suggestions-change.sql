-- What the section said when its writer began: only with that can a suggestion be joined with what its owner has written
-- since.
alter table public.gw_collab_suggestions
  add column body_before text check (octet_length(body_before) <= 262144);
grant insert (body_before) on public.gw_collab_suggestions to authenticated;
