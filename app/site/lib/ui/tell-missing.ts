import { missingOf, readPassages } from '../bible/references';
import { tellNothingAdded } from './confirm-on-button';
import { toastFailure } from './overlays/notice';

/**
 * Whether the Bible lacks a verse that somebody wants to keep, of which the user is told: "John 3 has 36 verses." Nobody types
 * such a one into a field, but a reply of a service may name it.
 */
export function tellMissing(ref: string): boolean {
  const missing = missingOf(readPassages(ref));
  if (!missing) return false;
  tellNothingAdded();
  toastFailure(missing);
  return true;
}
