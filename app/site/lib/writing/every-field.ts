import { tellOfLostPastes } from '../ui/pastes';
import { askAboutUnentered } from '../ui/unentered';
import { takePastedReferences } from './pasted-references';
import { turnAsWritten } from './turning';
import { partUndoInDialogs } from './written-field';

/** What a page does for each of its fields, also those that come later. To be called once on every page in which somebody writes. */
export function watchEveryField(): void {
  askAboutUnentered();
  tellOfLostPastes();
  takePastedReferences();
  turnAsWritten();
  partUndoInDialogs();
}
