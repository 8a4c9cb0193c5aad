/*
 * Draws the dictionary's reference guides, one at a time. `GUIDES` maps each kind to its names and
 * a function for its body, and `guideView` puts the chosen one under a breadcrumb. The bodies are
 * functions so that the global `DATA` is read when a guide is drawn, not when the module loads.
 */
import { typeset } from '../../lib/basics/wording';
import { html, nothing } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { breadcrumb } from './pieces';
import type { Guide } from './view-state';

interface GuidePage {
  /** Its name in the rail, and its heading unless it has another. */
  label: string;
  heading?: string;
  body(): unknown;
}

/**
 * Typed as a `Record`, so a new `Guide` doesn't compile until it has a page here.
 */
export const GUIDES: Record<Guide, GuidePage> = {
  use: { label: 'How to Use This Dictionary', body: () => paragraphs(DATA.howToUse) },
  guide: { label: 'Responsible Word-Study Guide', body: () => paragraphs(DATA.guide) },
  errors: {
    label: 'Common Word-Study Errors',
    heading: 'Common Word-Study Errors to Avoid',
    body: () => html`<ul>${DATA.errors.map(errorItem)}</ul>`,
  },
  tools: { label: "Lexical Tools & Strong's Guide", body: toolsGuide },
  abbrev: {
    label: 'Abbreviations',
    body: () =>
      html`<ul>${Object.entries(DATA.abbrev).map(([short, long]) => html`<li><b>${short}</b> — ${long}</li>`)}</ul>`,
  },
};

export function guideView(kind: Guide | null) {
  // `hasOwn` keeps out names that every object inherits, such as "constructor".
  const guide = kind && Object.hasOwn(GUIDES, kind) ? GUIDES[kind] : undefined;
  const article =
    guide &&
    html`<header class="hub-page-head"><h1>${phrase(guide.heading ?? guide.label)}</h1></header>
      <article class="ws-guide">${guide.body()}</article>`;
  // With no guide, or an unknown one, the breadcrumb stands alone.
  return html`${breadcrumb(phrase('Reference Guides'))}${article ?? nothing}`;
}

function paragraphs(texts: string[]) {
  return texts.map((text) => html`<p>${typeset(text)}</p>`);
}

/** A common error: its name, a hyphen, and what is wrong with it. */
function errorItem(error: string) {
  // Only the first " - " divides: "A - b - c" has the name "A" and the explanation "b - c".
  const [name, ...explanation] = typeset(error).split(' - ');
  return html`<li><b>${name}</b> - ${explanation.join(' - ')}</li>`;
}

/**
 * Only the list of tools comes from `DATA`; the text around it is fixed here.
 */
function toolsGuide() {
  return html`<h2>How Strong's Numbers Work</h2>
    <p>Every Greek and Hebrew root word of the Bible has a number of its own: <b>H1–H8674</b> for Hebrew and Aramaic
      (Old Testament), <b>G1–G5624</b> for Greek (New Testament). Click a number in any entry to open that word on the
      Strong’s page, with its script, its lexical form and every occurrence.</p>
    <h2>Recommended Lexical Tools</h2>
    <div class="ws-tools">${DATA.lexTools.map(({ name, url }) => html`<a class="hub-card" href=${url}>${phrase(name)}</a>`)}</div>
    <h2>Responsible Use</h2>
    <p>Where a meaning is disputed, consult more than one source. A lexicon sets out the range of a word’s use; it does
      not settle doctrine. The immediate context chooses the sense, and Scripture interprets Scripture.</p>`;
}
