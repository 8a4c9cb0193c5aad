import { articles } from './articles';
import { apostles } from './notes/apostles';
import { gospels } from './notes/gospels';
import { history } from './notes/history';
import { law } from './notes/law';
import { poetry } from './notes/poetry';
import { prophets } from './notes/prophets';

/** Study notes by the verse's key ("JHN.3.16"), plain text. What they quote from the King James text stands in ‘’. */
const notes: Record<string, string> = {
  ...law,
  ...history,
  ...poetry,
  ...prophets,
  ...gospels,
  ...apostles,
};

export { articles as BIBLE_ARTICLES, notes as BIBLE_NOTES };

declare global {
  /** The notes as the page's later scripts see them; a page without this script doesn't have them. */
  const BIBLE_NOTES: typeof notes;
  const BIBLE_ARTICLES: typeof articles;
}
