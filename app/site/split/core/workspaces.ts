import { asText, asTime } from '../../lib/basics/values';
import { changeTime, compareTexts } from '../../lib/store/latest';
import { randomTail } from '../../lib/store/record-id';
import { listOf } from '../../lib/store/records';
import { layoutFrom, type SplitLayout } from './layout';

/** A layout that the user has given a name. */
export interface SplitWorkspace extends SplitLayout {
  id: string;
  /** As it was first written. */
  name: string;
  /** When it was last saved. */
  ts: number;
}

export const MAX_NAME_LENGTH = 60;

export const workspacesStore = {
  key: 'qv_split_workspaces_v1',
  tool: 'split_workspaces',
  ...listOf<SplitWorkspace>(asWorkspace, {
    id: ({ id }) => id,
    time: 'ts',
    // The order in which they were first saved: an id begins with that time.
    order: (a, b) => compareTexts(a.id, b.id),
  }),
};

export function findByName(list: SplitWorkspace[], name: string): SplitWorkspace | undefined {
  return list.find((workspace) => workspace.name.toLowerCase() === name.toLowerCase());
}

/** The list with a layout saved: in the place of the one of that name, or as a new one at the end. */
export function withSaved(
  list: SplitWorkspace[],
  name: string,
  layout: SplitLayout,
  now = Date.now(),
): SplitWorkspace[] {
  const known = findByName(list, name);
  const saved = { ts: changeTime(known?.ts, now), ...layoutFrom(layout) };
  if (known) return list.map((workspace) => (workspace === known ? { ...known, ...saved } : workspace));
  return [...list, { id: `ws_${now.toString(36)}${randomTail(5)}`, name, ...saved }];
}

function asWorkspace(found: Record<string, unknown>): SplitWorkspace | undefined {
  const name = asText(found.name);
  if (!name) return undefined;
  return {
    id: asText(found.id) || `ws_${name.toLowerCase()}`,
    name,
    ts: asTime(found.ts),
    ...layoutFrom(found),
  };
}
