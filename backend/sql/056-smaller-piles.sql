-- An inbox is read whole, and its reader has several friends: of a few who had piled up all that they could, it no longer opened.
drop trigger limit_pile on public.document_shares;
create trigger limit_pile after insert on public.document_shares referencing new table as added
for each statement execute function private.limit_pile('sender_id', 'recipient_id', 'imported_at is null', '100', '2');
