import { resolve } from 'node:path';
import { pathToFileURL } from 'node:url';
import { stop } from 'esbuild';
import { hasDisplay } from '../app/shell/display';
import { FIRST_STEPS } from '../study-data/steps';
import { build } from './build';
import { buildService, startService } from './service';
import { prepareTheRest } from './study-data';
import { installBrowser } from './system-packages';

if (hasDisplay) installBrowser();
await Promise.all([build({ studyData: FIRST_STEPS }), buildService()]);
await stop();
prepareTheRest();
await import(pathToFileURL(resolve('build/app/main.js')).href);
// Last, so that it doesn't delay the window.
startService();
