import { tracks } from '../tutorials/core/catalogue';
import { paths } from '../tutorials/core/paths';

/**
 * What only people with accounts see: the journey's gate, who studies with them, what friends send, collections, and what
 * is done with many things at once.
 */
const FOR_ACCOUNTS = /#jnGate|#split-costudy-btn|#mlInboxBtn|#mlCollList|#mlGrid/;
/** What a text adds for them. */
const IF_SIGNED_IN = /[.;] if you sign in,[^.]*/i;

if (!SUPABASE_URL) {
  for (const track of Object.values(tracks)) {
    track.steps = track.steps
      .filter(({ selector }) => !FOR_ACCOUNTS.test(selector ?? ''))
      .map((step) => ({ ...step, body: step.body.replace(IF_SIGNED_IN, '') }));
  }
}

// Nor can anybody take the trainer's tour without the website that has it.
if (!HAS_WEBSITE) delete tracks.apologetics;

/** The texts of all tutorials. `shared/tour.ts` loads them when one is asked for. */
window.ZANTourTracks = { version: 1, tracks, paths };
