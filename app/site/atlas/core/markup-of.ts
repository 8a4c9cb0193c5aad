import { render } from '../../lib/page/page';

/** The map library takes markup as text. Drawn as a view first, no text in it can become markup. */
export function markupOf(view: unknown): string {
  const box = document.createElement('div');
  render(view, box);
  return box.innerHTML.replace(/<!--.*?-->/g, '');
}
