import { readFileSync } from 'node:fs';
import type { Route } from 'playwright-core';
import { mimeTypeFor } from '../../app/host/server/static-files';
import type { Page } from '../../app/site/page-parts';
import type { Built } from '../building/files';
import { buildSite } from '../building/site';
import { folderWith } from './folder';

/** Builds a site of these few files, with the real loader in its lib/. Its pages are at /tool/ unless they say. */
export function buildSmallSite(
  files: Record<string, string>,
  pages: Partial<Page>[] = [{}],
  options?: { packaged: boolean },
): Promise<Built> {
  const folder = folderWith({
    'shared/desktop-flag.ts': '',
    'shared/desktop-shell.ts': '',
    'shared/early-fields.ts': '',
    'lib/page/load-script.ts': readFileSync('app/site/lib/page/load-script.ts', 'utf8'),
    'tool/page.html': '<main></main>',
    ...files,
  });
  const usual: Page = { path: '/tool/', title: 'Tool', body: 'tool/page.html', styles: [] };
  return buildSite({ folder, pages: pages.map((page) => ({ ...usual, ...page })) }, options);
}

/** Replies for `openPage` that serve such a site. */
export function repliesFrom({ files }: Built): Record<string, (route: Route) => Promise<void>> {
  const reply = (route: Route) => {
    const path = new URL(route.request().url()).pathname.slice(1).replace(/\/$/, '/index.html');
    const content = files.get(path);
    return content === undefined
      ? route.fulfill({ status: 404 })
      : route.fulfill({ contentType: mimeTypeFor(path), body: Buffer.from(content) });
  };
  return { '**/*': reply };
}
