/*
 * Lists what the Builder Tray holds or, on a page without the tray, the timeline's tray_add
 * events. For a tray item, linesOf picks glyph, title, detail and address by its kind, and
 * trayCard adds source, time and buttons to make a row of it. Where there are no rows, a hint
 * tells how to save something.
 */
import { asText, asTime, cut, firstText } from '../../lib/basics/values';
import { safeLink } from '../../lib/links/safe-link';
import { elementById, html, nothing } from '../../lib/page/page';
import { ignoreSecondClick } from '../../lib/ui/double-click';
import { noneYet } from '../../lib/ui/none-yet';
import { addressOf } from '../../my-library/core/title-and-address';
import type { TrayItem } from '../../tray/core/items';
import { fmtDate } from '../core/dates';
import { drawList } from '../core/views/parts';
import { row, timelineItem } from './event-row';

export function renderSaved(): void {
  // An empty tray gives an empty list, not undefined, so the timeline steps in only where there is
  // no tray. The tray's order is turned round to show its last item first.
  const rows =
    window.BuilderTray?.items().reverse().map(trayCard) ??
    window.JourneyData?.timeline({ kinds: ['tray_add'], limit: 200 }).map(timelineItem);
  const list = rows?.length
    ? html`<ul class="hub-list" @click=${ignoreSecondClick}>${rows}</ul>`
    : noneYet('Use “＋ Builder” on any verse, word, or passage to save it here.', {
        title: 'Nothing saved yet',
      });
  drawList(
    html`<p class="hub-hint">Verses, words, and text snippets you've saved to your Builder Tray.</p>
      <p><a href="/my-library/?kind=bookmark,highlight">Your bookmarks and highlights</a></p>
      ${list}`,
    elementById('jnSaved'),
  );
}

/** Older items have a title and a time under these names. */
type Item = TrayItem & { title?: unknown; ts?: unknown };

function trayCard(item: Item) {
  // The address is no field of a row: it becomes the "Open" link among the actions, which is left
  // out where there is no address.
  const { address, ...lines } = linesOf(item);
  return row({
    ...lines,
    source: item.source || 'Tray',
    // No heading names the day here.
    time: fmtDate(item.addedAt || asTime(item.ts)),
    actions: html`${address ? html`<a class="hub-btn-text hub-accent" href=${address}>Open</a>` : nothing}
      <button type="button" class="hub-icon-btn hub-btn-small" aria-label="Remove from tray"
        @click=${() => window.BuilderTray?.remove(item.id)}>×</button>`,
  });
}

function linesOf({ kind, ref, payload, label, title, text = '', meta }: Item) {
  // A verse without a ref is still listed, as "Verse", but has nothing to open.
  if (kind === 'verse') {
    return {
      glyph: '⌂',
      title: ref || 'Verse',
      detail: '',
      address: ref && addressOf('verse', { ref }, 'journey'),
    };
  }
  const excerpt = cut(text, 80);
  if (kind !== 'word') {
    const name = firstText(label, title, 'Saved item');
    // This address comes from the item's own meta, so it goes through safeLink, while verses and
    // words have theirs built by addressOf.
    return { glyph: '✎', title: name, detail: excerpt, address: safeLink(meta?.link) };
  }
  // The strong value goes before the lemma as the title. With strong "G26", lang "G" and no gloss,
  // the row reads "G26" with the detail "Greek". Without a payload it reads "Word", has the
  // excerpt as its detail and gets no link.
  const [strong, lemma] = [asText(payload?.strong), asText(payload?.lemma)];
  const word = strong || lemma;
  return {
    glyph: 'α',
    title: word || 'Word',
    detail: payload ? asText(payload.gloss) || (payload.lang === 'G' ? 'Greek' : 'Hebrew') : excerpt,
    address: word && addressOf('wordstudy', { strongs: strong, lemma }, 'journey'),
  };
}
