-- To count takes time, too, and a missing text costs nothing else: it used to give back all that had been spent.
create or replace function backend.spend(p_amount bigint) returns boolean
language plpgsql set search_path = '' as $$
declare
  spent constant bigint := coalesce(p_amount, 0) + 5000 + coalesce(nullif(current_setting('backend.spent', true), ''), '0')::bigint;
begin
  if spent > 500000000 then
    raise exception 'That is too much text at once. Ask for something shorter, or for fewer rows.'
      using errcode = 'program_limit_exceeded';
  end if;
  perform set_config('backend.spent', spent::text, true);
  return true;
end
$$;
