// Becomes `start.mjs` of a release, beside the folders of the installed versions.
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { chooseVersion } from '../installation';
import { waitForOldProcess } from '../restart';

const root = import.meta.dirname;
await waitForOldProcess();
await import(pathToFileURL(join(root, chooseVersion(root), 'main.js')).href);
