import { tracks } from '../tutorials/core/catalogue';
import { paths } from '../tutorials/core/paths';

/** The texts of all tutorials. `shared/tour.ts` loads them when one is asked for. */
window.ZANTourTracks = { version: 1, tracks, paths };
