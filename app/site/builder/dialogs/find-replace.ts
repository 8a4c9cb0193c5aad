import { nounFor } from '../../lib/basics/wording';
import { html } from '../../lib/page/page';
import { contentsOf } from '../core/contents';
import { countMatches, replaceIn } from '../core/replace';
import { keepSnapshot, markDirty } from '../documents/saving';
import { currentDoc, toast } from '../documents/state';
import { showDialog } from './modal';

const NO_TEXT = 'Enter search text.';
const NO_MATCHES = 'No matches found.';
const result = (count: number, words: string) =>
  html`<span class="bx-found"><strong>${count}</strong> ${words}</span>`;

export function openFindReplace(): void {
  if (!currentDoc()) {
    toast('Open a document first');
    return;
  }
  const input = (name: string) => dialog.element.querySelector<HTMLInputElement>(`[name="${name}"]`);
  const query = () => ({ find: input('find')?.value ?? '', caseSensitive: input('case')?.checked });
  const say = (status: unknown) => dialog.update({ body: body(status) });

  function find(): void {
    const [doc, asked] = [currentDoc(), query()];
    if (!doc || !asked.find) {
      say(NO_TEXT);
      return;
    }
    const count = contentsOf(doc).fields.reduce((sum, { value }) => sum + countMatches(value, asked), 0);
    say(
      count ? result(count, `${nounFor(count, 'match', 'matches')} found across all sections.`) : NO_MATCHES,
    );
  }

  function replaceAll(): void {
    const [doc, asked] = [currentDoc(), query()];
    if (!doc || !asked.find) {
      say(NO_TEXT);
      return;
    }
    const changes = contentsOf(doc)
      .fields.map((field) => ({ field, ...replaceIn(field.value, asked, input('replacement')?.value ?? '') }))
      .filter(({ field, value }) => value !== field.value);
    if (changes.length === 0) {
      say(NO_MATCHES);
      return;
    }
    if (!keepSnapshot(doc)) return;
    for (const { field, value } of changes) field.write(value);
    markDirty();
    window.BX_App?.rerenderEditor();
    const count = changes.reduce((sum, { matches }) => sum + matches, 0);
    const words = `${nounFor(count, 'replacement')} made`;
    say(result(count, `${words}.`));
    toast(`${count} ${words}`);
  }

  const onEnter = (run: () => void) => (event: KeyboardEvent) => {
    if (event.key === 'Enter' && !event.isComposing) run();
  };
  const body = (status: unknown) => html`<div class="hub-stack">
    <label class="hub-field">Find
      <input name="find" placeholder="Search text…" autocomplete="off" autofocus @keydown=${onEnter(find)}></label>
    <label class="hub-field">Replace with
      <input name="replacement" placeholder="Replacement text…" autocomplete="off" @keydown=${onEnter(replaceAll)}></label>
    <label class="hub-check"><input type="checkbox" name="case"> Case-sensitive</label>
    <p class="hub-hint bx-find-status" role="status">${status}</p>
  </div>`;
  const dialog = showDialog({
    title: '⌕ Find & Replace',
    body: body(''),
    foot: [
      { label: 'Find', action: find },
      { label: 'Replace all', primary: true, action: replaceAll },
      { label: 'Close' },
    ],
  });
}
