-- Who has joined a channel by a sign-in that ends is off it at once.
create function auth.tell_of_end() returns trigger language plpgsql set search_path = '' as $$
begin
  perform pg_notify('ended_sign_ins', old.id::text);
  return null;
end
$$;
create trigger tell_of_end after delete on auth.sessions for each row execute function auth.tell_of_end();
