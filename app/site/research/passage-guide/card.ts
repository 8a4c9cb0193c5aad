/*
 * Turns a guide into its card: a header that links to the reader, then a run of collapsible
 * sections. guideCard first gathers id, title and body of each section in a table and then renders
 * that table in one loop, so the bodies are finished views by then. The section lists other than
 * the verses pass through orElse or numbered, which put a hint in place of an empty list. No state
 * is kept here: the controller renders the card into the panel's result, or failureCard when a run
 * fails.
 */
import { counted, dotted } from '../../lib/basics/wording';
import { html } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { quotationView } from '../../lib/ui/verses-view';
import type { Guide } from '../core/deep/guide';
import type { ScriptureWitness } from '../core/deep/replies';
import { passageNamed, readerLink } from '../core/deep/verse-keys';
import { when } from '../core/deep/views';
import { structureRoleColor } from './guide';
import { scriptureRow, textButton, verseCard, verseChip, verseChips } from './pieces';

/**
 * The element type of a guide section that is a list, so that the row views below follow Guide by
 * themselves. A section that is no array, such as the sermon, gives never.
 */
type Entry<Section extends keyof Guide> = Guide[Section] extends (infer One)[] ? One : never;

export function guideCard(guide: Guide) {
  const { ref, verses, keywords, witnesses, questions } = guide;
  const { book_code: book, chapter, verse_start: first } = guide;
  // A verse_start of 0 or none counts as verse 1, so a guide to the whole of ACT 2 still gets the
  // complete name ACT.2.1 to go with its ref.
  const passage = passageNamed({ ref, canonical: `${book}.${chapter}.${first || 1}` });
  const doctrine = guide.doctrine.map(({ point, scripture }) => ({ text: point, scripture }));
  // An application keeps its wording under another key than a doctrinal point does. Both are
  // brought to text and scripture here, so that points can render either.
  const application = guide.application.map(({ application, scripture }) => ({
    text: application,
    scripture,
  }));
  // The id becomes the section's data-result-name, by which focusGuide finds it: a renamed id
  // makes a stored focus land on the whole card. Counts stay outside phrase, so that only the bare
  // word is looked up.
  const sections: [id: string, title: string, body: unknown][] = [
    ['verses', `${phrase('Verses')} (${verses.length})`, verses.map(verseCard)],
    ['context', 'Context', contextView(guide.context)],
    ['structure', 'Structure', orElse(guide.structure.map(structureRow), 'No structure notes.')],
    [
      'keywords',
      `${phrase('Keywords')} (${keywords.length})`,
      orElse(keywords.map(keywordView), 'No lemma data.'),
    ],
    [
      'xrefs',
      'Cross-references',
      orElse(guide.xrefs.map(xrefsView), 'No cross-references indexed for this passage.'),
    ],
    [
      'doctrine',
      'Doctrine (Apostolic anchors)',
      numbered(points(doctrine, 'Doctrine', ref), 'No doctrinal points generated.'),
    ],
    [
      'application',
      'Application',
      numbered(points(application, 'Application', ref), 'No applications generated.'),
    ],
    ['questions', 'Study Questions', numbered(questions, 'No study questions generated.')],
    ['sermon', 'Sermon Outline', sermonView(guide)],
    [
      'witnesses',
      `${phrase('Witnesses')} (${witnesses.length})`,
      orElse(witnesses.map(witnessView), 'No corpus witnesses matched this passage.'),
    ],
  ];
  // The class pg-card tells a guide from a failure: the controller looks for it before it asks
  // again on a hash change, and focusGuide falls back to it. Without a passage the link leads to
  // the reader's start, and only the verses begin open.
  return html`<article class="pg-card hub-card" data-asked=${ref} data-result-name=${ref || 'Passage Guide'}>
    <header class="hub-head">
      <hgroup>
        <p class="hub-eyebrow hub-accent">Passage Guide</p>
        <h3 class="pg-card-title hub-title large pg-ref">${ref}</h3>
      </hgroup>
      <div class="pg-card-actions">
        <a class="hub-btn-secondary hub-btn-small" href=${passage ? readerLink(passage) : '/read/'} title="Open in Reader">Open in Reader →</a>
      </div>
    </header>
    ${sections.map(
      ([
        id,
        title,
        body,
      ]) => html`<details class="pg-section hub-disclosure" data-result-name=${id} ?open=${id === 'verses'}>
        <summary>${title}</summary>
        <div class="pg-section-body">${body}</div>
      </details>`,
    )}
  </article>`;
}

function orElse(views: unknown[], whenEmpty: string) {
  return views.length > 0 ? views : html`<p class="pg-empty hub-hint">${whenEmpty}</p>`;
}

function numbered(views: unknown[], whenEmpty: string) {
  // The hint must stand alone here; inside the list it would be a paragraph where only items
  // belong.
  if (views.length === 0) return orElse(views, whenEmpty);
  return html`<ol class="pg-points">${views.map((view) => html`<li>${view}</li>`)}</ol>`;
}

function contextView({ book_overview, literary_context, audience_setting }: Guide['context']) {
  const paragraphs = [
    ['Book overview', book_overview],
    ['Literary context', literary_context],
    ['Audience & setting', audience_setting],
  ];
  // Each heading is rendered together with its text, so a paragraph that is missing leaves no
  // label behind.
  return paragraphs.map(([label, text]) =>
    when(text, () => html`<div><h4 class="hub-eyebrow">${label}</h4> <p>${text}</p></div>`),
  );
}

/**
 * The badge shows the role as given, while its class comes from the first tone that fits:
 * "Command" gets pg-role-green, and a role that fits none gets pg-role-default.
 */
function structureRow({ verse, canonical, role, text }: Entry<'structure'>) {
  return html`<div>
    <div class="hub-actions">
      ${verseChip({ ref: verse, canonical })}
      ${when(role, () => html`<span class="pg-role pg-role-${structureRoleColor(role)} hub-badge">${role}</span>`)}
    </div>
    ${when(text, () => html`<p>${text}</p>`)}
  </div>`;
}

/**
 * Without a lemma the Strong's number takes its place at the head. The bdi element keeps a
 * right-to-left lemma from reordering the transliteration and the number beside it.
 */
function keywordView({ lemma, strongs, translit, count, gloss, short_def, verses }: Entry<'keywords'>) {
  return html`<div class="pg-keyword">
    <div class="pg-keyword-head">
      <bdi class="pg-lemma">${lemma || strongs}</bdi>
      ${when(translit, () => html`<i>${translit}</i>`)}
      ${when(strongs, () => html`<a class="hub-ref" href="/strongs/?s=${encodeURIComponent(strongs)}">${strongs}</a>`)}
      ${when(count, () => html`<small>${count}×</small>`)}
    </div>
    ${when(gloss, () => html`<p>${gloss}</p>`)}
    ${when(short_def, () => html`<p class="hub-hint">${short_def}</p>`)}
    ${verseChips(verses)}
  </div>`;
}

function xrefsView({ verse, refs }: Entry<'xrefs'>) {
  const row = (one: ScriptureWitness) =>
    html`<p class="pg-xref">${verseChip(one)} ${when(one.text, () => html`<span class="hub-quote">${quotationView(one.ref, one.text)}</span>`)}</p>`;
  return html`<details class="pg-xrefs">
    <summary>${verse} <small>${counted(refs.length, 'cross-ref')}</small></summary>
    ${refs.map(row)}
  </details>`;
}

/**
 * The tray receives plain text, so the references are written into it: a point with two of them
 * ends in "— Scripture: Hebrews 4:12; Acts 2:38". Without scripture the text stays as it is.
 */
const cited = (text: string, scripture: ScriptureWitness[]) =>
  scripture.length > 0 ? `${text} — Scripture: ${scripture.map(({ ref }) => ref).join('; ')}` : text;

/**
 * Numbers count from 1 in the tray title, as in "Doctrine — Acts 2:38 (1)", to agree with the
 * ordered list around these views. The page shows the bare text, since each verse follows in a row
 * of its own.
 */
function points(all: { text: string; scripture: ScriptureWitness[] }[], source: string, passage: string) {
  return all.map(
    ({ text, scripture }, index) => html`<div class="dr-line">
        <p>${text}</p>
        ${textButton(`${source} — ${passage} (${index + 1})`, cited(text, scripture), passage)}
      </div>
      ${scripture.map((verse) => scriptureRow(verse, source))}`,
  );
}

/**
 * A point's heading and summary are joined by a full stop on the page but by a dash in the tray.
 */
function sermonView({ ref, sermon: { thesis, points } }: Guide) {
  const outline = points.map(
    ({ heading, summary, scripture }, index) => html`<div class="dr-line">
        <p><strong>${heading}.</strong> ${summary}</p>
        ${textButton(phrase`Sermon point ${index + 1} — ${ref}`, cited(`${heading} — ${summary}`, scripture), ref)}
      </div>
      ${scripture.map((verse) => scriptureRow(verse, 'Sermon'))}`,
  );
  const thesisView = () => html`<div class="pg-thesis">
    <div class="dr-line"><h4 class="hub-eyebrow">Thesis</h4> ${textButton(phrase`Sermon thesis — ${ref}`, thesis, ref)}</div>
    <p class="dr-lead">${thesis}</p>
  </div>`;
  // The thesis stands before the numbered list and apart from it, so it shows even where the
  // outline has no points and the hint takes their place.
  return [when(thesis, thesisView), numbered(outline, 'No sermon points generated.')];
}

function witnessView({ title, author, year, type, snippet, verses, mla }: Entry<'witnesses'>) {
  return html`<div class="hub-edge">
    <h4 class="hub-title">${title || 'Untitled'}</h4>
    ${when(author || year || type, () => html`<p class="hub-hint">${dotted(author, year, type)}</p>`)}
    ${when(snippet, () => html`<p>${snippet}</p>`)}
    ${verseChips(verses)}
    ${when(mla, () => html`<p class="pg-mla">${mla}</p>`)}
  </div>`;
}

/**
 * The message is inserted as text, so any tags in it appear as written. The card goes without the
 * class pg-card, so returning to the same passage asks for it again.
 */
export function failureCard(message: string) {
  return html`<div class="pg-failure hub-card hub-edge hub-danger" role="alert">
    <h3>Passage Guide failed</h3>
    <p>${phrase(message)}</p>
    <p class="hub-hint">Try a format like "Acts 2:38", "Acts 2:38-41", or "Acts 2".</p>
  </div>`;
}
