import { loadScript } from '../../lib/page/load-script';

/** Makes a library's loader. It asks once, when the library is first needed; a failure lasts as long as the page. */
function library<Library>(
  name: string,
  load: () => Promise<boolean>,
  find: () => Library | undefined,
  failure: string,
) {
  let loading: Promise<boolean> | undefined;
  return async (): Promise<Library> => {
    if (!find()) {
      loading ??= load();
      if (!(await loading)) throw new Error(failure);
    }
    const found = find();
    if (!found) throw new Error(`${name} not found`);
    return found;
  };
}

export const loadWriter = library(
  'jsPDF',
  () => loadScript('/shared/pdf-writer.js'),
  () => window.jspdf,
  'Could not load PDF library',
);

export const loadReader = library(
  'pdf.js',
  () => loadScript('/shared/pdf-reader.js'),
  () => window.pdfjsLib,
  'Could not load pdf.js',
);
