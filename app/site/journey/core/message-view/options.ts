/** What differs between the journey's tab and the message bank's own page. Sizes and colours are their styles' affair. */
export interface MessageViewOptions {
  /** What the quick-capture field is called for those who can't see it. */
  quickLabel: string;
  /** How long that box lights up after a save. */
  flashMs: number;
  /** On "Details", and on the buttons of an open message. */
  hasTooltips: boolean;
  composeLabel: unknown;
  /** In the place of the list: without the store, and while there is no message. */
  withoutStore: unknown;
  empty(): unknown;
  /** The filters are tabs rather than buttons. */
  filtersAreTabs: boolean;
  /** What a card says of itself after its title, for those who can't see it. */
  cardHint?: string;
  copiedMs: number;
  /** Above the text, where it has to be copied by hand. */
  copyPrompt: string;
}
