/** What a form holds, by the names of its fields, without spaces around it. */
export interface FormFields {
  value(name: string): string;
  /**
   * Only what was changed since the form was opened. An untouched field is no wish: another device may have changed
   * meanwhile what it showed.
   */
  changed(name: string): string | undefined;
}

/** To be called as the form is opened. */
export function followFields(form: HTMLFormElement): FormFields {
  const textOf = (fields: FormData, name: string) => String(fields.get(name) ?? '').trim();
  const asOpened = new FormData(form);
  const value = (name: string) => textOf(new FormData(form), name);
  return {
    value,
    changed: (name) => (value(name) === textOf(asOpened, name) ? undefined : value(name)),
  };
}
