-- Passwords for one sign-in are mailed while somebody guesses an account's own.
alter table auth.one_time_tokens drop constraint one_time_tokens_token_type_check;
alter table auth.one_time_tokens add check (token_type in ('signup', 'recovery', 'email_change', 'sign_in'));
