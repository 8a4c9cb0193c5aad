/*
 * Draws a document's sections as blocks that can be collapsed, focused, moved, copied, branched
 * off or deleted. A block has a head with its buttons and, unless it is collapsed, a body with
 * word bar, notes and verses. The handlers call the document functions by id or change the section
 * itself; in the second case `redraw` or `changed` has to follow, or the change is neither seen
 * nor kept.
 */
import { cache } from 'lit-html/directives/cache.js';
import { classMap } from 'lit-html/directives/class-map.js';
import { repeat } from 'lit-html/directives/repeat.js';
import { countOf } from '../../lib/basics/wording';
import { html, nothing, railsAreDrawers } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { ignoreSecondClick } from '../../lib/ui/double-click';
import { toggleMenu } from '../../lib/ui/overlays/menu';
import { confirm } from '../../lib/ui/overlays/questions';
import { openRail } from '../../lib/ui/rails';
import { enterText, fieldIn, stayInText } from '../../lib/ui/stay-in-text';
import { field } from '../core/contents';
import { BX_KIND_LIST_SERMON, BX_KIND_LIST_STUDY, kindLabel } from '../core/kinds';
import { countWords } from '../core/rich-text/plain';
import type { Doc, DocSection } from '../core/types';
import { sendSectionToNewDoc } from '../documents/list';
import { changed } from '../documents/saving';
import {
  addSection,
  deleteSection,
  duplicateSection,
  markActiveSection,
  moveSection,
  setActiveSection,
} from '../documents/sections';
import { currentDoc, redraw, state } from '../documents/state';
import { addButton, titleInput } from './controls';
import { toggleFocusMode } from './focus-mode';
import { richField } from './rich-field';
import { sectionVersesView } from './section-verses';
import { signButton } from './sign-button';

const TARGET_WORDS = 250;

export function sectionsView({ sections }: Doc) {
  // Keyed by id, a block keeps its elements when sections are moved, and with them the editor that
  // is attached to its notes.
  return [repeat(sections, ({ id }) => id, block), addButton('+ Add section', addSection, 'bx-add-block')];
}

function block(section: DocSection) {
  const { id, _collapsed } = section;
  const focusedId = state._focusSectionId;
  // An empty `_focusSectionId` means that there is no focus mode, so no block is dimmed. With `a`
  // in focus, block `a` gets `bx-focus-on` and `b` gets `bx-focus-dim`.
  const classes = {
    'bx-sec-block-collapsed': !!_collapsed,
    'bx-focus-on': focusedId === id,
    'bx-focus-dim': focusedId !== '' && focusedId !== id,
  };
  // The text of a collapsed section is off the page, and comes back with its writer's caret.
  return html`<section class="bx-sec-block ${classMap(classes)}" id="block_${id}" data-sid=${id}
    @focusin=${() => markActiveSection(id)} @mousedown=${stayInText}>
    ${head(section)} ${cache(_collapsed ? nothing : body(section))}
  </section>`;
}

function head(section: DocSection) {
  const { id, kind, _collapsed } = section;
  const isFocused = state._focusSectionId === id;
  const toggle = _collapsed ? 'Expand section' : 'Collapse section';
  // The caret goes in after the redraw, since on expanding the notes have to be on the page first.
  // `preventScroll` keeps the page where the writer clicked.
  const collapse = () => {
    section._collapsed = !_collapsed;
    redraw();
    enterText(fieldIn(document.getElementById(`block_${id}`)), { preventScroll: true });
  };
  const branch = async () =>
    (await confirm('Send this section to a new document?')) && sendSectionToNewDoc(id);
  const remove = async () =>
    (await confirm({ message: 'Delete this section?', danger: true })) && deleteSection(id);
  return html`<div class="bx-sec-head">
    <button type="button" class="hub-icon-btn hub-btn-small bx-sec-collapse" title=${toggle} aria-label=${toggle}
      aria-expanded=${!_collapsed} @click=${collapse}>${_collapsed ? '▶' : '▼'}</button>
    <span class="hub-eyebrow">${kindLabel(kind)}</span>
    ${titleInput('bx-sec-title', 'Section title', field(section, 'title'))}
    <div class="bx-block-actions" @click=${ignoreSecondClick}>
      ${signButton('✦', 'AI writing suggestion', () => suggestFor(id))}
      ${signButton('◈', 'Change kind', (event) => openKindMenu(event, id), { kindMenu: id })}
      ${signButton(isFocused ? '⧉' : '□', isFocused ? 'Exit focus mode' : 'Focus this section', () => toggleFocusMode(id), { focusBtn: id })}
      ${signButton('↑', 'Move up', () => moveSection(id, -1))}
      ${signButton('↓', 'Move down', () => moveSection(id, 1))}
      ${signButton('⎘', 'Duplicate', () => duplicateSection(id))}
      ${signButton('↪', 'Branch to new doc', branch)}
      ${signButton('✕', 'Delete', remove)}
    </div>
  </div>`;
}

function body(section: DocSection) {
  const { id, kind, title, notes } = section;
  const words = countWords(notes);
  // Full at the target: 100 words give 40, and 300 would give 120 but are held at 100, the bar's
  // maximum.
  const fill = Math.min(100, Math.round((words / TARGET_WORDS) * 100));
  const editor = richField(field(section, 'notes'), {
    label: phrase`Notes: ${title || kindLabel(kind)}`,
    isNotes: true,
    drops: section,
  });
  return html`<div class="bx-word-bar" title="${countOf(words, 'word')} (target: ${TARGET_WORDS})">
      <progress max="100" value=${fill} aria-hidden="true"></progress> <span>${countOf(words, 'word')}</span>
    </div>
    <div class="bx-notes-rich" id="rich_${id}" ${editor}></div>
    ${sectionVersesView(section)}`;
}

/**
 * The section is made active before the click on the AI tab, so that the tab opens for this one.
 * Where the rails are drawers, the right one also has to be opened for the tab to be seen.
 */
function suggestFor(sectionId: string): void {
  setActiveSection(sectionId);
  document.querySelector<HTMLElement>('.bx-tab[data-tab="ai"]')?.click();
  if (railsAreDrawers()) openRail('right');
}

function openKindMenu({ currentTarget }: MouseEvent, sectionId: string): void {
  // Found anew at each use, as the document's sections may have been replaced while the menu was
  // open. If the section is gone, the kind is put on an empty object and no section changes.
  const find = () => currentDoc()?.sections.find(({ id }) => id === sectionId);
  const kinds = currentDoc()?.type === 'study' ? BX_KIND_LIST_STUDY : BX_KIND_LIST_SERMON;
  const rows = kinds.map((kind) => ({
    label: kindLabel(kind),
    hint: kind,
    className: 'bx-ac-item',
    checked: find()?.kind === kind,
    run() {
      Object.assign(find() ?? {}, { kind });
      changed();
    },
  }));
  toggleMenu(currentTarget as Element, rows, {
    className: 'bx-ac bx-kind-menu',
    label: 'Change kind',
    gap: 4,
    align: 'end',
  });
  // The menu draws its labels and hints itself, so their classes can be added only once it stands.
  for (const label of document.querySelectorAll('.bx-kind-menu .hub-menu-label'))
    label.classList.add('bx-ac-ref');
  for (const hint of document.querySelectorAll('.bx-kind-menu .hub-menu-hint'))
    hint.classList.add('bx-ac-txt');
}
