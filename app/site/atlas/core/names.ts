/** The names that a place's name holds: Hebron and Mamre, of "Hebron / Mamre". */
export function namesIn(place: string): string[] {
  return place.split(/ ?[/&();—–] ?|, /).filter((part) => /\p{Lu}/u.test(part));
}
