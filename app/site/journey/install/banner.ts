import { elementById } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { readText, writeText } from '../../lib/store/storage';

/** What a platform that installs pages sends when it would install this one. */
interface InstallPrompt extends Event {
  prompt(): unknown;
  userChoice: Promise<{ outcome: string }>;
}

const DISMISSED_KEY = 'qv_mb_install_dismissed_v1';

function isInstalled(): boolean {
  const asAnApp = '(display-mode: standalone), (display-mode: fullscreen)';
  return Reflect.get(navigator, 'standalone') === true || matchMedia(asAnApp).matches;
}

function isMobile(): boolean {
  const { userAgent, maxTouchPoints } = navigator;
  return /mobi|android|iphone|ipad|ipod/i.test(userAgent) || (maxTouchPoints > 0 && innerWidth <= 1024);
}

/** Whether this is Safari on a phone or tablet. It sends no prompt: there, people install a page by hand. */
function isIosSafari(): boolean {
  const { userAgent } = navigator;
  return (
    /iPad|iPhone|iPod/.test(userAgent) &&
    /Safari/.test(userAgent) &&
    !/CriOS|FxiOS|OPiOS|EdgiOS/.test(userAgent)
  );
}

/** On a phone or tablet, offers to put the page on the home screen, until the user has done so or declined. */
export function offerInstalling(): void {
  const [banner, add] = [elementById('mbInstallBanner'), elementById('mbInstallAdd')];
  let kept: InstallPrompt | undefined;

  function show(): void {
    banner.hidden = isInstalled() || !isMobile() || Boolean(readText(DISMISSED_KEY));
  }
  function dismiss(): void {
    writeText(DISMISSED_KEY, '1');
    banner.hidden = true;
  }

  window.addEventListener('beforeinstallprompt', (event) => {
    event.preventDefault();
    kept = event as InstallPrompt;
    show();
  });
  add.addEventListener('click', async () => {
    const offer = kept;
    kept = undefined;
    offer?.prompt();
    if ((await offer?.userChoice)?.outcome === 'accepted') dismiss();
  });
  elementById('mbInstallDismiss').addEventListener('click', dismiss);

  if (isIosSafari()) {
    elementById('mbInstallText').textContent = phrase('Tap Share ↑ then "Add to Home Screen".');
    add.hidden = true;
    show();
  }
}
