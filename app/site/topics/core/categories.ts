import { capitalised } from '../../lib/basics/wording';

/** The topics' categories, in the order in which lists offer them. */
export const CATEGORIES = [
  'doctrine',
  'virtues',
  'sins',
  'people',
  'places',
  'events',
  'worship',
  'prophetic',
  'other',
] as const;

export type Category = (typeof CATEGORIES)[number];

/** What a filter offers. */
export const CATEGORY_CHOICES = ['all', ...CATEGORIES] as const;

const KNOWN_CATS: [Category, string][] = [
  [
    'doctrine',
    `FAITH, GRACE, SALVATION, JUSTIFICATION, SANCTIFICATION, ATONEMENT, REDEMPTION, REPENTANCE, MERCY, HOLY SPIRIT,
    GOD, JESUS, CHRIST, TRINITY, KINGDOM OF GOD, KINGDOM OF HEAVEN, JUDGMENT, HEAVEN, HELL, ETERNAL LIFE, PRAYER,
    BAPTISM, LORD'S SUPPER, CHURCH, COVENANT, LAW, GOSPEL, SIN, TRUTH, WORD OF GOD, SCRIPTURES, HOLINESS,
    RIGHTEOUSNESS`,
  ],
  [
    'virtues',
    `LOVE, JOY, PEACE, LONGSUFFERING, GENTLENESS, GOODNESS, MEEKNESS, TEMPERANCE, HOPE, FAITHFULNESS, HUMILITY,
    PATIENCE, KINDNESS, FORGIVENESS, COMPASSION, CHARITY, WISDOM, COURAGE, FRIENDSHIP, HONESTY, TRUST, THANKFULNESS,
    SELF-CONTROL, MODESTY, PURITY`,
  ],
  [
    'sins',
    `ADULTERY, ANGER, COVETOUSNESS, ENVY, GLUTTONY, HATRED, IDOLATRY, LYING, MURDER, PRIDE, SLOTH, THEFT, WITCHCRAFT,
    DRUNKENNESS, BLASPHEMY, FORNICATION, GOSSIP, HYPOCRISY, JEALOUSY, MALICE, REBELLION, SLANDER, STRIFE, UNBELIEF,
    VANITY, WORLDLINESS`,
  ],
  [
    'events',
    `CREATION, FLOOD, EXODUS, PASSOVER, TABERNACLE, TEMPLE, EXILE, CAPTIVITY, PENTECOST, TRANSFIGURATION,
    CRUCIFIXION, RESURRECTION, ASCENSION, GREAT COMMISSION, SECOND COMING`,
  ],
  [
    'places',
    `JERUSALEM, SAMARIA, GALILEE, JUDEA, ISRAEL, JUDAH, BABYLON, ROME, CORINTH, ANTIOCH, EPHESUS, ATHENS, DAMASCUS,
    BETHLEHEM, NAZARETH, JERICHO, TYRE, SIDON, EDOM, MOAB, AMMON, ASSYRIA, EGYPT, CANAAN, PHILISTIA, PERSIA, MEDIA,
    ARABIA`,
  ],
];

const byName = new Map(
  KNOWN_CATS.flatMap(([category, names]) => names.split(/,\s+/).map((name) => [name, category])),
);

/** A topic's category. The concordance has none: beyond the known names, single words are taken for people's names. */
export function categoryOf(name?: string | null): Category {
  if (!name) return 'other';
  const known = byName.get(name);
  if (known) return known;
  if (/^[A-Z][A-Z']{1,11}$/.test(name)) return 'people';
  if (/OFFERING|SACRIFICE|FEAST|FESTIVAL|COMMANDMENT/i.test(name)) return 'worship';
  if (/PROPHECY|PROPHET|VISION|DREAM|SIGN|MIRACLE|WONDER/i.test(name)) return 'prophetic';
  return 'other';
}

/** Whether a topic is of a category. "all", or no category, lets every topic pass. */
export function isInCategory(name: string, category?: string | null): boolean {
  return !category || category === 'all' || categoryOf(name) === category;
}

/** A category as it is shown: "Doctrine". */
export function categoryLabel(category: string): string {
  return capitalised(category);
}
