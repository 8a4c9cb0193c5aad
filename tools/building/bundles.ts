import { readFile } from 'node:fs/promises';
import type { BuildOptions, Metafile, Plugin } from 'esbuild';
import { runBundler } from './bundler';
import { type Files, pathIn, textOf } from './files';
import { ownService, pageSettings } from './settings';

export interface Bundles {
  files: Files;
  /** What esbuild tells of the bundles. The paths in it are relative to the site's folder. */
  metafile: Metafile;
}

/**
 * Begins each script, and keeps its names to itself. It has a line of its own, so that changing it moves nothing in the
 * source map.
 */
const OPENING = '(() => {"use strict";';

/** Each named script becomes one classic script of the same name, with all that it imports inside. */
export async function bundleScripts(folder: string, names: string[], packaged: boolean): Promise<Bundles> {
  const own = ownService(packaged);
  const { files, metafile } = await bundle(folder, packaged, {
    entryPoints: names.map((name) => `./${name}.ts`),
    // Of esbuild's formats, only this one tells what a script exports.
    format: 'esm',
    // In a classic script these are syntax errors.
    supported: { 'import-meta': false, 'top-level-await': false },
    banner: { js: OPENING },
    footer: { js: '})();' },
    target: 'chrome110',
    // Whitespace and syntax are shortened, but names stay, so that a user's error report can be read.
    minifyWhitespace: true,
    minifySyntax: true,
    loader: { '.ttf': 'file' },
    // The PDF writer would load these only to draw markup, which it is never given.
    external: ['canvg', 'dompurify', 'html2canvas'],
    define: { ...pageSettings(packaged), ...namesIn(own) },
    plugins: [oneDrawingLibrary, stylesAsText],
  });
  for (const path of files.keys()) {
    const script = path.endsWith('.js') ? textOf(files, path) : '';
    if (script.includes(`${TOLD}.`)) files.set(path, script.replace(OPENING, OPENING + asTold(own)));
  }
  for (const [path, { exports = [] }] of Object.entries(metafile.outputs)) {
    if (exports.length > 0) files.set(path, withConstants(textOf(files, path), exports));
  }
  return { files, metafile };
}

/**
 * Several starts, each with a service of its own, may share one build. So their hosts tell the pages of it, by this name; without
 * that it is the service of the start that has built them.
 */
const TOLD = 'QV_SERVICE';

const namesIn = (service = {}) =>
  Object.fromEntries(Object.keys(service).map((name) => [name, `${TOLD}.${name}`]));
const asTold = (service = {}) => `const ${TOLD}=window.${TOLD}??${JSON.stringify(service)};`;

/** Each named style sheet becomes one with all that it imports; fonts and pictures come along from their packages. */
export function bundleStyles(folder: string, names: string[], packaged: boolean): Promise<Bundles> {
  return bundle(folder, packaged, {
    entryPoints: names.map((name) => `./${name}.css`),
    loader: { '.woff2': 'file', '.woff': 'empty', '.png': 'dataurl', '.svg': 'dataurl', '.ttf': 'dataurl' },
  });
}

async function bundle(folder: string, packaged: boolean, options: BuildOptions): Promise<Bundles> {
  const { outputFiles, metafile } = await runBundler({
    ...options,
    absWorkingDir: folder,
    outbase: folder,
    outdir: folder,
    publicPath: '/',
    assetNames: 'shared/fonts/[name]',
    bundle: true,
    write: false,
    metafile: true,
    sourcemap: !packaged && 'external',
    charset: 'utf8',
    logLevel: 'warning',
  });
  return { files: new Map(outputFiles.map((file) => [pathIn(folder, file.path), file.contents])), metafile };
}

/** Turns what a script exports into constants, which the page's later scripts reach by their bare names. */
function withConstants(script: string, names: string[]): string {
  const start = script.lastIndexOf('export{');
  const end = script.indexOf('}', start);
  const members = script
    .slice(start + 'export{'.length, end)
    .split(',')
    .map((member) => member.split(' as ').reverse().join(':'));
  return `const {${names.join(',')}} = ${script.slice(0, start)}return{${members.join(',')}${script.slice(end)}`;
}

/** Stands in for lit-html. Of a page's copies only the first runs, so the engine compiles and warms up just one. */
const SHARED_LIBRARY = `export const { html, svg, render, nothing, noChange, _$LH } =
  (globalThis[Symbol.for('lit-html')] ??= require('lit-html'));`;

/**
 * Every script that draws carries the drawing library, since the website's pages load our scripts one by one. Those
 * that import lib/page/page.ts without drawing anything go without.
 */
const oneDrawingLibrary: Plugin = {
  name: 'one-drawing-library',
  setup(builder) {
    // The library's directives name it by its file.
    builder.onResolve({ filter: /^lit-html$|\/lit-html\.js$/, namespace: 'file' }, () => ({
      path: 'node_modules/lit-html',
      namespace: 'shared',
      sideEffects: false,
    }));
    builder.onLoad({ filter: /./, namespace: 'shared' }, () => ({
      contents: SHARED_LIBRARY,
      resolveDir: process.cwd(),
    }));
  },
};

/** A script brings its styles along as text, without the comments and blanks that they are written with. */
const stylesAsText: Plugin = {
  name: 'styles-as-text',
  setup({ onLoad, esbuild }) {
    onLoad({ filter: /\.css$/ }, async ({ path }) => {
      const written = await readFile(path, 'utf8');
      const { code } = await esbuild.transform(written, {
        loader: 'css',
        minifyWhitespace: true,
        charset: 'utf8',
      });
      return { contents: code, loader: 'text' };
    });
  },
};
