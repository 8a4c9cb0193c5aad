import { joinNames, type Spelling } from './spelling';

const RENAMED = new Map([
  ['JESUS, THE CHRIST', 'JESUS'],
  ['ANGEL (a spirit)', 'ANGEL'],
  ['ANGEL (Holy Trinity)', 'ANGEL OF THE LORD'],
  ["SABBATH DAY' S JOURNEY", "SABBATH DAY'S JOURNEY"],
  ['BETH-EL-APHRAH (R. V.) APHRAH (A. V.)', 'BETH-EL-APHRAH (APHRAH)'],
  ['CHELUBI', 'CHELUBAI'],
  ['CHRYSOLYTE', 'CHRYSOLITE'],
  ['CLAUDIUS LYSIUS', 'CLAUDIUS LYSIAS'],
  ['DIADEM. (R. V., MITRE)', 'DIADEM (MITRE)'],
  ['DOG (SODOMITE?)', 'DOG'],
  ['MISCEGENATION', 'INTERMARRIAGE'],
  ['SCRIBE (S)', 'SCRIBES'],
  ['WINEBIBBER (A WINO)', 'WINEBIBBER'],
]);

/** Links that no rule leads to their entry, or that one would lead to a namesake. */
const MEANT = new Map([
  ['AFFLICTION', 'AFFLICTIONS AND ADVERSITIES'],
  ['ALOE', 'ALOES'],
  ['BACKSLIDING', 'BACKSLIDERS'],
  ['BOOK OF ESTHER', 'ESTHER'],
  ['BOOK OF LAMENTATIONS', 'LAMENTATIONS'],
  ['CARPENTER', 'CARPENTRY'],
  ['DOUBT', 'DOUBTING'],
  ['FALSE WITNESS', 'WITNESS'],
  ['IMPENITENT', 'IMPENITENCE'],
  ['JOHN THE BAPTIST', 'JOHN'],
  ['JUDGEMENT', 'JUDGMENT'],
  ['LIFE EVERLASTING', 'LIFE'],
  ['MARY MAGDALENE', 'MARY'],
  ['MIDWIFE', 'MIDWIFERY'],
  ['MINISTER', 'MINISTER, CHRISTIAN'],
  ['MINISTER, PRIME', 'MINISTER, CIVIL'],
  ['MINISTERS', 'MINISTER, CHRISTIAN'],
  ['REASON', 'REASONING'],
  ['RICH', 'RICH, THE'],
  ['SELF-CRIMINATION', 'SELF-INCRIMINATION'],
  ['SPEAKING EVIL', 'SPEAKING'],
  ['TONGUES', 'TONGUES (THE GIFT)'],
  ['WOMAN', 'WOMEN'],
]);

/** The name of an entry's topic: in capitals, and without a remark that says nothing more. */
export function topicName(entryName: string, spelling: Spelling): string {
  const name = joinNames((RENAMED.get(entryName) ?? entryName).toUpperCase(), spelling);
  return name.replace(/ \((\?|[AR]\. ?V\.)\)|, R\. V\./, '').replace(/^(.+) \(\1\)$/, '$1');
}

/** A search drops the hyphens of what is typed, so "self-control" and "self control" each need their words. */
export function searchForm(name: string): string {
  const words = name.toLowerCase().match(/[a-z0-9'-]+/g) ?? [];
  return words
    .flatMap((word) => (word.includes('-') ? [word.replaceAll('-', ''), ...word.split('-')] : word))
    .join(' ');
}

/** Makes the function that finds the topic which a link means. Few links spell a name as its entry does. */
export function createTopicFinder(names: string[]): (link: string) => string | undefined {
  const byKey = new Map<string, string>();
  const forms = [
    (name: string) => name,
    (name: string) => name.replace(/ \(.*/, ''), // HARLOT (PROSTITUTE)
    (name: string) => name.replace(/,.*/, ''), // ZEAL, RELIGIOUS
    (name: string) => name.replace(/ (AND|AT|OF|TREE)\b.*/, ''), // THEFT AND THIEVES
  ];
  for (const form of forms) {
    for (const name of names) {
      const key = keyOf(form(name));
      if (!byKey.has(key)) byKey.set(key, name);
    }
  }
  const exact = new Set(names);

  // A link may go on to name a sub-topic: "ANGER OF GOD", "RULERS, WICKED".
  return function find(link): string | undefined {
    const name = MEANT.get(link) ?? link;
    const shorter = /^(.+)(?:[,:]| (?:OF|IN|TO|FROM|ACCORDING|BEFORE)\b)/.exec(name)?.[1];
    return (exact.has(name) ? name : byKey.get(keyOf(name))) ?? (shorter && find(shorter));
  };
}

/**
 * What names are compared by. It is the same for singular and plural, and for one word or two: CITY and CITIES, MERCY
 * SEAT and MERCY-SEAT.
 */
function keyOf(name: string): string {
  return name
    .replace(/[^A-Z]/g, '')
    .replace(/IES$/, 'Y')
    .replace(/(?<=SH|CH|SS|X|O)ES$|(?<!S)S$/, '');
}
