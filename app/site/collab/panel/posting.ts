import { messageOf } from '../../lib/basics/errors';
import { phrase } from '../../lib/page/translate';
import { toast } from '../../lib/ui/overlays/notice';
import { withoutBegunItem } from '../../notebook/core/text/signs';
import type { QvCollab } from '../../shared/collab';
import { isOutOfReach } from '../core/answer';
import type { CollabMessage } from '../core/rows';

type Field = HTMLInputElement | HTMLTextAreaElement;

interface Posted {
  field: Field;
  text: string;
  /** What the others get of that. */
  body: string;
  type: string | undefined;
  /** It goes by itself as soon as the service can be reached. */
  isWaiting?: boolean;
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

  async function send(message: Posted, isAgain: boolean): Promise<CollabMessage | undefined> {
    const { type, body } = message;
    try {
      const row = await collab.postMessage({ type, body });
      hear(row);
      return row;
    } catch (error) {
      message.isWaiting = isOutOfReach(error);
      // Of a line that is still cut the user has been told.
      if (posted && !(isAgain && message.isWaiting))
        toast(phrase`Not posted: ${messageOf(error, phrase('please try again.'))}`);
      return undefined;
    }
  }

  /** Fulfils with the message as it stands in the discussion. */
  async function post(
    field: Field,
    type: string | undefined,
    isAgain = false,
  ): Promise<CollabMessage | undefined> {
    const text = field.value;
    const body = withoutBegunItem(text.trim());
    if (posting || !body) return undefined;
    posted = { field, text, body, type };
    posting = send(posted, isAgain);
    changed(field);
    const row = await posting;
    posting = undefined;
    changed(field);
    return row;
  }

  const isUnchanged = ({ field, text }: Posted) => field.value === text;

  return {
    isPosting: () => posting !== undefined,
    /** Fulfils when it is known what has become of the last message. On a line that was cut, that may take long. */
    settled: async () => void (await posting),
    isWaiting: () => posted?.isWaiting === true && isUnchanged(posted),
    hear,
    post: (field: Field, type: string | undefined) => post(field, type),
    /** Tries again with what couldn't be posted, if the user hasn't changed it since. */
    postAgain: async () =>
      posted && isUnchanged(posted) ? post(posted.field, posted.type, true) : undefined,
  };
}
