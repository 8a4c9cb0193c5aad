-- Which sections a text has, as the writer's page knows it. Pages go by the row of the document's owner alone, which nobody
-- else can write.
alter table public.gw_collab_texts add column outline json,
  add constraint gw_collab_texts_outline_size_check check (octet_length(outline::text) <= 262144);
grant insert (outline), update (outline) on public.gw_collab_texts to authenticated;
