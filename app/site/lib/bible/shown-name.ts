import { t } from '../page/translate';
import { englishName } from './books';

/** A book's name in the page's language. Whatever is stored or linked has the English one. */
export function bookName(id: string): string {
  return t(`book.${id}`, englishName(id));
}
