import { isRecord } from '../../lib/store/storage';

/** Who a mail is from or goes to. */
export interface MailAddress {
  /** May be empty. */
  name: string;
  /** In lower case. */
  email: string;
}

/** Reads what stands in an address field, or a list of such texts and of records. Each address comes once. */
export function parseAddressList(list: unknown): MailAddress[] {
  const byEmail = new Map<string, MailAddress>();
  for (const piece of (Array.isArray(list) ? list : [String(list ?? '')]).flatMap(piecesOf)) {
    const address = readAddress(piece);
    if (address && !byEmail.has(address.email)) byEmail.set(address.email, address);
  }
  return [...byEmail.values()];
}

export function joinEmails(list: unknown): string {
  return [list ?? []]
    .flat()
    .map((item) => (isRecord(item) ? item.email : item))
    .map((email) => (typeof email === 'string' ? email.trim() : ''))
    .filter(Boolean)
    .join(', ');
}

function piecesOf(item: unknown): string[] {
  if (typeof item === 'string') return splitAtCommas(item);
  return isRecord(item) ? [`${item.name ?? ''} <${item.email ?? ''}>`] : [];
}

/** A comma within quotes or angle brackets belongs to a name or an address. */
function splitAtCommas(text: string): string[] {
  const pieces = [''];
  let isQuoted = false;
  let isBracketed = false;
  for (const character of text) {
    if (character === '"' && !isBracketed) isQuoted = !isQuoted;
    if (character === '<' && !isQuoted) isBracketed = true;
    if (character === '>' && !isQuoted) isBracketed = false;
    if (character === ',' && !isQuoted && !isBracketed) pieces.push('');
    else pieces[pieces.length - 1] += character;
  }
  return pieces;
}

/** Reads `Anna Lee <anna@example.org>`, `"Lee, Anna" <…>` and a bare address. */
function readAddress(piece: string): MailAddress | undefined {
  const text = piece.trim();
  if (!/[<>]/.test(text)) return text.includes('@') ? { name: '', email: text.toLowerCase() } : undefined;
  const start = text.lastIndexOf('<');
  const [name, email] = [text.slice(0, start).trim(), text.slice(start + 1, -1).trim()];
  const isName = /^"[^"]*"$/.test(name) || !name.includes('<');
  if (start < 0 || !text.endsWith('>') || email.includes('>') || !email || !isName) return undefined;
  return { name: name.replace(/^"|"$/g, '').trim(), email: email.toLowerCase() };
}
