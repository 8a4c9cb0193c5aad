import { html, svg } from '../page';

const link = 'M9 17H7A5 5 0 0 1 7 7h2M15 7h2a5 5 0 0 1 0 10h-2M8 12h8';

/** Signs that many systems have no letters for, or only coloured pictures. */
const drawings: Record<string, string> = {
  '＋': 'M12 5v14M5 12h14',
  '⬆': 'M12 19V5M6 11l6-6 6 6',
  '⬇': 'M12 5v14M6 13l6 6 6-6',
  '🔗': link,
  '⚿': link,
  '⎘': 'M9 9h11v11H9ZM5 15H4V4h11v1',
  '⭐': 'm12 4 2.5 5.2 5.5.8-4 4 1 5.7-5-2.7-5 2.7 1-5.7-4-4 5.5-.8Z',
  '🔧': 'M15 4.5a5 5 0 0 0-5.6 6.6L4 16.5 7.5 20l5.4-5.4A5 5 0 0 0 19.5 9L16 12l-3-1-1-3Z',
  '📅': 'M6 4.5h12a2 2 0 0 1 2 2V18a2 2 0 0 1-2 2H6a2 2 0 0 1-2-2V6.5a2 2 0 0 1 2-2ZM4 9.5h16M8.5 3v3M15.5 3v3',
};

/** The sign as a drawing, if it needs one. To scripts and screen readers it stays the text it is. */
export function drawnSign(sign: string) {
  const path = drawings[sign];
  return path
    ? html`<span class="drawn-sign">${sign}${svg`<svg viewBox="0 0 24 24" aria-hidden="true"><path d=${path}></path></svg>`}</span>`
    : sign;
}

/** A label that begins with a sign. */
export function withDrawnSign(label: string) {
  const [sign = '', ...words] = label.split(' ');
  return html`${drawnSign(sign)} ${words.join(' ')}`;
}
