# For start and test: makes sure of Node.js and of the npm packages. It runs before every start, so it has to
# be quick where nothing is missing: then run.mjs, which runs anyway, looks at Node's version.

node_is_new_enough() {
  version=$(node --version 2>/dev/null) || return
  major=${version#v} major=${major%%.*}
  minor=${version#*.} minor=${minor%%.*}
  [ "$major" -gt 20 ] || { [ "$major" -eq 20 ] && [ "$minor" -ge 19 ]; }
}

# Says in a window what is going on, until the application has its own. That one needs packages to open.
open_first_window() {
  [ -n "$DISPLAY$WAYLAND_DISPLAY" ] || return
  browser=$(command -v "${QUORVEL_BROWSER:-chromium}" || command -v google-chrome) || return
  [ "$(id -u)" -ne 0 ] || as_root=--no-sandbox
  "$browser" $as_root --user-data-dir="$PWD/build/first-window" --no-first-run --test-type --window-size=1440,900 \
    --app="file://$PWD/tools/first-window.html" >/dev/null 2>&1 &
  export QUORVEL_FIRST_WINDOW=$!
}

installed=node_modules/.installed-lock.json
if ! command -v node >/dev/null || ! cmp -s package-lock.json "$installed"; then
  if ! node_is_new_enough || ! command -v npm >/dev/null; then
    echo "Quorvel needs Node.js 20.19 or newer, with npm; this machine has ${version:-none}." >&2
    echo "Get it from https://nodejs.org/en/download and start again." >&2
    exit 1
  fi
  echo 'Installing packages…'
  [ -z "$opens_window" ] || open_first_window
  if ! npm install --no-save --loglevel=error || ! cp package-lock.json "$installed"; then
    [ -z "$QUORVEL_FIRST_WINDOW" ] || kill "$QUORVEL_FIRST_WINDOW"
    exit 1
  fi
fi
