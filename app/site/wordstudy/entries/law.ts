/*
 * Gathers the study entries on the law, the passover and sacrifice into one typed constant. There
 * are no functions here, and the type-only import vanishes on compiling, so loading the module
 * runs nothing but this literal. Entries connect through seealso, which repeats the target's
 * headword text and not its id. None of the three names another in this category: 'Mount Sinai'
 * and 'Egypt' match headwords in places.ts and 'Altar' one in objects.ts, so rewording a headword
 * there leaves the old text standing here. The object is built once and shared by its importers,
 * so a change made through one import shows in the others.
 */
import type { Category } from '../dictionary';

/**
 * The letter in strong has to agree with lang, because Strong's numbers run separately for the two
 * languages: H8451 sits in the Hebrew row and G3551 in the Greek one, and the digits alone would
 * be ambiguous. Each refs string is complete in itself, with book and chapter repeated, and the
 * lists run in Bible order. Under passover, 'Exod. 12:26-27' and 'Exod. 12:46' stay apart because
 * the verses do not adjoin. Scripture wording is quoted in single quotes inside the prose, so
 * those strings are delimited with double quotes; changing the delimiter means escaping the inner
 * quotes and apostrophes.
 */
export const law: Category = {
  label: 'Law, Tabernacle & Sacrifice',
  entries: [
    {
      id: 'law',
      headword: 'Law',
      words: [
        { lang: 'Hebrew', translit: 'towrah', strong: 'H8451' },
        { lang: 'Greek', translit: 'nomos', strong: 'G3551' },
      ],
      pos: 'noun',
      meaning: 'Instruction, direction; the law given through Moses; the books that contain it.',
      kjv: "'law' for both words (Ps. 1:2; Matt. 5:17), even of a mother's teaching (Prov. 1:8).",
      refs: [
        'Deut. 4:8',
        'Ps. 1:2',
        'Ps. 19:7',
        'Jer. 31:33',
        'Matt. 5:17',
        'Rom. 7:12',
        'Rom. 8:2-4',
        'Gal. 3:24',
      ],
      study:
        "Torah comes from a verb meaning to point out or teach, and takes in stories as well as statutes; that is how a psalmist can delight in it. Nomos may mean the commandments, the five books, the Scriptures at large (John 10:34), or a principle at work, as in 'the law of sin' (Rom. 7:23).",
      apostolic:
        "The law was holy but could not give life. What it asked is 'fulfilled in us' (Rom. 8:4) as we walk after the Spirit, so freedom from the law as a covenant is never freedom from holiness.",
      assignment:
        'Mark every use of the word in Rom. 7:21-25 and Rom. 8:1-4. How many different laws are there?',
      seealso: ['Mount Sinai', 'Covenant / Testament', 'Grace', 'Justify'],
    },
    {
      id: 'passover',
      headword: 'Passover',
      words: [
        { lang: 'Hebrew', translit: 'pesach', strong: 'H6453' },
        { lang: 'Greek', translit: 'pascha', strong: 'G3957' },
      ],
      pos: 'noun',
      meaning: 'A passing over, a sparing; the feast of the exodus, and the lamb eaten at it.',
      kjv: "'passover' (Exod. 12:11; 1 Cor. 5:7); the Greek is once 'Easter' (Acts 12:4).",
      refs: ['Exod. 12:11-13', 'Exod. 12:26-27', 'Exod. 12:46', 'Luke 22:15', 'John 19:36', '1 Cor. 5:7-8'],
      study:
        'One can keep, kill or eat the passover, for the word names both festival and victim. Isa. 31:5 uses the verb for the LORD hovering over Jerusalem to defend it, so more may be meant than going by: he stands guard at the door and will not let the destroyer in.',
      apostolic:
        'A slain lamb protected no house until its blood was put on the doorposts. Christ our passover has been sacrificed once for all, and each hearer must still receive what he did by an obedient faith.',
      assignment: 'Which details of Exod. 12:1-13 and Exod. 12:46 reappear in John 19 and 1 Pet. 1:18-19?',
      seealso: ['Lamb of God', 'Blood', "Lord's Supper", 'Egypt'],
    },
    {
      id: 'sacrifice',
      headword: 'Sacrifice',
      words: [
        { lang: 'Hebrew', translit: 'zebach', strong: 'H2077' },
        { lang: 'Greek', translit: 'thysia', strong: 'G2378' },
      ],
      pos: 'noun',
      meaning: 'A slaughtered offering; more widely, anything offered to God.',
      kjv: "'sacrifice' (Ps. 51:16; Rom. 12:1); the Hebrew a few times 'offerings' (Exod. 24:5).",
      refs: [
        'Lev. 3:1',
        '1 Sam. 15:22',
        'Ps. 51:16-17',
        'Rom. 12:1',
        'Eph. 5:2',
        'Heb. 10:12',
        'Heb. 13:15-16',
      ],
      study:
        'Zebach is especially the offering of which the worshipper ate a share, as distinct from the burnt offering, which went up whole. The modern sense of giving something up is secondary: a sacrifice was a gift and often a feast. The prophets attack it only as a substitute for obedience.',
      apostolic:
        'One sacrifice for sins has been offered and nothing can be added to it. Those left to the church are all offerings of thanks: our bodies, our praise, and what we share with others.',
      assignment: 'What makes a sacrifice acceptable in 1 Sam. 15:22, in Ps. 51:17 and in Heb. 13:15-16?',
      seealso: ['Altar', 'Atonement', 'Blood', 'High Priest'],
    },
  ],
};
