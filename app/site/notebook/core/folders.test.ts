/*
 * Checks the folder operations, and the counts and lists drawn from a notebook, mostly on one
 * small shared `db`. The tests rely on each operation to return a changed notebook and leave the
 * given one alone; otherwise one case would spoil the next.
 */
import { expect, test } from 'vitest';
import { createFolder, ensure, moveNote, removeFolder, renameFolder, resolveView } from './folders';
import { counts, filterNotes, listFolders, type NoteFilter } from './listing';
import { aNote, aNotebook } from './test-notes';

/**
 * A search finds the note by this reason, but not by the quoted text: see the last rows of the
 * filter table.
 */
const why = { ref: 'Eph 2:8', text: 'hidden', reason: 'By Grace', addedAt: 1 };
const db = aNotebook(
  [
    aNote('old', { title: 'Zion', folder: 'Sermons', status: 'archived', updatedAt: 9 }),
    aNote('loose', { title: 'Éden', updatedAt: 3, createdAt: 1, crossRefs: [why] }),
    aNote('filed', { title: 'faith', folder: 'Sermons', updatedAt: 2, createdAt: 2, tags: ['hope'] }),
    aNote('pinned', { title: 'Work', pinned: true }),
  ],
  ['Sermons', 'Prayer'],
);

test('the repair registers what notes name, in the spelling first met', () => {
  // Registered folders are read before the notes, so `SERMONS` yields to `Sermons`. The control
  // character goes, and the tab and line break become one space. Reserved names and one of 61
  // characters leave their notes unfiled.
  const notes = ['SERMONS', 'New\t\n\u0007one', '__all__', '__new__', 'x'.repeat(61)].map((folder) =>
    aNote(folder, { folder }),
  );
  const repaired = ensure(aNotebook(notes, ['Sermons', 'sermons', '  Prayer   list ']));
  expect(repaired.folders).toEqual(['Sermons', 'Prayer list', 'New one']);
  expect(repaired.notes.map(({ folder }) => folder)).toEqual(['Sermons', 'New one', '', '', '']);
  // This asks for the same object, not an equal one: a second repair has nothing to mend.
  expect(ensure(repaired)).toBe(repaired);
});

// Renaming `Other` to nothing reports the missing folder, since that is looked up before the new
// name is judged.
test.each([
  [createFolder(db, '   '), 'Folder name is required'],
  [createFolder(db, 'x'.repeat(61)), 'Folder name must be 60 characters or fewer'],
  [createFolder(db, '__unfiled__'), 'That name is reserved'],
  [createFolder(db, 'sermons'), 'A folder with that name already exists'],
  [renameFolder(db, 'Prayer', 'SERMONS'), 'A folder with that name already exists'],
  [renameFolder(db, 'Other', ''), 'Folder not found'],
  [removeFolder(db, ''), 'Folder not found'],
  [moveNote(db, 'loose', '__archived__'), 'Folder not found'],
  [moveNote(db, 'nobody', ''), 'Folder not found'],
])('refusal %#', (result, error) => {
  expect(result).toEqual({ ok: false, error });
});

test('notes follow their folder, archived ones too', () => {
  const filedIn = (...names: string[]) => names.map((folder) => ({ folder }));
  // A change of case alone is no clash, because the folder being renamed is left out of that
  // check.
  expect(renameFolder(db, 'sermons', 'SERMONS')).toMatchObject({
    db: { folders: ['Prayer', 'SERMONS'], notes: filedIn('SERMONS', '', 'SERMONS', '') },
  });
  expect(removeFolder(db, 'sermons')).toMatchObject({
    moved: 2,
    db: { folders: ['Prayer'], notes: filedIn('', '', '', '') },
  });
  // Filing a note leaves its `updatedAt` at 3, so it doesn't pass for an edit.
  expect(moveNote(db, 'loose', 'prayer')).toMatchObject({
    name: 'Prayer',
    db: { notes: [{}, { folder: 'Prayer', updatedAt: 3 }, {}, {}] },
  });
  // Reserved names are compared letter for letter, so this spelling may be a folder.
  expect(createFolder(db, '__ALL__')).toMatchObject({ ok: true, db: { notes: db.notes } });
});

test('archived notes count as archived only', () => {
  // `Sermons` holds two notes, but one is archived, so it counts 1.
  expect(counts(db)).toEqual({ all: 3, unfiled: 2, archived: 1, byFolder: { Sermons: 1, Prayer: 0 } });
  expect(listFolders(db)).toEqual([
    { name: 'Prayer', count: 0 },
    { name: 'Sermons', count: 1 },
  ]);
  expect(['sermons', 'Gone', '__unfiled__'].map((view) => resolveView(view, db))).toEqual([
    'Sermons',
    '__all__',
    '__unfiled__',
  ]);
});

// Pinned notes lead in each order, even `Work` by title. After them the later time comes first,
// and `Éden` sorts as if it had a plain E.
test.each<[NoteFilter, string]>([
  [{}, 'pinned loose filed'],
  [{ sort: 'created' }, 'pinned filed loose'],
  [{ sort: 'title' }, 'pinned loose filed'],
  [{ view: '__unfiled__' }, 'pinned loose'],
  [{ view: '__archived__' }, 'old'],
  [{ view: 'sermons' }, 'filed'],
  [{ query: 'GRACE' }, 'loose'],
  [{ query: 'hope' }, 'filed'],
  [{ query: 'hidden' }, ''],
])('%j lists %s', (filter, ids) => {
  expect(
    filterNotes(db, filter)
      .map(({ id }) => id)
      .join(' '),
  ).toBe(ids);
});
