-- What somebody sends to others they fetch whole, each time that they look. So nobody piles up more than a person reads.
-- Its arguments: whose rows, for whom, which of them count, how many there may be, and how many megabytes.
create function private.limit_pile() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  is_too_much boolean;
begin
  execute format(
    'select exists (
       select from public.%1$I as sent where (%2$I, %3$I) in (select %2$I, %3$I from added) and %4$s
       group by %2$I, %3$I having count(*) > %5$s or sum(octet_length(sent::text)) > %6$s * 1048576
     )',
    tg_table_name, tg_argv[0], tg_argv[1], tg_argv[2], tg_argv[3], tg_argv[4]
  ) into is_too_much;
  if is_too_much then
    raise exception 'So much of yours waits there already that no more can be sent.';
  end if;
  return null;
end
$$;

create trigger limit_pile after insert on public.document_shares referencing new table as added
for each statement execute function private.limit_pile('sender_id', 'recipient_id', 'imported_at is null', '100', '8');
create trigger limit_pile after insert on public.gw_collab_annotations referencing new table as added
for each statement execute function private.limit_pile('author_id', 'session_id', 'true', '2000', '8');
create trigger limit_pile after insert on public.gw_collab_research_tray referencing new table as added
for each statement execute function private.limit_pile('added_by', 'session_id', 'true', '2000', '8');
create trigger limit_pile after insert on public.gw_collab_discussion referencing new table as added
for each statement execute function private.limit_pile('author_id', 'session_id', 'true', '2000', '8');
create trigger limit_pile after insert on public.gw_collab_suggestions referencing new table as added
for each statement execute function private.limit_pile('author_id', 'session_id', 'status = ''pending''', '200', '8');
create trigger limit_pile after insert on public.gw_collab_ai_results referencing new table as added
for each statement execute function private.limit_pile('requested_by', 'session_id', 'true', '500', '8');
create trigger limit_pile after insert on public.gw_collab_shared_resources referencing new table as added
for each statement execute function private.limit_pile('owner_id', 'session_id', 'true', '200', '8');
-- Everybody's rows.
create trigger limit_pile after insert on public.gw_collab_outline referencing new table as added
for each statement execute function private.limit_pile('session_id', 'session_id', 'true', '2000', '8');

-- Published notes, whose owner may ask for all of them at once.
create trigger limit_pile after insert on public.shared_notes referencing new table as added
for each statement execute function private.limit_pile('user_id', 'user_id', 'true', '5000', '64');
