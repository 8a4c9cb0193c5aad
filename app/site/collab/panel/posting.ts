import { messageOf } from '../../lib/basics/errors';
import { phrase } from '../../lib/page/translate';
import { toast } from '../../lib/ui/overlays/notice';
import { withoutBegunItem } from '../../notebook/core/text/signs';
import type { QvCollab } from '../../shared/collab';
import type { CollabMessage } from '../core/rows';

type Field = HTMLInputElement | HTMLTextAreaElement;

interface Posted {
  field: Field;
  text: string;
  /** What the others get of that. */
  body: string;
  type: string | undefined;
}

export type Posting = ReturnType<typeof createPosting>;

/** Posts into the discussion what the user writes in a field, and hears by `changed` when either is another. */
export function createPosting(collab: QvCollab, changed: (field: Field) => void) {
  let posting: Promise<CollabMessage | undefined> | undefined;
  /** What was posted last, until it is known to have arrived. Its answer may get lost. */
  let posted: Posted | undefined;

  /** Empties the field of what all can read now. The writer may have gone on meanwhile. */
  function hear({ author_id, body }: CollabMessage): void {
    if (!posted || body !== posted.body || author_id !== collab.participant()?.user_id) return;
    const { field, text } = posted;
    if (field.value.startsWith(text)) field.value = field.value.slice(text.length);
    posted = undefined;
    changed(field);
  }

  async function send({ type, body }: Posted): Promise<CollabMessage | undefined> {
    try {
      const row = await collab.postMessage({ type, body });
      hear(row);
      return row;
    } catch (error) {
      if (posted) toast(phrase`Not posted: ${messageOf(error, phrase('please try again.'))}`);
      return undefined;
    }
  }

  /** Fulfils with the message as it stands in the discussion. */
  async function post(field: Field, type: string | undefined): Promise<CollabMessage | undefined> {
    const text = field.value;
    const body = withoutBegunItem(text.trim());
    if (posting || !body) return undefined;
    posted = { field, text, body, type };
    posting = send(posted);
    changed(field);
    const row = await posting;
    posting = undefined;
    changed(field);
    return row;
  }

  return {
    isPosting: () => posting !== undefined,
    hear,
    post,
    /** Tries again with what couldn't be posted, if the user hasn't changed it since. */
    async postAgain(): Promise<CollabMessage | undefined> {
      // What went out on the line that was cut is only now found to have failed.
      await posting;
      return posted && posted.field.value === posted.text ? post(posted.field, posted.type) : undefined;
    },
  };
}
