/*
 * Draws the research pane: a button for bringing one's own study, then the shared studies, the
 * pinned items and the research results. Lists are drawn in the order in which they arrive,
 * without sorting. The first and last sections vanish when empty, while the pins keep theirs and
 * show a hint instead. Clicks on studies and on the button go straight to the caller's functions;
 * a click on a pin is handled here, since it may have to wait for an address before the page can
 * change.
 */
import { relativeTime } from '../../lib/basics/dates';
import { messageOf } from '../../lib/basics/errors';
import { asText } from '../../lib/basics/values';
import { dotted, oneLine, withEllipsis } from '../../lib/basics/wording';
import { inFull } from '../../lib/bible/references';
import { isForBrowser } from '../../lib/links/open';
import { html, nothing } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { toast } from '../../lib/ui/overlays/notice';
import { emptyState } from '../../lib/ui/states';
import { typedDirection, typedView } from '../../lib/writing/turning';
import { kindOf } from '../core/kinds';
import type { Person } from '../core/person';
import { eventOf, textOfEvent } from '../core/pin-event';
import { addressOfPin } from '../core/pins';
import { addressOfAnswer, holdsAnswer } from '../core/research';
import type { CollabAiResult, CollabResource, CollabTrayItem } from '../core/rows';

interface Research {
  /** Oldest first, and the other two newest first. */
  resources: CollabResource[];
  tray: CollabTrayItem[];
  results: CollabAiResult[];
  personOf(userId: string): Person;
  open(resource: CollabResource): void;
  /** Uncovers the page, on which a pin may open. */
  leave(): void;
  /** Lets the user share something of their own. */
  bring(): void;
}

/**
 * Signs by the kind of a pin. A kind that isn't listed falls back to `TEXT_SIGN`.
 */
const SIGNS = new Map([
  ['verse', '✞'],
  ['word', 'α'],
  ['strongs_entry', 'α'],
  ['word_study', 'Ω'],
  ['place', '◎'],
  ['atlas_tool', '◎'],
  ['passage_guide', '≡'],
  ['doctrine_trace', '→'],
  ['ai_result', '✦'],
  ['topic', '❖'],
  ['event', '◷'],
  ['tray', '□'],
  ['shared_resource', '📋'],
]);
const TEXT_SIGN = '✎';

/**
 * Limits for the text on a card, handed to `withEllipsis`.
 */
const MOST_OF_BODY = 160;
const MOST_OF_RESULT = 400;

export function researchView({ resources, tray, results, personOf, open, leave, bring }: Research) {
  const when = (time: string) => relativeTime(time, { upTo: 'days' });

  function resourceView(resource: CollabResource) {
    const { label, sign } = kindOf(resource);
    // Every other mode counts as read-only, in the badge as well as on the button.
    const isLive = resource.share_mode === 'collaborate';
    return html`<li class="hub-card qv-collab-card">
      <span class="qv-collab-sign" aria-hidden="true">${sign}</span>
      <div class="hub-row-main">
        <p class="hub-title">${resource.title || phrase('Untitled')}</p>
        <small>${dotted(phrase(label), personOf(resource.owner_id).name)}</small> <span class="hub-badge ${isLive ? 'hub-ok' : ''}">${isLive ? 'Live Collab' : 'Read-only'}</span>
      </div>
      <button type="button" class="hub-card-link qv-collab-open" title="Open this ${label}"
        @click=${() => open(resource)}>${phrase(isLive ? '◆ Open' : '→ View')}</button>
    </li>`;
  }

  function trayView(item: CollabTrayItem) {
    const { kind, ref, label, source_tool, added_by, added_at } = item;
    // Whoever has pinned it may read it in another language.
    const event = kind === 'event' ? eventOf(asText(item.payload?.id)) : undefined;
    // An event found by its id brings its own text, so name and text stay in one language. If it
    // isn't found, the card keeps what was pinned.
    const body = event ? textOfEvent(event) : item.body;
    const isShared = kind === 'shared_resource';
    // A map, a verse and a word have codes that say little to people.
    const name = event?.name ?? inFull(label || ref);
    // For a shared item `ref` holds the title and `label` tells what it is, so the label goes into
    // the line below. With `ref` "Goliath" and label "Notebook Note (Read-only)", "Goliath"
    // becomes the heading.
    const heading = isShared ? ref || asText(item.payload?.title) : name;
    // "Notebook Note (Read-only)"
    const subtext = isShared ? asText(label).replace(/[^()]+/g, (part) => phrase(part)) : '';
    // Without an address the heading is plain text instead of a link.
    const address = addressOfPin(item);
    // An answer has headings and lists, of which a card shows a few words.
    const words = kind === 'ai_result' ? oneLine(body) : body;
    // A click meant for the browser is left to it, and the panel stays. Otherwise the panel gives
    // way first, and an ordinary pin then follows its `href`. A pin that holds an answer gets its
    // address from a promise: the default must be prevented before that wait, as the browser would
    // already have followed the link afterwards. If the promise fails, the user stays on the page
    // and sees a notice. The parameter hides the pin's `event` from above.
    const follow = async (event: MouseEvent) => {
      if (isForBrowser(event)) return;
      leave();
      if (!holdsAnswer(item)) return;
      event.preventDefault();
      const found = addressOfAnswer(item, personOf(added_by).name);
      await found.then((own) => location.assign(own)).catch((error) => toast(messageOf(error)));
    };
    // The writing direction is taken from the whole body, not from the shortened words, so the cut
    // can't change it.
    return html`<li class="hub-card qv-collab-card">
      <span class="qv-collab-sign" aria-hidden="true">${SIGNS.get(kind) ?? TEXT_SIGN}</span>
      <div class="hub-row-main">
        ${address ? html`<a class="hub-title hub-card-link" href=${address} @click=${follow}>${heading}</a>` : html`<p class="hub-title">${heading}</p>`}
        ${subtext ? html`<p class="hub-hint">${subtext}</p>` : nothing}
        ${body ? html`<p class="hub-typed" dir=${typedDirection(body)}>${typedView(withEllipsis(words, MOST_OF_BODY))}</p>` : nothing}
        <small>${dotted(source_tool, personOf(added_by).name, when(added_at))}</small>
      </div>
    </li>`;
  }

  // The question serves as the title, with a general one in its place when it is empty.
  const resultView = ({ question, result_body, requested_by, created_at }: CollabAiResult) => html`
    <li class="hub-card">
      <p class="hub-title">✦ ${question || phrase('AI Research')}</p>
      <p class="hub-typed">${withEllipsis(result_body, MOST_OF_RESULT)}</p>
      <small>${dotted(personOf(requested_by).name, when(created_at))}</small>
    </li>`;

  const section = (title: string, cards: unknown) => html`<section>
    <h3 class="hub-eyebrow">${title}</h3>
    ${cards}
  </section>`;
  const list = (cards: unknown[]) => html`<ul class="qv-collab-cards">${cards}</ul>`;
  // The pins are called "Pinned Research" only when shared studies stand above them; alone they
  // are simply "Research".
  return html`
    <button type="button" @click=${bring}>Bring Your Study…</button>
    ${resources.length > 0 ? section('Shared Studies & Notes', list(resources.map(resourceView))) : nothing}
    ${section(
      resources.length > 0 ? 'Pinned Research' : 'Research',
      tray.length > 0
        ? list(tray.map(trayView))
        : emptyState('Pin items from any tool using the "Pin to Session" button.', { compact: true }),
    )}
    ${results.length > 0 ? section('Research Results', list(results.map(resultView))) : nothing}`;
}
