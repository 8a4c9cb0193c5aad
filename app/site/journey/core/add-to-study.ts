import { phrase } from '../../lib/page/translate';
import { toast } from '../../lib/ui/overlays/notice';
import { toastKept } from '../../lib/ui/overlays/storage-full';
import { titleOf } from '../../my-library/core/title-and-address';
import type { ItemDraft, Study, StudyItem } from './studies';

/**
 * Adds an item to a study and tells the user, who also learns that it was there already. `added` says in the caller's
 * words that it is new. Gives nothing where the study couldn't take it.
 */
export function addToStudy(
  { id, title, items }: Study,
  draft: ItemDraft,
  added: (title: string) => string,
): StudyItem | undefined {
  const item = window.JourneyStudies?.addItem(id, draft) ?? undefined;
  const name = titleOf('study', title);
  const isThere = items.some((known) => known.id === item?.id);
  const done = isThere ? phrase`${draft.label} is already in ${name}` : added(name);
  if (item) void toastKept(window.JourneyStudies, done);
  else toast('Could not add to study');
  return item;
}
