import type { Metafile } from 'esbuild';
import { dataTables, type Page } from '../../app/site/page-parts';
import { type Files, inputsOf, textOf } from './files';
import { fileOfPage, listedFiles } from './html';

/** A site whose scripts and styles have been bundled. All paths are relative to its folder. */
export interface BundledSite {
  pages: Page[];
  /** Its own files, tests aside. */
  own: string[];
  read(path: string): Buffer;
  bundled: Files;
  scripts: Metafile;
}

/** Stops the build for what types, lint and bundler let pass, and what would then go wrong without a word. */
export function refuseSilentFaults(site: BundledSite): void {
  const checks = [exportedValues, foreignImports, secondCopies, stateInCommon, unbuiltLoads, namedTwice];
  const faults = checks.flatMap((check) => [...check(site)]);
  if (faults.length > 0) throw new Error(['The site was not built:', ...faults].join('\n\n'));
}

function* exportedValues({ scripts }: BundledSite): Iterable<string> {
  for (const { entryPoint, exports = [] } of Object.values(scripts.outputs)) {
    for (const name of exports) {
      if (`${dataTables[name]}.ts` === entryPoint) continue;
      yield `${entryPoint} exports ${name}, which would become a constant of the whole page; a second one of that ` +
        "name would keep its script from running. Publish it on the module's object, or move it to a file in the " +
        "module's folder. Only a table that others reach by its bare name goes into dataTables in page-parts.ts.";
    }
  }
}

/**
 * Imports point one way: lib/ ← a tool's core/ ← its other rooms ← what shared/ serves. Otherwise modules meet through
 * the page.
 */
function* foreignImports({ scripts }: BundledSite): Iterable<string> {
  const served = new Set(Object.values(scripts.outputs).map((output) => output.entryPoint));
  for (const [from, { imports }] of Object.entries(scripts.inputs)) {
    if (from.includes('node_modules/')) continue;
    for (const { path: to, external } of imports) {
      if (external || isPackageOrStyle(to) || (mayTake(from, to) && !served.has(to))) continue;
      yield `${from} takes a value from ${to}, which would give the page a second copy of that module. ` +
        'Call it through the page (window.Hub?.toast(…)) and take only its types, with "import type"; ' +
        "what both need belongs in the tool's core/, or in lib/ if it knows no tool.";
    }
  }
}

function mayTake(from: string, to: string): boolean {
  if (isLib(to)) return true;
  if (isLib(from)) return false;
  if (isCore(to)) return true;
  if (isCore(from)) return false;
  const isServedModule = /^shared\/[^/]+$/.test(from);
  return toolOf(from) === toolOf(to) || (isServedModule && !to.startsWith('shared/'));
}

function* secondCopies({ scripts }: BundledSite): Iterable<string> {
  const holders = new Map<string, string[]>();
  for (const output of Object.values(scripts.outputs)) {
    if (!output.entryPoint) continue;
    for (const path of inputsOf(output)) holders.set(path, [...(holders.get(path) ?? []), output.entryPoint]);
  }
  for (const [path, entryPoints] of holders) {
    if (entryPoints.length === 1 || isCommon(path)) continue;
    yield `${path} lands in ${entryPoints.join(' and in ')}, and each would work on a copy of its own. ` +
      "If it keeps no state, move it to lib/ or to its tool's core/. If it does, leave it to one script, which " +
      'publishes it on the page.';
  }
}

function* stateInCommon({ own, read }: BundledSite): Iterable<string> {
  for (const path of own.filter((name) => isCommon(name) && name.endsWith('.ts'))) {
    // A variable at the top level begins its line, since the formatter indents all others.
    const variables = String(read(path)).matchAll(/^(?:export )?((?:let|var) [^:=;\n]+)/gm);
    for (const [, variable = ''] of variables) {
      yield `${path} has "${variable.trim()}" at its top level, and every script that imports it would get one of ` +
        'its own. Keep it in a function that makes an object for its caller or, if the page must have only one, ' +
        'on the document.';
    }
  }
}

/**
 * Scripts and styles that are loaded but not built. The loader takes them for modules that don't exist, and quietly
 * does without.
 */
function* unbuiltLoads({ own, bundled, scripts }: BundledSite): Iterable<string> {
  for (const [script, { entryPoint }] of Object.entries(scripts.outputs)) {
    if (!entryPoint) continue;
    for (const [, file = ''] of textOf(bundled, script).matchAll(/\bload(?:Script|Style)\d*\("\/([^"]+)"/g)) {
      if (bundled.has(file) || !own.includes(file.replace(/\.js$/, '.ts'))) continue;
      yield `${entryPoint} loads /${file}, which isn't built. Name it under onDemand in its page's page.ts.`;
    }
  }
}

function* namedTwice({ pages }: BundledSite): Iterable<string> {
  for (const file of repeated(pages.map(fileOfPage))) {
    yield `Two pages would be served from ${file}. Give each a path of its own.`;
  }
  for (const page of pages) {
    for (const file of repeated(listedFiles(page))) {
      yield `The page ${page.path} would load ${file} twice. Name it once; a group of page-parts.ts may hold it already.`;
    }
  }
}

/** Whether any script may have a copy of this file. */
function isCommon(path: string): boolean {
  return isLib(path) || isCore(path) || isPackageOrStyle(path);
}

const isLib = (path: string) => path.startsWith('lib/');

/** A tool's core is notebook/core/…, or shared/friends/core/… for what belongs to the page itself. */
const isCore = (path: string) => /^(shared\/)?[^/]+\/core\//.test(path);

const isPackageOrStyle = (path: string) => path.includes('node_modules/') || path.endsWith('.css');

/**
 * The tool to which a file belongs. Each folder is one; within shared/, shared/account.ts and shared/account/… are one
 * together.
 */
function toolOf(path: string): string {
  const [folder = '', name = ''] = path.split('/');
  return folder === 'shared' ? `shared/${name.replace(/\.ts$/, '')}` : folder;
}

function repeated(items: string[]): Set<string> {
  return new Set(items.filter((item, index) => items.indexOf(item) !== index));
}
