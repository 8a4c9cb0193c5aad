/*
 * Joins the atlas to the session: places, events and maps can be pinned, and the map that is open
 * is announced to the others. Announcements from others become messages, with a way to follow
 * where this page knows the map or feature. Following loads a map through the same loadTool whose
 * calls are announced, so a flag shared within joinAtlas keeps a followed map from being announced
 * again.
 */
import { asText } from '../../lib/basics/values';
import { thingOf } from '../../lib/links/thing';
import { phrase } from '../../lib/page/translate';
import { recordIn } from '../../lib/store/storage';
import { toast } from '../../lib/ui/overlays/notice';
import type { QvCollab } from '../../shared/collab';
import { afterCallsOf } from '../core/hook';
import { addPinButtons, pinAndTell, tellOfOthers } from '../core/pin-buttons';
import { eventOf, pinEvent } from '../core/pin-event';
import { textIn } from '../core/text-in';

const SOURCE = 'Atlas';

/**
 * Each part brings its own punctuation only if it is filled. The name 'Jericho' with the note
 * 'Walled city' and the coordinates '31.9, 35.4' gives 'Jericho — Walled city [31.9, 35.4]', with
 * the passages on a line below.
 */
export function pinPlace(
  name: string,
  note = '',
  coordinates = '',
  passages = '',
  visit?: unknown,
): Promise<boolean> {
  const about = `${name}${note && ` — ${note}`}${coordinates && ` [${coordinates}]`}`;
  const text = [about, passages].filter(Boolean).join('\n');
  // A visit is added only if there is one, so the pin's meta has no empty key for it.
  const meta = { tool: window._atlasToolId, ...(visit ? { visit } : {}) };
  return pinAndTell(
    { kind: 'place', ref: name, text, source: SOURCE, meta },
    phrase`${name} pinned to session`,
  );
}

function pinMap(id: string, label = id): Promise<boolean> {
  return pinAndTell(
    { kind: 'atlas_tool', ref: id, label, text: `Atlas map: ${label}`, source: SOURCE },
    phrase`Map "${label}" pinned to session`,
  );
}

/** Pins the map set on screen. */
export async function pinCurrentTool(): Promise<void> {
  const id = window._atlasToolId;
  // A map that isn't in TOOLS is pinned with its id as the label. With no map loaded, the notice
  // appears only to somebody in a session.
  if (id) await pinMap(id, window.TOOLS?.find((map) => map.id === id)?.label);
  else if (window.QvCollab?.session()) toast('No map loaded to pin');
}

/**
 * Only the names in FEATURES can be followed by the others; another name is still shown in their
 * message. The data must have the keys which that feature's follow reads, such as tool or passage.
 */
export function broadcastFeature(name: string, data: object = {}): void {
  window.QvCollab?.broadcast('atlas_feature', { name, data });
}

/** What the atlas can do for somebody who follows, by the features' names. */
const FEATURES = new Map<string, { label: string; follow(data: Record<string, unknown>): unknown }>([
  ['playback', { label: 'Playback', follow: ({ tool }) => window.AtlasPlayback?.start(asText(tool)) }],
  ['study', { label: 'Study Mode', follow: () => window.AtlasStudyMode?.open() }],
  [
    'where',
    { label: 'Reverse Search', follow: ({ passage }) => window.AtlasReverseSearch?.run(asText(passage)) },
  ],
  ['measure', { label: 'Measure', follow: () => window.AtlasMeasure?.start() }],
]);

/** Brings the session into the atlas. Answers with what ends that. */
export function joinAtlas(collab: QvCollab): () => void {
  let isFollowing = false;
  const stopAnnouncing = afterCallsOf(window, 'loadTool', (id) => {
    if (!isFollowing) collab.broadcast('atlas_tool', { id });
  });
  const removeButtons = addPinButtons([
    {
      // A popup's buttons stand in a row, but for those that have none.
      into: '#map :is(.popup-actions, .leaflet-popup-content:not(:has(.popup-actions)))',
      className: 'atlas-collab-pin',
      look: 'hub-btn-small',
      title: 'Pin this place to collaboration session',
      press(host) {
        const popup = host.closest('.leaflet-popup-content');
        const menu = popup?.querySelector<HTMLElement>('.atlas-qv-btn');
        const { type, resource, passages, text } = thingOf(menu && window.atlasResourceFromEl?.(menu));
        // An event is pinned as an event if eventOf knows its id. Otherwise it goes on as a place,
        // like the rest.
        const event = type === 'event' && eventOf(resource.id);
        if (event) return pinEvent(event);
        // The headings of several stops may name the same town.
        const name = asText(resource.id) || textIn(popup, '.popup-title, .city-name') || 'Unknown place';
        const about = text || textIn(popup, '.popup-note');
        return pinPlace(name, about, '', passages, resource.meta?.visit);
      },
    },
    {
      into: '#toolList > .tool-btn',
      isBeside: true,
      className: 'atlas-tool-pin',
      title: 'Share map with session',
      press: (button) => pinMap(button.dataset.id ?? '', textIn(button, '.tname')),
    },
  ]);
  const stopTelling = tellOfOthers(collab, {
    atlas_tool({ id }, sender) {
      const told = asText(id);
      // Links call some maps by other names.
      const named = window.AtlasGeo?.canonicalToolId(told) ?? told;
      const map = window.TOOLS?.find((one) => one.id === named);
      function follow(): void {
        // The flag is up only during the call itself, so it holds back the announcement only if
        // that comes before loadTool returns. Without it, each follower would announce the map
        // anew, and pages that follow each other would keep answering.
        isFollowing = true;
        window.loadTool?.(named);
        isFollowing = false;
      }
      // For an unknown map the message shows the id as told, and follow is undefined, so there is
      // nothing to load.
      return { message: phrase`${sender} is viewing map: ${map?.label ?? told}`, follow: map && follow };
    },
    atlas_feature({ name, data }, sender) {
      const feature = FEATURES.get(asText(name));
      return {
        message: `${sender} — ${feature?.label ?? (asText(name) || 'Atlas feature')}`,
        follow: feature && (() => feature.follow(recordIn(data))),
      };
    },
  });
  return () => {
    stopAnnouncing();
    removeButtons();
    stopTelling();
  };
}
