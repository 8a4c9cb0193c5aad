/*
 * Bundles two programs side by side, in memory, and returns their texts under fixed names,
 * together with the sources of both.
 */
import { runBundler } from './bundler';
import { type Built, sourcesOf } from './files';
import { hostSettings } from './settings';

/** The host process, and the script that the shell draws with. */
export async function buildPrograms(): Promise<Built> {
  const common = {
    bundle: true,
    write: false,
    metafile: true,
    logLevel: 'warning',
    loader: { '.css': 'text' },
  } as const;
  // Only the host gets these: `define` writes the addresses into its code, while the overlay is
  // wrapped as a function so that its top-level names stay private.
  const node = { platform: 'node', target: 'node20', format: 'esm', define: hostSettings() } as const;
  const [host, overlay] = await Promise.all([
    runBundler({ ...common, ...node, entryPoints: ['app/main.ts'] }),
    runBundler({ ...common, entryPoints: ['app/shell/overlay/overlay.ts'], format: 'iife' }),
  ]);
  return {
    files: new Map([
      ['main.js', host.outputFiles[0]?.text ?? ''],
      ['overlay.js', overlay.outputFiles[0]?.text ?? ''],
    ]),
    sources: [host, overlay].flatMap(({ metafile }) => sourcesOf(metafile, '.')),
  };
}
