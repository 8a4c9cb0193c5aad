-- Whatever runs here holds up everybody, and takes as long as what it is given. So no row is larger than any client's
-- (older rows may be, until they are next saved), and no account has more of them than there can be tools and parts.
alter table public.user_saves
  add constraint user_saves_size_check check (octet_length(data::text) <= 4194304 and length(tool) <= 100) not valid;

create function private.limit_tools() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  if (select count(*) from public.user_saves where user_id = new.user_id) > 2000 then
    raise exception 'An account holds at most 2000 tools.';
  end if;
  return null;
end
$$;
create trigger limit_tools after insert on public.user_saves
for each row execute function private.limit_tools();

create or replace function public.qv_batch_save(saves text) returns table (tool text, ok boolean, error text)
language plpgsql set search_path = '' as $$
declare
  entry json;
begin
  -- Far more than there are tools. Many thousands would keep the database to themselves for minutes.
  if json_array_length(saves::json) > 200 then
    raise exception 'A batch holds at most 200 saves.';
  end if;
  if exists (select from json_array_elements(saves::json) as save group by save ->> 'tool' having count(*) > 1) then
    raise exception 'A batch saves each tool once.';
  end if;

  for entry in select * from json_array_elements(saves::json) loop
    tool := entry ->> 'tool';
    begin
      insert into public.user_saves as save (user_id, tool, data, updated_at)
      values (private.user_id(), entry ->> 'tool', entry -> 'data', coalesce((entry ->> 'updated_at')::timestamptz, now()))
      on conflict on constraint user_saves_pkey
      do update set data = excluded.data, updated_at = excluded.updated_at
      where entry -> 'seen' is null or save.updated_at = (entry ->> 'seen')::timestamptz;
      ok := found;
      error := case when not found then 'changed_elsewhere' end;
    exception when others then
      ok := false;
      error := sqlerrm;
    end;
    return next;
  end loop;
end
$$;
