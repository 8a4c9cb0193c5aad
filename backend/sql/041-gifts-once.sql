-- What a friend has yet to look at isn't sent again, unless other words go with it. Whoever sends it gets no row back, and
-- so can tell. It looks with the sender's own rights: nobody learns by a forged sender what others have sent.
create function private.send_once() returns trigger
language plpgsql set search_path = '' as $$
begin
  if exists (
    select from public.document_shares
    where sender_id = new.sender_id and recipient_id = new.recipient_id and imported_at is null
      and doc_type = new.doc_type and doc_snapshot::text = new.doc_snapshot::text
      and coalesce(new.message, '') in ('', message)
  ) then
    return null;
  end if;
  return new;
end
$$;
create trigger send_once before insert on public.document_shares
for each row execute function private.send_once();
