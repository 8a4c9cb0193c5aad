/*
 * Defines the four filters of a historical search, the choices that the screen offers for each,
 * and how stored filters are read back. The tables give both the labels and the list of valid
 * values, so an option added there is also accepted from storage. Stored data first passes through
 * normalizeFilters, which settles its shape, and then through offeredFilters, which replaces
 * unknown values with "all".
 */
import { isRecord, recordIn } from '../../lib/store/storage';

/** What a search is restricted to; "all" restricts nothing. */
export type HistoryFilters = Record<'category' | 'era' | 'sourceType' | 'region', string>;

/**
 * The first screen and the migrated old searches share this one object, so change a copy and never
 * the object itself.
 */
export const DEFAULT_FILTERS: HistoryFilters = {
  category: 'all',
  era: 'all',
  sourceType: 'all',
  region: 'all',
};

/**
 * One era feeds several places, each with its own wording: the chip, the answer's badge and the
 * select.
 */
interface Era {
  id: string;
  /** On its chip and on an answer. */
  label: string;
  /**
   * Left out for "all", which has no span of years to explain.
   */
  tooltip?: string;
  /** In the select. */
  option: string;
  dot: string;
}

/**
 * The ids are sent with a search and stored with its answer. If one is renamed, offeredFilters
 * turns stored filters that hold the old id into "all". The order here is also the order in the
 * select.
 */
export const ERAS: Era[] = [
  { id: 'all', label: 'All Eras', option: 'All Eras', dot: '#888' },
  {
    id: 'ot_period',
    label: 'OT Period',
    tooltip: 'Old Testament Period (c. 2000–400 BC)',
    option: 'OT Period (c.2000–400 BC)',
    dot: '#c8963e',
  },
  {
    id: 'second_temple',
    label: 'Second Temple',
    tooltip: 'Second Temple Period (516 BC–70 AD)',
    option: 'Second Temple (516 BC–70 AD)',
    dot: '#5a8a5e',
  },
  {
    id: 'apostolic',
    label: 'Apostolic Age',
    tooltip: 'Apostolic Age (30–100 AD)',
    option: 'Apostolic Age (30–100 AD)',
    dot: '#4a6fa5',
  },
  {
    id: 'early_church',
    label: 'Early Church',
    tooltip: 'Early Church (100–325 AD)',
    option: 'Early Church (100–325 AD)',
    dot: '#8e5ea2',
  },
  {
    id: 'councils',
    label: 'Councils Era',
    tooltip: 'Ecumenical Councils (325–787 AD)',
    option: 'Councils Era (325–787 AD)',
    dot: '#c05c3a',
  },
  {
    id: 'medieval',
    label: 'Medieval',
    tooltip: 'Medieval Church (800–1500 AD)',
    option: 'Medieval (800–1500 AD)',
    dot: '#6b8c6b',
  },
  {
    id: 'reformation',
    label: 'Reformation',
    tooltip: 'Reformation Era (1500–1700 AD)',
    option: 'Reformation (1500–1700 AD)',
    dot: '#a57c42',
  },
];

interface FilterSelect {
  /**
   * Ties the select to its filter: offeredFilters looks up `filters[member]` among these options.
   */
  member: keyof HistoryFilters;
  id: string;
  label: string;
  /**
   * From the stored value to the label shown. Each needs an `all` entry, because that is what an
   * unknown value falls back to.
   */
  options: Record<string, string>;
}

export const FILTER_SELECTS: FilterSelect[] = [
  {
    member: 'category',
    id: 'bhs-cat',
    label: 'Category',
    options: {
      all: 'All Topics',
      manuscript: 'Manuscripts',
      canon: 'Canon History',
      archaeology: 'Archaeology',
      church: 'Church History',
      geography: 'Geography & Maps',
      jewish: 'Jewish History',
      councils: 'Councils & Creeds',
      persecution: 'Persecution & Martyrdom',
      ane: 'Ancient Near East',
    },
  },
  {
    member: 'era',
    id: 'bhs-era',
    label: 'Era',
    options: Object.fromEntries(ERAS.map(({ id, option }) => [id, option])),
  },
  {
    member: 'sourceType',
    id: 'bhs-src',
    label: 'Source',
    options: {
      all: 'All Sources',
      archaeological: 'Archaeological',
      manuscript: 'Manuscripts',
      historical_text: 'Historical Texts',
      map: 'Maps & Geography',
      scholarly: 'Scholarly Consensus',
    },
  },
  {
    member: 'region',
    id: 'bhs-reg',
    label: 'Region',
    options: {
      all: 'All Regions',
      israel: 'Israel / Canaan',
      egypt: 'Egypt',
      mesopotamia: 'Mesopotamia',
      asia_minor: 'Asia Minor',
      greece_rome: 'Greece & Rome',
      north_africa: 'North Africa',
      europe: 'Europe',
    },
  },
];

/** Reads stored filters: flat or under `filters`, by their names or their older ones. */
export function normalizeFilters(found: unknown): HistoryFilters {
  const outer = recordIn(found);
  // A nested record wins over the outer one as a whole; the two aren't merged. So `{ era:
  // 'medieval', filters: { cat: 'canon' } }` gives the category "canon" and the era "all".
  const { category, cat, era, sourceType, source, region } = isRecord(outer.filters) ? outer.filters : outer;
  // Only null and undefined become "all" here. An empty or unknown string passes through, and it
  // is offeredFilters that catches it.
  const text = (value: unknown) => String(value ?? 'all');
  return {
    category: text(category ?? cat),
    era: text(era),
    sourceType: text(sourceType ?? source),
    region: text(region),
  };
}

/** Reads stored filters, with "all" for what the screen doesn't offer. */
export function offeredFilters(found: unknown): HistoryFilters {
  // normalizeFilters builds a new object, so the loop can change it in place without touching the
  // stored record.
  const filters = normalizeFilters(found);
  for (const { member, options } of FILTER_SELECTS) {
    // An own key is asked for, since `in` would also accept inherited names such as "constructor".
    // An era of "bronze" isn't among the options and becomes "all".
    if (!Object.hasOwn(options, filters[member])) filters[member] = 'all';
  }
  return filters;
}
