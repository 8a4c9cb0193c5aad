import type { Account } from './auth';
import type { Dialog } from './dialog';

export interface Widget {
  /** Puts the account's button where the page has a place for it. */
  mount(): void;
  render(): void;
}

export function createWidget(_account: Account, _dialog: Dialog): Widget {
  return { mount() {}, render() {} };
}
