import type { AccountUser } from '../../account/types';

/** The colours by which people who study together are told apart. They travel to the others, so they are no tokens. */
export const PRESENCE_COLORS = [
  '#c0392b',
  '#e67e22',
  '#27ae60',
  '#2980b9',
  '#8e44ad',
  '#16a085',
  '#d35400',
  '#2c3e50',
  '#1abc9c',
  '#f39c12',
] as const;

/** The colour of somebody who has named none. */
export const NO_COLOR = '#888';

const HEX = /^#([\da-f]{3}|[\da-f]{6}|[\da-f]{8})$/i;
const RGB = /^rgba?\(\s*\d{1,3}(\s*,\s*\d{1,3}){2}(\s*,\s*(0|1|0?\.\d+))?\s*\)$/;

/** A user's colour, the same on every device. */
export function colorForUid(userId: string | null | undefined): string {
  const id = userId ?? '';
  let hash = 0;
  for (let index = 0; index < id.length; index++) hash = (hash * 31 + id.charCodeAt(index)) >>> 0;
  return PRESENCE_COLORS[hash % PRESENCE_COLORS.length] ?? PRESENCE_COLORS[0];
}

/** What a user is called: of a mail address, no more than the name in it. */
export function nameOf(user: AccountUser | null | undefined): string {
  const { full_name, name } = user?.user_metadata ?? {};
  return full_name || name || nameInAddress(user?.email);
}

/** The name in a mail address, without the long number that some have behind it: nobody is called that. */
function nameInAddress(email = ''): string {
  const [name = ''] = email.split('@');
  return name.replace(/[._-]?\d{5,}$/, '');
}

/** How those who study with the user see them. */
export const nameForOthers = (user: AccountUser | null | undefined) => nameOf(user) || 'Member';

/** What a peer calls its colour may be any text, and goes into a style only as one of the plain forms. */
export function safeColor(value: unknown): string {
  const color = typeof value === 'string' ? value.trim() : '';
  return HEX.test(color) || RGB.test(color) ? color : PRESENCE_COLORS[0];
}
