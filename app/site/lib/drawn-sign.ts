import { html, svg } from '../lib/page';

/** Signs that labels begin with and that many systems have no letters for. */
const drawings: Record<string, string> = {
  '＋': 'M12 5v14M5 12h14',
  '🔗': 'M9 17H7A5 5 0 0 1 7 7h2M15 7h2a5 5 0 0 1 0 10h-2M8 12h8',
  '⬆': 'M12 19V5M6 11l6-6 6 6',
};

/** A label whose leading sign is drawn. To scripts and screen readers it stays the text it is. */
export function withDrawnSign(label: string) {
  const [sign = '', ...words] = label.split(' ');
  const path = drawings[sign];
  if (!path) return label;
  return html`<span class="drawn-sign">${sign}${svg`<svg viewBox="0 0 24 24" aria-hidden="true"><path d=${path}></path></svg>`}</span> ${words.join(' ')}`;
}
