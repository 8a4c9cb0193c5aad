import { grouped } from '../../lib/basics/grouped';
import { phrase } from '../../lib/page/translate';
import { DOCTRINE_TEMPLATES } from './templates/doctrine';
import { GROUP_TEMPLATES } from './templates/groups';
import type { BuilderTemplate } from './templates/parts';
import { PEOPLE_TEMPLATES } from './templates/people';
import { SERMON_TEMPLATES } from './templates/sermons';
import { CHARACTER_STUDY, SOAP_TEMPLATES } from './templates/soap';

export const BX_TEMPLATES: BuilderTemplate[] = [
  ...SERMON_TEMPLATES,
  ...SOAP_TEMPLATES,
  ...DOCTRINE_TEMPLATES,
  ...PEOPLE_TEMPLATES,
  ...GROUP_TEMPLATES,
  CHARACTER_STUDY,
];

export const findTemplate = (id: string | undefined) => BX_TEMPLATES.find((template) => template.id === id);
export const isBlank = ({ id }: BuilderTemplate) => id.startsWith('blank-');

const APOSTOLIC_SERMONS = ['s-acts238', 's-oneness', 's-holiness'];
/** Titles of sections that any sermon or study may have. Those of the apostolic sermons say something themselves. */
const PLACES = [
  ...new Set(
    BX_TEMPLATES.filter(({ id }) => !APOSTOLIC_SERMONS.includes(id)).flatMap(({ sections }) =>
      sections.map(({ title }) => title.trim()),
    ),
  ),
];

/** Whether a title is none, or still the one that a template gives for words to be written there: "Point I —". */
export function isPlaceName(title: string): boolean {
  const name = title.trim();
  return !name || PLACES.some((place) => name === place || name === phrase(place));
}

const AUDIENCE_GROUPS: Record<string, string> = {
  women: 'For women',
  men: 'For men',
  youth: 'For youth',
  group: 'For groups',
};

function groupOf({ id, type, audience = '', doctrinal }: BuilderTemplate): string {
  if (type === 'sermon') return APOSTOLIC_SERMONS.includes(id) ? 'Apostolic essentials' : 'Sermon templates';
  return AUDIENCE_GROUPS[audience] ?? (doctrinal ? 'Apostolic doctrinal seeds' : 'SOAP planner');
}

/** The templates of one type under the headings by which they are offered. The blank one stands under none. */
export const templateGroups = (type: string): Map<string, BuilderTemplate[]> =>
  grouped(
    BX_TEMPLATES.filter((one) => one.type === type && !isBlank(one)),
    groupOf,
  );
