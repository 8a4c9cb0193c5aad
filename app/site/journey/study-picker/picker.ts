/*
 * Makes the object behind `StudyPicker`, which asks for a study in a dialog, either to file an
 * event in it or to make it the active one. Both ways go through `show`, which draws `pickerView`
 * again at each keystroke and each change of the studies and hands the study picked or created to
 * its callback. At most one dialog of a picker stands at a time.
 */
import { addStyle } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { type OpenDialog, openDialog } from '../../lib/ui/overlays/dialog';
import { toast } from '../../lib/ui/overlays/notice';
import { titleOf } from '../../my-library/core/title-and-address';
import type { StudyPicker } from '../../shared/study-picker';
import { addToStudy } from '../core/add-to-study';
import type { Study } from '../core/studies';
import { type FiledEvent, itemOf } from '../core/study-items';
import css from './picker.css';
import { type PickerMode, pickerView } from './view';

const getActive = () => window.JourneyStudies?.getActive() ?? null;
const setActive = (id?: string | null) => window.JourneyStudies?.setActive(id);

export function createPicker(): StudyPicker {
  let shown: OpenDialog | undefined;

  function show(mode: PickerMode, onPick: (study: Study) => void, event?: FiledEvent | null): void {
    addStyle('sp-styles', css);
    // The form's field has a fixed id, so the former dialog has to leave the page before the next
    // one brings the same id again.
    shown?.close();
    shown?.element.remove();
    let typed = '';

    function pick(study: Study): void {
      dialog.close();
      onPick(study);
    }
    function create(): void {
      if (!typed.trim() || !window.JourneyStudies) return;
      const study = window.JourneyStudies.create({ title: typed.trim() });
      if (study) pick(study);
      else toast('Could not create study');
    }
    function type(text: string): void {
      typed = text;
      redraw();
    }
    function body() {
      const studies = window.JourneyStudies?.list() ?? [];
      return pickerView({ mode, event, studies, activeId: getActive()?.id, typed }, { type, create, pick });
    }
    // `dialog` is assigned only after `openDialog` has returned, so nothing may call this while
    // the dialog is still being opened.
    const redraw = () => dialog.update({ body: body() });

    const dialog = openDialog({
      title: mode === 'add' ? 'Add to study' : 'Active study',
      boxClass: 'narrow sp-modal',
      holdsText: 'name',
      body: body(),
      onClose: window.JourneyStudies?.onChange(redraw),
    });
    shown = dialog;
  }

  return {
    open(event, options) {
      function add(study: Study): void {
        // `onAdd` hears of the study only if there was an event and `addToStudy` reports success.
        if (event && addToStudy(study, itemOf(event), (title) => phrase`Added to "${title}"`))
          options?.onAdd?.(study.id);
      }
      show('add', add, event);
    },
    openSelector() {
      show('selector', ({ id, title }) => {
        setActive(id);
        // Asks again which study is active, so that a choice that didn't take effect isn't
        // announced.
        if (getActive()?.id === id) toast(phrase`Active study: ${titleOf('study', title)}`);
      });
    },
    getActive,
    setActive,
  };
}
