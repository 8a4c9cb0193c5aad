import { DAY } from '../../../app/site/lib/basics/dates';
import { books, chapterCount } from '../../../app/site/lib/bible/books';
import { twoYearsOfUse } from '../../testing/journey';
import type { Measurements } from '../measurement';
import { signedInPage } from '../signed-in';
import { timeToOpen } from '../timing';

/** Three chapters a day, through the Bible and on again from its beginning. */
function twoYearsOfReading() {
  const chapters = books.flatMap((book) =>
    Array.from({ length: chapterCount(book) }, (_, index) => ({ bid: book.id, chapter: index + 1 })),
  );
  const read = [...chapters, ...chapters].slice(0, 3 * 728);
  return read.map((chapter, index) => ({
    ...chapter,
    ts: Date.now() - Math.round(((read.length - index) * DAY) / 3),
  }));
}

export const measurements: Measurements = async ({ newPage }) => {
  const storage = { ...twoYearsOfUse(), zan_rp_sessions_v1: JSON.stringify(twoYearsOfReading()) };
  const page = await signedInPage(newPage, '/dashboard/', storage);
  return [
    {
      name: 'open the dashboard after two years of use',
      target: 300,
      run: () => timeToOpen(page, '/dashboard/', '.dbx-hm-cell'),
    },
    {
      name: 'open the progress page after two years of reading',
      target: 300,
      run: () => timeToOpen(page, '/progress/', '.pg-book'),
    },
  ];
};
