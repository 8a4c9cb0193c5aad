import { resolve } from 'node:path';
import { pathToFileURL } from 'node:url';
import { stop } from 'esbuild';
import { hasDisplay } from '../app/shell/display';
import { build } from './build';
import { buildService, startService } from './service';
import { installBrowser } from './system-packages';

if (hasDisplay) installBrowser();
await Promise.all([build(), buildService()]);
await stop();
await import(pathToFileURL(resolve('build/app/main.js')).href);
// Last, so that it doesn't delay the window.
startService();
