import { mkdirSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { replaceFile } from '../replace-file';

/** What no switch can tell the browser, by the names that it has for it. */
const PREFERENCES = {
  // No offers to keep passwords and addresses, and no private windows.
  credentials_enable_service: false,
  'autofill.profile_enabled': false,
  'incognito.mode_availability': 1,
  // Our pages say themselves what was saved. The browser would lay a box of its own over the window's corner.
  'download_bubble.partial_view_enabled': false,
  // A second download from one click would ask for permission, and the refusal would hold for all later ones.
  'profile.default_content_setting_values.automatic_downloads': 1,
  'profile.content_settings.exceptions.automatic_downloads': {},
};

type Tree = Record<string, unknown>;

/** Sets the preferences, before every start of the browser. What else it has noted, such as the zoom, stays. */
export function writePreferences(profile: string): void {
  const file = join(profile, 'Default', 'Preferences');
  try {
    const preferences = readPreferences(file);
    const before = JSON.stringify(preferences);
    for (const [name, value] of Object.entries(PREFERENCES)) put(preferences, name.split('.'), value);
    const after = JSON.stringify(preferences);
    if (after === before) return;
    mkdirSync(dirname(file), { recursive: true });
    replaceFile(file, after);
  } catch (error) {
    // On a full disk, people can still read.
    console.error("Could not write the browser's preferences:", error);
  }
}

/** The preferences as they stand. Like the browser, it begins afresh where the file is missing or broken. */
function readPreferences(file: string): Tree {
  try {
    return JSON.parse(readFileSync(file, 'utf8'));
  } catch {
    return {};
  }
}

function put(tree: Tree, [key = '', ...rest]: string[], value: unknown): Tree {
  tree[key] = rest.length > 0 ? put((tree[key] ?? {}) as Tree, rest, value) : value;
  return tree;
}
