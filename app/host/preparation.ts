import { existsSync, readFileSync } from 'node:fs';
import type { ServerResponse } from 'node:http';
import { join } from 'node:path';

/**
 * Stands beside the site while that is being made, and tells how far it is: a line for each step. The window is open
 * by then.
 */
export const preparationFile = (site: string) => join(site, '..', 'preparation.txt');

/** Stands there while more study data is made behind the open window. */
export const laterFile = (site: string) => join(site, '..', 'later-study-data.txt');

/** Has a page that asks for a file of such data come back for it. Tells whether any is still to come. */
export function sendLater(res: ServerResponse, site: string, pathname: string): boolean {
  const isFile = /\.(?!html$)\w+$/i.test(pathname);
  if (!isFile || !existsSync(laterFile(site))) return false;
  res.writeHead(503, {
    'Content-Type': 'text/plain; charset=utf-8',
    'Cache-Control': 'no-store',
    'Retry-After': '1',
  });
  res.end('This study data is still being prepared.');
  return true;
}

/** How the last line begins when there will be no pages. */
export const FAILED = 'Failed: ';

/** Stands in for every page until there are any, and opens the one that was asked for then. Tells whether it did. */
export function sendPreparation(res: ServerResponse, site: string): boolean {
  const file = preparationFile(site);
  if (!existsSync(file)) return false;
  const steps = readFileSync(file, 'utf8').trim().split('\n').map(escapeText);
  const hasFailed = steps.at(-1)?.startsWith(FAILED);
  const page = `<!doctype html>
<html lang="en">
<meta charset="utf-8">
<title>Quorvel</title>
<link rel="icon" href="data:,">
<style>${style}</style>
<main>
  <h1>Quorvel</h1>
  <p>${hasFailed ? 'Quorvel could not get ready.' : 'Getting your library ready. This takes a moment.'}</p>
  ${hasFailed ? '' : '<div class="bar"></div>'}
  <ol role="log">${steps.map((step) => `<li>${step}</li>`).join('')}</ol>
</main>
<script>${follow}</script>
</html>
`;
  res.writeHead(503, { 'Content-Type': 'text/html; charset=utf-8', 'Cache-Control': 'no-store' });
  res.end(page);
  return true;
}

const escapeText = (text: string) => text.replaceAll('&', '&amp;').replaceAll('<', '&lt;');

/** Asks for the page again until it is there. Only a text that has changed is drawn anew, so nothing flickers. */
const follow = `
  // By this another start knows that it is Quorvel that answers here.
  window.QV_DESKTOP = true;
  const look = async () => {
    const answer = await fetch(location.href, { cache: 'no-store' }).catch(() => undefined);
    if (answer && answer.status !== 503) return location.reload();
    const next = answer && new DOMParser().parseFromString(await answer.text(), 'text/html').querySelector('ol');
    const shown = document.querySelector('ol');
    if (next && next.innerHTML !== shown.innerHTML) shown.replaceWith(next);
    setTimeout(look, 250);
  };
  setTimeout(look, 250);
`;

/** The look of the launcher, whose styles are not there yet. */
const style = `
  :root { color-scheme: light dark; background: light-dark(#fafafa, #050505); }
  body { display: grid; place-items: center; min-height: 100vh; margin: 0; color: light-dark(#47464c, #b5b3b1);
    font: 1rem / 1.5 system-ui, sans-serif; }
  main { width: 26rem; min-height: 20rem; }
  h1 { margin: 0; color: light-dark(#1b1a1d, #e8e6e3); font: 500 2.25rem / 1.25 Georgia, serif; }
  ol { margin: 0; padding: 0; overflow-wrap: anywhere; list-style: none; color: light-dark(#68676f, #918f93);
    font-size: 0.875rem; }
  li:last-child { color: light-dark(#1b1a1d, #e8e6e3); }
  .bar { height: 3px; margin: 1.5rem 0 1rem; border-radius: 2px; animation: move 1.6s linear infinite;
    background: linear-gradient(90deg, #7a1f2b 30%, light-dark(#e2e2e5, #29292c) 0) 0 / 200% 100%; }
  @keyframes move { from { background-position: 200% 0; } }
`;
