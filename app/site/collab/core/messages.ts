/** What a message in the discussion may be, in the order in which the writer chooses. */
export const MESSAGE_TYPES = new Map([
  ['observation', { label: 'Observation', tone: '#27ae60' }],
  ['question', { label: 'Question', tone: '#2980b9' }],
  ['interpretation', { label: 'Interpretation', tone: '#8e44ad' }],
  ['cross_ref', { label: 'Cross-Ref', tone: '#e67e22' }],
  ['objection', { label: 'Objection', tone: '#c0392b' }],
]);

/** As many as the service takes. */
export const MAX_MESSAGE_LENGTH = 20_000;
