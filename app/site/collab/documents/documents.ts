import { asText, asTime } from '../../lib/basics/values';
import type { TextEdit } from '../../lib/live/text-edit';
import { randomTail } from '../../lib/store/record-id';
import { recordIn } from '../../lib/store/storage';
import type { QvCollab } from '../../shared/collab';
import type { ToolEvent } from '../core/events';
import { isLive } from '../core/kinds';
import { GREY, type Person } from '../core/person';
import { colorFrom, nameFrom } from '../core/presence';
import type { CollabResource } from '../core/rows';
import type { SectionSnapshot } from '../resources/snapshots';
import { createKeeping } from './keeping';
import { createLiveText, type LiveText } from './live-text';

/** While somebody types, their words leave as often as that. */
const SEND_MS = 1500;

export interface LiveDocument
  extends Omit<LiveText, 'listen' | 'apply' | 'since' | 'lacks' | 'known' | 'dispose'> {
  id: string;
  title: string;
  ownerId: string;
  /** Whether this device knows the text from before, so that what differs in the owner's own copy is news. */
  wasKept: boolean;
  /** Whether somebody else has told how the text stands. */
  wasTold(): boolean;
  /** Tells the others in which section the user is writing. */
  focus(sectionId: string): void;
  /** Who else is writing, by the sections' ids. */
  writers(): Map<string, Person>;
}

/** Hears of a changed section, by somebody else's hand where there are `edits`; without an id, of more than a text. */
export type DocumentsListener = (document: LiveDocument, sectionId?: string, edits?: TextEdit[]) => void;

export type Documents = ReturnType<typeof createDocuments>;

/** The documents of a session in which all write. */
export function createDocuments(collab: QvCollab, Y: typeof import('yjs')) {
  /** Several pages of one user write too, so they are told apart. */
  const page = randomTail(8);
  const held = new Map<
    string,
    { document: LiveDocument; hear(data: Record<string, unknown>): void; greet(): void; end(): void }
  >();
  const listeners = new Set<DocumentsListener>();
  const keeping = createKeeping(collab.session()?.id ?? '');

  function tell(...news: Parameters<DocumentsListener>): void {
    for (const listener of [...listeners]) listener(...news);
  }

  function open({ id: row, resource_id: id, title, owner_id, snapshot }: CollabResource): void {
    const live = createLiveText(Y, { id: row, sections: sectionsIn(snapshot) });
    const kept = keeping.read(id);
    const wasKept = kept !== undefined && live.apply(kept);
    const writers = new Map<string, { sectionId: string; person: Person }>();
    const changed = new Set<string>();
    let sent = live.known();
    let focused = '';
    let sending: ReturnType<typeof setTimeout> | undefined;
    let wasTold = false;

    const document: LiveDocument = {
      id,
      title,
      ownerId: owner_id,
      wasKept,
      wasTold: () => wasTold,
      heads: live.heads,
      setHeads: live.setHeads,
      notes: live.notes,
      holds: live.holds,
      plain: live.plain,
      writeNotes: live.writeNotes,
      writePlain: live.writePlain,
      focus(sectionId) {
        if (sectionId === focused) return;
        focused = sectionId;
        send();
      },
      writers: () => new Map([...writers.values()].map(({ sectionId, person }) => [sectionId, person])),
    };

    live.listen({
      onWritten() {
        sending ??= setTimeout(send, SEND_MS);
        keeping.keepSoon(id, live.since);
      },
      onChange(sectionId, edits) {
        if (edits) keeping.keepSoon(id, live.since);
        else changed.add(sectionId);
        tell(document, sectionId, edits);
      },
      onHeads: () => tell(document),
    });

    function send(): void {
      clearTimeout(sending);
      sending = undefined;
      const { display_name: name, color = GREY } = collab.participant() ?? {};
      collab.broadcast('builder_draft_update', {
        docId: id,
        page,
        sections: live
          .heads()
          .filter((head) => changed.has(head.id))
          .map((head) => ({ ...head, notes: live.notes(head.id) })),
        update: live.since(sent),
        sectionPresence: focused ? { [focused]: { name, color } } : {},
      });
      changed.clear();
      sent = live.known();
    }

    /** Tells how far the text is known here, so that others send the rest, and ask for what they lack. */
    function ask(): void {
      collab.broadcast('mirror_content_request', { docId: id, page, known: live.known() });
    }

    function answer(known: string): void {
      collab.broadcast('builder_draft_update', { docId: id, page, sections: [], update: live.since(known) });
      if (live.lacks(known)) ask();
    }

    function takeUpdate({ update, sectionPresence, page: sender }: Record<string, unknown>): void {
      const [written] = Object.entries(recordIn(sectionPresence));
      if (sectionPresence) writers.delete(asText(sender));
      if (written) {
        const { name, color } = recordIn(written[1]);
        const person = { name: nameFrom(name), color: colorFrom(color) };
        writers.set(asText(sender), { sectionId: written[0], person });
      }
      // A text without its history can't be joined with what others have written since.
      if (typeof update !== 'string') return;
      wasTold = true;
      if (!live.apply(update)) ask();
      if (sectionPresence) tell(document);
    }

    held.set(id, {
      document,
      hear(data) {
        if (typeof data.known === 'string') answer(data.known);
        else takeUpdate(data);
      },
      greet: ask,
      end() {
        clearTimeout(sending);
        live.dispose();
      },
    });
    ask();
    tell(document);
  }

  function hear({ type, data }: ToolEvent): void {
    if (data.page === page) return;
    if (type === 'builder_draft_update' || type === 'mirror_content_request')
      held.get(asText(data.docId))?.hear(data);
  }

  /** Of a document that was shared more than once, the first row is where all begin. */
  function openAll(rows: CollabResource[]): void {
    const live = rows.filter(isLive).sort((one, other) => asTime(one.shared_at) - asTime(other.shared_at));
    for (const row of live) if (!held.has(row.resource_id)) open(row);
  }

  const endings = [
    collab.on('broadcast', hear),
    collab.on('connected', () => {
      for (const { greet } of held.values()) greet();
    }),
    collab.onResourceShared((row) => openAll([row])),
    () => keeping.end(),
  ];
  void collab.getSharedResources().then(openAll);

  return {
    all: () => [...held.values()].map(({ document }) => document),
    find: (id: string) => held.get(id)?.document,
    onChange(listener: DocumentsListener): () => void {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    end(): void {
      for (const end of endings) end();
      for (const { end } of held.values()) end();
      held.clear();
    },
  };
}

function sectionsIn(snapshot: Record<string, unknown>): SectionSnapshot[] {
  const { sections } = snapshot;
  return Array.isArray(sections) ? (sections as SectionSnapshot[]).filter((section) => section?.id) : [];
}
