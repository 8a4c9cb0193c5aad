import { atlas } from './atlas/page';
import { bible } from './bible/page';
import { builder } from './builder/page';
import { dashboard } from './dashboard/page';
import { explorer } from './explorer/page';
import { academyPage } from './gallery/academy/page';
import { homePage } from './gallery/home/page';
import { howToUsePage } from './gallery/how-to-use/page';
import { mailPage } from './gallery/mail/page';
import { gallery } from './gallery/page';
import { profilePage } from './gallery/profile/page';
import { samplePage } from './gallery/sample/page';
import { securityPage } from './gallery/security/page';
import { signInPage } from './gallery/sign-in/page';
import { submissionPage } from './gallery/submission/page';
import { journey, messageBank } from './journey/page';
import { launcher } from './launcher/page';
import { myLibrary, myLibraryLanding } from './my-library/page';
import { notebook, notebookLanding } from './notebook/page';
import type { Page } from './page-parts';
import { progress } from './progress/page';
import { read } from './read/page';
import { library } from './research/corpus/page';
import { deepResearch, deepResearchLanding } from './research/deep-research/page';
import { sermonLanding } from './sermon/about/page';
import { sermonArchive } from './sermon/page';
import { split, splitLanding } from './split/page';
import { strongs } from './strongs/page';
import { timeline, timelineLanding } from './timeline/page';
import { wordstudy } from './wordstudy/page';

/** Every page of the site. */
export const pages: Page[] = [
  launcher,
  read,
  strongs,
  explorer,
  deepResearch,
  deepResearchLanding,
  library,
  wordstudy,
  atlas,
  timeline,
  timelineLanding,
  split,
  splitLanding,
  notebook,
  notebookLanding,
  builder,
  sermonArchive,
  sermonLanding,
  journey,
  messageBank,
  dashboard,
  progress,
  myLibrary,
  myLibraryLanding,
  bible,
  gallery,
  samplePage,
  homePage,
  howToUsePage,
  mailPage,
  signInPage,
  securityPage,
  profilePage,
  academyPage,
  submissionPage,
];
