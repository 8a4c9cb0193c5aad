import { type Page, plainFrame, toolHead, toolStores, toolStyles } from '../../page-parts';

/** The website's page of tutorials in little, to see and try what brings it to life. */
export const howToUsePage: Page = {
  path: '/gallery/how-to-use/',
  title: 'The website’s tutorials — Quorvel',
  body: 'gallery/how-to-use/page.html',
  topBar: {},
  styles: [...toolStyles, 'gallery/home/home'],
  early: toolHead,
  atOnce: toolStores,
  deferred: [...plainFrame, 'shared/tour', 'shared/how-to-use', 'gallery/how-to-use/how-to-use'],
  developmentOnly: true,
};
