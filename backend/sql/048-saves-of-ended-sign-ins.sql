-- Whoever's sign-in has ended is told so for the whole batch, as for any other request. As a failure of each tool, it
-- would pass for something that another try may mend.
create or replace function public.qv_batch_save(saves text) returns table (tool text, ok boolean, error text)
language plpgsql set search_path = '' as $$
declare
  me constant uuid := private.user_id();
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
      values (me, entry ->> 'tool', entry -> 'data', coalesce((entry ->> 'updated_at')::timestamptz, now()))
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
