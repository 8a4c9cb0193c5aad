/** Whether adding, dropping, changing or swapping so many letters makes one word of the other, from the given places on. */
export function isWithin(edits: number, one: string, other: string, at = 0, atOther = 0): boolean {
  if (Math.abs(one.length - at - (other.length - atOther)) > edits) return false;
  if (at === one.length || atOther === other.length) return true;
  if (one[at] === other[atOther]) return isWithin(edits, one, other, at + 1, atOther + 1);
  return (
    edits > 0 &&
    ((one[at] === other[atOther + 1] &&
      one[at + 1] === other[atOther] &&
      isWithin(edits - 1, one, other, at + 2, atOther + 2)) ||
      isWithin(edits - 1, one, other, at + 1, atOther + 1) ||
      isWithin(edits - 1, one, other, at + 1, atOther) ||
      isWithin(edits - 1, one, other, at, atOther + 1))
  );
}
