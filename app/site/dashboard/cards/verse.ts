/*
 * Draws the verse of the day with links to read it and buttons to copy or save it. The verse comes
 * from window.ZanVOTD, or from a fixed one when that gives none. Saving goes through
 * toggleBookmark, which compares the library before and after to choose a message, and then
 * redraws this card, the library list and the statistics, all of which show bookmarks.
 */
import { libraryStore } from '../../highlights/core/items';
import { copyPassage } from '../../lib/export/clipboard';
import { readerLink } from '../../lib/links/resource';
import { html } from '../../lib/page/page';
import { phrase, t } from '../../lib/page/translate';
import { readText } from '../../lib/store/storage';
import { ignoreSecondClick } from '../../lib/ui/double-click';
import { showNoticeAs } from '../../lib/ui/overlays/notice';
import { cleanText } from '../../verses/core/clean-text';
import { attempt } from '../sources';
import { draw } from './parts';
import { renderLibrary } from './recent';
import { renderStats } from './stats';

const TOAST_MS = 2500;
const FALLBACK = { ref: 'Psalm 119:105', text: 'Thy word is a lamp unto my feet, and a light unto my path.' };

const showToast = (message: string) => showNoticeAs('dbxToast', message, TOAST_MS);
/**
 * Without a library on the page the verse counts as not saved.
 */
const isSaved = (ref: string) => attempt(() => window.ZanLibrary?.has(ref, 'bookmark')) ?? false;

const copy = (ref: string, text: string) =>
  copyPassage(
    { ref, text },
    `“${text}” — ${phrase(ref)} (KJV)`,
    t('dashboard.votd.copied', 'Verse copied'),
    t('dashboard.votd.notCopied', 'Select the verse text to copy'),
  );

/**
 * Saves the verse or removes it, and gives the message that tells what has really become of it. None where storage is
 * full, which the user hears already.
 */
function toggleBookmark(ref: string): string | undefined {
  // Both values must be read before the toggle, as they are what its outcome is measured against.
  const [wasSaved, storedBefore] = [isSaved(ref), readText(libraryStore.key)];
  attempt(() => window.ZanLibrary?.toggleBookmark(ref));
  // The result is judged by the state and not by what the call returns: if the verse is saved or
  // unsaved just as before, nothing has happened.
  if (isSaved(ref) === wasSaved) return t('dashboard.votd.failed', 'Your library could not be changed');
  // Here the bookmark has changed for this page but the stored text has not, so a message of
  // success would be untrue.
  if (readText(libraryStore.key) === storedBefore) return undefined;
  return wasSaved
    ? t('dashboard.votd.removed', 'Verse removed from your library')
    : t('dashboard.votd.added', 'Verse saved to your library');
}

function save(ref: string): void {
  const news = toggleBookmark(ref);
  if (news) showToast(news);
  renderVotd();
  renderLibrary();
  renderStats();
}

export function renderVotd(): void {
  const verse = attempt(() => window.ZanVOTD?.todayVerse());
  const { ref, text } = verse ?? FALLBACK;
  // The library of verses is asked for an address only if the verse came from it; the fallback
  // verse gets a plain reader link.
  const href = (verse && attempt(() => window.ZanVOTD?.refUrl(verse))) || readerLink(ref);
  // The cleaned text is both shown and copied, so the two can't differ.
  const words = cleanText(text);
  draw(
    'dbxVotd',
    html`<div>
        <p id="dbxVotdText" lang="en">“${words}”</p>
        <a id="dbxVotdRef" href=${href}>${ref} (KJV)</a>
      </div>
      <div class="dbx-foot hub-actions" @click=${ignoreSecondClick}>
        <a class="hub-btn-secondary hub-btn-small" id="dbxVotdRead" href=${href}>${t('dashboard.votd.read', 'Read in context')}</a>
        <button type="button" class="hub-btn-quiet hub-btn-small" id="dbxVotdCopy" @click=${() => copy(ref, words)}>
          ${t('dashboard.votd.copy', 'Copy')}
        </button>
        <button type="button" class="hub-btn-quiet hub-btn-small" id="dbxVotdSave" ?hidden=${!window.ZanLibrary}
          aria-pressed=${isSaved(ref)} @click=${() => save(ref)}>
          ${isSaved(ref) ? t('dashboard.votd.saved', 'Saved') : t('dashboard.votd.save', 'Save')}
        </button>
      </div>`,
  );
}
