import { asText } from '../../lib/basics/values';
import { isRecord, recordIn } from '../../lib/store/storage';
import { runRelayed } from '../../notebook/core/relayed';
import { readAddress } from '../../read/core/address';
import { scheduleCompareRefresh } from '../compare/compare';
import { OTHER_SIDE, type Side } from '../core/layout';
import { namedBothWays, namesOf, type VerseNames } from '../core/verse-names';
import { layout } from '../layout/live-layout';
import { noteRailState } from './drawers';
import { frameOf, positionIn, postToFrame, showsConcordance, showsReader, sideOf } from './frames';
import { getActiveSide, setActiveSide, updatePane } from './panes';

type Message = Record<string, unknown>;

/** Hears all that the panes say. It has to be the page's first listener, for it keeps the notebook's from the rest. */
export function receive(event: MessageEvent<unknown>): void {
  const { data, origin, source } = event;
  if (origin !== location.origin || !isRecord(data)) return;
  const side = sideOf(source);
  if (data.type === 'qv:split-ping') {
    source?.postMessage({ type: 'qv:split-hello' }, { targetOrigin: origin });
  } else if (data.zanNotebook) {
    event.stopImmediatePropagation();
    if (side) runRelayed(data, window.BibleNotebook);
  } else if (data.type === 'qv:verse-open' || data.type === 'qv:chapter-open') {
    scheduleCompareRefresh();
    if (side && layout().link) (data.type === 'qv:verse-open' ? linkVerse : linkChapter)(side, data);
  } else if (data.type === 'qv:verse-select') {
    if (side && layout().link) shareVerse(side, namesIn(data));
  } else if (side) {
    followBridge(side, data);
  }
}

export function leadsReader(pane: Window): boolean {
  const side = sideOf(pane);
  return side !== undefined && layout().link && showsReader(OTHER_SIDE[side]);
}

/** Opens a Strong's number in the concordance beside this pane. False where there is none, or the panes aren't linked. */
export function openWordBeside(pane: Window, id: string): boolean {
  const side = sideOf(pane);
  if (!side || !layout().link || !showsConcordance(OTHER_SIDE[side])) return false;
  const beside = frameOf(OTHER_SIDE[side]).contentWindow;
  beside?.loadStrong?.(id);
  return Boolean(beside?.loadStrong);
}

/** Shows the Builder Tray in the builder beside this pane. False where there is none. */
export function openTrayBeside(pane: Window): boolean {
  const side = sideOf(pane);
  const builder = side && frameOf(OTHER_SIDE[side]).contentWindow?.BX_Rail;
  builder?.openTray();
  return builder !== undefined;
}

/** The pane whose reader goes along when a peer has opened a verse or a chapter in this one. */
export function paneToFollow(side: Side): Side | undefined {
  return [side, OTHER_SIDE[side]].find(showsReader);
}

/** Shows a verse in the pane beside this one, unless only this one has a reader. */
export function openVerseBeside(source: Window, verse: VerseNames): void {
  const side = sideOf(source);
  if (!side) return;
  const pane = paneToFollow(OTHER_SIDE[side]) ?? OTHER_SIDE[side];
  postToFrame(pane, { type: 'qv:navigate-verse', ...verse });
  if (layout().link) takePeersAlong(pane, namedBothWays(verse));
}

function followBridge(side: Side, { type, caps, side: rail, open }: Message): void {
  if (type === 'qv:split-pane-ready') {
    const { left, right }: Message = recordIn(caps);
    updatePane(side, { caps: { left: Boolean(left), right: Boolean(right) } });
  } else if (type === 'qv:split-pane-focus') {
    setActiveSide(side);
  } else if (type === 'qv:split-rail-state' && (rail === 'left' || rail === 'right')) {
    noteRailState(side, rail, open === true);
  }
}

function linkChapter(source: Side, message: Message): void {
  const book = asText(message.book).toUpperCase();
  const chapter = Number.parseInt(asText(message.chapter), 10);
  if (!book || !(chapter > 0)) return;
  postToFrame(OTHER_SIDE[source], { type: 'qv:navigate-chapter', book, chapter, source, step: message.step });
  // The chapter of a verse that has just been opened is no news, and what a peer has opened is none to the peers.
  if (
    message.fromPeer ||
    `${window.CostudySession?.getPlace()?.canonical}.`.startsWith(`${book}.${chapter}.`)
  )
    return;
  const shown = positionIn(source);
  const isShown = shown?.bid === book && shown.c === chapter;
  takePeersAlong(source, namesOf(isShown ? shown : { bid: book, c: chapter, v: null }));
}

function linkVerse(source: Side, message: Message): void {
  const verse = namesIn(message);
  postToFrame(OTHER_SIDE[source], { type: 'qv:navigate-verse', ...verse, source });
  takePeersAlong(source, namedBothWays(verse));
}

const namesIn = ({ ref, canonical }: Message) => ({ ref: asText(ref), canonical: asText(canonical) });

/** Shows the peers what the user has selected in a reader. */
function shareVerse(source: Side, verse: VerseNames): void {
  if (window.CostudySession?.getPlace()?.ref !== verse.ref) takePeersAlong(source, verse);
}

/** Tells the peers where the user reads. */
export function tellShown(): void {
  const side = paneToFollow(getActiveSide());
  const shown = side && layout().link && positionIn(side);
  if (shown) takePeersAlong(side, namesOf(shown));
}

/** Tells the peers of a place that the shell has opened in a pane, as Quick Jump does. */
export function tellOpened(side: Side): void {
  const { pathname, search, hash } = new URL(layout()[side], location.origin);
  if (!layout().link || !pathname.startsWith('/read') || !(search || hash)) return;
  takePeersAlong(side, namesOf(readAddress(hash, search)));
}

function takePeersAlong(source: Side, { ref, canonical }: VerseNames): void {
  const session = window.CostudySession;
  if (session?.broadcastVerseNav(source, canonical, ref)) session.setCurrentVerse(ref);
}
