import { readSession, readText, writeSession, writeText } from '../../lib/store/storage';
import { textOf } from './normalise';

// It belongs to the device, and doesn't follow the account.
const KEY = 'bx_current_v1';

/** The document that the builder opens by itself. Two tabs may have two, and each opens its own again. */
export const lastOpen = {
  id: () => textOf(readSession(KEY)) || (readText(KEY) ?? ''),
  set(id = ''): void {
    writeSession(KEY, id);
    writeText(KEY, id);
  },
};
