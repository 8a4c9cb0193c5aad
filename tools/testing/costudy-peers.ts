import { vi } from 'vitest';
import * as YAwareness from 'y-protocols/awareness';
import * as Y from 'yjs';
import { createEmitter } from '../../app/site/lib/basics/listeners';
import { endsOf } from '../../app/site/lib/writing/caret';
import { type Command, replaced } from '../../app/site/lib/writing/written';
import { createDesk, publicFace } from '../../app/site/split/documents/engine';
import { persistNow } from '../../app/site/split/documents/keeping';
import type { LibraryListener } from '../../app/site/split/documents/library';
import type { DocsStatus } from '../../app/site/split/documents/types';
import type { CostudyBusMessage, SessionEvents } from '../../app/site/split/session/types';

/** As much of a text field as the documents use. */
export class Field extends EventTarget {
  value = '';
  selectionStart = 0;
  selectionEnd = 0;
  selectionDirection = null;
  hasFocus = false;

  matches = (() => this.hasFocus) as unknown as Element['matches'];

  setSelectionRange(start: number | null, end: number | null): void {
    this.selectionStart = start ?? 0;
    this.selectionEnd = end ?? 0;
  }

  /** In the place of what is selected, or at a place of its own. */
  type(text: string, at?: number): void {
    if (at !== undefined) this.setSelectionRange(at, at);
    this.dispatchEvent(new Event('beforeinput'));
    const [start, end] = [this.selectionStart, this.selectionEnd];
    this.value = this.value.slice(0, start) + text + this.value.slice(end);
    this.setSelectionRange(start + text.length, start + text.length);
    this.dispatchEvent(new Event('input'));
  }

  /** What a key means there, or the words that it types. */
  run(command: Command, otherwise = ''): void {
    const [anchor, focus] = [this.selectionStart, this.selectionEnd];
    const written = { text: this.value, caret: { anchor, focus } };
    const made = command(written) ?? replaced(this.value, [anchor, focus], otherwise);
    this.dispatchEvent(new Event('beforeinput'));
    this.value = made.text;
    this.setSelectionRange(...endsOf(made.caret));
    this.dispatchEvent(new Event('input'));
  }

  /** Presses a letter with Ctrl, which only a field in use hears. */
  press(key: string): void {
    this.hasFocus = true;
    this.dispatchEvent(Object.assign(new Event('keydown'), { key, ctrlKey: true }));
  }
}

export type Peer = ReturnType<ReturnType<typeof createRoom>['addPeer']>;

/** Peers without a browser, on which the real documents run. A message waits on its way until it is delivered. */
export function createRoom() {
  const lines: { code: string | null; isConnected: boolean; waiting: CostudyBusMessage[]; hear(): void }[] =
    [];
  const sent: CostudyBusMessage[] = [];
  /** Who has ever been there. */
  const names: string[] = [];
  const identityOf = (name: string) => ({ userId: name, key: name, name, color: '#123456' });

  /** `device` is one on which the peer has another window. */
  function addPeer(
    name: string,
    { hasLibrary = true, device }: { hasLibrary?: boolean; device?: { stored: Map<string, string> } } = {},
  ) {
    const stored = device?.stored ?? new Map<string, string>();
    const line: (typeof lines)[number] = {
      code: null,
      isConnected: false,
      waiting: [],
      hear() {
        const message = line.waiting.shift();
        if (message) peer.page.events.emit('bus', message);
      },
    };
    lines.push(line);
    if (!names.includes(name)) names.push(name);

    function broadcastBus(event: string, data = {}): boolean {
      if (!line.isConnected) return false;
      const said = { event, data, fromUserId: name, fromKey: name, isVouchedFor: true };
      const message = JSON.parse(JSON.stringify(said));
      sent.push(message);
      for (const other of lines)
        if (other !== line && other.isConnected && other.code === line.code) other.waiting.push(message);
      return true;
    }

    function openPage() {
      const events = createEmitter<SessionEvents & { bus: CostudyBusMessage }>();
      const waitingForLibrary: LibraryListener[] = [];
      const desk = createDesk({
        session: () => ({
          on: events.on,
          onBus: (listener) => events.on('bus', listener),
          broadcastBus,
          isActive: () => line.code !== null,
          getCode: () => line.code,
          getIdentity: () => identityOf(name),
          participants: () => names.map((one) => ({ ...identityOf(one), currentVerse: '' })),
        }),
        storage: {
          read: (code) => JSON.parse(stored.get(code) ?? 'null'),
          codes: () => [...stored.keys()],
          write: (code, entry) => Boolean(stored.set(code, JSON.stringify(entry))),
        },
        loadLibrary: (listener) =>
          hasLibrary ? listener.onReady({ Y, YAwareness }) : waitingForLibrary.push(listener),
      });
      const page = {
        desk,
        events,
        waitingForLibrary,
        docs: publicFace(desk),
        body: new Field(),
        title: new Field(),
        statuses: [] as DocsStatus[],
      };
      page.docs.on('status', (status) => page.statuses.push(status));
      page.docs.bindTextarea(page.body);
      page.docs.bindTitleInput(page.title);
      page.docs.init();
      return page;
    }

    const peer = {
      page: openPage(),
      stored,
      line,
      /** Says whatever a strange page may say. */
      send: broadcastBus,
      /** Connects the peer to the session, also after an outage. */
      join(code = 'ABC234'): void {
        line.code = code;
        peer.page.events.emit('status', { state: 'connecting', code });
        line.isConnected = true;
        peer.page.events.emit('status', { state: 'connected', code });
      },
      loseChannel(): void {
        Object.assign(line, { isConnected: false, waiting: [] });
      },
      leave(): void {
        peer.loseChannel();
        line.code = null;
        peer.page.events.emit('status', { state: 'left', code: null });
      },
      reload(): void {
        persistNow(peer.page.desk);
        peer.loseChannel();
        line.code = null;
        // Nothing more of the old page is heard or written.
        Object.assign(peer.page.desk, { isLive: false, storage: { read: () => null, write: () => true } });
        peer.page = openPage();
      },
      getLibrary(): void {
        for (const listener of peer.page.waitingForLibrary) listener.onReady({ Y, YAwareness });
      },
    };
    return peer;
  }

  /** Adds a peer who is in the session, and has heard what there is. */
  function addJoined(...who: Parameters<typeof addPeer>) {
    const peer = addPeer(...who);
    peer.join();
    settle();
    return peer;
  }

  function deliver(): void {
    while (lines.some(({ waiting }) => waiting.length > 0)) for (const line of lines) line.hear();
  }

  /** Lets time pass until every pause is over, and nobody has more to say. */
  function settle(): void {
    deliver();
    // Who is asked answers, and whoever hears that has an answer, too.
    for (let turn = 0; turn < 3; turn++) {
      vi.advanceTimersByTime(1000);
      deliver();
    }
  }

  return { addPeer, addJoined, sent, deliver, settle };
}
