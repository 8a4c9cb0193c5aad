import { firstText } from '../../lib/basics/values';
import { countOf, dotted } from '../../lib/basics/wording';
import { withName, wordName } from '../../lib/links/thing';
import { finishBeforeLeaving } from '../../lib/page/leaving';
import { html } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { watchUser } from '../../lib/ui/late';
import { allPrepared } from '../../lib/ui/prepared';
import { closeRails } from '../../lib/ui/rails';
import { isSentenceEnded } from '../../lib/writing/spaces';
import { addressOf } from '../../tray/core/items';
import { layoutOf } from '../core/contents';
import { haveWhole } from '../core/quoted';
import { blocksOfProse } from '../core/rich-text/from-prose';
import { countWords, nodeToPlain, plainText } from '../core/rich-text/plain';
import {
  addressOfMark,
  paragraph,
  parseInitialContent,
  type RichNode,
  withLink,
} from '../core/rich-text/tree';
import type { VerseQuote } from '../core/types';
import { openModal } from '../dialogs/modal';
import { asOneStep, endPhrase } from '../documents/history';
import { markDirty } from '../documents/saving';
import { currentDoc, state, toast } from '../documents/state';
import { ONLY_LISTED } from '../writing/verses';
import { activeTarget, editorAt, getDocSections, type Target } from './targets';
import { resolveVerse, type TrayEntry, unifiedItems } from './tray-entries';

const NO_DOCUMENT = 'Open or create a document first';

/** Where something was added. Who wasn't asked for a section may not know that another document is open by now. */
function nameOf({ title, kind }: Target): string {
  const doc = currentDoc();
  const name = title || kind || 'section';
  return doc?.title && getDocSections(doc).length === 1 ? phrase`“${name}” of “${doc.title}”` : `“${name}”`;
}

export async function addToSection(entry: TrayEntry): Promise<void> {
  const choice = await chooseTarget();
  const hasGoneOn = watchUser();
  const verse = choice && entry.kind === 'verse' ? await quoteOf(entry) : undefined;
  const target = choice?.();
  if (!target) return;
  const blocks = verse ? [] : blocksOf(entry);
  const isThere = verse
    ? [entry.ref, verse.ref].some((ref) => haveWhole(target.given, { ...verse, ref }))
    : (!entry.meta?.isPiece && isNamedIn(target, blocks)) || standsIn(target, blocks);
  if (isThere) {
    showTarget(target, hasGoneOn());
    toast('Already in this section');
    return;
  }
  let isOnlyListed = false;
  asOneStep(() => {
    if (verse) isOnlyListed = !target.addVerse(verse);
    else target.add(blocks);
  });
  markPlaced();
  showTarget(target, hasGoneOn());
  toast(isOnlyListed ? ONLY_LISTED : phrase`Added to ${nameOf(target)}`);
}

export async function addAllVerses(): Promise<void> {
  const choice = await chooseTarget();
  const hasGoneOn = watchUser();
  if (!choice || !(await allPrepared())) return;
  // In the order in which they were collected: the tray shows the newest first.
  const entries = unifiedItems()
    .filter(({ kind }) => kind === 'verse')
    .reverse();
  if (entries.length === 0) {
    toast('No verses in tray');
    return;
  }
  const verses = await Promise.all(entries.map(quoteOf));
  const target = choice();
  if (!target) return;
  const fresh = [...new Map(verses.map((verse) => [verse.ref, verse])).values()].filter(
    (verse) => !haveWhole(target.given, verse),
  );
  asOneStep(() => {
    for (const verse of fresh) target.addVerse(verse);
  });
  const count = fresh.length;
  if (count > 0) markPlaced();
  showTarget(target, hasGoneOn());
  toast(
    count > 0
      ? phrase`Added ${phrase(countOf(count, 'verse'))} to ${nameOf(target)}`
      : phrase`All verses already in ${nameOf(target)}`,
  );
}

/** What the writer types next, in whichever section, is a step of its own. */
function markPlaced(): void {
  markDirty();
  endPhrase();
}

/**
 * Redraws, and leads the writer on in the target's text, unless they have gone on elsewhere meanwhile. It comes after the
 * placing, which needs the editors on the page.
 */
export function showTarget({ id, selector }: Target, hasGoneOn = false): void {
  if (hasGoneOn) {
    window.BX_App?.rerenderEditor(false);
    return;
  }
  const doc = currentDoc();
  const isSection = doc !== null && layoutOf(doc) === 'sections';
  if (isSection) state.activeSectionId = id;
  window.BX_App?.rerenderEditor(isSection && !editorAt(selector));
  closeRails();
  editorAt(selector)?.focus();
}

/**
 * The entry's verse with its text, which is waited for: a quotation without one would end in a dash. Who leaves meanwhile is
 * asked, since the section hasn't got the verse yet.
 */
async function quoteOf(entry: TrayEntry): Promise<VerseQuote> {
  const found = entry.text ? undefined : await finishBeforeLeaving(resolveVerse(entry));
  return found ?? { ref: entry.ref, txt: entry.text };
}

/** What is added, with a link on its name that leads back to it. */
function blocksOf(entry: TrayEntry): RichNode[] {
  const { kind, payload, label, text } = entry;
  const address = addressOf(entry) ?? '';
  if (kind === 'word') {
    const line = [wordName(payload ?? {}) || 'Word', firstText(payload?.def)].filter(Boolean).join(': ');
    return withLink([paragraph(line)], payload?.strong ?? '', address);
  }
  return withLink(blocksOfProse(withName(label, text, joinName)), label, address);
}

/** A claim, which is a sentence, stands above what it is founded on. */
const joinName = (name: string, text: string) =>
  isSentenceEnded(name) ? `${name}\n${text}` : `[${name}] ${text}`;

/** Whether a text has the name that leads back to what is to be added. What else it says of that may be rewritten by now. */
function isNamedIn({ notes }: Target, blocks: RichNode[]): boolean {
  const there = linksIn(parseInitialContent(notes));
  return blocks.flatMap(linksIn).some((link) => there.includes(link));
}

/** Each name with where it leads: the pieces of a thing lead there under names of their own. */
function linksIn({ text = '', marks = [], content = [] }: RichNode): string[] {
  const addresses = marks.map(addressOfMark).filter(Boolean);
  return [...addresses.map((address) => `${address} ${text}`), ...content.flatMap(linksIn)];
}

/** Whether a text has all lines of what is to be added. */
function standsIn({ notes }: Target, blocks: RichNode[]): boolean {
  const linesOf = (text: string) =>
    text
      .split('\n')
      .map((line) => line.trim())
      .filter(Boolean);
  const there = new Set(linesOf(plainText(notes)));
  return linesOf(blocks.map(nodeToPlain).join('')).every((line) => there.has(line));
}

/** Asks for a target, and gives the function that finds it again as long as its document is the open one. */
async function chooseTarget(): Promise<(() => Target | undefined) | undefined> {
  const doc = currentDoc();
  const targets = doc ? getDocSections(doc) : [];
  if (!doc || targets.length === 0) {
    toast(doc ? 'No section available' : NO_DOCUMENT);
    return undefined;
  }
  const id = targets.length > 1 ? await pickSection(targets, activeTarget()?.id) : targets[0]?.id;
  if (!id) return undefined;
  return () => {
    const now = currentDoc();
    const target = now?.id === doc.id ? getDocSections(now).find((each) => each.id === id) : undefined;
    if (!target) toast('No section available');
    return target;
  };
}

function pickSection(targets: Target[], activeId?: string): Promise<string | undefined> {
  return new Promise((resolve) => {
    const row = ({ id, title, kind, notes, verses }: Target, index: number) => {
      const isCurrent = id === activeId;
      const choose = () => {
        resolve(id);
        close();
      };
      return html`<button type="button" class="hub-card bx-pick" aria-current=${isCurrent} ?autofocus=${isCurrent} @click=${choose}>
        <span class="bx-pick-number">${index + 1}</span>
        <strong>${title || phrase(kind.replace(/^./, (letter) => letter.toUpperCase()) || `Section ${index + 1}`)}</strong>
        <small>${dotted(countOf(countWords(notes), 'word'), countOf(verses, 'verse'), isCurrent && 'current')}</small>
      </button>`;
    };
    const close = openModal({
      title: 'Add to which section?',
      body: html`<div class="bx-rail-stack"><p class="hub-hint">Choose the section this item should be added to.</p>${targets.map(row)}</div>`,
      foot: [{ label: 'Cancel' }],
      onClose: () => resolve(undefined),
    });
  });
}
