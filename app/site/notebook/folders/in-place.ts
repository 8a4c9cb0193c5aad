import { sameJson } from '../../lib/store/json';
import { isRecord, recordIn } from '../../lib/store/storage';
import { ensure, type FolderResult } from '../core/folders';
import { asNote, asNotebook, emptyDb } from '../core/store/parse';
import type { NotebookDb } from '../core/types';

/** Repairs what was found, and gives it in the form that the rules work on, with the way back. */
export function open(given: unknown) {
  const found = recordIn(given);
  const entries: unknown[] = Array.isArray(found.notes) ? found.notes : [];
  const records = entries.filter(isRecord);
  const db = ensure({
    ...emptyDb(),
    folders: asNotebook({ folders: found.folders }).folders,
    notes: records.map(asNote),
  });

  function writeBack({ folders, notes }: NotebookDb): void {
    Object.assign(found, { folders, notes: entries });
    for (const [place, record] of records.entries()) record.folder = notes[place]?.folder;
  }

  const isInOrder =
    sameJson(found.folders, db.folders) &&
    records.every(({ folder }, place) => folder === db.notes[place]?.folder);
  writeBack(db);
  Object.defineProperty(found, '_nbFoldersChanged', {
    value: !isInOrder,
    configurable: true,
    writable: true,
  });
  return { found, records, db, writeBack };
}

/** Changes the notebook that was given as the rule says. */
export function apply<Done>(given: unknown, rule: (db: NotebookDb) => FolderResult<Done>) {
  const { db, writeBack } = open(given);
  const result = rule(db);
  if (!result.ok) return result;
  const { db: changed, ...done } = result;
  writeBack(changed);
  return done;
}
