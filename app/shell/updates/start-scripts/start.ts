// Becomes `start.mjs` of a release, beside the folders of the installed versions.
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { chooseVersion, readInstalled } from '../installation';
import { waitForOldProcess } from '../restart';
import { runVersion } from '../run-version';

const root = import.meta.dirname;
await waitForOldProcess();
const { version: running } = readInstalled(root);
const version = chooseVersion(root);
if (version === running) await import(pathToFileURL(join(root, version, 'main.js')).href);
else runVersion(join(root, version));
