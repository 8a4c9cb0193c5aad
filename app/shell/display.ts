import { existsSync } from 'node:fs';

/** Whether a window can open here: only a Linux system may have no screen. */
export const hasDisplay =
  process.platform !== 'linux' || Boolean(process.env.DISPLAY || process.env.WAYLAND_DISPLAY);

/** Where Linux has its graphics cards: the kernel's own drivers, a maker's, and those lent by Windows. */
const GRAPHICS_DEVICES = ['/dev/dri', '/dev/nvidiactl', '/dev/dxg'];

/** Whether the machine has a graphics card. Many a virtual one hasn't. */
export const hasGraphicsCard = process.platform !== 'linux' || GRAPHICS_DEVICES.some(existsSync);
