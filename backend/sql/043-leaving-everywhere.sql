-- Whoever has pressed "Leave" is out on all their devices. The seat stays until they have kept what was found, for that has
-- to be read. Only the code leads back.
alter table public.gw_collab_participants add column is_leaving boolean not null default false;
grant update (is_leaving) on public.gw_collab_participants to authenticated;

-- Whoever comes back has a seat of a new id. A device that goes on leaving names the old one, and so ends no other.
create function private.take_new_seat() returns trigger
language plpgsql set search_path = '' as $$
begin
  new.id := gen_random_uuid();
  new.is_leaving := false;
  return new;
end
$$;
create trigger take_new_seat before update of has_left on public.gw_collab_participants
for each row when ((old.is_leaving or old.has_left) and not new.has_left)
execute function private.take_new_seat();
