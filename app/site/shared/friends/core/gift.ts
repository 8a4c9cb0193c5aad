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

/** All that was said to a thing: it may be sent again, or come back to its writer. */
export function withFurtherGift(said = '', gift = ''): string {
  if (said.includes(gift)) return said;
  return gift.includes(said) ? gift : `${said}\n\n${gift}`;
}
