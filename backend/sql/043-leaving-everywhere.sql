-- Whoever has pressed "Leave" is out on all their devices. The seat stays until they have kept what was found, for that has
-- to be read. Only the code leads back.
alter table public.gw_collab_participants add column is_leaving boolean not null default false;
grant update (is_leaving) on public.gw_collab_participants to authenticated;

create function private.note_way_out() returns trigger
language plpgsql set search_path = '' as $$
begin
  new.is_leaving := new.has_left;
  return new;
end
$$;
create trigger note_way_out before update of has_left on public.gw_collab_participants
for each row execute function private.note_way_out();
