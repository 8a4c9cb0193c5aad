import { atlasLink, readerLink, timelineLink } from '../../lib/links/resource';
import { openInSplit } from '../../lib/links/split';
import { html } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { toast } from '../../lib/ui/overlays/notice';

/** The bar with the chosen verse, and the tools to which it can be taken. */
export function selectionBar(ref: string) {
  const button = (label: string, run: () => void) =>
    html`<button type="button" class="hub-btn-text" @click=${({ detail }: MouseEvent) => detail < 2 && run()}>${label}</button>`;

  /** The other tool tells the user what became of the verse. */
  function sendTo(name: string, push?: (ref: string, source: string) => unknown): void {
    if (push) push(ref, 'Explorer');
    else toast(phrase`${phrase(name)} not available`);
  }

  return html`<span class="verses">Selected: <b>${ref}</b></span>
    <a class="hub-btn-text hub-accent" href=${readerLink(ref)}>Open in Reader</a>
    ${button('Open in Split', () => openInSplit(readerLink(ref)))}
    ${button('Show on Atlas', () => location.assign(atlasLink(ref)))}
    ${button('Show on Timeline', () => location.assign(timelineLink(ref)))}
    ${button('Notebook', () => sendTo('Notebook', window.BibleNotebook?.pushRef))}
    ${button('Builder Tray', () => sendTo('Builder Tray', window.BuilderTray?.pushVerse))}`;
}
