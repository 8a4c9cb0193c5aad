-- Who is told of something shared learns what it is. Once they have taken it in or dismissed it, that is no news.
alter table public.jx_notifications add column share_id uuid references public.document_shares on delete cascade;
create index on public.jx_notifications (share_id);

-- What is shared may hold signs that no text here can, and then has no title.
create function private.title_of(p_snapshot json) returns text
language plpgsql immutable set search_path = '' as $$
begin
  if json_typeof(p_snapshot -> 'title') = 'string' then
    return nullif(trim(p_snapshot ->> 'title'), '');
  end if;
  return null;
exception when others then
  return null;
end
$$;

create or replace function private.tell_recipient() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  what text := private.title_of(new.doc_snapshot);
begin
  insert into public.jx_notifications (user_id, title, body, link, share_id)
  select
    new.recipient_id,
    left(full_name, 200) || case
      when what is null then ' shared something with you'
      when length(what) > 100 then ' shared “' || left(what, 99) || '…”'
      else ' shared “' || what || '”'
    end,
    new.message, '/my-library/#inbox', new.id
  from private.profiles where user_id = new.sender_id;
  return new;
end
$$;

create function private.read_notice() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  update public.jx_notifications set read_at = now() where share_id = new.id and read_at is null;
  return null;
end
$$;
create trigger read_notice after update of imported_at on public.document_shares
for each row when (new.imported_at is not null) execute function private.read_notice();
