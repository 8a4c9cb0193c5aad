-- A server ends what takes too long. Here nothing can, and everybody waits, so searches have a budget: the length of what
-- they go through, times that of the pattern. All of it takes about a second.
grant usage on schema backend to anon, authenticated, service_role;

create function backend.spend(p_amount bigint) returns boolean
language plpgsql set search_path = '' as $$
declare
  spent constant bigint := p_amount + coalesce(nullif(current_setting('backend.spent', true), ''), '0')::bigint;
begin
  if spent > 500000000 then
    raise exception 'There is too much text to search it for this. Look for something shorter, or in fewer rows.'
      using errcode = 'program_limit_exceeded';
  end if;
  perform set_config('backend.spent', spent::text, true);
  return true;
end
$$;
grant execute on function backend.spend to anon, authenticated, service_role;
