-- People who study together are told apart by their colours. Whoever comes with one that somebody in the session has gets
-- another, as long as there are some.
create function private.take_free_color() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  new.color := coalesce((
    select wanted.color
    from unnest(array[
      new.color, '#c0392b', '#e67e22', '#27ae60', '#2980b9', '#8e44ad', '#16a085', '#2c3e50', '#f39c12', '#1abc9c', '#d35400'
    ]) with ordinality as wanted (color, place)
    where not exists (
      select from public.gw_collab_participants as other
      where other.session_id = new.session_id and other.user_id <> new.user_id and other.color = wanted.color
    )
    order by place limit 1
  ), new.color);
  return new;
end
$$;
create trigger take_free_color before insert on public.gw_collab_participants
for each row execute function private.take_free_color();
