import { hash32 } from '../../lib/basics/hash';
import { asText } from '../../lib/basics/values';
import { parseMap } from '../../lib/store/records';
import { followStored, keepJson, readJson, recordIn, removeKey } from '../../lib/store/storage';

/** A text that others have deleted. */
export interface LostDoc {
  title: string;
  /** As the notebook takes it. */
  snapshot: unknown;
  /** What has become of it. */
  fate: string;
}

const KEY = 'qv_costudy_lost_v1';
/** Somebody may delete on and on: the first of them stay, and the latest. */
const MOST_KEPT = 20;

/** Two windows may hear of one loss. */
const nameOf = ({ title, snapshot }: LostDoc) => hash32(JSON.stringify([title, recordIn(snapshot).body]));

const stored = () =>
  parseMap(readJson(KEY), ({ title, snapshot, fate }) => ({
    title: asText(title),
    snapshot,
    fate: asText(fate),
  }));

/** What others have deleted in live studies, until the user has kept it or lets it go. It outlasts the page. */
let lost: Record<string, LostDoc> = {};

/** Tells of them at once, and whenever another window has changed them, or somebody has signed out. */
export function followLostDocs(onChange: (docs: LostDoc[]) => void): void {
  function show(): void {
    lost = stored();
    onChange(Object.values(lost));
  }
  followStored(KEY, show);
  window.CloudAccount?.onAuthChange(show);
  show();
}

export function addLostDoc(doc: LostDoc): LostDoc[] {
  const all = Object.entries({ ...lost, ...stored(), [nameOf(doc)]: doc });
  const isOneTooMany = (index: number) => all.length > MOST_KEPT && index === MOST_KEPT / 2;
  return keep(Object.fromEntries(all.filter((_, index) => !isOneTooMany(index))));
}

export function removeLostDoc(doc: LostDoc): LostDoc[] {
  const { [nameOf(doc)]: _, ...others } = { ...lost, ...stored() };
  return keep(others);
}

function keep(docs: typeof lost): LostDoc[] {
  lost = docs;
  if (Object.keys(lost).length > 0) keepJson(KEY, lost);
  else removeKey(KEY);
  return Object.values(lost);
}
