-- A save may arrive though its device never hears of that, and another device go on from it. So a row tells the times of those
-- before it, the latest first.
alter table public.user_saves add column earlier timestamptz[] not null default '{}';

create function private.note_earlier() returns trigger language plpgsql set search_path = '' as $$
begin
  new.earlier := '{}';
  if tg_op = 'UPDATE' then new.earlier := (old.updated_at || old.earlier)[:500]; end if;
  return new;
end
$$;
create trigger note_earlier before insert or update on public.user_saves
for each row execute function private.note_earlier();
