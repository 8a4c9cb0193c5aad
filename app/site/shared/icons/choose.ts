import type { IconName } from './drawings';

/** What controls are called. The order counts where a label is looked for inside a longer text. */
const LABELS: [IconName, string[]][] = [
  ['book-open', ['reader', 'back to reader', 'home']],
  ['hash', ["strong's", 'strongs']],
  ['map', ['atlas']],
  ['users', ['gatherwell']],
  ['sparkles', ['toggle tray and tools panel', 'tray and tools', 'tray']],
  ['menu', ['toggle outline', 'open menu', 'toggle rail', 'menu', 'open sidebar']],
  ['search', ['search', 'search (⌘k)', 'quick jump']],
  ['sun-moon', ['toggle theme', 'theme']],
  ['user', ['sign in', 'account menu']],
  ['panel-right', ['toggle right rail', 'open study rail']],
  ['bookmark', ['bookmark this verse']],
  ['notebook', ['open notebook', 'notebook']],
  ['bar-chart', ['study statistics', 'statistics']],
  ['pin', ['pin to top', 'unpin']],
  ['lock', ['lock note', 'encrypt note']],
  ['lock-open', ['unlock note']],
  ['history', ['version history']],
  ['maximize', ['focus mode', 'distraction-free writing']],
  ['copy', ['copy note']],
];

const bySymbol = new Map<string, IconName>([
  ['⌂', 'book-open'],
  ['§', 'hash'],
  ['✎', 'book-a'],
  ['◈', 'map'],
  ['◉', 'users'],
  ['✧', 'sparkles'],
  ['☰', 'menu'],
  ['⌕', 'search'],
  ['◐', 'sun-moon'],
  ['↓', 'download'],
  ['○', 'user'],
  ['☷', 'panel-right'],
]);

const byLabel = new Map(LABELS.flatMap(([name, labels]) => labels.map((label) => [label, name] as const)));

/** The drawing for an icon button: by its label, its tooltip, or else the symbol it shows. */
export function iconOfButton(label: string, title: string, symbol: string): IconName | undefined {
  return byLabel.get(plain(label)) ?? byLabel.get(plain(title)) ?? iconOfSymbol(symbol);
}

/** The drawing for an entry in a list of tools: by what its text says, or else its symbol. */
export function iconOfEntry(text: string, symbol: string): IconName | undefined {
  const said = [...byLabel].find(([label]) => plain(text).includes(label));
  return said?.[1] ?? iconOfSymbol(symbol);
}

function iconOfSymbol(text: string): IconName | undefined {
  return [...text].map((character) => bySymbol.get(character)).find((icon) => icon);
}

function plain(text: string): string {
  return text.trim().replace(/\s+/g, ' ').toLowerCase();
}
