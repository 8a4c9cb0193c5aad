-- Files fill the disk on which everybody's work lies. A lecture a week for ten years takes half of this; the smallest file counts as a
-- quarter of a megabyte.
create index on storage.objects (owner);

create function storage.limit_files() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  if (
    select sum(greatest((metadata ->> 'size')::bigint, 262144)) from storage.objects where owner = new.owner
  ) > 50 * 1073741824::bigint then
    raise exception 'Your files take 50 gigabytes. Delete some before you add others.' using errcode = 'program_limit_exceeded';
  end if;
  return null;
end
$$;
create trigger limit_files after insert or update of version on storage.objects
for each row execute function storage.limit_files();
