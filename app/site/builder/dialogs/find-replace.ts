/*
 * Searches the open document and replaces words in it, from a dialog that stays beside the text
 * while one writes. Each search reads its matches anew from the document, and the place it reaches
 * is kept for the next search and for the caret at closing. A replacement works out new values and
 * places first, then takes a snapshot, writes the fields and tells the history where undo and redo
 * should lead. That order matters, because the matches' offsets belong to the old text.
 */
import { asSearched } from '../../lib/basics/searched';
import { nounFor } from '../../lib/basics/wording';
import { directionOf } from '../../lib/live/bound-field';
import { html, nothing } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { caretAt, endsOf } from '../../lib/writing/caret';
import { contentsOf } from '../core/contents';
import { replaceIn } from '../core/replace';
import {
  lastStep,
  noteChanges,
  noteWhereItLeads,
  type Place,
  type Step,
  showPlace,
  whereToGoOn,
} from '../documents/history';
import { changed, keepSnapshot } from '../documents/saving';
import { currentDoc, toast } from '../documents/state';
import { travel } from '../documents/undo';
import { signButton } from '../writing/sign-button';
import {
  clearMatches,
  type Match,
  matchesBeside,
  matchesIn,
  matchFrom,
  paintMatches,
  placeAfter,
} from './matches';
import { showDialog } from './modal';

const NO_TEXT = 'Enter search text.';
const NO_MATCHES = 'No matches found.';
/**
 * Serves both as the standing hint and as the status when the only matches lie in such verses.
 */
const QUOTED = 'Verses that are set apart stay as they are.';
// Nothing tells these from the writer's words.
const WITHIN = 'Bible words within your own paragraphs change, too.';
/**
 * The number stays outside the phrase, so the words to be translated contain no count.
 */
const result = (count: number, words: string) =>
  html`<span class="bx-found"><strong>${count}</strong> ${phrase(words)}</span>`;

export function openFindReplace(): void {
  if (!currentDoc()) {
    toast('Open a document first');
    return;
  }
  /**
   * The match that is shown or, after a replacement, where the writer was. There the search goes on, and in the end the writer, unless
   * they have gone elsewhere since.
   */
  let shownAt: Place | undefined;
  /** Until something else is typed here, an undo means this. */
  let lastReplacement: Step | undefined;
  // Read before the dialog takes the focus. A selection over several lines is no search text and
  // counts as none.
  const selection = String(getSelection()).trim();
  const selected = selection.includes('\n') ? '' : selection;
  // A dialog that is already open is used again, and its search text gives way only to a real
  // selection.
  const open = document.querySelector<HTMLInputElement>('.bx-find [name="find"]');
  if (open) {
    open.value = selected || open.value;
    open.select();
    return;
  }
  // The dialog is declared further down, so these helpers may run only after showDialog has
  // returned. The first drawing of the body just hands out handlers and doesn't call them.
  const input = (name: string) => dialog.element.querySelector<HTMLInputElement>(`[name="${name}"]`);
  const query = () => ({ find: input('find')?.value ?? '', caseSensitive: input('case')?.checked });
  const say = (status: unknown, number = '') => dialog.update({ body: body(status, number) });

  /** Goes on to the next match behind the caret, or behind the one that is shown. */
  function find(isBackwards = false): void {
    const [doc, asked] = [currentDoc(), query()];
    if (!doc || !asked.find) {
      say(NO_TEXT);
      return;
    }
    const matches = matchesIn(doc, asked);
    const place = shownAt ?? whereToGoOn(doc);
    // The result has to be one of the objects in matches, because the position shown, such as "2 /
    // 3", is looked up by identity.
    const shown = matchFrom(matches, place, isBackwards);
    paintMatches(matches, shown);
    // What waits at the caret isn't meant for what has been found.
    if (shown) shownAt = { sectionId: place.sectionId, ...shown };
    const { length: count } = matches;
    if (!shown) say(NO_MATCHES);
    else
      say(
        result(
          count,
          nounFor(count, 'match found across all sections.', 'matches found across all sections.'),
        ),
        `${matches.indexOf(shown) + 1} / ${count}`,
      );
  }

  function replaceAll(): void {
    const [doc, typed] = [currentDoc(), query()];
    if (!doc || !typed.find) {
      say(NO_TEXT);
      return;
    }
    const replacement = input('replacement')?.value ?? '';
    // "mana" becomes "maná", but "mañana" stays.
    const asked = { ...typed, accentSensitive: asSearched(typed.find) === asSearched(replacement) };
    // Only fields whose value really changes are kept, so replacing a word with itself ends here,
    // without a snapshot or a step to undo.
    const changes = contentsOf(doc)
      .fields.map((field) => ({ field, ...replaceIn(field.value, asked, replacement) }))
      .filter(({ field, value }) => value !== field.value);
    const matches = matchesIn(doc, asked);
    if (changes.length === 0) {
      say(matches.some(({ isQuoted }) => isQuoted) ? QUOTED : NO_MATCHES);
      return;
    }
    // Without a snapshot nothing is written.
    if (!keepSnapshot(doc)) return;
    // Matches in verses stay as they are and so move nothing. Counting them would put the caret in
    // the wrong spot.
    const replaced = matches.filter(({ isQuoted }) => !isQuoted);
    const after = <Where extends Partial<Match>>(where: Where) => placeAfter(where, replaced, replacement);
    // Asks for the writer's own place, not shownAt, which may be a match that was merely looked
    // at.
    const place = whereToGoOn(doc);
    const { sectionId } = place;
    // The matches next to the writer, in old offsets here and in new ones below, give undo and
    // redo something to show.
    const nearest = matchesBeside(replaced, place).map(({ field, caret }) => ({ sectionId, field, caret }));
    const there = after(place);
    const { field, caret = caretAt(0) } = there;
    // What is selected, the next letter would replace.
    shownAt = caret.anchor === caret.focus ? there : { sectionId, field, caret: caretAt(endsOf(caret)[1]) };
    // The paint belongs to the old text, so it goes before the fields are written.
    clearMatches();
    for (const { field, value } of changes) field.write(value);
    changed();
    noteWhereItLeads(shownAt);
    noteChanges(nearest, nearest.map(after));
    lastReplacement = lastStep();
    // These are the counts of replaceIn, not the list above, which also holds the matches in
    // verses.
    const count = changes.reduce((sum, { matches }) => sum + matches, 0);
    const words = phrase(nounFor(count, 'replacement made', 'replacements made'));
    say(result(count, `${words}.`));
    toast(`${count} ${words}`);
  }

  // While a word is being composed, as in Japanese, Enter confirms the word and must not start a
  // search.
  const onEnter = (run: (event: KeyboardEvent) => void) => (event: KeyboardEvent) => {
    if (event.key === 'Enter' && !event.isComposing) run(event);
  };
  const step = (sign: string, title: string, isBackwards: boolean) =>
    signButton(sign, title, () => find(isBackwards));
  // The bound value never changes while the dialog is open, so drawing the body again leaves alone
  // what has been typed.
  const body = (status: unknown, number: string) => html`<div class="hub-stack">
    <label class="hub-field">Find
      <input name="find" placeholder="Search text…" value=${selected} autocomplete="off" autofocus @keydown=${onEnter(({ shiftKey }) => find(shiftKey))}></label>
    <label class="hub-field">Replace with
      <input name="replacement" placeholder="Replacement text…" autocomplete="off" @keydown=${onEnter(replaceAll)}></label>
    <p class="hub-hint">${phrase(QUOTED)} ${phrase(WITHIN)}</p>
    <label class="hub-check"><input type="checkbox" name="case"> Case-sensitive</label>
    <div class="bx-find-result">
      <p class="hub-hint bx-find-status" role="status">${phrase(status)}</p>
      ${number ? html`${step('↑', 'Previous match (Shift+Enter)', true)}<small>${number}</small>${step('↓', 'Next match (Enter)', false)}` : nothing}
    </div>
  </div>`;
  // An action is handed the function that closes the dialog, so "Find" calls find without
  // arguments. Passed on directly, that function would count as isBackwards.
  const dialog = showDialog({
    title: '⌕ Find & Replace',
    body: body('', ''),
    boxClass: 'narrow bx-find',
    foot: [
      { label: 'Find', action: () => find() },
      { label: 'Replace all', primary: true, action: replaceAll },
      { label: 'Close' },
    ],
    isBeside: true,
    onClose() {
      clearMatches();
      if (shownAt) showPlace(shownAt);
    },
  });
  const { element } = dialog;
  // No related target means that the focus went to nothing in the page, as when the window is
  // left. Only a move to another element gives up the match.
  element.addEventListener('focusout', ({ relatedTarget }) => {
    const isLeft = relatedTarget !== null && !element.contains(relatedTarget as Node);
    // Closed, it gives the focus back by itself.
    if (isLeft && element.open) shownAt = undefined;
  });
  element.addEventListener('input', () => (lastReplacement = undefined));
  // Steps in only while the newest step is still the replacement made here. After typing in the
  // dialog, or a later change to the document, an undo takes its usual way.
  const undoReplacement = (event: KeyboardEvent) => {
    const isUndo = directionOf(event as KeyboardEvent & InputEvent) === 'undo';
    if (!isUndo || !lastReplacement || lastReplacement !== lastStep()) return;
    event.preventDefault();
    travel('undo');
  };
  // Before the field takes back what was typed there.
  element.addEventListener('keydown', undoReplacement, { capture: true });
  input('find')?.select();
}
