import { escapeHtml } from '../basics/markup';

export const WORD_PAGE_TYPE = 'application/vnd.ms-word';

const WORD_NAMESPACES =
  'xmlns:o="urn:schemas-microsoft-com:office:office" xmlns:w="urn:schemas-microsoft-com:office:word" xmlns="http://www.w3.org/TR/REC-html40"';

/** A page that Word opens as its own, around markup in which every text is escaped already. It knows no tokens. */
export function wordPage(title: string, markup: string, styles = ''): string {
  const head = `<meta charset="utf-8"><title>${escapeHtml(title)}</title><style>${styles}</style>`;
  const page = `<html ${WORD_NAMESPACES}><head>${head}</head><body>${markup}</body></html>`;
  // Word processors guess what a .doc is from its bytes, and may take dashes for the codes of an older format.
  return page.replace(/\P{ASCII}/gu, (sign) => `&#${sign.codePointAt(0)};`);
}
