import type { MapSet } from '../core/map-set';
import type { PlaceToIndex } from '../core/records';
import { ABRAHAM, abraham } from './abraham';
import { ANE, ane } from './ane';
import { AP_JOHN, AP_PETER, AP_PHILIP, AP_THOMAS, apostles } from './apostles';
import { CHURCHES, churches } from './churches';
import { EXODUS, exodus } from './exodus';
import { GALILEE_SHORELINE, GALILEE_SITES, galilee } from './galilee';
import { JESUS_EARLY, JESUS_FEASTS, JESUS_FINAL, JESUS_GALILEE, JESUS_PASSION, jesus } from './jesus';
import { KINGS_ISRAEL, KINGS_JUDAH, kings } from './kings';
import { J1, J2, J3, paul, ROME } from './paul';
import { GOSPEL_SPREAD, PENTECOST_CENTER, PENTECOST_NATIONS, pentecost } from './pentecost';
import { PROPHETS, prophets } from './prophets';
import { ANE_RIVERS } from './rivers';
import { SOLOMON, SOLOMON_BOUNDS, solomon } from './solomon';
import { LEVI_NOTE, TRIBES, tribes } from './tribes';

/** The sets in the order of the list, by the names that their loaders have on the page. */
export const LOADERS: Record<string, MapSet> = {
  loadANE: ane,
  loadExodus: exodus,
  loadTribes: tribes,
  loadJesus: jesus,
  loadApostles: apostles,
  loadPentecost: pentecost,
  loadPaul: paul,
  loadChurches: churches,
  loadAbraham: abraham,
  loadSolomon: solomon,
  loadKings: kings,
  loadProphets: prophets,
  loadGalilee: galilee,
};

/** The data of the sets, which other scripts read on the page by these names. */
export const DATASETS = {
  ANE,
  ANE_RIVERS,
  EXODUS,
  TRIBES,
  LEVI_NOTE,
  J1,
  J2,
  J3,
  ROME,
  CHURCHES,
  JESUS_EARLY,
  JESUS_GALILEE,
  JESUS_FEASTS,
  JESUS_FINAL,
  JESUS_PASSION,
  AP_PHILIP,
  AP_PETER,
  AP_JOHN,
  AP_THOMAS,
  PENTECOST_CENTER,
  PENTECOST_NATIONS,
  GOSPEL_SPREAD,
  ABRAHAM,
  SOLOMON,
  SOLOMON_BOUNDS,
  KINGS_ISRAEL,
  KINGS_JUDAH,
  PROPHETS,
  GALILEE_SITES,
  GALILEE_SHORELINE,
};

/** The places of all these sets. Of those with one name, a link that names no set means the first. */
export const BUILT_IN_PLACES: PlaceToIndex[] = [
  ane,
  exodus,
  tribes,
  paul,
  churches,
  jesus,
  apostles,
  pentecost,
  abraham,
  solomon,
  kings,
  prophets,
  galilee,
].flatMap(({ id, places }) => places.map((place) => ({ ...place, tool: id })));
