/*
 * Locks and unlocks single notes on the page and guards the text of the unlocked one. Unlocking
 * puts the decrypted text into state.unlocked alone, while the notebook goes on holding the
 * envelope; locking encrypts the current text and stores it. Only one note is unlocked at a time,
 * so that one copy decides what is asked before leaving or before another unlock, and what comes
 * back after a deletion elsewhere. Dialogs and encryption take time, so notes are looked up again
 * by id before they are sealed or opened.
 */
import { messageOf } from '../../lib/basics/errors';
import { askBeforeLeaving } from '../../lib/page/leaving';
import { html } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { lastWriting } from '../../lib/store/writers';
import { confirm } from '../../lib/ui/overlays/questions';
import { emptyState } from '../../lib/ui/states';
import { enterText } from '../../lib/ui/stay-in-text';
import { besideLocked, isEnvelope, sealed } from '../core/envelope';
import { report } from '../core/front-end';
import { withNewNote } from '../core/notes';
import { writersOf } from '../core/store/form';
import type { NotebookNote } from '../core/types';
import type { NotebookPage } from '../shell/state';
import { cryptoAvailable, decryptBody, encryptBody } from './cipher';
import { passphraseDialog } from './passphrase-dialog';
import { giftOf, isEdited, textOf, unlockedCopy } from './unlocked-copy';

const UNSUPPORTED = 'Encryption not supported in this browser';

export async function lockNote(page: NotebookPage, id: string): Promise<void> {
  if (!cryptoAvailable()) return page.toast(UNSUPPORTED);
  // Called for its check and its toast, so that nobody is asked for a passphrase for a note that
  // can't be locked. The text itself is read later, in seal.
  if (textToLock(page, id) === undefined) return;
  const passphrase = await passphraseDialog({
    title: 'Lock this note',
    confirmField: true,
    hint: SUPABASE_URL
      ? 'Only this passphrase opens the text again, and it is kept nowhere. What your account held of the note before goes after two weeks.'
      : 'Only this passphrase opens the text again, and it is kept nowhere.',
  });
  if (passphrase === undefined) return;
  page.toast('Encrypting…');
  try {
    await seal(page, id, passphrase);
  } catch (error) {
    page.toast(phrase`Encryption failed: ${messageOf(error, phrase('unknown'))}`);
  }
}

/**
 * Gives undefined for a note that is gone, silently, and for one without readable text, with a
 * toast. An empty text can be locked, so callers must compare with undefined and not test for
 * truth.
 */
function textToLock({ notebook, state, toast }: NotebookPage, id: string): string | undefined {
  const note = notebook.find(id);
  const text = note && textOf(state, note);
  if (note && text === undefined) toast('Note is already locked. Unlock it first to re-encrypt.');
  return text;
}

async function seal(page: NotebookPage, id: string, passphrase: string): Promise<void> {
  const { state } = page;
  // Read anew, since the note may have been changed, locked or deleted while the dialog was open.
  const text = textToLock(page, id);
  if (text === undefined) return;
  const note = page.notebook.find(id);
  const gift = note && giftOf(state, note);
  // If the text was “one” here and is “one two” once the encryption has ended, this envelope is
  // dropped and seal starts over with the same passphrase.
  const envelope = await encryptBody(text, passphrase);
  // A missing or empty gift is passed on as it is, without an envelope.
  const sealedGift = gift && (await encryptBody(gift, passphrase));
  // A text that was changed meanwhile is encrypted anew: what was typed would be gone, with every version of it.
  if (textToLock(page, id) !== text) return seal(page, id, passphrase);

  // Has to be found and saved before touch, which puts the new envelope in place of the one that
  // another page has stored.
  const other = lockedMeanwhile(page, id);
  if (other) page.notebook.save((db) => ({ ...db, notes: [...db.notes, other] }));
  const saved = page.notebook.touch(id, sealed(envelope, sealedGift));
  // Comes after the envelope has been saved, so that the plain text is no longer the notebook's
  // current one. The withdrawal isn't awaited, and the message doesn't wait for it.
  window.CloudAccount?.forgetCopy('notebook');
  void page.notebook.withdraw();
  // A different note may be the unlocked one while this one is being locked, and its text must
  // survive.
  if (state.unlocked?.id === id) state.unlocked = undefined;
  state.requests = state.requests.filter(({ noteId }) => noteId !== id);
  report(page, saved, other ? `Note locked. Another device wrote “${other.title}”` : 'Note locked');
}

/** The text that another page or device has locked while this one was written, as a note of its own. */
function lockedMeanwhile({ notebook, state }: NotebookPage, id: string): NotebookNote | undefined {
  const note = notebook.find(id);
  const copy = note && unlockedCopy(state, note);
  // The copy remembers the envelope from which it was opened. As long as the note still has that
  // one, nobody else has locked it, and nothing needs to be kept beside it.
  if (!copy || copy.envelope === note.body) return undefined;
  return besideLocked(note, { ...lastWriting(writersOf(note)), body: note.body });
}

export async function unlockNote(page: NotebookPage, id: string): Promise<void> {
  const { notebook, state, toast } = page;
  if (!cryptoAvailable()) return toast(UNSUPPORTED);
  const note = notebook.find(id);
  if (!note?.encrypted) return;
  if (unlockedCopy(state, note)) return toast('Note is already unlocked');
  // Asked before the passphrase, so that whoever wants to keep the changes needn't type one.
  if (!(await mayDropEdited(page))) return;
  const passphrase = await passphraseDialog({ title: 'Unlock this note' });
  // Looked up again, because the envelope may have been replaced or the note deleted during the
  // dialogs.
  const locked = notebook.find(id);
  if (passphrase === undefined || !locked) return;

  toast('Decrypting…');
  const { body: envelope, gift } = locked;
  // A failure becomes undefined, which stays distinct from an empty text that was opened properly.
  const open = (text: string) => decryptBody(text, passphrase).catch(() => undefined);
  const body = await open(envelope);
  if (body === undefined) return toast('Wrong passphrase or corrupted data');
  // The gift may be stored in the clear, and is then taken as it is. An envelope is opened with
  // the same passphrase.
  const said = isEnvelope(gift ?? '') ? await open(gift ?? '') : gift;
  // The envelope shows later whether somebody else has locked the note, and the record is what
  // keepEdited puts back after a deletion.
  state.unlocked = { id, body, gift: said, envelope, original: body, note: locked };
  page.render();
  toast('Note unlocked');
  // Comes after the render, since the text field has only then taken the place of the panel. If
  // another note was chosen meanwhile, the caret stays where it is.
  if (state.noteId === id) enterText(document.getElementById('nb-body'), { preventScroll: true });
}

/** The unlocked note, if its text was changed and isn't locked again: that is kept nowhere else. */
function editedNote({ notebook, state: { unlocked } }: NotebookPage): NotebookNote | undefined {
  return unlocked && isEdited(unlocked) ? notebook.find(unlocked.id) : undefined;
}

/**
 * The unlocked note in which the user writes may be deleted elsewhere. Like any other that was changed meanwhile it comes
 * back, for their words are nowhere else. After a sign-out it doesn't: it would go to whoever signs in next.
 */
export function keepEdited({ notebook, state, toast }: NotebookPage): void {
  const { unlocked } = state;
  // A note that is merely missing isn't enough: the notebook must also know it as deleted, which
  // tells a deletion from a sign-out.
  if (!unlocked || !isEdited(unlocked) || notebook.find(unlocked.id) || !notebook.isDeleted(unlocked.id))
    return;
  const { note } = unlocked;
  // What goes back into the notebook is the record from the time of unlocking, with its envelope.
  // The typed words stay in state.unlocked until the note is locked.
  notebook.save((db) => withNewNote(db, note));
  toast(`“${note.title || 'Untitled'}” was deleted elsewhere. It is back, with what you are writing.`);
}

/** Asks before another note is unlocked, since only one is at a time. */
async function mayDropEdited(page: NotebookPage): Promise<boolean> {
  // Without changes there is nothing to lose, and the copy may be replaced without a question.
  const edited = editedNote(page);
  if (!edited) return true;
  return confirm({
    title: `Your changes to “${edited.title || 'Untitled'}” will be lost`,
    message: 'Only one note is unlocked at a time. To keep them, cancel and lock that note first.',
    ok: 'Drop the changes',
    danger: true,
  });
}

export function guardUnlocked(page: NotebookPage): void {
  askBeforeLeaving(() => {
    const edited = editedNote(page);
    return edited !== undefined && (edited.title || 'Untitled');
  });
}

/** What stands in the place of a locked note's text. */
export function lockPanel(page: NotebookPage, id: string) {
  return emptyState('Enter your passphrase to read and edit this note.', {
    className: 'nb-locked',
    mark: '🔒',
    title: 'This note is encrypted',
    actions: html`<button type="button" class="hub-btn-primary" data-nb="unlockbtn"
      @click=${() => unlockNote(page, id)}>Unlock Note</button>`,
  });
}

export function unlockedHint() {
  return html`<p class="nb-unlocked hub-message hub-warn">This note is unlocked. Changes to its text are kept only by locking it again.</p>`;
}
