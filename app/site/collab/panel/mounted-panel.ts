import { waitAtMost } from '../../lib/basics/timing';
import { followInReader, openAddress } from '../../lib/links/open';
import { loadScript } from '../../lib/page/load-script';
import { render } from '../../lib/page/page';
import type { OpenDialog } from '../../lib/ui/overlays/dialog';
import { createDrawer } from '../../lib/ui/overlays/drawer';
import type { QvCollab } from '../../shared/collab';
import { createDrafts } from '../core/drafts';
import { isLive, liveDocumentsIn } from '../core/kinds';
import { addressOfPlace, type Place } from '../core/places';
import type {
  CollabAiResult,
  CollabMessage,
  CollabParticipant,
  CollabResource,
  CollabTrayItem,
} from '../core/rows';
import { asSharedNow, tellTakenBack } from '../resources/taken-back';
import { partsOfView, viewResource } from '../resources/viewer';
import { createFeed } from './feed';
import { createMirror } from './mirror';
import { type PanelTab, panelView } from './panel-view';
import { createPosting } from './posting';
import { readResults } from './results';
import { rosterOf } from './roster';
import { createShelf } from './shelf';
import { type CountedTab, createUnread } from './unread';
import { createFullPage, createSplitScreen, type WholeWindow } from './whole-window';

/** The panel of one session. It follows the session from the start, open or not, and goes with it. */
export interface MountedPanel {
  isOpen(): boolean;
  open(tab?: PanelTab): void;
  close(): void;
  /** Show the live document of the Mirror tab over the whole window, or beside a tool. */
  openFullPage(): void;
  closeFullPage(): void;
  openSplitScreen(): void;
  closeSplitScreen(): void;
  remove(): void;
}

const ANSWERS_WITHIN_MS = 3000;
/** Where the composer's text stands among the drafts, and that of the full page. */
const DISCUSSION = 'discussion';
const QUICK = 'quick';

export function mountPanel(collab: QvCollab): MountedPanel {
  // What the user did is no news to them.
  const isOthers = (userId: string) => userId !== collab.participant()?.user_id;
  const unread = createUnread(collab);
  const messages = createShelf<CollabMessage>({
    timeOf: (row) => row.created_at,
    counts: ({ author_id }) => isOthers(author_id),
    since: unread.since.discussion,
  });
  const tray = createShelf<CollabTrayItem>({
    timeOf: (row) => row.added_at,
    // What is shared is listed, and counted, by itself.
    counts: ({ kind, added_by }) => kind !== 'shared_resource' && isOthers(added_by),
    since: unread.since.research,
  });
  const results = createShelf<CollabAiResult>({
    timeOf: (row) => row.created_at,
    counts: ({ requested_by }) => isOthers(requested_by),
    since: unread.since.research,
  });
  const resources = createShelf<CollabResource>({
    timeOf: (row) => row.shared_at,
    counts: ({ owner_id }) => isOthers(owner_id),
    since: unread.since.research,
  });
  const shelves = { discussion: [messages], research: [tray, results, resources] };
  let participants: CollabParticipant[] = [];
  let tab: PanelTab = 'discussion';
  let isCut = false;
  /** An answer may come when the session has gone, and another is on. */
  let isRemoved = false;
  const drafts = createDrafts(collab.session()?.id);
  const posting = createPosting(collab, () => {
    keepDraft();
    draw();
  });
  let resourcesLoad: Promise<number> | undefined;
  /** The document that the user has chosen for the Mirror tab. */
  let mirrored: CollabResource | undefined;
  const mirror = createMirror(() => draw());
  const keepQuick = ({ value }: Pick<HTMLInputElement, 'value'>) => keep(QUICK, value);
  const quickPosting = createPosting(collab, keepQuick);
  const postings = [posting, quickPosting];
  const fullPage = createFullPage(collab, () => isCut, quickPosting, {
    show: (field) => void drafts.show(QUICK, field),
    keep: keepQuick,
  });
  const splitScreen = createSplitScreen(collab, () => isCut);

  const drawer = createDrawer({
    className: 'qv-collab-panel',
    label: 'Collaborative Study Panel',
    scrim: { className: 'qv-collab-panel-overlay' },
  });
  drawer.element.role = 'complementary';
  drawer.element.addEventListener('click', (event) => followInReader(event, drawer.close));
  const find = <Found extends HTMLElement>(selector: string) => drawer.element.querySelector<Found>(selector);

  function liveDocuments() {
    const live = liveDocumentsIn(resources.rows());
    const isChosen = ({ resource_id: id, owner_id: owner }: CollabResource) =>
      id === mirrored?.resource_id && owner === mirrored.owner_id;
    const chosen = live.find(isChosen) ?? live[0];
    return { live, chosen };
  }

  async function openWhole(window: WholeWindow): Promise<void> {
    // Right after the page has opened, what is shared is still on its way.
    if (!liveDocuments().chosen) await waitAtMost(ANSWERS_WITHIN_MS, resourcesLoad);
    if (isRemoved) return;
    const { chosen } = liveDocuments();
    if (chosen) window.open(chosen);
    // It says how a document comes in.
    else open('mirror');
  }

  const feed = createFeed(() => find('.qv-collab-feed'), draw);

  function draw(): void {
    if (!isRemoved) feed.drawWith(messages.rows(), drawWith);
  }

  function drawWith(shownMessages: CollabMessage[]): void {
    const present = collab.presenceList();
    const { live, chosen } = liveDocuments();
    const view = panelView({
      title: collab.session()?.title || 'Study Session',
      isCut,
      tab,
      unread: unread.counts,
      select,
      close: drawer.close,
      discussion: {
        session: collab.session(),
        messages: shownMessages,
        authorOf: collab.personOf,
        isPosting: posting.isPosting(),
        keepDraft,
        post,
      },
      research: {
        resources: resources.rows(),
        tray: tray.rows().toReversed(),
        results: results.rows().toReversed(),
        personOf: collab.personOf,
        open: openResource,
        leave: drawer.close,
        bring,
      },
      mirror: {
        documents: live,
        chosen,
        element: mirror.elementFor(chosen),
        ownerOf: ({ owner_id }) => collab.personOf(owner_id).name,
        isOwnerThere: present.some(({ userId }) => userId === chosen?.owner_id),
        openFullPage: () => void openWhole(fullPage),
        bring,
        choose(document) {
          mirrored = document;
          draw();
        },
      },
      people: {
        members: rosterOf(participants, present, collab.participant()),
        ownId: window.CloudAccount?.getUser()?.id,
        follow,
      },
    });
    render(view, drawer.element);
  }

  /** Shows what has come. Whoever looks at its tab has seen it. */
  function tell(where: CountedTab, added: number): void {
    if (isRemoved) return;
    const isSeen = tab === where && drawer.isOpen();
    unread.add(where, isSeen ? 0 : added, Math.max(...shelves[where].map(({ latest }) => latest())));
    draw();
  }

  function tellParticipants(found: CollabParticipant[]): void {
    participants = found;
    draw();
  }

  /** What is pinned, and what this page needs to call events by their names here. */
  async function loadPins(): Promise<CollabTrayItem[]> {
    const pins = await collab.getTrayItems();
    const hasEvent = pins.some(({ kind }) => kind === 'event');
    if (hasEvent && !window.TIMELINE_EVENTS) await loadScript('/bible/timeline-events.js');
    return pins;
  }

  function loadResearch(): void {
    resourcesLoad = resources.load(collab.getSharedResources());
    const loads = [tray.load(loadPins()), results.load(readResults(collab.session()?.id)), resourcesLoad];
    for (const added of loads) void added.then((count) => tell('research', count));
  }

  function load(): void {
    void messages.load(collab.getDiscussion()).then((count) => tell('discussion', count));
    loadResearch();
    void collab.getParticipants().then(tellParticipants);
  }

  function show(next: PanelTab): void {
    tab = next;
    if (next === 'discussion' || next === 'research') unread.clear(next);
    draw();
  }

  function select(next: PanelTab): void {
    show(next);
    if (next === 'research') loadResearch();
  }

  const composer = () => find<HTMLTextAreaElement>('.qv-collab-composer textarea');

  /** After the session, nothing that is still on its way may put back what the user has let go. */
  function keep(place: string, text: string): void {
    if (!isRemoved) drafts.keep(place, text);
  }

  const keepDraft = () => keep(DISCUSSION, composer()?.value ?? '');

  async function post(): Promise<void> {
    const field = composer();
    field?.focus();
    const row =
      field && (await posting.post(field, find<HTMLSelectElement>('.qv-collab-composer select')?.value));
    if (row) messages.add(row);
    draw();
    feed.scrollToEnd();
  }

  let isCatchingUp = false;
  /** The connection is back: what it has kept from leaving goes by itself, once, however many signs of that there are. */
  async function catchUp(): Promise<void> {
    if (isCatchingUp) return;
    isCatchingUp = true;
    await postWaiting().finally(() => {
      isCatchingUp = false;
    });
  }

  async function postWaiting(): Promise<void> {
    await Promise.all(postings.map(({ settled }) => settled()));
    // Perhaps only the answer was lost.
    const known = new Set(messages.rows().map(({ id }) => id));
    const said = await collab.getDiscussion();
    // Where nothing could be read, it may be there all the same.
    if (isRemoved || (said.length === 0 && known.size > 0)) return;
    const isNew = ({ id }: CollabMessage) => !known.has(id);
    for (const { hear } of postings) said.filter(isNew).forEach(hear);
    for (const row of await Promise.all(postings.map(({ postAgain }) => postAgain())))
      if (row) messages.add(row);
    draw();
  }

  function openResource(resource: CollabResource): void {
    if (isLive(resource)) {
      mirrored = resource;
      show('mirror');
    } else void view(resource);
  }

  /** What is to open once it is certain that it is still shared. */
  let wanted: CollabResource | undefined;
  /** What was opened last. */
  let viewed: { resource: CollabResource; dialog: OpenDialog } | undefined;
  async function view(resource: CollabResource): Promise<void> {
    wanted = resource;
    const present = await asSharedNow(resource);
    if (isRemoved || wanted !== resource) return;
    wanted = undefined;
    const { id, owner_id, title } = resource;
    const ownerName = collab.personOf(owner_id).name;
    if (present) {
      const dialog = viewResource(present, { ownerName, isOwn: !isOthers(owner_id), leave: drawer.close });
      viewed = { resource: present, dialog };
    } else {
      takeAway(resources, id);
      tellTakenBack(title, ownerName);
    }
  }

  /** It is new, or its owner has changed it: nobody reads on in what it said before. */
  function showResource(resource: CollabResource): void {
    tell('research', resources.add(resource));
    if (viewed?.resource.id === resource.id) viewed.dialog.update(partsOfView(resource));
  }

  /** Its owner has taken it back: nobody reads on in it. */
  function closeView(id: string | undefined): void {
    if (!viewed?.dialog.element.open || viewed.resource.id !== id) return;
    viewed.dialog.close();
    tellTakenBack(viewed.resource.title, collab.personOf(viewed.resource.owner_id).name);
  }

  /** Nobody would hear any more that its owner takes it back. */
  function endView(): void {
    wanted = undefined;
    viewed?.dialog.close();
  }

  function takeAway(shelf: Pick<typeof resources, 'remove'>, id: string | undefined): void {
    shelf.remove(id);
    draw();
  }

  const bring = () => window.QvCollabBringStudy?.show();

  function open(wanted = tab): void {
    drawer.open();
    show(wanted);
    feed.scrollToEnd();
    load();
  }

  function follow(place: Place): void {
    const address = addressOfPlace(place, location.pathname);
    if (!address) return;
    // The place may be on this page, under the panel.
    drawer.close();
    openAddress(address);
  }

  const unfollow = [
    ...(['connected', 'disconnected'] as const).map((event) =>
      collab.on(event, () => {
        const wasCut = isCut;
        isCut = event === 'disconnected';
        draw();
        for (const whole of [fullPage, splitScreen]) whole.draw();
        if (wasCut && !isCut) void catchUp();
      }),
    ),
    collab.on('in_reach', () => {
      if (postings.some(({ isWaiting }) => isWaiting())) void catchUp();
    }),
    collab.on('session_ended', endView),
    collab.onPresence(draw),
    collab.onParticipants(tellParticipants),
    collab.onMessage(({ eventType, new: row }) => {
      if (eventType !== 'INSERT' || row.thread_parent_id) return;
      for (const { hear } of postings) hear(row);
      tell('discussion', messages.add(row));
    }),
    collab.onTrayUpdate(({ eventType, new: row, old }) => {
      if (eventType === 'DELETE') takeAway(tray, old.id);
      else tell('research', tray.add(row));
    }),
    collab.onAIResult((row) => tell('research', results.add(row))),
    collab.on('db:shared_resources', ({ eventType, new: row, old }) => {
      if (eventType !== 'DELETE') return showResource(row);
      takeAway(resources, old.id);
      closeView(old.id);
    }),
  ];

  draw();
  const field = composer();
  if (field) void drafts.show(DISCUSSION, field);
  load();
  return {
    isOpen: drawer.isOpen,
    open,
    close: drawer.close,
    openFullPage: () => void openWhole(fullPage),
    closeFullPage: fullPage.close,
    openSplitScreen: () => void openWhole(splitScreen),
    closeSplitScreen: splitScreen.close,
    remove() {
      isRemoved = true;
      for (const stop of unfollow) stop();
      endView();
      mirror.remove();
      for (const whole of [fullPage, splitScreen]) whole.close();
      drawer.close();
      drawer.element.closest('dialog')?.remove();
    },
  };
}
