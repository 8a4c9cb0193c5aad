# For start and test: makes sure of Node.js and of the npm packages. It runs before every start, so it has to
# be quick where nothing is missing: then run.mjs, which runs anyway, looks at Node's version.

node_is_new_enough() {
  version=$(node --version 2>/dev/null) || return
  major=${version#v} major=${major%%.*}
  minor=${version#*.} minor=${minor%%.*}
  [ "$major" -gt 20 ] || { [ "$major" -eq 20 ] && [ "$minor" -ge 19 ]; }
}

installed=node_modules/.installed-lock.json
if ! command -v node >/dev/null || ! cmp -s package-lock.json "$installed"; then
  if ! node_is_new_enough || ! command -v npm >/dev/null; then
    echo "Quorvel needs Node.js 20.19 or newer, with npm; this machine has ${version:-none}." >&2
    echo "Get it from https://nodejs.org/en/download and start again." >&2
    exit 1
  fi
  echo 'Installing packages…'
  npm install --no-save --loglevel=error && cp package-lock.json "$installed" || exit
fi
