import { WAS_TYPE } from './clipboard';

/** What has been copied last on this page, by its types. Each script hears of it, whichever tool it was. */
const copied = new Map<string, string>();

function remember({ clipboardData }: ClipboardEvent): void {
  copied.clear();
  for (const name of clipboardData?.types ?? []) copied.set(name, clipboardData?.getData(name) ?? '');
}

/** To be called for each text into which that may be pasted. However many there are, the page is heard once. */
export function watchCopies(): void {
  for (const type of ['copy', 'cut'] as const) window.addEventListener(type, remember);
}

const plainIn = (text = '') => text.replace(/\r\n?/g, '\n');

/**
 * What is pasted, with all that it knew of itself when it was copied on this page. For Control, Shift and V the browser gives only the
 * words, but who moves their own lines by these keys means lines, too. Undefined where no more is known.
 */
export function withWhatItWas(data: DataTransfer | null): DataTransfer | undefined {
  const isKnown =
    data?.getData(WAS_TYPE) === '' &&
    copied.has(WAS_TYPE) &&
    plainIn(data.getData('text/plain')) === plainIn(copied.get('text/plain'));
  if (!isKnown) return undefined;
  const known = new DataTransfer();
  for (const [type, text] of copied) known.setData(type, text);
  return known;
}
