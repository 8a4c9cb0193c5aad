/** Page storage with a notebook of 300 notes and some 450 KB, or of as many as are wanted. */
export function fullNotebook(length = 300): Record<string, string> {
  const body = (number: number) =>
    `Thought ${number} on grace, and on the faith that takes hold of it.\n`.repeat(10);
  const notes = Array.from({ length }, (_, number) => ({
    id: `n${number}`,
    title: `Study ${number}`,
    body: body(number),
    refs: [{ ref: 'John 11:35', text: '11:35 Jesus wept.', sourceTool: '', addedAt: 1 }],
    folder: `Folder ${number % 6}`,
    history: [{ ts: number, body: body(number), wc: 120 }],
    createdAt: 1e12 + number,
    updatedAt: 1e12 + number,
  }));
  const folders = [...new Set(notes.map(({ folder }) => folder))];
  return {
    bible_study_notebook_v1: JSON.stringify({ version: 1, activeNoteId: `n${length - 1}`, folders, notes }),
  };
}
