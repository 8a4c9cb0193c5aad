/*
 * Describes the page at /bible/ and names its redirect script.
 */
import type { Page } from '../page-parts';

export const bible: Page = {
  path: '/bible/',
  title: 'Redirecting to Study Bible…',
  body: 'bible/page.html',
  styles: [],
  atOnce: ['bible/redirect'],
};
