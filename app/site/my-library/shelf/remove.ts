import { countOf } from '../../lib/basics/wording';
import { phrase } from '../../lib/page/translate';
import { confirm } from '../../lib/ui/overlays/questions';
import type { UnifiedItem } from '../data/types';
import { type Shelf, toast } from './shelf';

const WHAT_IT_DOES =
  'This will clear their collection assignments. Items in other tools (Builder, Notebook, etc.) are not affected.';

const isFiled = ({ collections }: UnifiedItem) => collections.length > 0;
const isMark = ({ source }: UnifiedItem) => source === 'library';

/** The selected items of which there is something to remove: they are in a collection, or their tool is on the page. */
export const removableItems = ({ selectedItems }: Pick<Shelf, 'selectedItems'>) =>
  selectedItems().filter((item) => isFiled(item) || (isMark(item) && !!window.ZanLibrary));

/** Takes the selected items out of their collections, and marks away. The other tools keep what they hold. */
export async function removeSelected(shelf: Shelf): Promise<void> {
  const chosen = removableItems(shelf);
  const asked = new Set(chosen.map(({ id }) => id));
  const count = countOf(chosen.length, 'item');
  const isUnfiling = !window.ZanLibrary || !chosen.some(isMark);
  const isWanted = await confirm({
    title: isUnfiling
      ? phrase`Take ${count} out of your collections?`
      : phrase`Remove ${count} from your library?`,
    message: WHAT_IT_DOES,
    danger: true,
  });
  if (!isWanted) return;
  // Whoever has selected all may have more by now than they were asked about.
  const items = removableItems(shelf).filter(({ id }) => asked.has(id));
  const filed = items.filter(isFiled).map(({ id }) => id);
  if (filed.length > 0) shelf.data.setMemberships(filed, []);
  window.ZanLibrary?.remove(...items.filter(isMark).map(({ id }) => id));
  shelf.select([]);
  const done = countOf(items.length, 'item');
  toast(isUnfiling ? phrase`Took ${done} out of your collections.` : phrase`Removed ${done}.`);
}
