-- An account that has been deleted is another one than that which the same address gets next. Of its id only a digest stays.
create table auth.ended_accounts (digest bytea primary key);

create function auth.note_end() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  insert into auth.ended_accounts (digest) values (sha256(old.id::text::bytea)) on conflict do nothing;
  return null;
end
$$;
create trigger note_end after delete on auth.users for each row execute function auth.note_end();

-- The id that an account is to have, or another one where that is or was somebody's.
create function auth.free_id(p_wanted uuid) returns uuid
language sql set search_path = '' as $$
  select case
    when exists (select from auth.users where id = p_wanted)
      or exists (select from auth.ended_accounts where digest = sha256(p_wanted::text::bytea)) then gen_random_uuid()
    else p_wanted
  end
$$;
