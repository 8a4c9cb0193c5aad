import { sameJson } from './json';
import { recordsOf } from './parts';
import { withoutRecords } from './records';
import { isRecord, recordIn } from './storage';
import type { StoreForm } from './synced-store';
import { joinVersions, type Versions, versionsIn, withVersions } from './versions';

type Fields = Record<string, unknown>;

/**
 * An earlier value for recovery, with what the user has done since that began: each member that they have changed is as they
 * have left it, and what they have removed is gone. `base` is what the store held at the beginning.
 */
export function withLaterChanges<T>(
  form: StoreForm<T>,
  earlier: T,
  { base, present }: { base: T; present: T },
): T {
  const [was, now] = [versionsIn(form, base), versionsIn(form, present)];
  const isGone = (id: string) => was.has(id) && !now.has(id);
  return withVersions(form, without(form, earlier, isGone), (id, { record }) => {
    const [before, own] = [was.get(id)?.record, now.get(id)?.record];
    if (own === undefined || sameJson(own, before)) return record;
    const versions = [before ?? {}, own, record];
    // Of something deleted or locked, nothing is joined with what it was before.
    const isClosed = !form.lasting?.covered && versions.some((version) => form.lasting?.isClosed?.(version));
    if (isClosed || !isRecord(own) || !isRecord(record)) return own;
    return withOwnMembers(form, { base: recordIn(before), one: own, other: record, chosen: own });
  });
}

function without<T>({ records, lasting }: StoreForm<T>, value: T, isGone: (id: string) => boolean): T {
  const rest = records ? withoutRecords(records, value, isGone) : value;
  if (!lasting) return rest;
  return lasting.with(rest, new Map([...recordsOf(lasting, rest)].filter(([id]) => !isGone(id))));
}

/** A text goes with all that tells of it: who has written it, what gave way to it, and whether it is locked. */
function withOwnMembers<T>({ lasting, written, settled }: StoreForm<T>, versions: Versions<Fields>): Fields {
  const { base, one: own, other: earlier } = versions;
  const names = lasting?.covered ?? [...(written ? [written] : []), 'writers', 'texts'];
  const textOf = (record: Fields) => Object.fromEntries(names.map((name) => [name, record[name]]));
  // Another change of the record may note its writers, who were known by its time until then.
  const saidIn = (record: Fields) => ({ ...textOf(record), writers: undefined });
  const isRewritten = !written || !sameJson(saidIn(own), saidIn(base));
  const joined = { ...joinVersions(versions), ...textOf(isRewritten ? own : earlier) };
  return { ...joined, ...settled?.(versions, joined) };
}
