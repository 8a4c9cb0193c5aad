import { tracks } from '../tutorials/core/catalogue';
import { paths } from '../tutorials/core/paths';

// Without accounts, nobody stands before the journey's gate.
if (!SUPABASE_URL && tracks.journey)
  tracks.journey.steps = tracks.journey.steps.filter(({ selector }) => selector !== '#jnGate');

/** The texts of all tutorials. `shared/tour.ts` loads them when one is asked for. */
window.ZANTourTracks = { version: 1, tracks, paths };
