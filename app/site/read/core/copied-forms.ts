/** What is copied: a verse or a range, by its name in the page's language. */
export interface Copied {
  ref: string;
  text: string;
}

export type FormatId = 'plain' | 'ref_first' | 'md';

export function buildCopyStr({ ref, text }: Copied, format: FormatId): string {
  if (format === 'ref_first') return `${ref} — ${text}`;
  if (format === 'md') return `> ${text.replaceAll('\n', '\n> ')}\n> — ${ref} (KJV)`;
  return `${text}  — ${ref}`;
}
