import { resolve } from 'node:path';
import { pathToFileURL } from 'node:url';
import { hasDisplay } from '../app/shell/display';
import { FIRST_STEPS } from '../study-data/steps';
import { build } from './build';
import { stopBundler } from './building/bundler';
import { buildService, startService } from './service';
import { prepareTheRest } from './study-data';
import { installBrowser } from './system-packages';

if (hasDisplay) installBrowser();
await build({ studyData: FIRST_STEPS });
await import(pathToFileURL(resolve('build/app/main.js')).href);
// What follows comes last, so that it doesn't delay the window.
prepareTheRest();
await buildService();
startService();
await stopBundler();
