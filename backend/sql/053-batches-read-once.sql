-- To find a member of a JSON text takes a walk through all of it. Each save was walked through a dozen times, and everybody waited.
create or replace function public.qv_batch_save(saves text) returns table (tool text, ok boolean, error text)
language plpgsql set search_path = '' as $$
declare
  me constant uuid := private.user_id();
  entries constant json := saves;
  entry record;
  tools text[] := '{}';
begin
  -- Far more than there are tools. Many thousands would keep the database to themselves for minutes.
  if json_array_length(entries) > 200 then
    raise exception 'A batch holds at most 200 saves.';
  end if;

  for entry in
    select
      jsonb_object_agg(key, value) filter (where key in ('tool', 'updated_at', 'seen')) as head,
      (array_agg(value) filter (where key = 'data'))[1] as data
    from json_array_elements(entries) with ordinality as list (save, place), json_each(save)
    group by place order by place
  loop
    tool := entry.head ->> 'tool';
    if tool = any (tools) then raise exception 'A batch saves each tool once.'; end if;
    tools := tools || tool;
    begin
      insert into public.user_saves as save (user_id, tool, data, updated_at)
      values (me, entry.head ->> 'tool', entry.data, coalesce((entry.head ->> 'updated_at')::timestamptz, now()))
      on conflict on constraint user_saves_pkey
      do update set data = excluded.data, updated_at = excluded.updated_at
      where entry.head -> 'seen' is null or save.updated_at = (entry.head ->> 'seen')::timestamptz;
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
