import { type Call, unsupported } from '../http';
import { NOT_FILTERS } from './conditions';

/** What one kind of request may say. */
export interface Vocabulary {
  /** Of the address; "filters" stands for all that name a column. */
  parameters: string[];
  /** Of the header "Prefer". */
  preferences: string[];
}

const RETURNS = ['return=minimal', 'return=representation'];

export const READING: Vocabulary = {
  parameters: ['select', 'filters', 'order', 'limit', 'offset'],
  preferences: ['count=exact'],
};
export const INSERTING: Vocabulary = {
  parameters: ['select', 'columns', 'on_conflict'],
  preferences: [...RETURNS, 'resolution=merge-duplicates', 'resolution=ignore-duplicates'],
};
export const CHANGING: Vocabulary = { parameters: ['select', 'filters'], preferences: RETURNS };
export const CALLING: Vocabulary = { parameters: [], preferences: ['return=representation'] };

const FORMATS = ['', '*/*', 'application/json', 'application/vnd.pgrst.object+json'];

/** Refuses a request that says more than is heeded: a limit that was passed over would delete every row. */
export function refuseUnsupported(call: Call, { parameters, preferences }: Vocabulary): void {
  for (const [name, value] of call.query) {
    if (name === 'select' && value === '*') continue;
    if (!parameters.includes(NOT_FILTERS.has(name) ? name : 'filters')) throw unsupported(`"${name}" here`);
  }
  for (const preference of call.header('prefer').match(/[^\s,]+/g) ?? []) {
    if (!preferences.includes(preference)) throw unsupported(`"${preference}" here`);
  }
  if (!FORMATS.includes(call.header('accept'))) throw unsupported(`answers as ${call.header('accept')}`);
  if (call.header('range')) throw unsupported('the header "Range"');
  const schema = call.header('accept-profile') || call.header('content-profile') || 'public';
  if (schema !== 'public') throw unsupported(`the schema ${schema}`);
}
