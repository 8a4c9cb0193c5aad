import { confirm } from '../../lib/ui/questions';
import { countOf } from '../../lib/values';
import { type Shelf, toast } from './shelf';

/** Takes the selected items out of their collections. The tools that hold them keep them. */
export async function removeSelected({ data, state, select, selectedItems }: Shelf): Promise<void> {
  const isWanted = await confirm({
    title: `Remove ${countOf(state.selected.size, 'item')} from your library?`,
    message:
      'This will clear their collection assignments. Items in other tools (Builder, Notebook, etc.) are not affected.',
    danger: true,
  });
  if (!isWanted) return;
  const items = selectedItems();
  const filed = items.filter(({ collections }) => collections.length > 0).map(({ id }) => id);
  const marks = items.filter(({ kind }) => kind === 'highlight' || kind === 'bookmark').map(({ id }) => id);
  const removed = new Set([...filed, ...(window.ZanLibrary ? marks : [])]);
  if (filed.length > 0) data.setMemberships(filed, []);
  for (const id of marks) window.ZanLibrary?.remove(id);
  select([]);
  toast(`Removed ${countOf(removed.size, 'item')}.`);
}
