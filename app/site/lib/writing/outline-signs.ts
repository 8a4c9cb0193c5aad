import { romanOf } from '../basics/roman';

// Signs that writers of outlines count by themselves, such as "II." and "B.", where no list has them.

const SIGN = /^\s*([a-z]|[ivx]+)[.)]\s/i;

const ROWS = [
  [...'abcdefghijklmnopqrstuvwxyz'],
  Array.from({ length: 39 }, (_, index) => romanOf(index + 1)),
].flatMap((row) => [row, row.map((sign) => sign.toUpperCase())]);

/** Whether a line begins with the sign that comes next behind that of another. Initials seldom do. */
export function goesOnWithSigns(line: string, above: string[]): boolean {
  const [own = '', ...others] = [line, ...above].map((one) => SIGN.exec(one)?.[1]);
  return ROWS.some((row) => row.indexOf(own) > 0 && others.includes(row[row.indexOf(own) - 1]));
}
