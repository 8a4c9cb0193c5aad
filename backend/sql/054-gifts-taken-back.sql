-- Who has sent something may take it back, for as long as the friend has neither taken it in nor dismissed it.
create policy take_back on public.document_shares for delete to authenticated
  using (sender_id = (select private.user_id()) and imported_at is null);

-- They find it by what it is a copy of. A snapshot begins with that, whatever signs may follow that no text here can hold.
alter table public.document_shares add column record_id text
  generated always as (substring(doc_snapshot::text from '^\s*\{\s*"id"\s*:\s*"([^"\\]{1,200})"')) stored;
