import { addStyle } from '../../../lib/page/page';
import css from './views.css';

/** To be called once by whoever draws the views of this folder. */
export function addNotebookStyles(): void {
  addStyle('nb-views-style', css);
}
