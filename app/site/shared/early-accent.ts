import { ACCENT_KEY, asAccent, showAccent } from '../lib/page/accent';
import { readText } from '../lib/store/storage';

/** Shows the accent from the first frame on, so that the accent module, which comes later, finds nothing to change. */
showAccent(asAccent(readText(ACCENT_KEY)));
