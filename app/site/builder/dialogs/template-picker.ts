/*
 * Offers templates and a blank start for the type of the open document, or for a sermon if none is
 * open. A pick closes the dialog and hands the card's id on; a document is made from it, which
 * either opens by itself or only lends its sections to the open one.
 */
import { html, nothing } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { isDocEmpty, layoutOf } from '../core/contents';
import { newDoc } from '../core/new-doc';
import { defaultStyle } from '../core/normalise';
import { BX_TEMPLATES, findTemplate, templateGroups } from '../core/templates';
import type { BuilderTemplate } from '../core/templates/parts';
import type { Doc, DocType } from '../core/types';
import { beginDoc } from '../documents/list';
import { changed, saveAndTell } from '../documents/saving';
import { currentDoc, makeCurrent } from '../documents/state';
import { snapshots } from '../documents/stores';
import { openModal } from './modal';

type Card = Pick<BuilderTemplate, 'id' | 'name' | 'desc'>;

const BLANK_CARDS: Record<DocType, Card> = {
  sermon: { id: 'blank-sermon', name: 'Blank sermon', desc: 'One empty section to start from scratch.' },
  study: {
    id: 'blank-study',
    name: 'Blank SOAP entry',
    desc: 'A fresh Scripture / Observation / Application / Prayer entry.',
  },
};

const soapHint = html`<p class="hub-hint">The Bible Study Planner uses <strong>SOAP</strong> —
  <em>Scripture, Observation, Application, Prayer</em>. Pick a starter, then journal your own study. All templates keep
  the tray, verse-adding, cross-refs, and exports.</p>`;

export function openTemplatePicker(): void {
  // Read once, at opening; applyTemplate looks up the current document again and compares its type
  // with this one.
  const mode = currentDoc()?.type ?? 'sermon';
  const choose = (id: string) => {
    close();
    applyTemplate(mode, id);
  };
  const card = ({ id, name, desc }: Card) =>
    html`<button type="button" class="hub-card bx-template" data-template=${id} @click=${() => choose(id)}>
      <span class="hub-title">${phrase(name)}</span> <small>${phrase(desc)}</small>
    </button>`;
  const group = (heading: string, cards: Card[]) =>
    html`<section><h3 class="hub-eyebrow">${heading}</h3><div class="hub-cards">${cards.map(card)}</div></section>`;
  const close = openModal({
    title: mode === 'study' ? 'New Bible Study — pick a SOAP starter' : 'New sermon — pick a template',
    boxClass: 'wide bx-templates',
    body: html`<div class="hub-stack">
      ${mode === 'study' ? soapHint : nothing}
      ${[...templateGroups(mode)].map(([heading, templates]) => group(heading, templates))}
      ${group('Or start blank', [BLANK_CARDS[mode]])}
    </div>`,
    foot: [{ label: 'Cancel' }],
  });
}

/** An open document in which nothing is written takes the template's sections; any other stays, beside a new one. */
function applyTemplate(mode: DocType, id: string): void {
  const [made, doc] = [newDoc(mode, id), currentDoc()];
  // An id that findTemplate doesn't know is called by its mode, so the message then says sermon or
  // study.
  const name = findTemplate(id)?.name ?? mode;
  // With no document open, the type is undefined and matches nothing, so that case begins a new
  // one, too.
  if (doc?.type !== made.type || !isDocEmpty(doc)) {
    beginDoc(made, phrase`Created ${phrase(name)}`);
    return;
  }
  // A document can count as empty and still have titles of the writer's own. The snapshot has to
  // come before the next line, which replaces the sections that hold them.
  if (hasOwnHeadings(doc)) snapshots.push(doc.id, doc);
  // Only the sections are taken from the new document; the open one keeps its id and title, and
  // the rest of the new one is dropped.
  doc.sections = made.sections;
  // The other layouts would show nothing of the template.
  if (layoutOf(doc) !== 'sections') doc.writingStyle = defaultStyle(doc.type);
  makeCurrent(doc);
  changed();
  saveAndTell(phrase`Applied template: ${phrase(name)}`, doc);
}

/** Whether the writer has made section titles: an outline may be nothing else, and an evening's work. */
function hasOwnHeadings({ sections }: Doc): boolean {
  // Titles from all templates count as given, not just those of the one picked, so headings left
  // from an earlier pick cause no snapshot. The comparison is exact: a given title changed by one
  // letter is the writer's own, unless another template has it. Empty titles don't count.
  const given = new Set(BX_TEMPLATES.flatMap((template) => template.sections.map(({ title }) => title)));
  return sections.some(({ title }) => title && !given.has(title));
}
