/*
 * Lays out the sermon templates as plain data: each entry pairs an id, a name and a line of
 * description with an ordered list of sections. The list is built once, when the module loads, and
 * nothing here changes it afterwards. The order of a template's sections is the outline that the
 * preacher meets, from introduction to conclusion. Since the same objects serve each new sermon,
 * whoever begins a document from them has to copy the sections and give them ids of their own, or
 * two sermons would write into one another. The template tests check that for two documents begun
 * from one template.
 */
import { BX_DEFAULT_SECTIONS } from '../kinds';
import { type BuilderTemplate, section } from './parts';

/**
 * `section` takes a kind, a title and, if wanted, notes that prompt the writer. The kind gives the
 * part its role and may repeat, as “point” does; the title tells repeated kinds apart. Titles such
 * as “Point I — ” end in a dash and a space on purpose, so that the theme can be typed straight
 * behind them. Prompts are optional: “s-acts238” has them in five of its six sections, “s-oneness”
 * in the introduction alone. “s-textual” has five sections, without an application. A new entry
 * needs an id that no other template has, and changes the totals that the template tests expect.
 */
export const SERMON_TEMPLATES: BuilderTemplate[] = [
  {
    id: 'blank-sermon',
    type: 'sermon',
    name: 'Blank Sermon',
    desc: 'An introduction, three points, an application and a conclusion, all still empty.',
    sections: BX_DEFAULT_SECTIONS('sermon'),
  },
  {
    id: 's-topical',
    type: 'sermon',
    name: 'Topical Sermon (3-Point)',
    desc: 'Follow one theme through Scripture in three points, each resting on a text of its own.',
    sections: [
      section('intro', 'Introduction'),
      section('point', 'Point I — '),
      section('point', 'Point II — '),
      section('point', 'Point III — '),
      section('application', 'Application'),
      section('conclusion', 'Conclusion'),
    ],
  },
  {
    id: 's-expository',
    type: 'sermon',
    name: 'Expository Sermon',
    desc: 'Walk through one passage in its own order, and let its argument be your outline.',
    sections: [
      section('intro', 'Introduction & Context'),
      section('point', 'Verse-by-Verse — I'),
      section('point', 'Verse-by-Verse — II'),
      section('point', 'Verse-by-Verse — III'),
      section('application', 'Application'),
      section('conclusion', 'Conclusion'),
    ],
  },
  {
    id: 's-textual',
    type: 'sermon',
    name: 'Textual Sermon',
    desc: 'Stay with a verse or two, and take your points from its very phrases.',
    sections: [
      section('intro', 'Introduction & Reading of the Text'),
      section('point', 'Point I'),
      section('point', 'Point II'),
      section('point', 'Point III'),
      section('conclusion', 'Conclusion'),
    ],
  },
  {
    id: 's-acts238',
    type: 'sermon',
    name: 'Acts 2:38 — The New Birth',
    desc: 'Peter’s answer at Pentecost: repentance, baptism in Jesus’ name, and the Holy Ghost.',
    sections: [
      section(
        'intro',
        'Introduction — The Question of Acts 2:37',
        'Set the scene from Acts 2:22-37. Devout people learn that the man they crucified is Lord and Christ, and cry, “What shall we do?” Bring your hearers to that question before you give them the answer.',
      ),
      section(
        'point',
        'I. Repentance — “Repent”',
        'Read Luke 13:3, Acts 3:19 and 2 Corinthians 7:10. Show how turning differs from feeling sorry: the prodigal did not only come to himself, he arose and went (Luke 15:17-20).',
      ),
      section(
        'point',
        'II. Water Baptism in Jesus’ Name — “and be baptized every one of you in the name of Jesus Christ”',
        'Follow the apostles’ practice through Acts 8:16, 10:48, 19:5 and 22:16. Explain baptism as burial with Christ (Romans 6:3-4), and why the name matters (Acts 4:12).',
      ),
      section(
        'point',
        'III. The Gift of the Holy Ghost — “and ye shall receive the gift of the Holy Ghost”',
        'Begin with the promise (Joel 2:28; John 7:38-39), then show it kept in Acts 2:4, 10:44-46 and 19:6. Dwell on the word “gift”, for the hearer who thinks it must first be earned.',
      ),
      section(
        'application',
        'Application — Have You Obeyed?',
        'Ask Paul’s question of Acts 19:2, kindly and plainly. Name one next step each for the seeker, the newly baptized and the believer of many years, and say who will pray with them today.',
      ),
      section('conclusion', 'Conclusion — The Promise Is Unto You'),
    ],
  },
  {
    id: 's-oneness',
    type: 'sermon',
    name: 'The Oneness of God',
    desc: 'From the Shema to the name of Jesus: the one God, manifest in the flesh.',
    sections: [
      section(
        'intro',
        'Introduction — The Shema',
        'Read Deuteronomy 6:4-9, which Israel said morning and evening and Jesus called the first of all commandments (Mark 12:29). Show where the sermon is going: the one LORD has made himself known in Christ (Colossians 2:9).',
      ),
      section('point', 'I. One God in the Old Testament'),
      section('point', 'II. The Father, Son, and Holy Ghost Are One'),
      section('point', 'III. The Name of Jesus — The Revealed Name of God'),
      section('application', 'Application'),
      section('conclusion', 'Conclusion'),
    ],
  },
  {
    id: 's-holiness',
    type: 'sermon',
    name: 'Holiness & Separation',
    desc: 'A life set apart for God, beginning in the heart and showing in the daily walk.',
    sections: [
      section('intro', 'Introduction — “Be ye holy”'),
      section('point', 'I. An Inward Holiness of the Heart'),
      section('point', 'II. An Outward Holiness & Modesty'),
      section('point', 'III. Separation from the World'),
      section('application', 'Application'),
      section('conclusion', 'Conclusion'),
    ],
  },
];
