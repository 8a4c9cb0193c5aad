/*
 * Draws a word's relatives as chips with their occurrence counts. The relatives are worked out
 * once, from the lexicons given at the start, so `view` can draw before anything is fetched.
 * `fill` then adds to `counts`, replaces `lexicons` if a root has no entry there, and repaints,
 * and the views read the new values.
 */
import { counted } from '../../lib/basics/wording';
import { entryOf, type Lexicons, parseStrongsId } from '../../lib/bible/lexicon';
import { html, nothing } from '../../lib/page/page';
import { repaint } from '../content';
import { getLex, loadOccIndex } from '../data/files';
import { strongs } from '../page-names';
import { createPanel } from '../panel';
import { idChip, lemmaView } from '../pieces';
import { buildWordFamily } from './family';

const MAX_CHIPS = 40;

/** The roots of an entry and the words derived from it. `fill` counts them, and names roots of the other language. */
export function createWordFamily(id: string, loaded: Partial<Lexicons>) {
  let lexicons = loaded;
  const { parentSids, childSids } = buildWordFamily(id, lexicons);
  // Roots come first, so the cut below drops derived words before them. The set keeps a number
  // that is both root and derived from appearing twice.
  const related = [...new Set([...parentSids, ...childSids])];
  // Of 55 relatives 40 get a chip and the rest become "+15 more"; counts are fetched only for the
  // 40.
  const shown = related.slice(0, MAX_CHIPS);
  const counts = new Map<string, number>();
  const panel = createPanel();

  // The question mark stands until a count has come, and stays if its file failed or was empty.
  const countOf = (relative: string) => counts.get(relative)?.toLocaleString() ?? '?';

  function namesView(relative: string) {
    const { lemma, translit } = entryOf(lexicons, relative) ?? {};
    return html`${lemmaView(lemma, parseStrongsId(relative)?.language ?? 'G')} <i>${translit}</i>`;
  }

  const rootView = (root: string) =>
    html`<span class="wf-root">${idChip(root)} ${namesView(root)} <small>${countOf(root)} occ.</small></span>`;

  const chipView = (
    relative: string,
  ) => html`<button type="button" class="wf-chip" @click=${() => strongs.loadStrong(relative)}>
    <b>${relative}</b> <small>${countOf(relative)}</small> <span>${namesView(relative)}</span>
  </button>`;

  const bodyView = () => html`${
    parentSids.length > 0
      ? html`<div class="wf-roots"><span class="hub-eyebrow">Root</span>${parentSids.map(rootView)}</div>`
      : nothing
  }
    <div class="wf-grid">${shown.map(chipView)}</div>
    ${related.length > MAX_CHIPS ? html`<p class="hub-hint">+${related.length - MAX_CHIPS} more</p>` : nothing}`;

  return {
    view: () =>
      related.length > 0
        ? panel.view(
            { id: 'wordFamily', title: 'Word Family', summary: counted(related.length, 'related word') },
            bodyView,
          )
        : nothing,

    async fill(): Promise<void> {
      const count = async (relative: string) => {
        const { length } = await loadOccIndex(relative);
        if (length > 0) counts.set(relative, length);
      };
      // The other language's lexicon is large, and few words have a root there.
      const nameRoots = async () => {
        // Without roots `every` is true, so nothing is fetched.
        if (!parentSids.every((root) => entryOf(lexicons, root))) lexicons = await getLex();
      };
      // A failed file mustn't hold back the others, so failures are passed over and the repaint
      // follows in any case.
      await Promise.allSettled([nameRoots(), ...shown.map(count)]);
      repaint();
    },
  };
}
