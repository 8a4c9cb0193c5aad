/*
 * Puts together topics under names that people ask for, out of passages listed here and headings
 * borrowed from other topics. The table gives the parts of each new topic in the order in which
 * they are shown. compose looks up the borrowed headings in the map of topics already read,
 * renames them, adds what the name had of its own, and ends with links to the topics it drew on.
 * It therefore has to run after all entries are in that map, and its caller stores the result
 * there.
 */
import type { TopicSubEntry } from '../../app/site/topics/core/topic-files';
import type { Spelling } from './spelling';
import { seeAlso, THEN } from './sub-topics';
import { GENERAL } from './wording';

/** A topic, a heading in it, and what that heading is in the new topic. The sub-topics under it come along. */
type Part = [topic: string, heading: string, newHeading?: string];
/** Passages that Nave's has nowhere together. */
type Gathered = Required<Pick<TopicSubEntry, 't' | 'r'>>;

/**
 * Subjects that people ask for by these names, and that a question leads to. Nave's has their verses under other
 * names, or has only a link to them.
 */
const COMPOSED: Record<string, (Part | Gathered)[]> = {
  ABORTION: [
    {
      t: 'God knows the unborn',
      r: ['JOB|31:15', 'PSA|22:9-10', 'PSA|139:13-16', 'ISA|44:2', 'JER|1:5', 'LUK|1:41-44', 'GAL|1:15'],
    },
  ],
  'BAPTISM OF THE HOLY GHOST': [
    ['BAPTISM', 'Of the Holy Spirit', GENERAL],
    ['PENTECOST', 'Holy Spirit given to the apostles on the first day of', 'Given on the day of Pentecost'],
    ['TONGUE', 'Gift of', 'The gift of tongues'],
    [
      'HOLY SPIRIT',
      `Inspiration of${THEN}Instances${THEN}The disciples`,
      'The disciples filled with the Spirit',
    ],
  ],
  FEAR: [
    ['COWARDICE', GENERAL, 'Fear of man'],
    ['CARE', 'Worldly', 'Worry'],
    ['CARE', 'Remedy for', 'The remedy for worry'],
    ['FEAR OF GOD', 'Reverence', 'The fear of God'],
  ],
  GOODNESS: [
    { t: 'Fruit of the Spirit', r: ['GAL|5:22-23', 'EPH|5:9'] },
    { t: 'Of believers', r: ['ROM|12:21', 'ROM|15:14', 'GAL|6:9-10', '2TH|1:11'] },
    ['GOD', 'Goodness of', 'The goodness of God'],
  ],
  GRACE: [
    ['GRACE OF GOD', GENERAL],
    ['GOD', 'Grace of', 'The grace of God'],
    ['GRACE OF GOD', 'Growth in', 'Growth in grace'],
    ['GOD', 'Instances of special grace'],
  ],
  GUIDANCE: [
    ['GOD', 'Guide', 'God guides'],
    { t: 'The Spirit guides', r: ['JHN|16:13', 'ROM|8:14', 'ACT|16:6-10'] },
    { t: 'The word guides', r: ['PSA|119:105', 'PRO|6:20-23', '2TI|3:16-17'] },
    { t: 'Counsel of others', r: ['PRO|11:14', 'PRO|15:22'] },
  ],
  'HOLY GHOST': [
    ['HOLY SPIRIT', GENERAL],
    ['BAPTISM', 'Of the Holy Spirit', 'Baptism of'],
    ['HOLY SPIRIT', 'Inspiration of'],
    ['HOLY SPIRIT', 'Sin against'],
    ['HOLY SPIRIT', 'Withdrawn from incorrigible sinners'],
    ['HOLY SPIRIT', 'Instances', 'Withdrawn from'],
  ],
  LEADERSHIP: [
    { t: 'Whom to choose', r: ['EXO|18:21', 'DEU|1:13', 'ACT|6:3', '1TI|3:1-7', 'TIT|1:5-9'] },
    { t: 'Leaders serve', r: ['MRK|10:42-45', 'LUK|22:25-27', 'JHN|13:12-15', '1PE|5:2-3'] },
    { t: 'Needs wisdom', r: ['1KI|3:9', 'PSA|78:72', 'PRO|11:14', 'PRO|29:2'] },
    { t: 'How to treat leaders', r: ['1TH|5:12-13', '1TI|5:17', 'HEB|13:7', 'HEB|13:17'] },
  ],
  LONELINESS: [
    {
      t: 'God is with those who are alone',
      r: ['DEU|31:8', 'PSA|27:10', 'PSA|68:6', 'ISA|41:10', 'HEB|13:5'],
    },
    { t: 'Promises of Jesus', r: ['MAT|28:20', 'JHN|14:18'] },
    { t: 'It is not good to be alone', r: ['GEN|2:18', 'ECC|4:9-12'] },
    { t: 'Prayers in', r: ['PSA|25:16', 'PSA|102:6-7', 'PSA|142:4-5'] },
    { t: 'Instances — Elijah', r: ['1KI|19:10'] },
    { t: 'Instances — Jesus', r: ['MAT|26:40', 'JHN|16:32'] },
    { t: 'Instances — Paul', r: ['2TI|4:16-17'] },
  ],
  'NAME OF JESUS': [
    ['JESUS', '“In his name”', 'In his name'],
    ['JESUS', 'Names, appellations, and titles of', 'Names and titles'],
  ],
  'NEW BIRTH': [
    ['REGENERATION', GENERAL],
    ['REGENERATION', 'Instances'],
    ['ADOPTION', 'Spiritual', 'Adopted as children of God'],
  ],
  'PLAN OF SALVATION': [
    ['SALVATION', 'Plan of', GENERAL],
    ['SALVATION', 'Conditions of', 'Conditions of salvation'],
  ],
  'SECOND COMING': [
    ['JESUS', 'Second coming of', GENERAL],
    ['JESUS', 'Prophecies concerning the future glory and power of', 'His future glory and power'],
    ['MILLENNIUM', GENERAL, 'The millennium'],
  ],
  'SELF-CONTROL': [
    { t: 'Over spirit and tongue', r: ['PRO|16:32', 'PRO|25:28', 'PRO|29:11', 'JAS|1:19', 'JAS|3:2'] },
    { t: 'Fruit of the Spirit', r: ['GAL|5:22-23', '2PE|1:5-6'] },
    ['TEMPERANCE', GENERAL, 'Temperance'],
  ],
  'SPEAKING IN TONGUES': [
    ['TONGUE', 'Gift of', 'The gift of tongues'],
    [
      'TONGUES (THE GIFT)',
      'The miraculous gift granted to some early Christians',
      'In the church at Corinth',
    ],
    ['INTERPRETATION', 'Of foreign tongues', 'The interpretation of tongues'],
  ],
  STRENGTH: [
    {
      t: 'God gives',
      r: [
        'EXO|15:2',
        'PSA|18:32',
        'PSA|28:7',
        'PSA|29:11',
        'PSA|46:1',
        'PSA|73:26',
        'ISA|40:29-31',
        'ISA|41:10',
        'HAB|3:19',
      ],
    },
    { t: 'In Christ', r: ['2CO|12:9-10', 'EPH|3:16', 'EPH|6:10', 'PHP|4:13', '2TI|4:17'] },
    { t: 'Joy of the Lord', r: ['NEH|8:10'] },
  ],
  'WATER BAPTISM': [
    ['BAPTISM', 'Christian', 'Christian baptism'],
    { t: 'In the name of Jesus', r: ['ACT|2:38', 'ACT|8:16', 'ACT|10:48', 'ACT|19:5'] },
    ['BAPTISM', "John's", "John's baptism"],
  ],
};

/**
 * No part in the table draws on another composed topic, so the order of these names doesn't
 * matter. A part that did would need its source to stand earlier in the table.
 */
export const COMPOSED_NAMES = Object.keys(COMPOSED);

/** A composed topic: its passages, what it had of its own, and a link to each topic that they come from. */
export function compose(
  name: string,
  topics: Map<string, TopicSubEntry[]>,
  spelling: Spelling,
): TopicSubEntry[] {
  // A name that isn't in the table has no parts, and gets back just its own entries.
  const parts = COMPOSED[name] ?? [];
  const passages = parts.flatMap((part): TopicSubEntry[] => {
    // Gathered passages already have the shape of an entry and go in as they are.
    if (!Array.isArray(part)) return [part];
    // Without a new heading the old one stays: "Inspiration of" keeps its name under HOLY GHOST.
    const [topic, heading, newHeading = heading] = part;
    // Takes the heading itself and what is nested under it. THEN must follow the heading, so
    // "Instances" doesn't also catch "Instances of special grace". Entries without references,
    // such as mere links, are passed over.
    const found = topics
      .get(topic)
      ?.filter(({ t, r }) => r && (t === heading || t.startsWith(heading + THEN)));
    // A missing topic, a reworded heading and a heading without passages all end here. The step
    // stops, so a change to the headings can't silently empty a composed topic.
    if (!found?.length) throw new Error(`This edition has no “${heading}” under ${topic}.`);
    // Only the start of the heading is replaced. "Gift of" becomes "The gift of tongues", and a
    // sub-topic keeps its THEN and the rest. The entry is copied because the source topic still
    // uses the old one. A part renamed to GENERAL also gains weight when key verses are ranked.
    return found.map((entry) => ({ ...entry, t: newHeading + entry.t.slice(heading.length) }));
  });
  // What the module has under this very name, if anything. Once the result is stored, a second
  // call would find it here and repeat all the passages.
  const own = topics.get(name) ?? [];
  // The set keeps one link for each source: FEAR draws on CARE twice but links to it once.
  // Gathered passages have no source to link to, and a topic that the entry links to already is
  // left out.
  const unlinked = new Set(
    parts
      .flatMap((part) => (Array.isArray(part) ? part[0] : []))
      .filter((topic) => !own.some(({ x }) => x === topic)),
  );
  // Passages come first and links last. Since there are entries with references and no link, the
  // topic isn't taken for a mere reference when its category is chosen.
  return [...passages, ...own, ...[...unlinked].map((topic) => seeAlso(topic, spelling))];
}
