import { t } from '../../lib/page/translate';
import { failureText } from '../account/core/failures';
import { type MessageKind, part, sayIn, whileBusy } from '../account/core/page-parts';

const SHOWN_MS = 5000;
const FADING_MS = 520;

const fades = new Map<string, ReturnType<typeof setTimeout>>();

/** Writes under a field how it went; without a text, the line is emptied. A success fades after a while. */
export function say(id: string, text = '', kind?: MessageKind): void {
  clearTimeout(fades.get(id));
  sayIn(id, text, kind);
  if (!text || kind !== 'ok') return;
  const fade = () => {
    part(id)?.classList.add('fading');
    fades.set(
      id,
      setTimeout(() => sayIn(id), FADING_MS),
    );
  };
  fades.set(id, setTimeout(fade, SHOWN_MS));
}

export const unknownFailure = () => t('common.error', 'Something went wrong. Please try again.');

interface Saving {
  buttonId: string;
  messageId: string;
  /** The user's words for what the service says when it refuses; its own unless given. */
  wordsFor?(refusal: string): string;
}

/** Does something while its button says so, and tells what came in the way. True when it worked. */
export async function whileSaving(
  { buttonId, messageId, wordsFor = (refusal) => refusal || unknownFailure() }: Saving,
  work: () => Promise<unknown>,
): Promise<boolean> {
  say(messageId);
  try {
    await whileBusy(part<HTMLButtonElement>(buttonId), work, t('profile.saving', 'Saving…'));
    return true;
  } catch (error) {
    say(messageId, wordsFor(failureText(error)), 'err');
    return false;
  }
}

/** What the service has answered. A refusal is thrown; of tables and procedures it comes as a plain record. */
export function dataOf<Answer extends { data: unknown; error: { message?: string } | null }>({
  data,
  error,
}: Answer): Answer['data'] {
  if (error) throw error instanceof Error ? error : new Error(error.message);
  return data;
}
