-- What one account holds is read, copied and deleted in one statement, and everybody waits for that. So there is an end to
-- it: ten years of work take about a quarter.
alter table public.user_saves add column size int generated always as (octet_length(data::text)) stored;

create or replace function private.limit_tools() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  others record;
begin
  -- Those that the same statement has just saved are among them.
  select count(*) as count, coalesce(sum(size), 0) as size into others
  from public.user_saves where user_id = new.user_id and tool <> new.tool;
  if others.count >= 2000 then
    raise exception 'An account holds at most 2000 tools.';
  end if;
  if others.size + octet_length(new.data::text) > 48 * 1048576 then
    raise exception 'An account holds at most 48 megabytes.';
  end if;
  return new;
end
$$;
drop trigger limit_tools on public.user_saves;
create trigger limit_tools before insert or update on public.user_saves
for each row execute function private.limit_tools();

-- Locking a notebook asks this of each note. To find a letter by its place takes a walk through all before it.
create or replace function private.part_of_note(p_id text) returns text language plpgsql immutable set search_path = '' as $$
declare
  hash bigint := 5381;
  letter text;
begin
  foreach letter in array string_to_array(p_id, null) loop
    hash := (hash * 33 + ascii(letter)) & 4294967295;
  end loop;
  return 'notebook~' || lpad((hash % 31)::text, 2, '0');
end
$$;
