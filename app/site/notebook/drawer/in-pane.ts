/*
 * Carries out the notebook's actions inside a split view pane by posting a message for each to the
 * split view. `zanNotebook` marks each message as the notebook's, and `action` says what is asked.
 */
import { postToSplitView } from '../../lib/page/relay';
import type { NotebookRelayMessage, RelayedActions } from '../core/relayed';

const relay = (message: NotebookRelayMessage) => postToSplitView(message);

/** In a pane of the split view the notebook is that view's. */
export const inPane: RelayedActions = {
  toggle: () => relay({ zanNotebook: true, action: 'toggle' }),
  open: () => relay({ zanNotebook: true, action: 'open' }),
  close: () => relay({ zanNotebook: true, action: 'close' }),
  // A missing source is sent as an empty string, so the message has that field in either case.
  pushRef: (refStr, source = '') => relay({ zanNotebook: true, action: 'pushRef', refStr, source }),
  pushWord: (payload) => relay({ zanNotebook: true, action: 'pushWord', payload }),
  pushThing: (thing) => relay({ zanNotebook: true, action: 'pushThing', thing }),
};
