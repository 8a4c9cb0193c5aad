import { cut } from '../../lib/basics/values';
import { addStyle, html, nothing, render } from '../../lib/page/page';
import { icon } from '../../lib/ui/icon';
import * as icons from '../../lib/ui/icons';
import { toast } from '../../lib/ui/overlays/notice';
import type { QvCollab } from '../../shared/collab';
import type { SectionLocks } from '../core/events';
import { addPinButtons, pinAndTell } from '../core/pin-buttons';
import { textIn } from '../core/text-in';
import styles from './builder.css';
import { placeAt, placeOf } from './place';
import { createSharedDocs } from './shared-docs';
import { createSuggestions } from './suggestions';
import { tellWriting } from './writing';

const MAX_VERSE_LENGTH = 500;
const PINNED_MS = 2000;

/** Shows in the builder who is where in the document, and what they suggest. Answers with what ends that. */
export function joinBuilder(collab: QvCollab): () => void {
  addStyle('qv-collab-builder-style', styles);
  let locks: SectionLocks = {};
  let frame = 0;
  let awaited: { key: string; count: number } | undefined;
  const shared = createSharedDocs(collab, () => void suggestions.load());
  /** Whether somebody else is writing in the section of this key. */
  const isOthers = (key: string) =>
    locks[key] !== undefined && locks[key].userId !== collab.participant()?.user_id;
  const suggestions = createSuggestions(collab, shared, isOthers, schedule);

  function schedule(): void {
    cancelAnimationFrame(frame);
    frame = requestAnimationFrame(draw);
  }

  function draw(): void {
    announceVerse();
    const own = collab.participant()?.user_id;
    const writers = new Map(
      Object.entries(locks).flatMap(([key, lock]) => {
        const sectionId = lock.userId === own ? undefined : placeAt(key)?.section.id;
        return sectionId ? [[sectionId, lock] as const] : [];
      }),
    );
    for (const block of document.querySelectorAll<HTMLElement>('.bx-sec-block[data-sid]')) {
      const id = block.dataset.sid ?? '';
      const writer = writers.get(id);
      const chip =
        writer &&
        html`<span class="qv-collab-toned" style="--tone: ${writer.color}">${icon(icons.lock, 12)} ${writer.name} editing</span>`;
      mark(block.querySelector('.bx-sec-head'), 'qv-collab-section-lock', chip);
      const views = suggestions.viewOf(id);
      mark(block, 'qv-collab-suggest-actions', views.length > 0 ? views : undefined);
    }
    const docId = window.BX_App?.doc()?.id;
    for (const entry of document.querySelectorAll<HTMLElement>('.bx-outline-item[data-id]')) {
      const context = `section:${docId}/${entry.dataset.id}`;
      const there = collab.presenceList().filter((one) => one.userId !== own && one.context === context);
      const dots = there.map(
        ({ name, color }) => html`<i style="--tone: ${color}" title="${name} is in this section"></i>`,
      );
      mark(entry, 'qv-collab-outline-dot', dots.length > 0 ? dots : undefined);
    }
    // What was added here is no change of the builder's.
    observer.takeRecords();
  }

  const observer = new MutationObserver(schedule);
  for (const id of ['editorInner', 'outline']) {
    const part = document.getElementById(id);
    if (part) observer.observe(part, { childList: true, subtree: true });
  }

  /** Notes that the user adds a verse. The builder looks up its text first. */
  function awaitVerse({ target }: Event): void {
    const place = target instanceof Element && target.closest('.bx-add-verse') ? placeOf(target) : undefined;
    if (!place || !shared.has(place.docId)) return;
    const { docId, section } = place;
    awaited = { key: `${docId}/${section.id}`, count: section.verses.length };
  }

  /** Tells the others of the verse, once it stands in its section. */
  function announceVerse(): void {
    const place = awaited && placeAt(awaited.key);
    const added = place?.section.verses.at(-1);
    if (!awaited || !place || !added || place.section.verses.length <= awaited.count) return;
    awaited = undefined;
    const { docId, section } = place;
    collab.broadcastVerseInsert({ docId, sectionId: section.id, verseRef: added.ref, verseText: added.txt });
  }
  document.addEventListener('click', awaitVerse, { capture: true });
  document.addEventListener('keydown', awaitVerse, { capture: true });

  const endings = [
    tellWriting(collab, shared, isOthers),
    addPinButtons([
      {
        into: '.bx-verse-chip-actions',
        className: 'qv-collab-pin-btn',
        look: 'hub-icon-btn hub-btn-small',
        label: '☆',
        title: 'Pin to session research',
        async press({ parentElement: chip }, button) {
          const ref = textIn(chip, '.bx-verse-chip-ref');
          const text = cut(textIn(chip, '.bx-verse-chip-txt'), MAX_VERSE_LENGTH);
          const item = { kind: 'verse', ref, text, source: 'Builder', meta: { ref } };
          if (!(await pinAndTell(item, 'Verse pinned to session'))) return;
          button.classList.add('pinned');
          setTimeout(() => button.classList.remove('pinned'), PINNED_MS);
        },
      },
    ]),
    collab.onSectionLocks((held) => {
      locks = held;
      schedule();
    }),
    collab.onPresence(schedule),
    collab.onVerseInsert(({ byName, verseRef }) => {
      if (byName && verseRef) toast(`${byName} added ${verseRef}`);
    }),
    shared.stop,
    suggestions.stop,
  ];
  schedule();

  return () => {
    observer.disconnect();
    cancelAnimationFrame(frame);
    document.removeEventListener('click', awaitVerse, { capture: true });
    document.removeEventListener('keydown', awaitVerse, { capture: true });
    for (const end of endings) end();
    for (const name of ['section-lock', 'suggest-actions', 'outline-dot']) {
      for (const added of document.querySelectorAll(`.qv-collab-${name}`)) added.remove();
    }
  };
}

/** Puts a mark at the end of something that the builder draws, or takes it away. */
function mark(host: Element | null, className: string, view: unknown): void {
  const present = host?.querySelector<HTMLElement>(`:scope > .${className}`);
  if (view === undefined) {
    present?.remove();
    return;
  }
  const element = present ?? document.createElement('span');
  element.className = className;
  render(view ?? nothing, element);
  if (!present) host?.append(element);
}
