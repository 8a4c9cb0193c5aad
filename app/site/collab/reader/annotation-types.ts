import { GREY } from '../core/person';

/** What an annotation may be, in the order in which the writer chooses, and its colour. */
export const ANN_TYPE_LABELS = new Map([
  ['exegetical', { label: 'Exegetical', tone: '#2980b9' }],
  ['cross_ref', { label: 'Cross-Ref', tone: '#27ae60' }],
  ['question', { label: 'Question', tone: '#e67e22' }],
  ['key_claim', { label: 'Key Claim', tone: '#8e44ad' }],
  ['observation', { label: 'Observation', tone: GREY }],
  ['interpretation', { label: 'Interpretation', tone: '#16a085' }],
  ['application', { label: 'Application', tone: 'var(--accent)' }],
]);
