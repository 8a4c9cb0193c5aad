import { html, nothing } from '../../lib/page/page';

/** A button that is only a sign, with a title. Sections and points have a row of them. */
export function signButton(
  sign: string,
  title: string,
  run: (event: MouseEvent) => unknown,
  more: { focusBtn?: string; kindMenu?: string } = {},
) {
  return html`<button type="button" class="hub-icon-btn hub-btn-small" title=${title} aria-label=${title}
    data-focus-btn=${more.focusBtn ?? nothing} data-kind-menu=${more.kindMenu ?? nothing}
    aria-expanded=${more.kindMenu ? 'false' : nothing} @click=${run}>${sign}</button>`;
}
