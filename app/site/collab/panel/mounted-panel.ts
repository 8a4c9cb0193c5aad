import { messageOf } from '../../lib/basics/errors';
import { render } from '../../lib/page/page';
import { openDialog } from '../../lib/ui/overlays/dialog';
import { createDrawer } from '../../lib/ui/overlays/drawer';
import { toast } from '../../lib/ui/overlays/notice';
import type { QvCollab } from '../../shared/collab';
import { FRAME } from '../core/frame';
import { nameThose } from '../core/person';
import type {
  CollabAiResult,
  CollabMessage,
  CollabParticipant,
  CollabResource,
  CollabTrayItem,
  RowChange,
} from '../core/rows';
import { isLive, kindOf } from '../resources/kinds';
import { snapshotView } from '../resources/snapshot-view';
import { type PanelTab, panelView } from './panel-view';
import { addressOfPlace, type Place } from './places';
import { rosterOf } from './roster';
import { withRows } from './rows';

/** The panel of one session. It follows the session from the start, open or not, and goes with it. */
export interface MountedPanel {
  isOpen(): boolean;
  open(tab?: PanelTab): void;
  close(): void;
  /** Reads everything anew. */
  load(): void;
  remove(): void;
}

/** Rows of one kind, oldest first, and the tab that counts the new ones. */
interface Shelf<Row> {
  tab: 'discussion' | 'research';
  timeOf(row: Row): string;
  rows: Row[];
  /** What the first answer holds isn't new. */
  isLoaded: boolean;
  /** Whether a new one is to be counted. */
  counts?(row: Row): boolean;
}

/** How near to its end the feed follows what is said. */
const NEAR_END = 40;
const MOST_RESULTS = 20;

export function mountPanel(collab: QvCollab): MountedPanel {
  const shelf = <Row>(tab: Shelf<Row>['tab'], timeOf: Shelf<Row>['timeOf']): Shelf<Row> => ({
    tab,
    timeOf,
    rows: [],
    isLoaded: false,
  });
  const messages = shelf<CollabMessage>('discussion', (row) => row.created_at);
  const tray = shelf<CollabTrayItem>('research', (row) => row.added_at);
  // What is shared is listed and counted by itself.
  tray.counts = ({ kind }) => kind !== 'shared_resource';
  const results = shelf<CollabAiResult>('research', (row) => row.created_at);
  const resources = shelf<CollabResource>('research', (row) => row.shared_at);
  const unread = { discussion: 0, research: 0 };
  let tab: PanelTab = 'discussion';
  let participants: CollabParticipant[] = [];
  let isPosting = false;
  /** The document in the Mirror tab, where the user has chosen one. */
  let mirrored: CollabResource | undefined;

  const drawer = createDrawer({
    className: 'qv-collab-panel',
    label: 'Collaborative Study Panel',
    scrim: { className: 'qv-collab-panel-overlay' },
  });
  drawer.element.role = 'complementary';
  const find = <Found extends HTMLElement>(selector: string) => drawer.element.querySelector<Found>(selector);

  function draw(): void {
    const feed = find('.qv-collab-feed');
    const isAtEnd = !feed || feed.scrollHeight - feed.scrollTop - feed.clientHeight < NEAR_END;
    const present = collab.presenceList();
    const personOf = nameThose(present);
    const live = resources.rows.filter(isLive);
    render(
      panelView({
        title: collab.session()?.title || 'Study Session',
        tab,
        unread,
        select,
        close: drawer.close,
        discussion: { messages: messages.rows, authorOf: personOf, isPosting, post },
        research: {
          resources: resources.rows,
          tray: tray.rows.toReversed(),
          results: results.rows.toReversed(),
          personOf,
          open: openResource,
        },
        mirrored: live.find(({ id }) => id === mirrored?.id) ?? live[0],
        people: {
          members: rosterOf(participants, present, collab.participant()),
          ownId: window.CloudAccount?.getUser()?.id,
          follow,
        },
      }),
      drawer.element,
    );
    if (isAtEnd) scrollToEnd();
  }

  function scrollToEnd(): void {
    const feed = find('.qv-collab-feed');
    if (feed) feed.scrollTop = feed.scrollHeight;
  }

  function receive<Row extends { id: string }>(shelf: Shelf<Row>, found: Row[], areNew = true): void {
    const known = new Set(shelf.rows.map(({ id }) => id));
    const added = found.filter((row) => !known.has(row.id) && shelf.counts?.(row) !== false);
    shelf.rows = withRows(shelf.rows, found, shelf.timeOf);
    if (areNew && tab !== shelf.tab) unread[shelf.tab] += added.length;
    draw();
  }

  async function read<Row extends { id: string }>(shelf: Shelf<Row>, answer: Promise<Row[]>): Promise<void> {
    const found = await answer;
    receive(shelf, found, shelf.isLoaded);
    shelf.isLoaded = true;
  }

  function loadResearch(): void {
    void read(tray, collab.getTrayItems());
    void read(results, readResults(collab.session()?.id));
    void read(resources, collab.getSharedResources());
  }

  function load(): void {
    void read(messages, collab.getDiscussion());
    loadResearch();
    void collab.getParticipants().then((found) => {
      participants = found;
      draw();
    });
  }

  function show(next: PanelTab): void {
    tab = next;
    if (next === 'discussion' || next === 'research') unread[next] = 0;
    draw();
  }

  function select(next: PanelTab): void {
    show(next);
    if (next === 'research') loadResearch();
  }

  async function post(): Promise<void> {
    const field = find<HTMLTextAreaElement>('.qv-collab-composer textarea');
    const written = field?.value ?? '';
    if (!field || !written.trim() || isPosting) return;
    isPosting = true;
    draw();
    try {
      const type = find<HTMLSelectElement>('.qv-collab-composer select')?.value;
      const message = await collab.postMessage({ type, body: written.trim() });
      // The writer may have gone on meanwhile.
      if (field.value.startsWith(written)) field.value = field.value.slice(written.length);
      isPosting = false;
      receive(messages, [message]);
      scrollToEnd();
    } catch (error) {
      isPosting = false;
      draw();
      toast(`Not posted: ${messageOf(error, 'please try again.')}`);
    }
  }

  function openResource(resource: CollabResource): void {
    if (isLive(resource)) {
      mirrored = resource;
      show('mirror');
      return;
    }
    const { name } = nameThose(collab.presenceList())(resource.owner_id);
    openDialog({
      ...FRAME,
      boxClass: 'qv-collab-modal',
      title: resource.title || 'Untitled',
      subtitle: `${kindOf(resource).label} · shared by ${name} · read-only`,
      body: snapshotView(resource),
    });
  }

  function follow(place: Place): void {
    const address = addressOfPlace(place, location.pathname);
    if (address) location.assign(address);
  }

  const onInsert =
    <Row extends { id: string }>(shelf: Shelf<Row>, belongs: (row: Row) => boolean) =>
    (change: RowChange<Row>) => {
      if (change.eventType === 'INSERT' && belongs(change.new)) receive(shelf, [change.new]);
    };
  const unfollow = [
    collab.onPresence(draw),
    collab.onParticipants((found) => {
      participants = found;
      draw();
    }),
    collab.onMessage(onInsert(messages, ({ thread_parent_id }) => !thread_parent_id)),
    collab.onTrayUpdate(onInsert(tray, () => true)),
    collab.onAIResult((result) => receive(results, [result])),
    collab.onResourceShared((resource) => receive(resources, [resource])),
  ];

  draw();
  load();
  return {
    isOpen: drawer.isOpen,
    open(wanted = tab) {
      drawer.open();
      show(wanted);
      load();
    },
    close: drawer.close,
    load,
    remove() {
      for (const stop of unfollow) stop();
      drawer.close();
      drawer.element.closest('dialog')?.remove();
    },
  };
}

async function readResults(sessionId: string | undefined): Promise<CollabAiResult[]> {
  const client = window.CloudAccount?.getSupabaseClient();
  if (!client || !sessionId) return [];
  const { data } = await client
    .from('gw_collab_ai_results')
    .select()
    .eq('session_id', sessionId)
    .eq('shared_to_session', true)
    .order('created_at', { ascending: false })
    .limit(MOST_RESULTS);
  return data ?? [];
}
