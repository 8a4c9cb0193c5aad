-- Live co-study. Nothing of a session is kept here: its code is its whole key, and names its channel. Signed-in
-- users who know the code listen, speak and appear there.
create policy costudy_together on realtime.messages to authenticated
  using (realtime.topic() like 'split-costudy:____%:live' and (select private.user_id()) is not null);
