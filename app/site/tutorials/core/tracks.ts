/** A guided tutorial: steps through one tool, on its real page. */
export interface TutorialTrack {
  title: string;
  subtitle: string;
  /** The group in the picker. */
  category?: string;
  icon?: string;
  minutes: number;
  /** The page on which it runs, by its key; without one, the page on which it was started. */
  page?: string;
  /** Where that page is opened for it. */
  url?: string;
  steps: TutorialStep[];
}

/** A step may name another form of these for narrow windows: `mobilePlacement` for `placement`. */
interface Aspects {
  title: string;
  /** Markup of our own, never a user's text. */
  body: string;
  /** Selectors with commas between them. The ring spans the first match of each. */
  selector: string | null;
  placement: Placement;
  /** False: no ring, and the card in the middle. */
  highlight: boolean;
}

export type Placement = 'top' | 'bottom' | 'left' | 'right' | 'center';

export interface TutorialStep
  extends Pick<Aspects, 'title' | 'body'>,
    Partial<Omit<Aspects, 'title' | 'body'>>,
    Partial<{ [Name in keyof Aspects as `mobile${Capitalize<Name>}`]: Aspects[Name] }> {
  /** What it points at as long as the page has nothing of that: the place where it will stand. */
  instead?: string;
  /** What the text says besides, for as long as that is so. Markup of our own, too. */
  insteadBody?: string;
  /** The step ends when the user does this, and leaves them the page for it. */
  waitFor?: AwaitedAction;
  /** What they are to do, in a few words. */
  actionHint?: string;
  /** Opens what the step shows. Gives false where that was open already, so that nothing has to settle. */
  before?(): unknown;
  /** Where the step runs, if not on its track's page. */
  page?: string;
  url?: string;
  cta?: { label: string; href: string };
  requiresAuth?: boolean;
}

export interface AwaitedAction {
  selector: string;
  event?: 'click' | 'input' | 'submit';
  /** After this the way past the step is set off. */
  timeoutMs?: number;
}

/** Tracks that belong together, in the order in which to learn them. */
export interface TutorialPath {
  title: string;
  description: string;
  icon?: string;
  tracks: string[];
}

export interface ZANTourTracks {
  version: 1;
  /** In the order of the picker. */
  tracks: Record<string, TutorialTrack>;
  paths: Record<string, TutorialPath>;
}
