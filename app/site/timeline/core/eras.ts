/*
 * Holds the table of eras and looks up their colours and labels by id, and writes years for
 * readers. Labels stay in English in the table and go through phrase only when they are asked for,
 * as the years do.
 */
import { phrase } from '../../lib/page/translate';

/** A stretch of biblical history. Years are negative before Christ. */
export interface TimelineEra {
  id: string;
  label: string;
  color: string;
  /**
   * An era starts in the year in which the one before it ends, as at -1800, except where two
   * overlap: a year can belong to more than one.
   */
  start: number;
  end: number;
}

/** The eras in order. The Epistles were written during the Acts, so those two overlap. */
export const ERAS: TimelineEra[] = [
  { id: 'patriarchs', label: 'Patriarchs', color: '#8B4513', start: -4004, end: -1800 },
  { id: 'exodus', label: 'Exodus & Law', color: '#DAA520', start: -1800, end: -1406 },
  { id: 'judges', label: 'Judges', color: '#6B8E23', start: -1406, end: -1050 },
  { id: 'monarchy', label: 'Monarchy', color: '#4682B4', start: -1050, end: -722 },
  { id: 'exile', label: 'Exile', color: '#8B008B', start: -722, end: -538 },
  { id: 'return', label: 'Return from Exile', color: '#2E8B57', start: -538, end: -430 },
  { id: 'intertestamental', label: 'Intertestamental', color: '#708090', start: -430, end: -5 },
  { id: 'gospels', label: 'Gospels', color: '#DC143C', start: -5, end: 30 },
  { id: 'acts', label: 'Acts / Apostolic', color: '#FF8C00', start: 30, end: 62 },
  { id: 'epistles', label: 'Epistles', color: '#9370DB', start: 48, end: 95 },
  { id: 'revelation', label: 'Revelation', color: '#FF4500', start: 95, end: 100 },
];

export function eraColor(id: string): string {
  return ERAS.find((era) => era.id === id)?.color ?? '#888';
}

/**
 * An unknown id is shown as it stands instead of failing.
 */
export function eraLabel(id: string): string {
  return phrase(ERAS.find((era) => era.id === id)?.label ?? id);
}

/** "586 BC", "AD 70". There was no year 0. */
export function fmtYear(year: number): string {
  // Rounding comes before the choice of BC or AD: -0.4 becomes zero, which isn't below 0, and so
  // reads "AD 1".
  const whole = Math.round(year);
  return whole < 0 ? phrase`${-whole} BC` : phrase`AD ${whole || 1}`;
}
