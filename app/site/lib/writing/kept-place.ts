import { isRecord, readJson, recordIn, writeJson } from '../store/storage';

const KEY = 'qv_writer_places_v1';
const MANY = 200;

/** Notes where somebody has stopped in the text with this id, on this device. */
export function keepPlace(id: string, place: object): void {
  const others = Object.entries(recordIn(readJson(KEY))).filter(([other]) => other !== id);
  const wasHere = window === window.top || document.hasFocus();
  writeJson(KEY, Object.fromEntries([...others, [id, { ...place, wasHere }]].slice(-MANY)));
}

/** The place where the text goes on, as it was kept. Its text may have changed since. */
export function keptPlace<Place extends object>(id: string | undefined): Partial<Place> | undefined {
  const found = id ? recordIn(readJson(KEY))[id] : undefined;
  return isRecord(found) ? (found as Partial<Place>) : undefined;
}

/** Whether the page may take the focus as it opens. Each pane has a text, but one writes in only one of them. */
export const mayTakeFocus = (place?: object) =>
  window === window.top || document.hasFocus() || recordIn(place).wasHere === true;
