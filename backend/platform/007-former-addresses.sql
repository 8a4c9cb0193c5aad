-- Whoever has lost their account to somebody who moved it to another address gets it back by a link in the mail to theirs.
alter table auth.one_time_tokens drop constraint one_time_tokens_token_type_check;
alter table auth.one_time_tokens
  add check (token_type in ('signup', 'recovery', 'email_change', 'sign_in', 'former_address'));
