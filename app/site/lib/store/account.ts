import type { SyncBinding, SyncHandle } from '../../shared/account/types';

/** Names the account whose data lies on this device. */
export const OWNER_KEY = 'zan_sync_owner_v1';

export interface AccountLink {
  /** To be called after each local write; does nothing while no account is there. */
  changed(): void;
}

/** Lets a store follow the account from device to device, as soon as the account module is there. */
export function followAccount<T>(tool: string, binding: SyncBinding<T>): AccountLink {
  let handle: SyncHandle | undefined;
  const bind = () => {
    handle ??= window.CloudAccount?.bindSync(tool, binding);
  };
  bind();
  window.addEventListener('qv:account-ready', bind);
  return { changed: () => handle?.notifyLocalChange() };
}
