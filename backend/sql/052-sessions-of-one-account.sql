-- Each open session takes one of a million codes for a day. If one account had very many, a mistyped code would lead to it.
create or replace function private.new_session_code() returns text
language plpgsql set search_path = '' as $$
declare
  code text;
begin
  if (
    select count(*) from public.gw_collab_participants as own
      join public.gw_collab_sessions as session on session.id = session_id
    where user_id = private.user_id() and role = 'facilitator' and status = 'active' and code_expires_at > now()
  ) >= 30 then
    raise exception 'You have started 30 sessions within a day. End one of them, or try again tomorrow.';
  end if;
  perform pg_advisory_xact_lock(hashtext('gw_collab_sessions.invite_code'));
  loop
    code := lpad((('x' || left(gen_random_uuid()::text, 8))::bit(32)::bigint % 1000000)::text, 6, '0');
    exit when not exists (
      select from public.gw_collab_sessions
      where invite_code = code and status = 'active' and code_expires_at > now()
    );
  end loop;
  return code;
end
$$;
