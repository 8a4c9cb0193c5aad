// Becomes `start.mjs` of a release, beside the folders of the installed versions.
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { chooseVersion, readInstalled } from '../installation';
import { waitForOldProcess } from '../restart';
import { tryVersion } from '../try-version';

const root = import.meta.dirname;
await waitForOldProcess();
const { version: proven } = readInstalled(root);
const version = chooseVersion(root);
if (version === proven || !(await tryVersion(root, version))) {
  await import(pathToFileURL(join(root, proven, 'main.js')).href);
}
