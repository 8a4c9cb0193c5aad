-- What the hosted service brings along by itself. The files in ../sql/ build on it, here as there.

create role anon nologin;
create role authenticated nologin;
create role service_role nologin bypassrls;

-- Every table and procedure in "public" can be asked for over the network: row rules alone guard them.
grant usage on schema public to anon, authenticated, service_role;
alter default privileges in schema public grant all on tables to anon, authenticated, service_role;
alter default privileges in schema public grant all on sequences to anon, authenticated, service_role;
alter default privileges in schema public grant all on functions to anon, authenticated, service_role;
