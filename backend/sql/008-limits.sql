-- The sign-in dialog asks the same setting first, but not everyone comes through the dialog.
create function private.refuse_paused_registration() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  if exists (select from public.qv_site_settings where key = 'registrations_enabled' and value = 'false') then
    raise exception 'New registrations are currently paused. Please check back later.';
  end if;
  return new;
end
$$;
create trigger refuse_paused_registration before insert on auth.users
for each row execute function private.refuse_paused_registration();

-- A share's message is a few lines, and becomes the body of a notification.
update public.document_shares set message = left(message, 2000) where length(message) > 2000;
alter table public.document_shares add constraint document_shares_message_size_check check (length(message) <= 2000);
