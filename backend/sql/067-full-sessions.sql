-- A session is read whole at its end. Somebody may come with one account after the other and fill it with each: once it is full,
-- everybody has room for a little more, and nobody for much. The argument is the column that says whose a row is.
create function private.limit_session() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  is_too_much boolean;
begin
  execute format(
    'select exists (
       select from public.%1$I as sent where (session_id, %2$I) in (select session_id, %2$I from added)
       group by session_id, %2$I having count(*) > 200 or sum(octet_length(sent::text)) > 1048576
     ) and exists (
       select from public.%1$I as sent where session_id in (select session_id from added)
       group by session_id having count(*) > 10000 or sum(octet_length(sent::text)) > 33554432
     )',
    tg_table_name, tg_argv[0]
  ) into is_too_much;
  if is_too_much then
    raise exception 'This session is full. Start another one to go on.';
  end if;
  return null;
end
$$;

create trigger limit_session after insert on public.gw_collab_annotations referencing new table as added
for each statement execute function private.limit_session('author_id');
create trigger limit_session after insert on public.gw_collab_research_tray referencing new table as added
for each statement execute function private.limit_session('added_by');
create trigger limit_session after insert on public.gw_collab_discussion referencing new table as added
for each statement execute function private.limit_session('author_id');
create trigger limit_session after insert on public.gw_collab_suggestions referencing new table as added
for each statement execute function private.limit_session('author_id');
create trigger limit_session after insert on public.gw_collab_ai_results referencing new table as added
for each statement execute function private.limit_session('requested_by');
create trigger limit_session after insert on public.gw_collab_shared_resources referencing new table as added
for each statement execute function private.limit_session('owner_id');
create trigger limit_changed_session after update on public.gw_collab_shared_resources referencing new table as added
for each statement execute function private.limit_session('owner_id');
create trigger limit_session after insert on public.gw_collab_outline referencing new table as added
for each statement execute function private.limit_session('writer_id');
create trigger limit_changed_session after update on public.gw_collab_outline referencing new table as added
for each statement execute function private.limit_session('writer_id');
