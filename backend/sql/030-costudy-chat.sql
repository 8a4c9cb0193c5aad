-- What is said in live co-study, for those who were away, and those who come late. The session's code is still its whole
-- key: procedures alone read and write here, for whoever has it.
create table private.costudy_chat (
  id uuid primary key,
  code text not null check (length(code) between 4 and 40),
  author_id uuid not null references auth.users on delete cascade,
  body text not null check (length(body) between 1 and 500),
  said_at timestamptz not null default now()
);
create index on private.costudy_chat (code, said_at);
create index on private.costudy_chat (author_id, code, said_at);
create index on private.costudy_chat (said_at);

-- The codes with which each user has come lately. Nobody has many, but for somebody who tries one after the other.
create table private.costudy_codes (
  user_id uuid not null references auth.users on delete cascade,
  code text not null check (length(code) <= 40),
  since timestamptz not null default now(),
  primary key (user_id, code)
);

-- Who comes with the code.
create function private.bearer_of(p_code text) returns uuid
language plpgsql security definer set search_path = '' as $$
declare
  caller constant uuid := private.user_id();
begin
  if caller is null then
    raise exception 'Sign in to use Co-Study.' using errcode = 'insufficient_privilege';
  end if;
  insert into private.costudy_codes (user_id, code) values (caller, p_code) on conflict do nothing;
  if found then
    delete from private.costudy_codes where user_id = caller and since < now() - interval '1 day';
    if (select count(*) from private.costudy_codes where user_id = caller) > 50 then
      raise exception 'You have tried too many codes today.';
    end if;
  end if;
  return caller;
end
$$;

-- Says something once, however often it is sent. The latest words of each member are kept, for a month.
create function public.qv_costudy_say(p_id uuid, p_code text, p_text text) returns void
language plpgsql security definer set search_path = '' as $$
declare
  caller constant uuid := private.bearer_of(p_code);
begin
  insert into private.costudy_chat (id, code, author_id, body) values (p_id, p_code, caller, p_text)
  on conflict (id) do nothing;
  delete from private.costudy_chat where id in (
    select id from private.costudy_chat where author_id = caller and code = p_code order by said_at desc offset 200
  );
  delete from private.costudy_chat where said_at < now() - interval '30 days';
end
$$;

-- The latest first.
create function public.qv_costudy_chat(p_code text)
returns table (id uuid, author_id uuid, author_name text, body text, said_at timestamptz)
language plpgsql security definer set search_path = '' as $$
begin
  perform private.bearer_of(p_code);
  return query
    select chat.id, chat.author_id, left(author.full_name, 200), chat.body, chat.said_at
    from private.costudy_chat as chat join private.profiles as author on author.user_id = chat.author_id
    where chat.code = p_code order by chat.said_at desc, chat.id limit 1000;
end
$$;
