-- A link to a note stands in people's chats. Where the note was deleted, it leads there again once its author has the note back and
-- publishes it. So the link is made of the author and the note, by a secret that nobody can read.
create table private.link_secret as select gen_random_uuid() as secret;
revoke all on private.link_secret from public, anon, authenticated;

create function private.choose_link() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  new.id := encode(substring(
    sha256(convert_to(concat_ws(' ', (select secret from private.link_secret), new.user_id, new.note_id), 'UTF8'))
    from 1 for 16
  ), 'hex')::uuid;
  return new;
end
$$;
create trigger choose_link before insert on public.shared_notes
for each row execute function private.choose_link();
