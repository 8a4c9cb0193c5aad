/*
 * Remembers highlight colours in storage: the last one by itself, and a short list of recent ones.
 * Choosing a colour updates both, and the offer is that list filled up with presets. Colours are
 * compared without regard to case.
 */
import { readJson, readText, writeJson, writeText } from '../../../lib/store/storage';
import { isColour } from '../../core/rich-text/tree';

export const PRESET_HL_COLORS = Object.entries({
  Yellow: '#FFF176',
  Green: '#CCFF90',
  Blue: '#81D4FA',
  Pink: '#F48FB1',
  Red: '#FF8A80',
  Amber: '#FFD54F',
  Orange: '#FFCC80',
  Lime: '#E6EE9C',
  Teal: '#80CBC4',
  Purple: '#B39DDB',
  Rose: '#F8BBD0',
}).map(([name, colour]) => ({ name, colour }));

const RECENT_KEY = 'bx_hl_recent';
const LAST_KEY = 'bx_hl_last_color';
const MAX_RECENT = 5;

export const looksSame = (one: string, other: string) => one.toLowerCase() === other.toLowerCase();

/** The colours that were chosen last, newest first. */
export function readRecentHighlights(): string[] {
  // Storage may hold anything, so what isn't a colour is dropped before the cut and takes up no
  // place.
  const found = readJson(RECENT_KEY);
  return Array.isArray(found) ? found.filter(isColour).slice(0, MAX_RECENT) : [];
}

/** A few colours: those that were chosen last, and then others. */
export function coloursToOffer(): string[] {
  const recent = readRecentHighlights();
  const others = PRESET_HL_COLORS.map(({ colour }) => colour).filter(
    (preset) => !recent.some((colour) => looksSame(colour, preset)),
  );
  // With two recent colours three presets follow, with five none.
  return [...recent, ...others].slice(0, MAX_RECENT);
}

export function readLastHighlightColor(): string {
  const found = readText(LAST_KEY);
  return isColour(found) ? found : '';
}

export function rememberColour(colour: string): void {
  // A colour chosen again moves to the front instead of standing there twice.
  const others = readRecentHighlights().filter((other) => !looksSame(other, colour));
  writeText(LAST_KEY, colour);
  writeJson(RECENT_KEY, [colour, ...others].slice(0, MAX_RECENT));
}
