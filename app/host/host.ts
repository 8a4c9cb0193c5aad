import type { Server } from 'node:http';
import type { About } from '../about';
import type { LocalSiteServer } from './server';
import type { Shell, ShellWindow } from './shell';
import type { Updater } from './updater';

/** The state of the host process; there is one. */
export interface Host extends HostParts {
  mainWindow?: ShellWindow;
  server?: Server;
  /** Empty while no server runs. */
  localOrigin: string;
  /** The start under way, shared by all who ask for one. */
  starting?: Promise<void>;

  updatePromptOpen: boolean;
  /** The most recent update check was asked for by the user, who therefore hears of its outcome. */
  manualUpdateCheck: boolean;
  /** The version that the user has been asked about: it waits for the next quit, and only their own check asks again. */
  offeredUpdate?: string;
  updateTimer?: NodeJS.Timeout;
}

interface HostParts {
  shell: Shell;
  updater: Updater;
  about: About;
  platform: NodeJS.Platform;
  startServer(): Promise<LocalSiteServer>;
}

export function createHost(parts: HostParts): Host {
  return { ...parts, localOrigin: '', updatePromptOpen: false, manualUpdateCheck: false };
}
