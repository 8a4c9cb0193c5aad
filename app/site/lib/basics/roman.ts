/** No list has hundreds of points. */
const SIGNS = Object.entries({ c: 100, xc: 90, l: 50, xl: 40, x: 10, ix: 9, v: 5, iv: 4, i: 1 });

export function romanOf(number: number): string {
  const [sign = '', value = 0] = SIGNS.find(([, least]) => least <= number) ?? [];
  return sign && sign + romanOf(number - value);
}
