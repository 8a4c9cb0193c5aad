/*
 * Finds the media key in a picture's path, and the kind of scenery that belongs to a key. The
 * lists of keys are turned round once, as the module loads, and lookups only read the result.
 */
import { unescaped } from '../../lib/links/resource';
export type Archetype = 'water' | 'river' | 'mountain' | 'desert' | 'garden' | 'plain' | 'city';

/** The media keys of each kind of scenery. Every other key is a plain. */
const KEYS: Record<Exclude<Archetype, 'plain'>, string> = {
  water: `redsea capernaum bethsaida magdala tyre sidon caesarea joppa azotus smyrna ephesus athens corinth puteoli myra
    fair_havens malta crete syracuse_rhegium patmos eziongeber`,
  river: 'jordan',
  mountain: 'sinai transfiguration kadesh rephidim plainsofmoab',
  desert: `arabia egypt parthia media elam mesopotamia gaza_road rameses succoth etham marah elim wildernessofsin
    wildernessofparan wilderness_temptation`,
  garden: 'olivet_gethsemane olivet_ascension garden_tomb emmaus bethany galilee_region',
  city: `jerusalem bethlehem nazareth damascus nineveh babylon antioch rome jericho pergamum sardis ur haran calah assur
    susa ecbatana persepolis memphis thebes megiddo edessa laodicea philadelphia thyatira cana chorazin nain decapolis
    gadara caesarea_philippi sychar samaria golgotha lydda philippi`,
};

/**
 * A key listed under two kinds would get the later one. Blanks at either end of a list would add
 * an empty key.
 */
const SCENE_ARCHETYPE = new Map(
  Object.entries(KEYS).flatMap(([archetype, keys]) =>
    keys.split(/\s+/).map((key) => [key, archetype as Archetype]),
  ),
);

export function archetypeFor(key: string): Archetype {
  return SCENE_ARCHETYPE.get(key) ?? 'plain';
}

/** The media key of "media/jerusalem.jpg". */
export function keyFromSrc(path: string): string {
  // The query goes first, as it may hold slashes: "media/ur.jpg?from=a/b" gives "ur.jpg".
  const file = path.split(/[?#]/, 1)[0]?.split('/').at(-1) ?? '';
  // Only the last ending goes, and never a dot that opens the name.
  return unescaped(file.replace(/(?<=.)\.[^.]*$/, ''));
}
