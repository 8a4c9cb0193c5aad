-- What is saved after the end of a session stands in rows of its own: whoever reads a text knows how it was at the end, and
-- nobody can take anything out of that any more.
create function private.keep_last_words_apart() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  prefix constant text := 'last ';
begin
  if exists (select from public.gw_collab_sessions where id = new.session_id and status = 'active') then
    return new;
  end if;
  if tg_op = 'UPDATE' then
    return case when starts_with(old.page, prefix) then new end;
  end if;
  if not starts_with(new.page, prefix) then new.page := prefix || new.page; end if;
  return new;
end
$$;
create trigger keep_last_words_apart before insert or update on public.gw_collab_texts
for each row execute function private.keep_last_words_apart();
