import type { Page } from '../page-parts';

export const launcher: Page = {
  path: '/',
  title: 'Quorvel · Desktop Edition',
  body: 'launcher/page.html',
  styles: ['shared/tokens', 'launcher/launcher'],
  inOneFile: true,
  atOnce: ['launcher/launcher'],
};
