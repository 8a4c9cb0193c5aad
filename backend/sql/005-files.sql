-- Read aloud: one recording for each chapter, <book>/<chapter>.mp3.
insert into storage.buckets (id, name, public) values ('bible-audio', 'bible-audio', true);
