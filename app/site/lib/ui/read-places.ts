/**
 * For things that are shown in turn in one place: draws one of them, as far down as it was read before. Named are the elements that
 * scroll there.
 */
export function createReadPlaces(scrollers: string) {
  const places = new Map<string | undefined, number[]>();
  const elements = () => [...document.querySelectorAll(scrollers)];
  let shown: string | undefined;
  return (id: string | undefined, draw: () => void): void => {
    const isOther = id !== shown;
    if (isOther)
      places.set(
        shown,
        elements().map(({ scrollTop }) => scrollTop),
      );
    shown = id;
    draw();
    if (!isOther) return;
    for (const [index, element] of elements().entries()) element.scrollTop = places.get(id)?.[index] ?? 0;
  };
}
