/** The service has said why it can't start, and trying again at once wouldn't help. */
export const CANNOT_START = 78;
