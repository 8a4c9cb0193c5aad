import { html } from '../../lib/page/page';
import type { Piece } from '../documents/text/compare';

/** So much of what stays the same is shown beside a change. */
const NEAR = 40;

/** Shows in words what would change in a text. */
export function differencesView(pieces: Piece[]): unknown {
  if (pieces.every(({ is }) => is === 'same')) return html`<p>No words differ from yours.</p>`;
  return html`<p class="qv-collab-suggest-words">${pieces.map((piece, index) =>
    pieceView(piece, index === 0, index === pieces.length - 1),
  )}</p>`;
}

function pieceView({ text, is }: Piece, isFirst: boolean, isLast: boolean): unknown {
  if (is === 'added') return html`<ins>${text}</ins>`;
  if (is === 'removed') return html`<del>${text}</del>`;
  const [end, begin] = [isFirst ? '' : headOf(text), isLast ? '' : tailOf(text)];
  return end.length + begin.length < text.length ? `${end}…${begin}` : text;
}

/** The words with which a text begins, and those with which it ends. */
const headOf = (text: string) => text.slice(0, NEAR).replace(text.length > NEAR ? /\S*$/ : '', '');
const tailOf = (text: string) => text.slice(-NEAR).replace(text.length > NEAR ? /^\S*/ : '', '');
