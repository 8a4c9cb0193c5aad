#!/bin/sh
# Brings the hosted service's database up to date: loads the files of sql/ that it lacks, in their order.
#   backend/load-schema.sh "$DATABASE_URL"
# One that was set up before this kept a record names the last file that it has:
#   backend/load-schema.sh "$DATABASE_URL" 023-username-refusal.sql
set -eu
database=$1 last=${2:-}
cd "$(dirname "$0")/sql"

ask() {
  psql "$database" -X -q -A -t -v ON_ERROR_STOP=1 "$@"
}

ask -c "set client_min_messages = warning" -c "create schema if not exists backend" -c "
  create table if not exists backend.applied_files (name text primary key, at timestamptz default now(), hash text)"
applied=$(ask -c "select name || ' ' || hash from backend.applied_files")

if [ -z "$applied" ] && [ -z "$last" ] && [ "$(ask -c "select to_regnamespace('private') is not null")" = t ]; then
  echo "This database has no record of its files yet. Name the last one that it has: $0 … 023-username-refusal.sql" >&2
  exit 1
fi
if [ -n "$last" ] && { [ -n "$applied" ] || [ ! -f "$last" ]; }; then
  echo "This database has a record already, or there is no $last in $PWD." >&2
  exit 1
fi

for file in *.sql; do
  hash=$(tr -d '\r' <"$file" | openssl dgst -sha256 -r | cut -d ' ' -f 1)
  note="insert into backend.applied_files (name, hash) values ('sql/$file', '$hash')"
  case "
$applied
" in
    *"
sql/$file $hash
"*) continue ;;
    *"
sql/$file "*)
      echo "$file has changed since it was loaded. Undo that, and add a new file." >&2
      exit 1
      ;;
  esac
  if [ -n "$last" ]; then
    ask -c "$note"
    if [ "$file" = "$last" ]; then last=; fi
  else
    # Whole or not at all.
    ask -1 -f "$file" -c "$note" >/dev/null
    echo "Loaded $file"
  fi
done
