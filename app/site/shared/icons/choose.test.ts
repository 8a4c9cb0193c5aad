/*
 * Checks how an icon is chosen from words and symbols. A recognised label or tooltip beats the
 * symbol, and undefined means that the symbol stays.
 */
import { expect, test } from 'vitest';
import { iconOfButton, iconOfEntry } from './choose';

test.each([
  { label: 'Search', symbol: '☰', icon: 'search' },
  { label: ' Unlock note ', icon: 'lock-open' },
  { label: 'Karte', title: 'Atlas', icon: 'map' },
  { label: 'Toggle navigation', symbol: '☰', icon: 'menu' },
  { label: 'Close', symbol: '✕', icon: undefined },
])('a button called "$label" shows $icon', ({ label, title = '', symbol = '', icon }) => {
  expect(iconOfButton(label, title, symbol)).toBe(icon);
});

// "Word Study" contains none of the known labels, so ✎ decides and gives book-a.
test.each([
  { text: "§ Strong's", symbol: '§', icon: 'hash' },
  { text: '✎ Word Study', symbol: '✎', icon: 'book-a' },
  { text: '📅 Timeline', symbol: '📅', icon: undefined },
  { text: 'Unlock\n  note', symbol: '', icon: 'lock' },
])('an entry saying "$text" shows $icon', ({ text, symbol, icon }) => {
  expect(iconOfEntry(text, symbol)).toBe(icon);
});
