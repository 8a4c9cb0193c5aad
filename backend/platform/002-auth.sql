create schema auth;
grant usage on schema auth to anon, authenticated, service_role;

create function auth.jwt() returns jsonb language sql stable as $$
  select coalesce(nullif(current_setting('request.jwt.claims', true), ''), '{}')::jsonb
$$;

create function auth.uid() returns uuid language sql stable as $$
  select (auth.jwt() ->> 'sub')::uuid
$$;

create table auth.users (
  id uuid primary key default gen_random_uuid(),
  email text not null unique check (email = lower(email)),
  encrypted_password text not null,
  email_confirmed_at timestamptz,
  raw_user_meta_data jsonb not null default '{}',
  last_sign_in_at timestamptz,
  created_at timestamptz not null default now(),
  updated_at timestamptz not null default now()
);

create table auth.sessions (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references auth.users on delete cascade,
  aal text not null check (aal in ('aal1', 'aal2')),
  -- How the user proved who they are: [{"method": "password", "timestamp": 1700000000}]
  amr jsonb not null,
  -- The number of the refresh token that is valid now.
  refresh_number int not null default 1,
  created_at timestamptz not null default now()
);
create index on auth.sessions (user_id);

create table auth.mfa_factors (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references auth.users on delete cascade,
  factor_type text not null check (factor_type in ('totp', 'email')),
  friendly_name text,
  status text not null default 'unverified' check (status in ('unverified', 'verified')),
  -- The last half minute whose code was accepted: no code counts twice.
  last_step int not null default 0,
  created_at timestamptz not null default now(),
  updated_at timestamptz not null default now()
);
create index on auth.mfa_factors (user_id);

create table auth.mfa_challenges (
  id uuid primary key default gen_random_uuid(),
  factor_id uuid not null references auth.mfa_factors on delete cascade,
  created_at timestamptz not null default now()
);
create index on auth.mfa_challenges (factor_id);

-- The links in mails. Only a hash is kept, and using a link removes it.
create table auth.one_time_tokens (
  token_hash text primary key,
  user_id uuid not null references auth.users on delete cascade,
  token_type text not null check (token_type in ('signup', 'recovery', 'email_change')),
  -- The address that the link confirms.
  relates_to text not null,
  created_at timestamptz not null default now()
);
create index on auth.one_time_tokens (user_id);
