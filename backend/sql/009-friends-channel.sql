-- Who is online. Signed-in users listen and tell of themselves; nobody broadcasts here.
create policy friends_listen on realtime.messages for select to authenticated
  using (realtime.topic() = 'qv:friends:presence' and (select private.user_id()) is not null);
create policy friends_appear on realtime.messages for insert to authenticated
  with check (
    realtime.topic() = 'qv:friends:presence' and extension = 'presence' and (select private.user_id()) is not null
  );
