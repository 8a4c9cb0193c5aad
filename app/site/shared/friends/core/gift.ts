import { asText } from '../../../lib/basics/values';
import { phrase } from '../../../lib/page/translate';
import type { InboxItem } from '../types';

/** Who has sent something, and what they said to it. */
export type Gift = Pick<InboxItem, 'id' | 'sender_name' | 'message'>;
type Sender = Omit<Gift, 'id'>;

export const senderOf = ({ sender_name }: Sender): string =>
  phrase`From ${asText(sender_name) || phrase('a friend')}`;

/** A sender, with their words where there are any. */
export const gifted = (sender: string, words: string): string => sender + (words && `: “${words}”`);

/** The texts of what was sent, headed by its sender and their words. */
export function withGift(gift: Sender, ...texts: unknown[]): string {
  const heading = gifted(senderOf(gift), asText(gift.message));
  return [heading, ...texts]
    .map((text) => text && asText(text))
    .filter(Boolean)
    .join('\n\n');
}

/** What a record that came from a friend may say of that. */
export interface Received {
  id: string;
  /** Who has sent it, with their words. */
  gift?: string | undefined;
}

/** Whether a record came from a friend before any of them said so itself: its id is the share's. */
export const isReceivedBefore = ({ id, gift }: Received): boolean =>
  gift === undefined && /^[nd]_[0-9a-f]{32}$/.test(id);

/**
 * The heading that a text begins with, where it has words. They may have quotations and several paragraphs, and the text's
 * owner may have written on in its line.
 */
export function headingIn(text: string): string {
  if (!/^(From|De) [^\n“”]+: “/.test(text)) return '';
  const count = (part: string, sign: string) => part.split(sign).length;
  // Where another ” follows before any “, the words go on: the first may stand for inches.
  const ends = [...text.matchAll(/”(?![^\n“”]*”)/g)].map(({ index }) => text.slice(0, index + 1));
  return ends.find((part) => count(part, '“') <= count(part, '”')) ?? ends[0] ?? '';
}

/** All that was said to a thing: it may be sent again, or come back to its writer. */
export function withFurtherGift(said = '', gift = ''): string {
  if (said.includes(gift)) return said;
  return gift.includes(said) ? gift : `${said}\n\n${gift}`;
}
