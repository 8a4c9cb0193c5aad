import { type Category, categoryOf } from '../../app/site/topics/core/categories';
import type { TopicSubEntry } from '../../app/site/topics/core/topic-files';

/** What a place is said to be, where its topic begins. */
const PLACE =
  /\b(?:cit(?:y|ies)|towns?|villages?|river|brook|mount(?:ain)?|hills?|valley|country|district|region|plain|desert|wilderness|island|place|land|province|capit[ao]l|pool|well|spring|fountain|sea|gate|port|tower|fortress|boundary|border|rock|camp|stations?|territory|kingdom|empire|stream|lake|ridge|cape|suburb|harbor|home|field|tetrarchy|limit|battleground|stopping|situated|citadel|highlands|cave|garden|state)\b/i;

/** "A city in the north of Palestine", but not "A place of prayer": of a place that has a name it is said where it lies. */
const SOMEWHERE = new RegExp(
  `^(?:(?:An?|The) )?(?:\\w+ ){0,2}(?:${PLACE.source}|spot|[Cc]apital)[^—]* (?:in|of|on|near|with|to) [^—]*\\b[A-Z]`,
);

/** "DEAD SEA", "FISH GATE", "OLIVES, MOUNT OF" */
const NAMED_PLACE = / (?:SEA|HILL|DALE|GATE|(?:MOUNT|VALLEY) OF)$/;

/** "The narrow path toward righteousness" says what the strait gate is. But "The locusts destroyed in" goes on with a name. */
const EXPLAINED = /^(?:An?|The) .*(?<! (?:at|by|from|in|of|on|to))$/;

/** What is said of somebody, or of a people. */
const PERSON =
  /\b(?:sons?|daughters?|father|mother|brothers?|sister|wife|husband|king|queen|prophet|prophetess|priest|levite|m[ae]n|woman|descend\w+|ancestor|chief|captain|duke|disciple|christian|officer|prince|ruler|servant|governor|patriarch|apostle|scribe|convert|leader|concubine|people|tribe|nations?|race|family|inhabitants|lineage)\b/i;

/** Whose relative or ruler somebody is: "The son of Haran", "Governor of Syria". */
const SOMEBODYS =
  /^(?:The |An? )?(?:[Ss]on|[Dd]aughter|[Ff]ather|[Mm]other|[Bb]rother|[Ss]ister|[Ww]ife|[Cc]ousin|[Dd]escendant|[Aa]ncestor|[Gg]overnor|[Kk]ing|[Qq]ueen) of [A-Z]/;

/** "Hittites", "Gittite", "Chaldeans". */
const PEOPLE = /(?:ites?|[ei]ans)$/;

/** A name that is nobody's and no place's: of a month, a tune, an idol. */
const THING =
  /\b(?:month|musical|term|wind|acclamation|title|symbolical|the lot|instrument|measure|letter|feast|word|idol|deity|goddess|constellation|an? (?:\w+ )?god)\b/i;

/** Names whose topic begins with something else than what they name: "Marriage at", "Prophesies in the camp". */
const BY_NAME: [Category, string][] = [
  [
    'places',
    `ABELSHITTIM ASHKELON ASKELON ASSOS ATTALIA BAALATHBEER BENEJAAKAN BETHER BEULAH BEZEK CANA CHANAAN CHARRAN
    CHEZIB CHILMAD CHORAZIN CUSHAN EBENEZER EDEN EKRON ENMISHPAT EPHRATAH EZEL GATH GAZER GIBEAH GITTAHHEPHER
    GREECE HADATTAH HAI HAMONGOG HARADAH HARETH HAVOTHJAIR HAZEZONTAMAR HEMATH IIM ILLYRICUM ITALY JOPPA
    JOTBATHAH KEHELATHAH KIR KIRJATHARBA KIRJATHHUZOTH KIRJATHJEARIM KIRJATHSEPHER LASHARON LESHEM MAHANEHDAN
    MAKHELOTH MASSAH MERATHAIM MILETUS MILLO MITHCAH MOSERA MOSEROTH NEAPOLIS NIMRIM NOD PALESTINE PASDAMMIM
    PATHROS PEKOD PHENICIA PISON PTOLEMAIS PUTEOLI RAMA RAMAH RAMATHAIMZOPHIM RAMOTHGILEAD SALEM SHALEM SHILOH
    SICHEM SPAIN SYCHAR TELABIB THYATIRA TROAS ZALMONAH ZION ZOHELETH`,
  ],
  ['people', 'CALEB ELDAD MEDAD SHALLUN SHEMER SHEMUEL SHUNAMMITE'],
  [
    'other',
    `ARCTURUS BAALI CORBAN ELBETHEL ELELOHEISRAEL ELOI GALEED ISHI JEHOVAHNISSI JEHOVAHSHALOM LATIN MAZZAROTH MENE
    NEHUSHTAN OMEGA PLEIADES RACA SHIBBOLETH TEKEL UPHARSIN`,
  ],
];
const KNOWN = new Map(BY_NAME.flatMap(([kind, names]) => names.split(/\s+/).map((name) => [name, kind])));

/**
 * Which category a topic belongs to, where its name alone doesn't tell. A name that only refers to another topic belongs where
 * that does: `referred` is its category, and `entries` are what it tells.
 */
export function kindOf(
  name: string,
  entries: TopicSubEntry[],
  properNames: Set<string>,
  referred?: Category,
): Category | undefined {
  // The Bible may have the other spelling alone: "BARTIMEUS (BARTIMAEUS)".
  const [word = '', spelling = ''] = name.toLowerCase().split(/,| \(|\)/);
  if (categoryOf({ n: name }) !== 'other') return undefined;
  const told = entries.flatMap(({ t, x }) => (x ? [] : t.replace(/^(?:Also called|The same as) .*? — /, '')));
  const [first = ''] = told;
  const ofSomebody = told.filter((heading) => SOMEBODYS.test(heading));
  // Most of what is told of Lot is; but a ram is also a sheep.
  if (!properNames.has(word.replaceAll('-', '')) && !properNames.has(spelling)) {
    const isNamed = NAMED_PLACE.test(name) && !EXPLAINED.test(first) && (referred ?? 'places') === 'places';
    if (isNamed || SOMEWHERE.test(first)) return 'places';
    return ofSomebody.length > told.length / 2 ? 'people' : undefined;
  }
  const known = KNOWN.get(name);
  if (known) return known;
  if (PEOPLE.test(word)) return 'people';
  if (referred === 'places') return referred;
  const [place, person] = [PLACE, PERSON].map((words) => first.search(words)) as [number, number];
  if (place >= 0 && (person < 0 || place < person)) return 'places';
  return person < 0 && THING.test(first) ? undefined : 'people';
}

/** The words, in lower case, that a text writes with a capital everywhere. */
export function properNamesIn(texts: string[]): Set<string> {
  const words = new Set(texts.flatMap((text) => text.match(/[A-Za-z-]+/g) ?? []));
  const capitalised = [...words].filter((word) => /^[A-Z]/.test(word)).map((word) => word.toLowerCase());
  return new Set(capitalised.filter((word) => !words.has(word)));
}
