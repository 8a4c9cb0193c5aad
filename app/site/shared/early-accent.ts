import { ACCENT_KEY, asAccent, showAccent } from '../lib/accent';
import { readText } from '../lib/store/storage';

/** Shows the user's own accent from the first frame on; the accent module, which comes later, takes over. */
const stored = readText(ACCENT_KEY);
if (stored) showAccent(asAccent(stored));
