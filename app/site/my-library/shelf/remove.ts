import { countOf } from '../../lib/basics/wording';
import { confirm } from '../../lib/ui/overlays/questions';
import type { UnifiedItem } from '../data/types';
import { type Shelf, toast } from './shelf';

const WHAT_IT_DOES =
  'This will clear their collection assignments. Items in other tools (Builder, Notebook, etc.) are not affected.';
/** What the question adds where there is nothing to do, or the button would seem to be broken. */
const NOTHING_TO_DO = 'Nothing selected here is in a collection. To delete an item, open it in its own tool.';

const isFiled = ({ collections }: UnifiedItem) => collections.length > 0;
const isMark = ({ kind }: UnifiedItem) => kind === 'highlight' || kind === 'bookmark';
const isRemovable = (item: UnifiedItem) => isFiled(item) || (isMark(item) && !!window.ZanLibrary);

/** Takes the selected items out of their collections. The tools that hold them keep them. */
export async function removeSelected({ data, state, select, selectedItems }: Shelf): Promise<void> {
  const isWanted = await confirm({
    title: `Remove ${countOf(state.selected.size, 'item')} from your library?`,
    message: selectedItems().some(isRemovable) ? WHAT_IT_DOES : `${WHAT_IT_DOES}\n\n${NOTHING_TO_DO}`,
    danger: true,
  });
  if (!isWanted) return;
  const items = selectedItems().filter(isRemovable);
  const filed = items.filter(isFiled).map(({ id }) => id);
  if (filed.length > 0) data.setMemberships(filed, []);
  for (const { id } of items.filter(isMark)) window.ZanLibrary?.remove(id);
  select([]);
  toast(`Removed ${countOf(items.length, 'item')}.`);
}
