import { keyName } from '../../lib/ui/command-key';
import { isForField } from '../../lib/ui/field-keys';
import { close, isOpen, open } from './sheet';

/** What Shift and a letter open. A page without the panel takes the key too, so that it never means two things. */
const panels: Record<string, () => void> = {
  L: () => window.ZanLibrary?.toggle(),
  P: () => window.ZanPlans?.openPicker(),
  T: () => window.ZanTopicExplorer?.open(),
  D: () => window.ZanTheme?.cycle(),
  N: () => window.BibleNotebook?.toggle(),
};

export function handleKey(event: KeyboardEvent): void {
  const { key, metaKey, ctrlKey, altKey, shiftKey } = event;
  if (isForField(event)) return;

  if ((metaKey || ctrlKey) && key === '/') {
    event.preventDefault();
    if (isOpen()) close();
    else open();
  } else if (key === 'Escape') {
    // Escape is heard here only when no layer of lib/ui has taken it: these panels may be shown in other ways.
    window.ZanLibrary?.close();
    window.ZanTopicExplorer?.close();
    window.ZanPlans?.closePicker();
  } else if (shiftKey && !metaKey && !ctrlKey && !altKey) {
    const letter = keyName(event);
    if (!Object.hasOwn(panels, letter)) return;
    event.preventDefault();
    panels[letter]?.();
  }
}
