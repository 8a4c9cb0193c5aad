import { html, nothing } from '../../lib/page/page';
import { MAX_SYNCED_SIZE } from '../../lib/store/account';
import { docs } from './stores';

/** The size of each stored document. None is ever changed in place, so a save costs the measuring of one. */
const sizes = new WeakMap<object, number>();

function sizeOf(doc: object): number {
  const size = sizes.get(doc) ?? JSON.stringify(doc).length + 1;
  sizes.set(doc, size);
  return size;
}

const kilobytes = (size: number) => `${Math.ceil(size / 1024).toLocaleString()} KB`;

/** How many characters too many the documents have for the account, which takes all or none; 0 without an account. */
export function excessSize(): number {
  if (!window.CloudAccount?.isSignedIn()) return 0;
  return Math.max(docs.stored().reduce((sum, doc) => sum + sizeOf(doc), 0) - MAX_SYNCED_SIZE, 0);
}

/** A document's size, while the user has to choose what to delete. */
export function sizeLabel(id: string): string {
  const doc = excessSize() > 0 && docs.stored().find((each) => each.id === id);
  return doc ? kilobytes(sizeOf(doc)) : '';
}

export function sizeWarning(action: unknown = nothing) {
  const excess = excessSize();
  if (excess === 0) return nothing;
  return html`<p class="bx-too-large hub-message hub-warn" role="status"><span>Your documents are too large to sync with
    your account (512 KB at most). They are kept on this device, but what you write now won’t reach your others. Export
    and delete about ${kilobytes(excess)} of older documents to sync again. ${action}</span></p>`;
}
