import { phrase } from '../../../lib/page/translate';
import type { KeyEntry } from '../marks';

/** Some marks under a map on paper. Those that explain its colours have no heading. */
export interface KeyPart {
  heading: string;
  marks: KeyEntry['marks'];
}

/** What stands under a map that leaves the screen: the legend of its panel, and the places that it can't name. */
export function paperKey(untold: KeyEntry[]): KeyPart[] {
  const legend = [...document.querySelectorAll('#dynamicPanel .legend-row')].map((row) => ({
    name: row.textContent.replace(/\s+/g, ' ').trim(),
    colour: row.querySelector<HTMLElement>('[style]')?.style.getPropertyValue('--tone') ?? '',
  }));
  const places = untold.map(({ near, marks }) => ({
    heading: near ? `${phrase('Near')} ${near}:` : phrase('Also here:'),
    marks,
  }));
  return legend.length > 0 ? [{ heading: '', marks: legend }, ...places] : places;
}
