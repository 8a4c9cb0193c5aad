/*
 * Builds the two parts that are folded away under a selected verse: the row of highlight buttons
 * and the list of words with Strong's numbers. Both are templates made from the present state, so
 * a colour that is clicked shows as active only once the row is drawn again.
 */
import { colours } from '../../highlights/core/colours';
import { html, nothing } from '../../lib/page/page';
import { t } from '../../lib/page/translate';
import { reader } from '../page-names';
import { currentHighlight, setHighlightVerse } from './highlights';

export function highlightRow(verse: number) {
  const current = currentHighlight(verse);
  // Removing a highlight is one more choice, 'none', and takes the same way through
  // `setHighlightVerse` as the colours.
  const choices = [
    ...colours.map((colour) => ({ colour, name: colour, glyph: '●' })),
    { colour: 'none' as const, name: 'Remove highlight', glyph: '✕' },
  ];
  return html`<div class="hl-row hub-actions" role="group" aria-label=${t('reader.study.highlight', 'Highlight:')}>
    <span>${t('reader.study.highlight', 'Highlight:')}</span>
    ${choices.map(
      ({ colour, name, glyph }) => html`<button
        type="button"
        class="hl-swatch vhl-${colour} ${colour === current ? 'active' : ''}"
        title=${name}
        aria-label=${name}
        aria-pressed=${colour === current}
        @click=${() => setHighlightVerse(verse, colour)}
      >${glyph}</button>`,
    )}
  </div>`;
}

/** The verse's words with their Strong's numbers, each a way into the concordance. */
export function strongsBreakdown(verse: number) {
  // A row holds the verse number second, the words third and the tags fourth. Without a row, or
  // without tags in it, the defaults leave an empty list.
  const [, , tokens = [], tags = {}] = reader.curRows.find(([, number]) => number === verse) ?? [];
  // Tags are found by a word's place among all the words, so untagged words are dropped only after
  // the lookup. With three words and a tag at 2, just the third is left.
  const words = tokens.flatMap((word, index) => {
    const tag = tags[index];
    return tag ? [{ word, tag }] : [];
  });
  if (words.length === 0) return nothing;
  return html`<h4>${t('reader.study.strongsBreakdown', "Strong's word breakdown")}</h4>
    <div class="strongs-words">
      ${words.map(
        ({
          word,
          tag,
        }) => html`<a href="/strongs/?s=${encodeURIComponent(tag)}" title="Open ${tag} in Strong's"
          ><span class="sc-word">${word}</span> <span class="sc-num">${tag}</span></a
        >`,
      )}
    </div>`;
}
