import { resolve } from 'node:path';
import { setTimeout as delay } from 'node:timers/promises';
import { pathToFileURL } from 'node:url';
import { endBrowserAhead } from '../app/shell/browser/ahead';
import { hasDisplay } from '../app/shell/display';
import { FIRST_STEPS } from '../study-data/steps';
import { isReady } from './build';
import { ownService } from './building/settings';
import { beginBuild, closeFirstWindow } from './first-start';
import { startService } from './service';
import { prepareTheRest } from './study-data';
import { installBrowser } from './system-packages';

/** The browser needs the whole machine at first: so long, another process would only hold it up. */
const BROWSER_FIRST_MS = 1000;

if (hasDisplay) installBrowser();
const isCurrent = isReady(FIRST_STEPS);
// It would show the pages that it has kept of the last build.
if (!isCurrent) endBrowserAhead();
const build = isCurrent ? undefined : await beginBuild();
const service = ownService();
if (service) process.env.QUORVEL_OWN_SERVICE = JSON.stringify(service);
await import(pathToFileURL(resolve('build/app/main.js')).href);
closeFirstWindow();
// What follows comes last, so that it doesn't delay the window.
await delay(BROWSER_FIRST_MS);
const isBuilt = build ? await build.end : true;
if (isBuilt) {
  prepareTheRest();
  startService();
}
