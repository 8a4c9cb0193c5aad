import { asText } from '../../lib/basics/values';
import { recordIn } from '../../lib/store/storage';
import type { Doc } from '../core/types';
import { findDoc, makeCurrent, redraw, state } from './state';
import { builderData, docs as store } from './stores';

/**
 * Opens the document that a link names. Without a link it is what was open at this step of the history; else what was last
 * open in this tab, or on this device. Failing that, the newest of the user's own, before any copy that was kept from a
 * session. Any of them may still be on its way. Until it has come none is open, and where a link's isn't here none is, either:
 * nobody is to read another in its place, or to write in it. False where the user has opened another meanwhile, or begun one.
 */
export async function openFirst(linkedId: string, allAreThere?: Promise<unknown>): Promise<boolean> {
  state.isOpening = true;
  if (allAreThere) {
    redraw();
    await allAreThere;
  }
  const named = linkedId
    ? await arrivalOf(linkedId)
    : ((await arrivalOf(openedHere())) ?? (await arrivalOf(builderData.getCurrentId())));
  if (!state.isOpening) return false;
  makeCurrent(linkedId ? named : (named ?? newestOwn() ?? state.docs[0]));
  state.isMissing = linkedId !== '' && !named;
  redraw();
  if (named) builderData.setCurrentId(named.id);
  return true;
}

const openedHere = () => asText(recordIn(history.state).doc);

/** Has this step of the history lead to the open document again, whichever is opened later. */
export function noteInHistory(): void {
  if (state.currentId && openedHere() !== state.currentId)
    history.replaceState({ ...recordIn(history.state), doc: state.currentId }, '');
}

const newestOwn = () => state.docs.find(({ copyOf }) => !copyOf);

async function arrivalOf(id: string): Promise<Doc | undefined> {
  if (id && !findDoc(id)) {
    redraw();
    await store.find(id);
  }
  return findDoc(id);
}
