import type { Said } from '../../lib/live/updates';
import { allRowsOf, answerOf } from '../core/answer';
import type { CollabResource } from '../core/rows';
import type { LiveText, Outline } from './text/live-text';

/** On a bad line an answer may never come. */
const ANSWERS_WITHIN_MS = 20_000;
const RETRY_MS = 3000;

const table = () => {
  const client = window.CloudAccount?.getSupabaseClient();
  if (!client) throw new Error('Not connected.');
  return client.from('gw_collab_texts');
};

/** How the service names what is saved after the end of the session, beside what the same page had saved before. */
const LAST = 'last ';

/** What a page has saved. */
export interface Save extends Said {
  page: string;
  /** How often it has saved. */
  save: number;
  isLast: boolean;
}

interface TextRow {
  writer_id: string;
  page: string;
  save: number;
  edits: string;
  outline: unknown;
}

/**
 * Brings a text up to what has been written in it, as each writer's pages have told the service. `take` has it done when
 * the page is ready for others' words. Answers with the saves. Of what came after the end of the session, only that of a user
 * is taken in whose page goes on with the text.
 */
export async function refreshText(
  text: LiveText,
  { id, owner_id }: CollabResource,
  take = (work: () => void) => work(),
  userId?: string,
): Promise<Save[]> {
  const columns = 'writer_id, page, save, edits, outline';
  const rows = await allRowsOf<TextRow>(
    table().select(columns).eq('resource_id', id).order('writer_id').order('page'),
  );
  const saves = rows.map(({ writer_id: by, edits: update, page, save }) => {
    const isLast = page.startsWith(LAST);
    return { by, page: isLast ? page.slice(LAST.length) : page, save, update, isLast };
  });
  await new Promise<void>((resolve) =>
    take(() => {
      // Words for a section that isn't known wouldn't be taken in.
      for (const { writer_id, outline } of rows) if (writer_id === owner_id) text.takeOutline(outline);
      // What somebody says of their letters counts once. The owner's pages have heard it when others wrote beside them.
      const isOwners = ({ by }: Save) => by === owner_id;
      const inTime = saves.filter(({ isLast, by }) => !isLast || by === userId);
      text.apply(...inTime.filter(isOwners), ...inTime.filter((save) => !isOwners(save)));
      resolve();
    }),
  );
  return saves;
}

/**
 * Keeps at the service what the user writes on this page. From there others have it who weren't there: what somebody passes
 * on of another's words, they don't believe. Where the user's pages save under one name, `takeSaved` takes in what another
 * has saved there, and gives how often that was.
 */
export function createStoring(
  { id, session_id }: CollabResource,
  page: string,
  told: () => { edits: string; outline?: Outline | undefined },
  takeSaved: (page: string) => Promise<number>,
) {
  let hasBegun = false;
  let isDue = false;
  let count = 0;
  let saving: Promise<void> | undefined;
  let retry: ReturnType<typeof setTimeout> | undefined;

  async function save(): Promise<void> {
    clearTimeout(retry);
    try {
      while (isDue) {
        isDue = false;
        const row = { resource_id: id, session_id, page, save: ++count, ...told() };
        const request = table().upsert(row, { onConflict: 'resource_id,writer_id,page' }).select('save');
        const kept = await answerOf<object[]>(request.abortSignal(AbortSignal.timeout(ANSWERS_WITHIN_MS)));
        // The service skips what comes under an earlier count than it has.
        if (kept.length > 0) continue;
        isDue = true;
        count = await takeSaved(page);
      }
    } catch (error) {
      isDue = true;
      retry = setTimeout(store, RETRY_MS);
      console.warn('[QvCollab] a text could not be kept at the service:', error);
    }
  }

  /** Fulfils when all that was written is kept, or couldn't be. */
  async function store(): Promise<void> {
    // What is on its way may have left over a line that is back only now.
    await saving;
    if (hasBegun && isDue)
      saving ??= save().finally(() => {
        saving = undefined;
      });
    await saving;
  }

  return {
    /** To be called when it is known what the user's other pages have saved. */
    begin(): void {
      hasBegun = true;
    },
    /** To be called when the user has written. */
    change(): void {
      isDue = true;
    },
    store,
    /** Whether the service may lack something. On its way, it isn't there yet. */
    isDue: () => isDue || saving !== undefined,
    end: () => clearTimeout(retry),
  };
}
