/** What the host asks of the automatic updater of packaged builds. */
export interface Updater {
  /** Download an update as soon as one is found. */
  autoDownload: boolean;
  /** Install a downloaded update when the application quits. */
  autoInstallOnQuit: boolean;
  logger: Pick<Console, 'info' | 'warn' | 'error'>;
  on<E extends keyof UpdaterEvents>(event: E, listener: UpdaterEvents[E]): void;
  /** Fulfils when the feed has been read; the events tell the outcome. */
  check(): Promise<void>;
  /** Quits, installs the downloaded update and starts the application again. */
  quitAndInstall(): void;
}

export interface UpdaterEvents {
  error: (error: unknown) => void;
  updateAvailable: (update: { version: string }) => void;
  updateNotAvailable: () => void;
  updateDownloaded: (update: { version?: string }) => void;
}
