import { type Page, toolHead, toolStores, toolStyles } from '../../page-parts';

/** The website's home page in little, to see and try what brings it to life. */
export const homePage: Page = {
  path: '/gallery/home/',
  title: 'The website’s home — Quorvel',
  body: 'gallery/home/page.html',
  styles: [...toolStyles, 'gallery/home/home'],
  early: toolHead,
  atOnce: toolStores,
  deferred: ['shared/theme', 'shared/hub-chrome', 'shared/tour', 'shared/home', 'shared/verse-of-the-day'],
  developmentOnly: true,
};
