-- Procedures are for signed-in users, those of later files too. One that is meant for visitors says so:
--   grant execute on function public.… to anon;
revoke execute on all functions in schema public from public, anon;
alter default privileges revoke execute on functions from public;
alter default privileges in schema public revoke execute on functions from anon;

-- Row rules call these with the rights of whoever asks.
alter default privileges in schema private grant execute on functions to anon, authenticated, service_role;
