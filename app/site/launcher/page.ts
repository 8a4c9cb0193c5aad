/*
 * Describes the home page for the build; its tool cards are made once, when this module is loaded.
 */
import type { Page } from '../page-parts';
import { toolCards } from './tool-cards';

export const launcher: Page = {
  path: '/',
  title: 'Quorvel · Desktop Edition',
  body: 'launcher/page.html',
  insertions: { TOOLS: toolCards() },
  styles: ['shared/tokens', 'launcher/launcher'],
  inOneFile: true,
  early: [{ inline: 'shared/early-language' }],
  atOnce: ['launcher/launcher'],
};
