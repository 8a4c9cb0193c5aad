import { messageOf } from '../../lib/basics/errors';
import { html, nothing, render } from '../../lib/page/page';
import { startDownload } from './actions';
import { contentOf, mayDownload, type Opening } from './opening';

interface Block {
  title?: string;
  message: string;
  actions?: unknown;
}

/** Puts a message in the place of all that the content area shows. */
export function showBlock(opening: Opening, { title, message, actions }: Block): void {
  showContent(
    opening,
    html`<div class="jxlr-state" role="status">
      ${title ? html`<h2>${title}</h2>` : nothing}
      <p>${message}</p>
      <div class="hub-actions">${actions}</div>
    </div>`,
  );
}

/** Draws into a new element: what stood there before was not always drawn by us. */
export function showContent(opening: Opening, view: unknown): HTMLElement {
  const box = document.createElement('div');
  box.className = 'jxlr-box';
  render(view, box);
  contentOf(opening).replaceChildren(box);
  return box;
}

export function showUnavailable(opening: Opening, message: string): void {
  const { item, asset } = opening;
  const address = asset.external_url?.trim();
  const actions = html`
    ${
      mayDownload(opening)
        ? html`<button type="button" class="hub-btn-primary" id="jxlrFallbackDl" @click=${() => startDownload(opening)}>Download</button>`
        : nothing
    }
    ${address ? (externalLink(address) ?? html`<span>This link is not allowed</span>`) : nothing}`;
  showBlock(opening, { title: item.title || 'Item', message, actions });
}

function showInlineError(opening: Opening, message: string, retry: () => void): void {
  const again = () => {
    opening.offersResume = false;
    opening.draw();
    retry();
  };
  const actions = html`<button type="button" class="hub-btn-primary" id="jxlrRetry" @click=${again}>Retry</button>`;
  showBlock(opening, { title: 'Something went wrong', message, actions });
}

/** A link to another site; undefined for an address that isn't one of the web. */
export function externalLink(address: string) {
  if (!/^https?:\/\//i.test(address) || !URL.canParse(address)) return undefined;
  return html`<a class="hub-btn-primary" href=${address} target="_blank" rel="noopener noreferrer">Open external resource</a>`;
}

/** Asks for the address of the asset's file, and tells the user when there is none. */
export async function addressOr(
  opening: Opening,
  what: string,
  retry: () => void,
): Promise<string | undefined> {
  const answer = await window.JXLibrary?.getSignedUrl(opening.asset.id, 'view');
  if (opening.signal.aborted) return undefined;
  if (answer?.data) return answer.data.url;
  const reason = messageOf(answer?.error, answer?.error?.message ?? 'data_unavailable');
  const message = opening.isReadOnly
    ? 'This item is not available for public viewing.'
    : `Could not load ${what}${reason ? `: ${reason}` : '.'}`;
  showInlineError(opening, message, retry);
  return undefined;
}
