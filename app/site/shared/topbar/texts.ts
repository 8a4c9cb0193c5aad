/*
 * Looks up the bar's texts through `t`, passing along the English wording kept here for use when
 * no translation is at hand. The same key picks both the translation and the English text, so a
 * key has to be spelled alike in both places. Placeholders such as `{title}` are filled from
 * `values`.
 */
import { t } from '../../lib/page/translate';

const ENGLISH: Record<string, string> = {
  'nav.dashboard': 'Dashboard',
  'nav.reader': 'Reader',
  'nav.explorer': 'Explorer',
  'nav.strongs': "Strong's",
  'nav.wordStudy': 'Word Study',
  'nav.timeline': 'Timeline',
  'nav.split': 'Split',
  'nav.library': 'Library',
  'nav.sermon': 'Sermon',
  'nav.deepResearch': 'Deep Research',
  'nav.progress': 'Progress',
  'nav.notebook': 'Study Notebook',
  'nav.atlas': 'Atlas',
  'nav.builder': 'Builder',
  'nav.gatherwell': 'Gatherwell',
  'nav.journey': 'My Journey',
  'nav.myLibrary': 'My Library',
  'nav.apologetics': 'Trainer',
  'nav.mail': 'Mail',
  'nav.kelderwick': 'Kelderwick',
  'nav.tools': 'Tools',
  'nav.current': 'Current',
  'nav.splitView': 'Split view',
  'topbar.language': 'Language',
  'topbar.myJourney': 'My Study Journey',
  'topbar.activeStudy': 'Active study: {title} — click to change',
  'topbar.tutorial': 'Tutorial',
  'topbar.display': 'Text size & display',
  'topbar.accent': 'Accent color',
  'notif.bell': 'Notifications',
  'notif.title': 'Notifications',
  'notif.empty': 'You’re all caught up.',
  'notif.loading': 'Loading…',
  'notif.error': 'Could not load notifications.',
  'notif.markAll': 'Mark all read',
};

/** A text of the bar: in English until the page's language has loaded, and on a page that has none. */
export function text(key: string, values?: Record<string, string>): string {
  // A key that ENGLISH lacks comes out as itself, so a forgotten entry shows up as something like
  // `nav.atlas` rather than as an empty label.
  return t(key, ENGLISH[key] ?? key, values);
}
