// Runs one of the TypeScript tools of this folder: node tools/run.mjs start
import { resolve } from 'node:path';
import { pathToFileURL } from 'node:url';
import { build } from 'esbuild';

const [name, ...args] = process.argv.slice(2);
process.chdir(resolve(import.meta.dirname, '..'));
const outfile = resolve(`build/tools/${name}.js`);
await build({
  entryPoints: [`tools/${name}.ts`],
  outfile,
  bundle: true,
  platform: 'node',
  target: 'node20',
  format: 'esm',
  packages: 'external',
  sourcemap: 'inline',
  logLevel: 'warning',
});
process.argv = [process.argv[0], outfile, ...args];
await import(pathToFileURL(outfile).href);
