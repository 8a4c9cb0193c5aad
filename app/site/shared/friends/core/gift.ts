import { asText } from '../../../lib/basics/values';
import { phrase } from '../../../lib/page/translate';
import type { InboxItem } from '../types';

/** Who has sent something, and what they said to it. */
export type Gift = Pick<InboxItem, 'id' | 'sender_name' | 'message'>;
type Sender = Omit<Gift, 'id'>;

export const senderOf = ({ sender_name }: Sender): string =>
  phrase`From ${asText(sender_name) || phrase('a friend')}`;

/** The texts of what was sent, headed by its sender and their words. */
export function withGift(gift: Sender, ...texts: unknown[]): string {
  const words = asText(gift.message);
  const heading = senderOf(gift) + (words && `: “${words}”`);
  return [heading, ...texts]
    .map((text) => text && asText(text))
    .filter(Boolean)
    .join('\n\n');
}
