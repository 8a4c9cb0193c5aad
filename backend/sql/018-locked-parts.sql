-- Older notes lie in rows of their own, such as "notebook~07", and packed: a note in one can't be locked here. So where a
-- note was locked, what its row held before goes.
create table private.locked_parts (
  user_id uuid not null references auth.users on delete cascade,
  tool text not null,
  primary key (user_id, tool)
);
alter table private.locked_parts enable row level security;

-- The row of an older note. Clients reckon the same, in lib/store/parts.ts.
create function private.part_of_note(p_id text) returns text language plpgsql immutable set search_path = '' as $$
declare
  hash bigint := 5381;
begin
  for place in 1..length(p_id) loop
    hash := (hash * 33 + ascii(substr(p_id, place, 1))) & 4294967295;
  end loop;
  return 'notebook~' || lpad((hash % 31)::text, 2, '0');
end
$$;

create function private.lock_parts() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  if tg_op <> 'DELETE' and new.tool = 'notebook' then
    insert into private.locked_parts (user_id, tool)
    select new.user_id, private.part_of_note(note ->> 'id')
    from json_array_elements(case json_typeof(new.data -> 'notes') when 'array' then new.data -> 'notes' else '[]' end) as note
    where json_typeof(note) = 'object' and note ->> 'encrypted' = 'true' and note ->> 'id' is not null
    on conflict do nothing;
  end if;
  delete from private.save_versions as version using private.locked_parts as locked
  where version.user_id = coalesce(new.user_id, old.user_id) and until < 'infinity'
    and locked.user_id = version.user_id and locked.tool = version.tool;
  return null;
end
$$;
-- By their names, these run after the row's last version was kept.
create trigger lock_parts after insert or update on public.user_saves
for each row when (new.tool = 'notebook' and new.data::text like '%"encrypted":true%')
execute function private.lock_parts();
create trigger lock_parts_again after update or delete on public.user_saves
for each row when (old.tool like 'notebook~%')
execute function private.lock_parts();
