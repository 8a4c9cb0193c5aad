/*
 * Opens a PDF with pdf.js and collects its texts in page order, as one flat list.
 */
import { loadReader } from './libraries';

/** All texts that are drawn in a PDF, page by page. */
export async function readStrings(file: Blob): Promise<string[]> {
  const { getDocument } = await loadReader();
  const opening = getDocument({ data: await file.arrayBuffer(), isEvalSupported: false, verbosity: 0 });
  try {
    const pdf = await opening.promise;
    const pages: string[][] = [];
    for (let number = 1; number <= pdf.numPages; number++) {
      const { items } = await (await pdf.getPage(number)).getTextContent();
      pages.push(items.flatMap((item) => ('str' in item ? item.str : [])));
    }
    return pages.flat();
  } finally {
    // Runs after a failure too, so a file that can't be opened doesn't leave the reader's
    // resources behind.
    await opening.destroy();
  }
}
