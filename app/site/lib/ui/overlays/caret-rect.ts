const COPIED_STYLES = [
  'font-size',
  'font-family',
  'font-weight',
  'font-style',
  'line-height',
  'padding',
  'letter-spacing',
];

/** The line that a field's caret stands on, at the caret. A field doesn't tell, so a hidden copy of it is measured. */
export function caretRect(field: HTMLInputElement | HTMLTextAreaElement): DOMRect {
  const style = getComputedStyle(field);
  const [copy, marker] = [document.createElement('div'), document.createElement('span')];
  copy.style.cssText = `position: fixed; top: 0; box-sizing: border-box; width: ${field.clientWidth}px;
    visibility: hidden; white-space: pre-wrap; overflow-wrap: break-word`;
  for (const name of COPIED_STYLES) copy.style.setProperty(name, style.getPropertyValue(name));
  marker.textContent = '|';
  copy.append(field.value.slice(0, field.selectionStart ?? 0), marker);
  document.body.append(copy);
  const { left, top } = field.getBoundingClientRect();
  const { offsetLeft, offsetTop, offsetHeight } = marker;
  copy.remove();
  return new DOMRect(left + offsetLeft, top + offsetTop - field.scrollTop, 0, offsetHeight);
}

/** Scrolls to a field's caret, which the browser does only after its own keys. */
export function revealCaret(field: HTMLInputElement | HTMLTextAreaElement): void {
  const marker = document.createElement('span');
  marker.style.display = 'block';
  field.after(marker);
  const [caret, { left, top }] = [caretRect(field), marker.getBoundingClientRect()];
  // A field that grows no further scrolls its own text.
  const { scrollTop, clientHeight } = field;
  const above = caret.top - field.getBoundingClientRect().top;
  field.scrollTop += Math.min(above, 0) + Math.max(above + caret.height - clientHeight, 0);
  caret.y -= field.scrollTop - scrollTop;
  marker.style.translate = `${caret.left - left}px ${caret.top - top}px`;
  marker.style.height = `${caret.height}px`;
  marker.scrollIntoView({ block: 'nearest' });
  marker.remove();
}
