/*
 * Turns archive entries into what others see of them: rows of the list, the views for an empty
 * list, and resources for other tools. `drawList` in the archive script picks the view and hands
 * in the callbacks, so nothing here holds state or changes a filter by itself. A row shows what
 * was worked out in the entry, whereas `resourceOf` reads the stored document again to get its
 * whole text. The script finds rows and buttons by the classes and attributes written here, so
 * both must change together.
 */
import { markupOfDoc, textBelowTitle } from '../../builder/core/doc-text';
import { readDoc } from '../../builder/core/normalise';
import { foundWords } from '../../lib/bible/marked-text';
import { contains, spanOf } from '../../lib/bible/passage';
import { type BookPassage, byChapter, readPassages, writePassages } from '../../lib/bible/references';
import { linkOf, type Resource, readerLink } from '../../lib/links/resource';
import { passagesIn } from '../../lib/links/thing';
import { html, nothing } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { noneYet } from '../../lib/ui/none-yet';
import { type ArchiveEntry, foundIn } from './entries';

/**
 * References beyond this are counted in a “+N” whose tooltip names them; topics beyond `MAX_TAGS`
 * are left out without a sign.
 */
const MAX_REFS = 6;
const MAX_TAGS = 8;

export const builderLink = (id: string) => linkOf({ type: 'doc', id });

/**
 * The entry's title is already trimmed, so one of mere spaces gets the placeholder too.
 */
const titleOf = ({ title, type }: ArchiveEntry) =>
  title || phrase(type === 'study' ? 'Untitled Bible study' : 'Untitled sermon');

/**
 * All that a document cites, in each chapter in its order. A verse of a passage that stands before it, as of the main text, isn't
 * named again.
 */
function passagesOf({ _refs }: ArchiveEntry): string {
  const cited = readPassages(passagesIn(_refs.join('; ')));
  // Looks only at what was cited earlier, in the original order, so this must run before the
  // sorting. After Luke 15:11-32, verse 20 is dropped; cited before it, verse 20 would stay. Of
  // equal passages the first remains.
  const isNew = (passage: BookPassage, index: number) =>
    !cited.slice(0, index).some((one) => one.book === passage.book && contains(one, passage));
  // Sorts by first verse within a chapter's group only: 11-32 and 1-2 become “Luke 15:1-2, 11-32”.
  return byChapter(cited.filter(isNew))
    .map((together) => writePassages(together.toSorted((one, other) => spanOf(one)[0] - spanOf(other)[0])))
    .join('; ');
}

/** A document as other tools get it, with all that is written in it. */
export function resourceOf(entry: ArchiveEntry): Resource {
  const { id, type, title, _doc, _refs } = entry;
  const doc = readDoc(_doc);
  return {
    type: 'doc',
    id,
    ref: passagesOf(entry),
    title: titleOf(entry),
    text: textBelowTitle(doc),
    markup: markupOfDoc(doc, titleOf(entry)),
    // Nothing is found by what all are called that have no title.
    label: title || _refs[0],
    meta: { source: 'Sermon Archive', kind: type },
  };
}

export function rowView(
  entry: ArchiveEntry,
  isLinked: boolean,
  search: string,
  onTopic: (topic: string) => void,
) {
  // An empty search finds nothing here, so the row then has no excerpt.
  const found = foundIn(entry, search);
  const { id, type, gift, _refs, _topics } = entry;
  const title = titleOf(entry);
  const facts = [entry._dateLabel, entry.series, entry.speaker].filter(Boolean);
  const further = _refs.slice(MAX_REFS);
  const refs = html`<p class="sa-refs">
    ${_refs.slice(0, MAX_REFS).map((ref) => html`<a href=${readerLink(ref)}>${ref}</a>`)}
    ${further.length > 0 ? html`<span title=${further.join(', ')}>+${further.length}</span>` : nothing}
  </p>`;
  // Carries the topic as the entry has it; a press puts it into the filter, which ignores case.
  const tag = (topic: string) =>
    html`<button type="button" class="hub-chip" data-topic=${topic} @click=${() => onTopic(topic)}>${topic}</button>`;
  // `drawList` finds this button by `qva-trigger` and attaches the menu. On a press the document
  // is looked up by the row's `data-id`, so the button needs no new handler when the sermon
  // changes.
  const more = html`<button type="button" class="qva-trigger hub-icon-btn" title="More actions" aria-label="More actions for ${title}"
    aria-haspopup="menu" aria-expanded="false" data-qv-resource="doc: ${id}">⋯</button>`;
  // `nothing` takes `aria-current` away altogether. The value “false” would still match
  // `[aria-current]`, by which the script finds the row to scroll to.
  return html`<article class="hub-card sa-row" data-id=${id} aria-current=${isLinked || nothing}>
    <div class="sa-main">
      <h2 class="hub-title"><a class="hub-title hub-excerpt" href=${builderLink(id)}>${title}</a></h2>
      <p class="sa-meta"><span class="hub-badge sa-${type}">${entry._typeLabel}</span> ${facts.map((fact) => html`<span>${fact}</span>`)}</p>
      ${gift ? html`<p class="hub-hint hub-excerpt">${gift}</p>` : nothing}
      ${found ? html`<p class="hub-excerpt">${found[0]}${foundWords(found[1])}${found[2]}</p>` : nothing}
      ${_refs.length > 0 ? refs : nothing}
      ${_topics.length > 0 ? html`<div class="hub-chips">${_topics.slice(0, MAX_TAGS).map(tag)}</div>` : nothing}
    </div>
    <div class="hub-actions"><a class="hub-btn-secondary" href=${builderLink(id)}>Open in Builder</a> ${window.QvActions ? more : nothing}</div>
  </article>`;
}

/**
 * The hint about signing in appears only where `SUPABASE_URL` is set, as a release without
 * accounts has nothing to sync with.
 */
export function noSermonsView() {
  const syncing = html`<small>Already wrote sermons on another device? Open <a href="/builder/">Builder</a> and sign in to sync them, then return to this page.</small>`;
  return noneYet(
    html`Every sermon you write in the Builder appears here automatically. Create your first sermon, then come back to search, filter, and reopen it in the Builder.`,
    {
      title: 'No sermons yet',
      actions: html`<div class="hub-stack">
        <div><a class="hub-btn-primary" href="/builder/?new=sermon">Create a sermon in Builder</a></div>
        ${SUPABASE_URL ? syncing : nothing}
      </div>`,
    },
  );
}

/** What is shown when no sermon matches. `slug` is that of the topic which the text names, if there is one. */
export function noMatchView(text: string, slug: string | undefined, onClear: () => void) {
  // Without a slug this is undefined and lit draws nothing. The link shows the text as typed but
  // leads to the slug.
  const explore =
    slug &&
    html`<a class="hub-btn-secondary" href="/explorer/?topic=${encodeURIComponent(slug)}">Explore “${text}” in Explorer</a>`;
  return noneYet('Try a different search term, topic, or type.', {
    title: 'No sermons match',
    actions: html`<button type="button" id="sa-clear" @click=${onClear}>Clear filters</button> ${explore}`,
  });
}
