/** What differs between the journey's tab and the message bank's own page. Sizes and colours are their styles' affair. */
export interface MessageViewOptions {
  /** What the quick-capture field is called for those who can't see it. */
  quickLabel: string;
  /** How long the quick-capture box lights up after a save. */
  flashMs: number;
  /** Whether "Details" and the buttons of an open message have tooltips. */
  hasTooltips: boolean;
  composeLabel: unknown;
  /** What stands in the place of the list where there is no store; `empty` while there is no message. */
  withoutStore: unknown;
  empty(): unknown;
  /** The filters are tabs rather than buttons. */
  filtersAreTabs: boolean;
  /** What a card says of itself after its title, for those who can't see it. */
  cardHint?: string;
  copiedMs: number;
  /** What stands above a text that has to be copied by hand. */
  copyPrompt: string;
}
