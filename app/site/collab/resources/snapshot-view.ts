/*
 * Renders the snapshot of a shared document, note or study from whichever fields it has. The parts
 * that have something to show are collected in one list, and an empty list gives a message
 * instead. Where an element with the live text is at hand, it takes the place of everything but
 * the head. Rich text goes one way throughout: references are written out, the string is parsed,
 * the tree's attributes are cut down, and the result becomes HTML.
 */
import { unsafeHTML } from 'lit-html/directives/unsafe-html.js';
import { type Block, blocksOf, headerLines } from '../../builder/core/blocks';
import { layoutOf } from '../../builder/core/contents';
import { kindLabel } from '../../builder/core/kinds';
import { readDoc } from '../../builder/core/normalise';
import { isQuotedIn } from '../../builder/core/quoted';
import { nodeToHTML } from '../../builder/core/rich-text/html';
import { isRichJSON, isVerse, parseTree, type RichNode, withRefs } from '../../builder/core/rich-text/tree';
import { shownParts } from '../../builder/core/shown-parts';
import { asText } from '../../lib/basics/values';
import { inFull, readPassages } from '../../lib/bible/references';
import { ownLink } from '../../lib/links/resource';
import { html, nothing } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { parseList } from '../../lib/store/records';
import { emptyState } from '../../lib/ui/states';
import { quotationView } from '../../lib/ui/verses-view';
import { typedDirection, typedView } from '../../lib/writing/turning';
import { cardLink, nameOfCard } from '../../notebook/core/references/parse';
import { quotationOf } from '../../notebook/core/references/quotations';
import { markdownView } from '../../notebook/core/views/markdown-view';
import { cleanTags } from '../../research/core/text';
import type { CollabResource } from '../core/rows';

/**
 * The types of the fields aren't known, so each value goes through a reader such as asText,
 * parseList, cleanTags or readDoc before it is used.
 */
type Found = Record<string, unknown>;

/** What all write in, as soon as its text is here, below what stands above that. */
export const liveView = ({ snapshot }: Pick<CollabResource, 'snapshot'>, text: HTMLElement | undefined) =>
  text ? html`${headView(snapshot)} ${text}` : snapshotView({ snapshot });

/** A shared document, note or study to read. All of it is another page's word. */
export function snapshotView({ snapshot }: Pick<CollabResource, 'snapshot'>) {
  const tags = cleanTags(snapshot.tags);
  // Made ahead of the list, since the heading "Scriptures" is to stand only when there is a view
  // to put below it.
  const verses = parseList(snapshot.verses, verseView);
  const head = headView(snapshot);
  // The length of this list decides between the text and the empty state. A part must therefore
  // add nothing when it has nothing: an empty template in here would count as one and keep the
  // message away.
  const parts = [
    ...(head ? [head] : []),
    ...(tags.length > 0
      ? [html`<div class="hub-chips">${tags.map((tag) => html`<span class="hub-chip">${tag}</span>`)}</div>`]
      : []),
    ...partsView(snapshot),
    ...(asText(snapshot.body)
      ? [html`<div class="nb-preview">${markdownView(asText(snapshot.body))}</div>`]
      : []),
    ...(asText(snapshot.description)
      ? [
          html`<p class="hub-typed" dir=${typedDirection(asText(snapshot.description))}>${typedView(asText(snapshot.description))}</p>`,
        ]
      : []),
    ...(verses.length > 0 ? [html`<h3>Scriptures</h3>`, ...verses] : []),
    ...parseList(snapshot.items, itemView),
  ];
  return parts.length > 0
    ? html`<div class="qv-collab-snapshot">${parts}</div>`
    : emptyState('It was shared without its text.');
}

/** What a document says above its text. */
function headView(snapshot: Found) {
  const doc = readDoc(shownParts(snapshot));
  const lines = headerLines(doc, 'Audience', 'Status');
  if (doc.preachingTitle) lines.push([phrase('Preaching Title:'), doc.preachingTitle]);
  // Undefined when there is no line, so that snapshotView can leave the head out of its count. In
  // liveView it renders as nothing.
  return lines.length > 0
    ? html`<p class="hub-hint">${lines.map(([label, value]) => html`<b>${label}</b> ${value}<br>`)}</p>`
    : undefined;
}

/** In another style than sections, a document reads as when it is exported: each part below what it is called there. */
function partsView(snapshot: Found): unknown[] {
  // Its preaching title stands above.
  const doc = { ...readDoc(shownParts(snapshot)), preachingTitle: '' };
  // One source or the other, not both: in another style, a document's snapshot repeats its parts
  // as sections, and a quick point would be shown twice.
  return layoutOf(doc) === 'sections'
    ? parseList(snapshot.sections, sectionView)
    : blocksOf(doc).map(blockView);
}

/**
 * The lists may be missing from a block, hence the defaults. Each question brings its own number,
 * so questions that start at 4 are counted from 4 and not from 1.
 */
function blockView({ heading, text, bullets = [], questions = [], verses = [] }: Block) {
  return html`<section>
    <h3>${heading}</h3>
    ${text ? richView(text) : nothing}
    ${bullets.length > 0 ? html`<ul>${bullets.map((bullet) => html`<li>${richView(bullet)}</li>`)}</ul>` : nothing}
    ${questions.length > 0 ? html`<ol>${questions.map((question) => html`<li value=${question.number}>${richView(question.text)}</li>`)}</ol>` : nothing}
    ${verses.map(({ ref, txt }) => verseView({ ref, text: txt }))}
  </section>`;
}

function sectionView(section: Found) {
  // The notes stay as they were stored: isQuotedIn searches them in that form, and richView finds
  // out for itself whether they are a tree or typed text.
  const [type, title, notes = ''] = [section.type, section.title, section.notes].map(asText);
  /** An added verse stands in the text, too. */
  const verseBelow = (verse: Found) =>
    isQuotedIn(notes, { ref: asText(verse.ref), txt: asText(verse.text) }) ? undefined : verseView(verse);
  return html`<section>
    ${type ? html`<p class="hub-eyebrow">${kindLabel(type)}</p>` : nothing}
    ${title ? html`<h3>${title}</h3>` : nothing}
    ${notes ? richView(notes) : nothing}
    ${parseList(section.verses, verseBelow)}
  </section>`;
}

/** A verse of a document, or a note's card. Each verse of a passage is known to whoever copies it. */
function verseView(verse: Found) {
  const [ref = '', text = '', link] = [verse.ref, verse.text, verse.link].map(asText);
  // Both are worked out from the same reference and link. Without an address, the name stands as
  // plain bold text.
  const [name, address] = [nameOfCard({ ref, link }), cardLink({ ref, link })];
  const words = quotationOf({ ref, text });
  // Only a reference that reads as at least one passage goes to quotationView; below another
  // card's name, the words stand as they are. An entry with neither reference nor text gives
  // undefined, so no empty quotation is drawn.
  return ref || text
    ? html`<blockquote class="hub-quote">
        ${address ? html`<a class="hub-ref" href=${address}>${name}</a>` : html`<strong class="hub-ref">${name}</strong>`}
        <div class="hub-typed">${readPassages(ref).length > 0 ? quotationView(ref, words) : words}</div>
      </blockquote>`
    : undefined;
}

function itemView(item: Found) {
  const [label, note] = [item.label, item.note].map(asText);
  // A study's snapshot has an empty link for what only its owner has. Where no address comes out,
  // the label is shown without one.
  const address = ownLink(item.link);
  return html`<div class="hub-row"><div class="hub-row-main">
    <p>${address ? html`<a href=${address}>${label}</a>` : label}</p>
    ${note ? html`<small class="hub-typed" dir=${typedDirection(note)}>${typedView(note)}</small>` : nothing}
  </div></div>`;
}

function richView(notes: string) {
  // The references are replaced while the notes are still a string, and the tree is parsed from
  // the result. Notes that aren't rich JSON, or for which parseTree gives nothing, are shown as
  // typed text.
  const tree = isRichJSON(notes) ? parseTree(withRefs(notes, (ref) => phrase(inFull(ref)))) : undefined;
  // unsafeHTML puts its string in as markup without escaping it, so the tree has to go through
  // asShown and nodeToHTML first, and the notes themselves must not be passed here.
  return tree
    ? html`<div>${unsafeHTML(nodeToHTML(asShown(tree), undefined, ownLink))}</div>`
    : html`<p class="hub-typed" dir=${typedDirection(notes)}>${typedView(notes)}</p>`;
}

/**
 * A tree's blocks may name classes, and another page's classes have no place on this one. An added verse is a quotation, as those
 * below the text.
 */
function asShown(node: RichNode): RichNode {
  // Attributes are kept by name: a heading with level 2 and a class keeps the level and loses the
  // class. One that is to be shown in future has to be added to the two below.
  const { attrs, content, ...rest } = node;
  const shown = {
    ...rest,
    attrs: { level: attrs?.level, start: attrs?.start },
    content: content?.map(asShown),
  };
  // It is the node as it came that is asked, not the copy with fewer attributes. The class is set
  // after the others are gone, and is the one verseView gives its quotations.
  return isVerse(node)
    ? { type: 'blockquote', content: [{ ...shown, attrs: { class: 'hub-quote' } }] }
    : shown;
}
