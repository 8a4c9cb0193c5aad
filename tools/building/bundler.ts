import type { BuildOptions, BuildResult, SameShape } from 'esbuild';

/** esbuild's `build`. Loading it takes a tenth of a second, which a start with nothing to build shouldn't pay. */
export async function runBundler<Options extends BuildOptions>(
  options: SameShape<BuildOptions, Options>,
): Promise<BuildResult<Options>> {
  const { build } = await import('esbuild');
  return build<Options>(options);
}

/** Ends the bundler's process, which would otherwise stay as long as the application. */
export async function stopBundler(): Promise<void> {
  const { stop } = await import('esbuild');
  await stop();
}
