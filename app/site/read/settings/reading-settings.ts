/*
 * Keeps the reader's display settings and offers them in a popover. Stored values are read into
 * `values` at the start, and from there both the page's root and the popover's buttons are drawn.
 * A choice passes through `setReadSetting`, which updates the map, the storage, the styles and the
 * buttons in turn. `initReadSettings` has to come first, since the rest reads the map it fills.
 */
import { html, isSplitPane, render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { readText, writeText } from '../../lib/store/storage';
import { createPopover, type Popover } from '../../lib/ui/overlays/popover';
import { element } from '../elements';

/**
 * Values are strings throughout, as they are stored: `key` is the place in storage, `name` the one
 * in `values`. `initial` has to be among the keys of `options`, or no button would be marked at
 * first.
 */
interface Setting {
  name: string;
  key: string;
  initial: string;
  label: string;
  /** What each value is called. */
  options: Record<string, string>;
}

const SETTINGS: Setting[] = [
  {
    name: 'layout',
    key: 'qv_reader_layout_v1',
    initial: 'verse',
    label: 'Layout',
    options: { verse: 'Verses', paragraph: 'Paragraph' },
  },
  {
    name: 'font',
    key: 'qv_reader_font_v1',
    initial: 'serif',
    label: 'Typeface',
    options: { serif: 'Serif', sans: 'Sans' },
  },
  {
    name: 'lh',
    key: 'qv_reader_lh_v1',
    initial: '',
    label: 'Line height',
    options: { '': 'Auto', '1.5': '1.5', '1.9': '1.9', '2.1': '2.1' },
  },
  {
    name: 'focus',
    key: 'qv_reader_focus_v1',
    initial: '0',
    label: 'Focus mode',
    options: { '0': 'Off', '1': 'On' },
  },
];

/** The values in force, by the settings' names. */
const values = new Map<string, string>();
let popover: Popover | undefined;

export function initReadSettings(): void {
  // An empty string is a value of its own, "Auto" for the line height, so `??` must not become
  // `||`.
  for (const { name, key, initial } of SETTINGS) values.set(name, readText(key) ?? initial);
  applyReadPrefs();
  const button = element('btnReadSettings');
  // The settings are already applied by now: a split pane follows them, but has no button to
  // change them.
  if (isSplitPane()) {
    button.hidden = true;
    return;
  }
  button.addEventListener('click', toggleReadSettings);
}

/** Marks the settings on the page's root, by which the styles know them. */
function applyReadPrefs(): void {
  const { classList, style } = document.documentElement;
  const lineHeight = values.get('lh') ?? '';
  classList.toggle('qv-rlayout-paragraph', values.get('layout') === 'paragraph');
  classList.toggle('qv-reader-sans', values.get('font') === 'sans');
  classList.toggle('qv-rlh-set', lineHeight !== '');
  classList.toggle('qv-focus-mode', values.get('focus') === '1');
  document.querySelector('.hub-main')?.classList.toggle('no-rails', values.get('focus') === '1');
  // An empty value removes the property, so with "Auto" the styles fall back to their own line
  // height.
  style.setProperty('--reader-lh', lineHeight);
  // The button stays marked while any setting differs from its start, for example "sans" where
  // "serif" is the initial font.
  const isChanged = SETTINGS.some(({ name, initial }) => values.get(name) !== initial);
  element('btnReadSettings').classList.toggle('active', isChanged);
}

function setReadSetting({ name, key }: Setting, value: string): void {
  // The map goes first, because both the styles and the buttons are drawn from it.
  values.set(name, value);
  writeText(key, value);
  applyReadPrefs();
  renderReadSettings();
}

function toggleReadSettings(): void {
  // Made at the first press and kept. Its content is drawn before it opens, so that there is a
  // button to receive the focus.
  popover ??= createPopover({ id: 'readSettingsPop', className: 'qv-rs', label: 'Reading settings' });
  renderReadSettings();
  popover.toggle(element('btnReadSettings'));
  if (popover.isOpen()) popover.element.querySelector('button')?.focus();
}

function renderReadSettings(): void {
  if (popover) render([html`<h2>Reading settings</h2>`, SETTINGS.map(row)], popover.element);
}

function row(setting: Setting) {
  const option = ([value, label]: [string, string]) => {
    const isChosen = values.get(setting.name) === value;
    return html`<button
      type="button"
      class=${isChosen ? 'active' : ''}
      aria-pressed=${isChosen}
      data-rs="${setting.name}:${value}"
      @click=${() => setReadSetting(setting, value)}
    >${phrase(label)}</button>`;
  };
  // `Object.entries` gives keys such as "0" and "1" in ascending order however they are written
  // above; the others keep their written order.
  return html`<div class="qv-rs-row" role="group" aria-label=${setting.label}>
    <span>${phrase(setting.label)}</span>
    <span class="segments">${Object.entries(setting.options).map(option)}</span>
  </div>`;
}
