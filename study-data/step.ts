/** File contents by their path in the site: 'sermon/topics.js'. */
export type SiteFiles = Map<string, string | Uint8Array>;

/**
 * One kind of study data. A step only computes its files: `prepare` writes them, and runs the step again when its
 * sources or our code have changed. Every start loads every step, so anything large is read in `make`, never imported.
 */
export interface Step<SourceName extends string = string> {
  /** Names the step's record among the others: 'topics'. */
  name: string;
  /** What it makes, to be said after "Preparing": 'the Bible text'. */
  title: string;
  sources: Record<SourceName, Source>;
  credits: Credit[];
  /** Gets the folder of each source. */
  make(folders: Record<SourceName, string>): SiteFiles | Promise<SiteFiles>;
}

/** A folder that a step reads. */
export interface Source {
  /** Where this machine has it. The site's folder is for a step that reads what an earlier one has made. */
  find(site: string): string | undefined;
  /** Gets it from the network, and fulfils with its folder. */
  fetch?(log: (line: string) => void): Promise<string>;
  /** What to do when it can't be had, as a sentence. */
  remedy: string;
}

/** Whom the data is owed to, for the notices of a release. */
export interface Credit {
  /** The work and its makers. */
  work: string;
  /** 'Public domain', or the licence with the address of its text. */
  licence: string;
  /** The edition that we read, and what we changed in it. */
  note: string;
}
