-- An academy's members read these whole, and visitors its public collections. Anybody may found one.
create trigger limit_pile after insert on public.jx_classes referencing new table as added
for each statement execute function private.limit_pile('kelderhall_id', 'kelderhall_id', 'true', '2000', '4');
create trigger limit_pile after insert on public.jx_library_collections referencing new table as added
for each statement execute function private.limit_pile('kelderhall_id', 'kelderhall_id', 'true', '2000', '4');
create trigger limit_changed_pile after update on public.jx_library_collections referencing new table as added
for each statement execute function private.limit_pile('kelderhall_id', 'kelderhall_id', 'true', '2000', '4');
create trigger limit_pile after insert on public.jx_library_collection_items referencing new table as added
for each statement execute function private.limit_pile('collection_id', 'collection_id', 'true', '20000', '4');
create trigger limit_pile after insert on public.jx_library_reading_lists referencing new table as added
for each statement execute function private.limit_pile('kelderhall_id', 'kelderhall_id', 'true', '2000', '4');
create trigger limit_changed_pile after update on public.jx_library_reading_lists referencing new table as added
for each statement execute function private.limit_pile('kelderhall_id', 'kelderhall_id', 'true', '2000', '4');
create trigger limit_pile after insert on public.jx_library_reading_list_items referencing new table as added
for each statement execute function private.limit_pile('list_id', 'list_id', 'true', '2000', '4');
create trigger limit_changed_pile after update on public.jx_library_reading_list_items referencing new table as added
for each statement execute function private.limit_pile('list_id', 'list_id', 'true', '2000', '4');
create trigger limit_pile after insert on public.jx_library_reading_list_targets referencing new table as added
for each statement execute function private.limit_pile('list_id', 'list_id', 'true', '2000', '1');
create trigger limit_pile after insert on public.jx_library_takedowns referencing new table as added
for each statement execute function private.limit_pile('kelderhall_id', 'kelderhall_id', 'true', '20000', '8');
