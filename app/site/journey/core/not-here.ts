import { showNotice } from '../../lib/ui/overlays/notice';

const LONG_NOTICE_MS = 8000;

/** Says that what a link names isn't here. On a new device without a connection it may still come. */
export const sayNotHere = (message: string): void => showNotice(message, LONG_NOTICE_MS);
