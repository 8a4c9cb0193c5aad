import { missingOf, readPassages, writePassage } from '../../lib/bible/references';
import { submittedText, takeSubmittedText } from '../../lib/page/page';
import { toast } from '../../lib/ui/overlays/notice';

/** The passages that were typed into a tray's field. What can't be read stays there to be corrected, and the user is told. */
export function takeTypedPassages(event: SubmitEvent): string[] {
  const typed = submittedText(event);
  if (!typed) return [];
  const passages = readPassages(typed);
  const missing = missingOf(passages);
  if (passages.length === 0 || missing) {
    toast(missing ?? 'Could not parse reference.');
    return [];
  }
  takeSubmittedText(event);
  return passages.map((passage) => writePassage(passage));
}
