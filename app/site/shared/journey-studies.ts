import { openStore, replacing } from '../journey/core/open-store';
import {
  type ItemDraft,
  inOrder,
  itemMark,
  newStudy,
  type Study,
  type StudyFields,
  type StudyItem,
  studiesStore,
  withFields,
  withItem,
  withItemBack,
} from '../journey/core/studies';
import { followStored, keepText, readText, removeKey } from '../lib/store/storage';

/** The user's studies. What it hands out are copies. */
export interface JourneyStudies {
  /** Fulfils when the account's studies have come, or have been waited for long enough. */
  ready: Promise<void>;
  /** Most recently changed first. */
  list(): Study[];
  get(id: string): Study | null;
  /** One that may be old, or still on its way from the account. Null once it surely isn't there. */
  seek(id: string): Promise<Study | null>;
  /**
   * The study that the journey shows as the active one: the chosen one, which may be old, or else the one that was
   * changed last. Null where there is none.
   */
  seekActive(): Promise<Study | null>;
  /** Fulfils when the older ones are there too, which arrive a moment after the page. */
  whole(): Promise<boolean>;
  /** Whether all changes are kept, once that is certain. */
  isKept(): Promise<boolean>;
  create(fields?: StudyFields): Study;
  update(id: string, fields?: StudyFields): Study | null;
  remove(id: string): boolean;
  /** Gives the new item, or the same one that the study had already; null without the study, or without a kind. */
  addItem(studyId: string, item: ItemDraft): StudyItem | null;
  removeItem(studyId: string, itemId: string): boolean;
  /** Gives a removed item back to its study, in the place that it had in this earlier copy. */
  restoreItem(former: Study, itemId: string): boolean;
  /** Calls back after every change, also of the active study; returns what unregisters it. */
  onChange(listener: () => void): () => void;
  /** The study into which all tools of this device add. */
  getActive(): Study | null;
  /** Without an id, none is active. */
  setActive(id?: string | null): void;
}

declare global {
  interface Window {
    JourneyStudies?: JourneyStudies;
  }
}

const ACTIVE_KEY = 'qv_active_study_id_v1';

function createStudies(): JourneyStudies {
  const store = openStore(studiesStore);
  const all = () => store.read().studies;
  const find = (id: string | null) => all().find((study) => study.id === id);
  const get = (id: string | null) => structuredClone(find(id)) ?? null;
  followStored(ACTIVE_KEY, store.announce);

  async function seek(id: string): Promise<Study | null> {
    await store.find(() => find(id));
    return get(id);
  }

  function save(study: Study, removed: StudyItem[] = []): void {
    const marks = removed.map((item) => itemMark(study, item));
    store.save({ studies: replacing(all(), study) }, marks);
  }

  return {
    ready: store.ready(),
    list: () => structuredClone(inOrder(all())),
    get,
    seek,
    async seekActive() {
      const id = readText(ACTIVE_KEY);
      const chosen = id ? await seek(id) : null;
      return chosen ?? structuredClone(inOrder(all())[0] ?? null);
    },
    whole: store.whole,
    isKept: store.isKept,
    create(fields) {
      const study = newStudy(fields ?? {});
      store.save({ studies: [study, ...all()] });
      return structuredClone(study);
    },
    update(id, fields) {
      const study = find(id);
      if (study) save(withFields(study, fields ?? {}));
      return get(id);
    },
    remove(id) {
      if (!find(id)) return false;
      store.save(store.read(), [id]);
      return true;
    },
    addItem(studyId, draft) {
      const before = find(studyId);
      if (!before || !draft?.kind) return null;
      const { study, item } = withItem(before, draft);
      save(study);
      return structuredClone(item);
    },
    removeItem(studyId, itemId) {
      const study = find(studyId);
      const item = study?.items.find(({ id }) => id === itemId);
      if (!study || !item) return false;
      save(withFields(study, {}), [item]);
      return true;
    },
    restoreItem(former, itemId) {
      const study = find(former.id);
      const item = former.items.find(({ id }) => id === itemId);
      if (!study || !item) return false;
      save(withItemBack(study, former, item));
      return true;
    },
    onChange: store.onChange,
    getActive: () => get(readText(ACTIVE_KEY)),
    setActive(id) {
      if (id) keepText(ACTIVE_KEY, String(id));
      else removeKey(ACTIVE_KEY);
      store.announce();
    },
  };
}

window.JourneyStudies ??= createStudies();
