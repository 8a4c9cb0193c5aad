import type { Session } from '../browser/pipe';

/** What a page could otherwise ask for, or has without asking. Writing to the clipboard stays possible. */
const DENIED = [
  'geolocation',
  'notifications',
  'camera',
  'microphone',
  'display-capture',
  'midi',
  'clipboard-read',
  'persistent-storage',
  'background-sync',
  'background-fetch',
  'payment-handler',
  'idle-detection',
  'local-fonts',
  'window-management',
  'screen-wake-lock',
  'accelerometer',
  'gyroscope',
  'magnetometer',
];

/** The switch that refuses requests; `denyPermissions` answers the checks that may come before them. */
export const NO_PROMPTS = 'deny-permission-prompts';

export function denyPermissions(browser: Session): void {
  for (const name of DENIED) {
    browser.send('Browser.setPermission', { permission: { name }, setting: 'denied' });
  }
}
