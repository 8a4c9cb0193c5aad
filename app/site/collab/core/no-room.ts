/** Why something that a session has brought isn't kept. */
export const NO_ROOM = 'There is no room left on this device.';
