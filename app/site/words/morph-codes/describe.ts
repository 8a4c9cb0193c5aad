/*
 * Words a morphology code as labels, whose size the caller picks. A code that can't be read comes
 * back as text.
 */
import type { Label } from '../core/morph-labels';
import { greekForm } from './greek';
import { hebrewForm } from './hebrew';

const HEBREW = /^H[ACDNPRSTV][^-]*$/i;

export function describe(code: string, size: (label: Label) => string, separator: string): string {
  const text = String(code ?? '').trim();
  // Only Greek codes are capitalised: case tells Hebrew letters apart.
  const labels = HEBREW.test(text) ? hebrewForm(text) : greekForm(text.toUpperCase());
  if (!labels) return text.includes('-') ? text.toUpperCase() : text;
  return labels.map(size).filter(Boolean).join(separator);
}
