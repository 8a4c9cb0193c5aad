import { publicLink } from '../links/resource';
import { phrase, t } from '../page/translate';
import { toast } from '../ui/overlays/notice';
import { topModal } from '../ui/overlays/on-top';
import { NOTE_TYPE, VERSE_TYPE, WAS_TYPE } from '../writing/clipboard';

/** Copies a text and tells the user what has come of it: in the usual words, unless the tool has some of its own. */
export async function copyAndTell(text: string, copied?: string, failed?: string): Promise<boolean> {
  return tell(await copyText(text), copied, failed);
}

/** Copies the link by which others open a page of ours. */
export function copyLink(address: string, copied = 'Link copied', failed?: string): Promise<boolean> {
  return copyAndTell(publicLink(address), linkNews(copied), failed);
}

/** Says that such a link has been copied. Where there is no website, others open it by their Quick Jump. */
export const linkNews = (copied: string): string =>
  HAS_WEBSITE ? copied : `${phrase(copied)}. ${phrase('It opens when it is pasted into Quick Jump.')}`;

/** Copies a passage in some written form. A sermon makes a quotation of it, whatever that is. */
export async function copyPassage(
  passage: { ref: string; text: string },
  written: string,
  copied?: string,
  failed?: string,
): Promise<boolean> {
  const types = { 'text/plain': written, [VERSE_TYPE]: JSON.stringify(passage) };
  return tell(copyAs(types) || (await copyText(written)), copied, failed);
}

/** Copies what is said of a thing. Where links are shown, `markup` leads back to that. */
export async function copyLinked(text: string, markup: string, copied?: string): Promise<boolean> {
  return tell(copyAs({ 'text/plain': text, 'text/html': markup }) || (await copyText(text)), copied);
}

/** Copies a text in two forms: plain, and for whoever takes more than that by the type of `formatted`. */
export async function copyFormatted(
  text: string,
  formatted: { 'text/html': string } | { [NOTE_TYPE]: string },
  copied?: string,
  failed?: string,
): Promise<boolean> {
  const types = { 'text/plain': text, ...formatted, [WAS_TYPE]: 'lines' };
  return tell(copyAs(types) || (await copyText(text)), copied, failed);
}

function tell(
  isCopied: boolean,
  copied = t('common.copied', 'Copied'),
  failed = t('common.notCopied', 'Copy failed'),
): boolean {
  const news = isCopied ? copied : failed;
  if (news) toast(news);
  return isCopied;
}

/** Copies markup: a letter or a document takes it formatted, and a field for plain text takes it as it is written. */
export async function copyMarkupAndTell(markup: string, copied: string): Promise<boolean> {
  try {
    const as = (type: string) => ({ [type]: new Blob([markup], { type }) });
    await navigator.clipboard.write([new ClipboardItem({ ...as('text/html'), ...as('text/plain') })]);
  } catch {
    return copyAndTell(markup, copied);
  }
  toast(copied);
  return true;
}

/** Copies a text for a button that shows by itself that it has copied: the user is told only where it failed. */
export const copyOrTell = (text: string) => copyAndTell(text, '');

/** Copies a text and tells nobody, for whoever has another way out. Fulfils with whether it worked. */
export async function copyText(text: string): Promise<boolean> {
  try {
    await navigator.clipboard.writeText(text);
    return true;
  } catch {
    return copyBySelection(text);
  }
}

/** Copies something as what it is to others, and to our own texts: only the browser's command takes types of our own. */
function copyAs(types: Record<string, string>): boolean {
  let isCopied = false;
  const write = (event: ClipboardEvent) => {
    for (const [type, text] of Object.entries(types)) event.clipboardData?.setData(type, text);
    event.preventDefault();
    event.stopImmediatePropagation();
    isCopied = true;
  };
  window.addEventListener('copy', write, { capture: true });
  document.execCommand('copy');
  window.removeEventListener('copy', write, { capture: true });
  return isCopied;
}

/** Copies a text in the older way, which needs no permission: the browser copies what is selected. */
export function copyBySelection(text: string): boolean {
  const field = document.createElement('textarea');
  field.value = text;
  field.readOnly = true;
  field.style.cssText = 'position: fixed; left: -9999px';
  const focused = document.activeElement;
  try {
    // Outside an open dialog nothing can be selected.
    (topModal()?.element ?? document.body).append(field);
    field.select();
    return document.execCommand('copy');
  } catch {
    return false;
  } finally {
    field.remove();
    if (focused instanceof HTMLElement) focused.focus({ preventScroll: true });
  }
}
