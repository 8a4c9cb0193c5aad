import { endNotice, showNotice } from '../../lib/ui/overlays/notice';

const LONG_NOTICE_MS = 8000;

const MAY_COME = {
  study: 'This study isn’t here. It was deleted, or has yet to come from your other device.',
  plan: 'This plan isn’t here. It was deleted, or has yet to come from your other device.',
  goal: 'This goal isn’t here. It was deleted, or has yet to come from your other device.',
  message: 'This message isn’t here. It was deleted, or has yet to come from your other device.',
};
/** Where there are no accounts, nothing comes from anywhere. */
const IS_GONE = {
  study: 'This study isn’t here. It may have been deleted.',
  plan: 'This plan isn’t here. It may have been deleted.',
  goal: 'This goal isn’t here. It may have been deleted.',
  message: 'This message isn’t here. It may have been deleted.',
};

const messageFor = (kind: keyof typeof MAY_COME) => (SUPABASE_URL ? MAY_COME : IS_GONE)[kind];

/** Says that what a link names isn't here. On a new device without a connection it may still come. */
export const sayNotHere = (kind: keyof typeof MAY_COME): void => showNotice(messageFor(kind), LONG_NOTICE_MS);

/** Takes that back: it has come, and the notice would lie over it. */
export const isHereNow = (kind: keyof typeof MAY_COME): void => endNotice(messageFor(kind));
