-- Changes make rows larger, so they are counted as well.
create trigger limit_changed_pile after update on public.shared_notes referencing new table as added
for each statement execute function private.limit_pile('user_id', 'user_id', 'true', '5000', '64');

-- A session's outline is everybody's, but what one member writes there takes no room from the others.
alter table public.gw_collab_outline add column writer_id uuid references auth.users on delete set null;

create function private.note_writer() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  new.writer_id := private.user_id();
  return new;
end
$$;
create trigger note_writer before insert on public.gw_collab_outline
for each row execute function private.note_writer();
create trigger note_new_writer before update on public.gw_collab_outline
for each row when (old.title <> new.title or old.notes <> new.notes) execute function private.note_writer();

drop trigger limit_pile on public.gw_collab_outline;
create trigger limit_pile after insert on public.gw_collab_outline referencing new table as added
for each statement execute function private.limit_pile('writer_id', 'session_id', 'true', '2000', '8');
create trigger limit_changed_pile after update on public.gw_collab_outline referencing new table as added
for each statement execute function private.limit_pile('writer_id', 'session_id', 'true', '2000', '8');

-- Only the friend takes in what was shared: until then it counts.
create function private.await_recipient() returns trigger
language plpgsql set search_path = '' as $$
begin
  new.imported_at := null;
  return new;
end
$$;
create trigger await_recipient before insert on public.document_shares
for each row execute function private.await_recipient();

-- The latest are kept.
create function private.limit_notifications() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  delete from public.jx_notifications where id in (
    select id from (
      select id, row_number() over (partition by user_id order by created_at desc, id) as place
      from public.jx_notifications where user_id in (select user_id from added)
    ) as told where place > 1000
  );
  return null;
end
$$;
create trigger limit_notifications after insert on public.jx_notifications referencing new table as added
for each statement execute function private.limit_notifications();
