import { missingIn } from '../../lib/bible/absent-books';
import { askedPassages } from '../../lib/bible/asked';
import { byChapter, writePassages } from '../../lib/bible/references';
import { submittedText, takeSubmittedText } from '../../lib/page/page';
import { toast } from '../../lib/ui/overlays/notice';
import { tellOtherTranslation } from '../../lib/ui/tell-translation';

/**
 * The passages that were typed into a tray's field, "Luke 15:1-7, 11" as one. What can't be read stays there to be corrected,
 * and the user is told.
 */
export function takeTypedPassages(event: SubmitEvent): string[] {
  const typed = submittedText(event);
  if (!typed) return [];
  const passages = askedPassages(typed);
  const missing = missingIn(typed, passages);
  if (passages.length === 0 || missing) {
    toast(missing ?? 'Could not parse reference.');
    return [];
  }
  takeSubmittedText(event);
  tellOtherTranslation(typed);
  return byChapter(passages).map((together) => writePassages(together));
}
