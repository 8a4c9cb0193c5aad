/*
 * Puts one common face on the stores of many tools, so that the same steps can be run on any of
 * them. Each opener opens a tool's real store and wraps it: `read` turns its state into a map of
 * records by id, and the other methods build a changed state with the tool's own functions and
 * write it. The wrappers keep no copy of the records but read the store again for every change, so
 * a change builds on the last one written. `openWorks` picks the openers by name and runs them.
 */
import { readDoc } from '../../app/site/builder/core/normalise';
import { openDocs } from '../../app/site/builder/core/store/docs';
import { libraryStore, visibleItems, withItem, withoutMarks } from '../../app/site/highlights/core/items';
import {
  type GoalFields,
  goalsStore,
  newGoal,
  stamped as stampedGoal,
  withFields as withGoal,
} from '../../app/site/journey/core/goals';
import {
  type Message,
  messagesStore,
  newMessage,
  stamped,
  withFields,
} from '../../app/site/journey/core/messages';
import { replacing } from '../../app/site/journey/core/open-store';
import { migratePayload, planFrom } from '../../app/site/journey/core/plans/normalize';
import { planOperations } from '../../app/site/journey/core/plans/operations';
import { plansStore } from '../../app/site/journey/core/plans/store';
import { changeTime } from '../../app/site/lib/store/latest';
import { createStore, type SyncedStore } from '../../app/site/lib/store/synced-store';
import {
  collectionsOf,
  collectionsStore,
  withFilings,
} from '../../app/site/my-library/data/collections-form';
import type { Collection } from '../../app/site/my-library/data/types';
import { sealed } from '../../app/site/notebook/core/envelope';
import {
  asChange,
  createFolder,
  moveNote,
  removeFolder,
  renameFolder,
} from '../../app/site/notebook/core/folders';
import { versionsOf } from '../../app/site/notebook/core/history';
import { freshNote } from '../../app/site/notebook/core/notes';
import { openNotebook } from '../../app/site/notebook/core/store';
import { noteOn, userNotesStore, withTags, withText } from '../../app/site/read/core/user-notes';
import { marked, started, stopped } from '../../app/site/reading-plans/core/changes';
import { readingPlansStore } from '../../app/site/reading-plans/core/form';
import { progressIn } from '../../app/site/reading-plans/core/progress';
import { withImport } from '../../app/site/research/core/backup';
import { moved, removed, withMeta } from '../../app/site/research/core/organise';
import {
  freshSession,
  liveSession,
  newestFirst,
  withCurrent,
  withTurn,
} from '../../app/site/research/core/sessions';
import { openResearch } from '../../app/site/research/core/store';
import {
  noteId,
  notesForm as strongsForm,
  rewritten as withStrongsText,
} from '../../app/site/strongs/core/notes-form';
import {
  rewritten as withWordStudyText,
  notesForm as wordStudyForm,
} from '../../app/site/wordstudy/core/notes-form';

/** One record of the user's, in whatever tool. */
export interface Work {
  /** When it was last changed, in the tool's own time. */
  ts: number;
  /** What it says now. */
  text: string;
  /** Everything that can be found in it, its text and earlier ones. */
  all: string;
  /** What else can be said of it, member by member. */
  members?: Record<string, string | undefined>;
  /**
   * Given by the notebook alone. For other tools it is undefined, which has to be read as not
   * locked.
   */
  isLocked?: boolean;
}

/** A tool's store as people use it. Answers are false where storage had no room. */
export interface WorkStore {
  /**
   * The map is built anew at each call, so one taken before a change still shows the old texts
   * afterwards.
   */
  read(): Map<string, Work>;
  /** Makes a record of a new id, or gives an old one another text. */
  write(id: string, text: string): boolean;
  /** Takes a record of a new id from a file. */
  bring?(id: string, text: string): boolean;
  /** A change that leaves the text alone: a pin, a tag, a folder. */
  touch?(id: string): boolean;
  /** Changes one of a record's members, and nothing else. */
  set?(id: string, member: string, value: string): boolean;
  /** Whether a link to the record opens it, however old it is. */
  opens?(id: string): Promise<boolean>;
  /**
   * The notebook alone offers this, so a caller has to ask whether it is there, as with the other
   * optional methods.
   */
  lock?(id: string): boolean;
  remove(id: string): boolean;
}

/** Whether a store finds a record, as an address asks for it. */
const opens = async <T>({ find }: SyncedStore<T>, pick: (value: T) => unknown) =>
  (await find((value) => pick(value) ?? undefined)) !== undefined;

/**
 * Partial, because `openWorks` may be asked for a few kinds only. The names come from the openers
 * themselves, so a new opener widens this type without an edit here.
 */
export type Works = Partial<Record<keyof typeof openers, WorkStore>>;

/**
 * These are functions rather than opened stores, so importing the file opens nothing, and each
 * call opens a store of its own.
 */
const openers = {
  notebook(): WorkStore {
    // This store answers a change with a word instead of a boolean. Only 'kept' counts as success,
    // hence the comparison in each method below.
    const { load, find, touch, add, remove, save } = openNotebook(undefined, () => {});
    return {
      read: () =>
        new Map(
          load().notes.map((note) => {
            // A note without a time gets 0 and so counts as older than all that have one.
            const { id, body, encrypted, updatedAt = 0, status, color } = note;
            const versions = versionsOf(note).map((version) => version.body);
            // The present text is mostly one of them, too.
            const all = (versions.includes(body) ? versions : [body, ...versions]).join('\n');
            return [
              id,
              { ts: updatedAt, text: body, members: { status, color }, all, isLocked: encrypted === true },
            ];
          }),
        ),
      // An old note gets the new body only, and keeps the title that it got from its id when it
      // was made. `touch` answers with the word itself, `add` with an object that has it in
      // `saved`.
      write: (id, body) =>
        (find(id) ? touch(id, { body }) : add(freshNote({ id, title: id, body })).saved) === 'kept',
      // Makes one of four changes at random: it turns the pin, files the note in a folder, or
      // renames or removes the first folder. The last two go by the folder and not by the id, so
      // they can concern other notes, too.
      touch(id) {
        const [folder = ''] = load().folders;
        // Just three names are possible, so that calls soon meet in the same folder. A random 0.7
        // gives 2.1, rounded down to "Folder 2".
        const name = `Folder ${Math.floor(Math.random() * 3)}`;
        // Each change is wrapped in a function, so that only the chosen one runs. In the second,
        // the folder is created first and the note is moved in the result, both within a single
        // save.
        const changes = [
          () => touch(id, ({ pinned }) => ({ pinned: !pinned })),
          () =>
            save((db) =>
              asChange((made) => moveNote(made, id, name))(asChange((old) => createFolder(old, name))(db)),
            ),
          () => save(asChange((db) => renameFolder(db, folder, name))),
          () => save(asChange((db) => removeFolder(db, folder))),
        ];
        // A random number below 1, times 4 and rounded down, gives 0 to 3, so the index is always
        // in range.
        return changes[Math.floor(Math.random() * changes.length)]?.() === 'kept';
      },
      // The member's name becomes the key of the change: 'color' and 'red' give { color: 'red' }.
      // `read` shows only status and color again.
      set: (id, member, value) => touch(id, { [member]: value }) === 'kept',
      // The id is part of the sealed text, so two locked notes differ. It is put into the JSON as
      // it is, and therefore must not contain a quotation mark.
      lock: (id) => touch(id, sealed(`__ENC__:{"c":"${id}"}`)) === 'kept',
      remove: (id) => remove(id) === 'kept',
    };
  },

  // A sermon's title stands for its text here, so `all` holds nothing of its other content.
  sermons(): WorkStore {
    const docs = openDocs(undefined, () => {});
    const find = (id: string) => docs.load().find((doc) => doc.id === id);
    return {
      read: () =>
        new Map(
          docs
            .load()
            .map(({ id, title, updated, theme, speaker }) => [
              id,
              { ts: updated, text: title, all: title, members: { theme, speaker } },
            ]),
        ),
      // Saving replaces the whole document, so an old one is spread first to keep its other
      // fields. A new one is built by `readDoc` from the id and title alone.
      write(id, title) {
        const doc = find(id);
        return doc ? docs.save({ ...doc, title }) : docs.save(readDoc({ id, title }));
      },
      // An unknown id gives false, and nothing is saved.
      set(id, member, value) {
        const doc = find(id);
        return doc !== undefined && docs.save({ ...doc, [member]: value });
      },
      remove: docs.remove,
    };
  },

  marks(): WorkStore {
    const { read, write } = createStore(libraryStore);
    // Looks through all items, while `read` below shows the visible ones only. So `write` also
    // finds a mark that `read` leaves out, and takes its times into account.
    const find = (id: string) => read().items.find((item) => item.id === id);
    const save = (items: ReturnType<typeof read>['items']) => write({ ...read(), items });
    return {
      read: () =>
        new Map(
          visibleItems(read().items).map(({ id, note, at }) => [id, { ts: at, text: note, all: note }]),
        ),
      write(id, note) {
        // The new time is worked out from the later of the two old ones: a mark made at 500 and
        // restored at 800 hands 800 to `changeTime`. For a new mark both are 0.
        const { at: before = 0, restoredAt = 0 } = find(id) ?? {};
        const at = changeTime(Math.max(before, restoredAt));
        const item = { id, type: 'highlight', ref: `Psalms ${id}`, color: 'yellow', note, tool: 'read', at };
        // People only mark anew. What is written here in place of a restored mark has to outlive that.
        if (restoredAt > 0) Object.assign(item, { restoredAt: at });
        return save(withItem(read().items, item, at));
      },
      // Marks are taken away by reference and type, not by id. Both must therefore match what
      // `write` gives them: id 5 is "Psalms 5" in either place.
      remove: (id) =>
        save(withoutMarks(read().items, [{ ref: `Psalms ${id}`, type: 'highlight' }], Date.now())),
    };
  },

  verseNotes(): WorkStore {
    const store = createStore(userNotesStore);
    const { read, write } = store;
    // An id for which `noteOn` gives nothing, or a note without `t`, is dropped, since an empty
    // array adds nothing to the result of `flatMap`.
    const entries = () =>
      Object.keys(read()).flatMap((id) =>
        noteOn(read(), id)?.t !== undefined ? [[id, noteOn(read(), id)] as const] : [],
      );
    return {
      read: () =>
        new Map(
          entries().map(([id, note]) => [id, { ts: note?.m ?? 0, text: note?.t ?? '', all: note?.t ?? '' }]),
        ),
      write: (id, text) => write(withText(read(), id, text, Date.now())),
      // The one tag is the present time, so touches in different milliseconds write different
      // tags.
      touch: (id) => write(withTags(read(), id, [String(Date.now())], Date.now())),
      opens: (id) => opens(store, (notes) => noteOn(notes, id)),
      // There is no removal of its own here: a note goes by getting an empty text.
      remove: (id) => write(withText(read(), id, '', Date.now())),
    };
  },

  wordStudy(): WorkStore {
    // The form has to be completed with a key and tool name. They must be those under which the
    // page keeps its notes, or this would work on another store.
    const { read, write, remove } = createStore({
      ...wordStudyForm,
      key: 'zan_wordstudy_notes_v1',
      tool: 'zan_wordstudy_notes_v1',
    });
    return {
      read: () =>
        new Map(
          Object.entries(read()).map(([id, { text, updated }]) => [id, { ts: updated, text, all: text }]),
        ),
      // For a new id the old note is undefined, and `withWordStudyText` starts one from the text
      // alone.
      write: (id, text) => write({ ...read(), [id]: withWordStudyText(read()[id], text) }),
      remove: (id) => remove(id),
    };
  },

  strongs(): WorkStore {
    const { read, write, remove } = createStore({
      ...strongsForm,
      key: 'zan_strongs_notes_v1',
      tool: 'zan_strongs_notes_v1',
    });
    return {
      read: () =>
        new Map(
          Object.entries(read().lemmas).map(([id, { text, updatedAt }]) => [
            id,
            { ts: updatedAt, text, all: text },
          ]),
        ),
      // Lemmas are one part of this store's state. The other parts are carried over, since a write
      // replaces the whole.
      write(id, text) {
        const { lemmas, ...others } = read();
        return write({ ...others, lemmas: { ...lemmas, [id]: withStrongsText(lemmas[id], text) } });
      },
      // As the store holds more than lemmas, its own ids are made from the part and the note's id
      // together.
      remove: (id) => remove(noteId('lemmas', id)),
    };
  },

  messages(): WorkStore {
    const store = createStore(messagesStore);
    const { read, write, remove } = store;
    const find = (id: string) => read().messages.find((message) => message.id === id);
    // Gives the message before and after the edit to `stamped`, which needs both to tell what
    // changed. An unknown id gives false without a write.
    function change(id: string, edit: (message: Message) => Message): boolean {
      const before = find(id);
      return (
        before !== undefined && write({ messages: replacing(read().messages, stamped(before, edit(before))) })
      );
    }
    return {
      read: () =>
        new Map(
          read().messages.map(({ id, body, updatedAt, title, linkedStudyId }) => [
            id,
            { ts: updatedAt, text: body, all: body, members: { title, linkedStudyId: linkedStudyId ?? '' } },
          ]),
        ),
      // `newMessage` may refuse with null, which counts as not written. Its own id is replaced by
      // the given one, so that later calls find the message, which goes to the front of the list.
      write(id, body) {
        if (find(id)) return change(id, (message) => withFields(message, { body }));
        const fresh = newMessage({ title: id, body });
        return fresh !== null && write({ messages: [{ ...fresh, id }, ...read().messages] });
      },
      // Turns the archived state over, so a second touch brings back the first.
      touch: (id) => change(id, (message) => ({ ...message, archived: !message.archived })),
      set: (id, member, value) => change(id, (message) => withFields(message, { [member]: value })),
      opens: (id) => opens(store, ({ messages }) => messages.find((message) => message.id === id)),
      remove: (id) => remove(id),
    };
  },

  goals(): WorkStore {
    const store = createStore(goalsStore);
    const { read, write, remove } = store;
    // Goals with other ids pass through as they are. An unknown id changes none, but the list is
    // still written and the answer is that of the write, which is why `write` below first looks
    // whether the goal exists.
    const change = (id: string, fields: GoalFields) =>
      write({
        goals: read().goals.map((goal) => (goal.id === id ? stampedGoal(withGoal(goal, fields)) : goal)),
      });
    return {
      read: () =>
        new Map(
          read().goals.map(({ id, title, updatedAt, note, scope }) => [
            id,
            { ts: updatedAt, text: title, all: title, members: { note, scope: scope ?? '' } },
          ]),
        ),
      write(id, title) {
        if (read().goals.some((goal) => goal.id === id)) return change(id, { title });
        const fresh = newGoal({ title });
        return fresh !== null && write({ goals: [{ ...fresh, id }, ...read().goals] });
      },
      set: (id, member, value) => change(id, { [member]: value }),
      opens: (id) => opens(store, ({ goals }) => goals.find((goal) => goal.id === id)),
      remove: (id) => remove(id),
    };
  },

  research(): WorkStore {
    const { state, saved, write } = openResearch();
    return {
      // The questions count as findable text, along with the title. A session without a title
      // begins with an empty line, since `join` turns undefined into nothing: questions a and b
      // give "\na\nb".
      read: () =>
        new Map(
          newestFirst(state()).map(({ id, customTitle, updated, turns }) => [
            id,
            {
              ts: updated,
              text: customTitle ?? '',
              all: [customTitle, ...turns.map(({ q }) => q)].join('\n'),
            },
          ]),
        ),
      write(id, text) {
        const now = Date.now();
        const session = liveSession(state(), id);
        if (session) return write({ state: withMeta(state(), id, { customTitle: text }, now) });
        const fresh = { ...freshSession('ai', now), id, customTitle: text };
        // A new session gets a first question made from its id, so `all` has a second line from
        // the start: for id s1, "s1?".
        return write({ state: withCurrent(state(), withTurn(fresh, { q: `${id}?` }, undefined, now)) });
      },
      // Builds a session as a file would hold it, a second older than now, and merges it by the
      // tool's own import. That works on state and saved together, so the library it returns is
      // written whole.
      bring(id, customTitle) {
        const now = Date.now();
        const found = {
          ...freshSession('ai', now - 1000),
          id,
          customTitle,
          turns: [{ id: 't1', q: `${id}?` }],
        };
        return write(withImport({ state: state(), saved: saved() }, [found], now).library);
      },
      // The target changes with the clock among f0, f1 and f2: a time of 1000 leaves 1 when
      // divided by 3, so f1.
      touch: (id) => write(moved({ state: state(), saved: saved() }, [id], `f${Date.now() % 3}`, Date.now())),
      remove: (id) => write(removed({ state: state(), saved: saved() }, [id], Date.now())),
    };
  },

  studyPlans(): WorkStore {
    const store = createStore(plansStore);
    const { read, write } = store;
    // The plan operations answer whether they found the plan, not whether storage had room. The
    // `save` below notes that here, and the methods read it after the operation, so the order
    // around each `&&` matters.
    let isKept = true;
    const plans = planOperations({
      read,
      save(payload, removed) {
        isKept = write(migratePayload(payload), removed);
      },
    });
    return {
      read: () =>
        new Map(
          read().plans.map(({ id, overview, updatedAt, title }) => [
            id,
            { ts: updatedAt, text: overview, all: overview, members: { title } },
          ]),
        ),
      // A new plan bypasses the operations and is written directly, under the given id and at the
      // end of the list.
      write(id, overview) {
        if (plans.get(id)) return plans.update(id, { overview }) !== null && isKept;
        const plan = planFrom({ id, title: id, overview, createdAt: Date.now(), updatedAt: Date.now() });
        return write({ ...read(), plans: [...read().plans, plan] });
      },
      touch: (id) => plans.togglePinned(id) !== null && isKept,
      set: (id, member, value) => plans.update(id, { [member]: value }) !== null && isKept,
      opens: (id) => opens(store, (payload) => payload.plans.find((plan) => plan.id === id)),
      remove: (id) => plans.remove(id) && isKept,
    };
  },

  /** Collections, each with an item of its own, which may be in others, too. */
  collections(): WorkStore {
    const { read, write } = createStore(collectionsStore);
    const itemOf = (id: string) => `item of ${id}`;
    // Takes a state as its third argument so that `set` can pass one with new filings, and both
    // the filing and the collection's new time land in a single write. Otherwise the state is read
    // at the call.
    const change = (id: string, fields: Partial<Collection>, state = read()) => {
      const known = state.collections.find((one) => one.id === id);
      const fresh = { id, name: '', color: '', created: Date.now(), updated: 0 };
      // The order of the spreads counts: given fields win over old ones, and the time wins over
      // both. The 0 in `fresh` is thus never stored.
      const changed = { ...(known ?? fresh), ...fields, updated: changeTime(known?.updated) };
      // The old collection is filtered out and the changed one added, so it moves to the end. For
      // a new id `known` is undefined and nothing is filtered out.
      return write({
        ...state,
        collections: [...state.collections.filter((one) => one !== known), changed],
      });
    };
    return {
      read: () =>
        new Map(
          read().collections.map(({ id, name, color, updated }) => {
            // An item filed nowhere gives an empty string, which becomes undefined, so the member
            // counts as absent rather than as empty.
            const filed = collectionsOf(read().memberships, itemOf(id)).join('\n') || undefined;
            return [id, { ts: updated, text: name, all: name, members: { color, filed } }];
          }),
        ),
      write: (id, name) => change(id, { name }),
      // Filing concerns the item made from the id, and gives it a list of just this one value. A
      // name other than 'filed' is taken as the color.
      set: (id, member, value) =>
        member === 'filed'
          ? change(id, {}, withFilings(read(), new Map([[itemOf(id), [value]]])))
          : change(id, { color: value }),
      // The id is also passed on its own, to tell the store that the collection was removed and
      // isn't just absent from this state.
      remove: (id) =>
        write({ ...read(), collections: read().collections.filter((one) => one.id !== id) }, [id]),
    };
  },

  plans(): WorkStore {
    const { read, write } = createStore(readingPlansStore);
    const daysOf = (id: string) => Object.keys(progressIn(read())[id]?.done ?? {});
    return {
      // The finished days, joined by spaces, are the text: "1 2 3" after three writes to a new
      // plan.
      read: () =>
        new Map(
          Object.entries(progressIn(read())).map(([id, { startedAt, done }]) => {
            const text = Object.keys(done).join(' ');
            return [id, { ts: startedAt, text, all: text }];
          }),
        ),
      // Takes no text, since a plan has none to set: each write marks one more day. With days 1
      // and 2 done, the count is 2 and day 3 is marked. Starting and marking go into one write.
      write(id) {
        const { state } = started(read(), id);
        return write(marked(state, id, daysOf(id).length + 1, true).state);
      },
      // `stopped` also tells which ids went, and they are written along with the state.
      remove(id) {
        const { state, removed } = stopped(read(), id);
        return write(state, removed);
      },
    };
  },
};

/**
 * `Object.keys` is typed as plain strings, hence the cast. `openWorks` opens all of these unless
 * told otherwise.
 */
export const kinds = Object.keys(openers) as (keyof typeof openers)[];

/** Opens the stores of these tools on the running page. */
export function openWorks(wanted = kinds): Works {
  // Each call runs the openers again, so two calls give separate wrappers.
  return Object.fromEntries(wanted.map((kind) => [kind, openers[kind]()]));
}
