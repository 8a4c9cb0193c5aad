/*
 * Answers requests that cannot be served with small, complete HTML pages. The exported functions
 * choose a status and the wording; one private helper builds the markup, writes the headers and
 * ends the response. A caller must therefore not have sent headers before, and must not write to
 * the response afterwards.
 */
import type { ServerResponse } from 'node:http';

export function send404(res: ServerResponse): void {
  sendPage(res, 404, {
    title: 'Not Found - Quorvel',
    heading: '404 - Not Found',
    paragraphs: ['That page is not part of the Quorvel desktop edition.'],
  });
}

/** `message` becomes part of the page's markup: never put anything of the request into it. */
export function sendError(res: ServerResponse, status: number, message: string): void {
  sendPage(res, status, { title: `${status} - Quorvel`, heading: String(status), paragraphs: [message] });
}

export function sendUnavailable(res: ServerResponse): void {
  sendPage(res, 503, {
    title: 'Study data unavailable - Quorvel',
    heading: 'Study data not cached yet',
    paragraphs: [
      'This study data has not been cached yet. Connect to the internet once so Quorvel can download it.',
      'After it downloads, this resource will be available offline.',
    ],
  });
}

/** No connection would help here. */
export function sendWithoutWebsite(res: ServerResponse): void {
  sendPage(res, 503, {
    title: 'Not in this edition - Quorvel',
    heading: 'Only on Quorvel’s website',
    paragraphs: [
      'This comes from Quorvel’s website, and this copy of Quorvel has been set up without one.',
      'All other tools work without it.',
    ],
  });
}

/**
 * The fields hold markup, not plain text: they go into the page unescaped, so a literal ampersand
 * or angle bracket must arrive as an entity.
 */
interface ErrorPage {
  title: string;
  heading: string;
  paragraphs: string[];
}

/**
 * Reads `style`, which is declared further down. That works because a page is built only on a
 * call, after the module has loaded.
 */
function sendPage(res: ServerResponse, status: number, { title, heading, paragraphs }: ErrorPage): void {
  const page = `<!doctype html>
<html lang="en">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<title>${title}</title>
<link rel="stylesheet" href="/shared/tokens.css">
<style>${style}</style>
<main>
  <h1>${heading}</h1>
  ${paragraphs.map((paragraph) => `<p>${paragraph}</p>`).join('\n  ')}
  <a href="/">Return to the launcher</a>
</main>
</html>
`;
  // The length counts bytes, not characters: the curly apostrophe in "Quorvel’s" is one character
  // but three bytes in UTF-8, and a count of characters would cut the page short. Nothing is
  // stored, since the same address may succeed later.
  res.writeHead(status, {
    'Content-Type': 'text/html; charset=utf-8',
    'Cache-Control': 'no-store',
    'Content-Length': Buffer.byteLength(page),
  });
  res.end(page);
}

/** Readable without the site's styles as well: they may be what could not be served. */
const style = `
  :root { color-scheme: dark; background: var(--bg); }
  body { display: grid; place-items: center; min-height: 100vh; margin: 0; color: var(--ink-2);
    font: var(--t-md) / var(--lh-text) var(--font-sans); }
  main { max-width: 30rem; padding: var(--s-5); text-align: center; }
  h1 { margin: 0 0 var(--s-4); color: var(--ink); font: 500 var(--t-2xl) / var(--lh-tight) var(--font-serif); }
  p { margin: 0 0 var(--s-3); text-wrap: balance; }
  a { display: inline-block; margin-top: var(--s-3); color: var(--accent-ink); border-radius: var(--r-sm); }
  a:focus-visible { outline: 2px solid; outline-offset: 4px; }
`;
