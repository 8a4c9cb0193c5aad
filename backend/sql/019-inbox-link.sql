-- Who is told of something shared is led to where it waits.
create or replace function private.tell_recipient() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  insert into public.jx_notifications (user_id, title, body, link)
  select new.recipient_id, left(full_name, 200) || ' shared something with you', new.message, '/my-library/#inbox'
  from private.profiles where user_id = new.sender_id;
  return new;
end
$$;
