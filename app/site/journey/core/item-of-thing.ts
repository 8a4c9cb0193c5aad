import { firstText } from '../../lib/basics/values';
import type { Thing } from '../../lib/links/thing';
import type { StudyItem } from './studies';

/** What a study keeps of a thing, whatever way it comes. */
export function itemOfThing({ resource, type, name, passages, source, link }: Thing) {
  const isPassage = type === 'verse' && passages !== '';
  return {
    kind: type || 'link',
    ref: isPassage ? passages : resource.id || passages,
    canonical: firstText(resource.meta?.canonical) || null,
    label: name,
    source,
    // A passage leads back by itself.
    extra: isPassage ? null : { url: link },
  } satisfies Partial<StudyItem>;
}
