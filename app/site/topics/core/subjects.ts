/**
 * What people ask about in their own words, and the topics that treat it, the best first. A pattern fits whole words;
 * "~" stands for any ending. Every row that fits counts, in this order.
 */
const ROWS: [topics: string, patterns: string][] = [
  // What comes after this life
  [
    'DEATH|RESURRECTION|IMMORTALITY|HEAVEN',
    'when (?:we|you|i|people|someone) die|after death|after we die|afterlife|life after|dying',
  ],
  ['HEAVEN|ETERNITY|IMMORTALITY', 'eternal life|everlasting life|live forever'],
  ['HELL|PUNISHMENT', 'eternal punishment|lake of fire|gehenna'],
  [
    'SECOND COMING|MILLENNIUM|ANTICHRIST',
    'end times?|last days?|end of the world|rapture|tribulation|armageddon|apocalypse',
  ],
  ['JUDGMENT|JUDGMENTS', 'judgm?ent day|last judgm?ent|judgement'],
  ['UNCHARITABLENESS', 'judg(?:e|ing) (?:others|not|people)|judge one another'],
  // Body and mind
  ['DISEASE|MIRACLES|PHYSICIAN|AFFLICTIONS AND ADVERSITIES', 'heal~|sick~|ill|illness~|cancer|cure~|health~'],
  ['CARE|FEAR|PEACE', 'anxi~|worr~|stress~|panic attacks?|overwhelmed|nervous'],
  [
    'DESPONDENCY|SORROW|AFFLICTIONS AND ADVERSITIES',
    'depress~|hopeless~|despair~|discourag~|sad|sadness|burnout',
  ],
  ['AFFLICTIONS AND ADVERSITIES|FRIENDSHIP|BEREAVEMENT', 'lonel~|alone|abandoned|rejected|isolat~'],
  ['BEREAVEMENT|MOURNING|GRIEF|SORROW', 'grief|griev~|mourn~|loss of|lost (?:a|my) \\w+|funeral'],
  [
    'AFFLICTIONS AND ADVERSITIES|SUFFERING',
    'comfort~|hard times?|trials?|why do (?:bad|good)|pain|hardship~|suffer~|trouble~|struggl~',
  ],
  ['SUICIDE|DESPONDENCY', 'suicid~|kill myself|end my life'],
  ['ANGER|STRIFE', 'angry|anger|temper|rage|furious'],
  ['STRENGTH|POWER|COURAGE', 'strength|strong|weak~'],
  ['COURAGE|BOLDNESS', 'brave~|courage~|bold~'],
  ['DRUNKENNESS|ABSTINENCE, TOTAL|WINE', 'alcohol~|drink(?:ing)?|drunk~|beer|liquor|wine'],
  ['TEMPTATION|LUST|TEMPERANCE', 'addict~|tempt~|self.?control|porn~'],
  ['SLEEP|REST', 'sleep~|insomnia|tired|weary|rest'],
  // At home
  [
    'CHILDREN|PARENTS|FAMILY',
    'bab(?:y|ies)|kids?|child~|parent~|raise (?:a|my|our)|raising|son|daughter|teenagers?',
  ],
  ['MARRIAGE|HUSBAND|WIFE', 'marri~|marry~|wedding~|spouse~|husbands?|wife|wives|dating|engaged'],
  ['DIVORCE|MARRIAGE', 'divorc~|remarr~|separated'],
  ['ADULTERY|LASCIVIOUSNESS|CHASTITY', 'adulter~|affairs?|cheat~|fornicat~|premarital|sex~|living together'],
  ['SODOMY|LASCIVIOUSNESS', 'homosexual~|gay|lesbian~|same.?sex|lgbt\\w*'],
  ['ABORTION|CHILDREN|HOMICIDE', 'abort~|unborn|womb'],
  ['FAMILY|PARENTS|CHILDREN', 'famil~'],
  ['OLD AGE|LONGEVITY', 'old age|aging|ageing|elderly|growing old|retire~'],
  ['WOMEN|WIFE', 'wom[ae]n~'],
  ['FRIENDSHIP|FRIENDS', 'friend~'],
  // At work
  ['MONEY|RICHES|LIBERALITY', 'money|wealth~|rich|financ~|salary|possessions'],
  ['DEBT|LENDING|USURY', 'debts?|loans?|borrow~|lend~|owe'],
  ['LIBERALITY|ALMS|BENEFICENCE|TITHES', 'giving|generos~|generous|charit~|donat~|offerings?'],
  ['POOR|POVERTY', 'poor|poverty|homeless|needy'],
  ['LABOR|INDUSTRY|DILIGENCE|EMPLOYEE', 'work(?:ing|ers?)?|jobs?|career|employ~|boss'],
  ['SLOTHFULNESS|IDLENESS', 'laz[iy]~|sloth~|procrastinat~'],
  ['GOVERNMENT|RULERS|CITIZENS', 'government~|politic~|president|authorit~|laws? of the land|vot(?:e|ing)'],
  ['TAX|GOVERNMENT', 'tax~'],
  ['SERVANT|EMANCIPATION', 'slav~'],
  ['ALIENS|STRANGERS', 'immigra~|refugees?|foreigners?'],
  // With God
  ['WILL|GUIDANCE|GOD', "god'?s will|will of god|god'?s plan|purpose|guidance|direction|what should i do"],
  ['WORD OF GOD', 'bible (?:study|reading)|read(?:ing)? (?:the|my) bible|god.?s word|word of god'],
  ['ARMOR|WAR|SATAN', 'armou?r(?: of god)?|spiritual (?:war~|battle)|spiritual armou?r'],
  ['SATAN|DEMONS', 'devil~|satan~|lucifer|demon~|evil spirits?|possess(?:ed|ion)'],
  ['ANGEL|CHERUBIM', 'angels?|guardian angel'],
  [
    'SORCERY|FAMILIAR SPIRITS|MAGICIAN|WITCHCRAFT',
    'witch~|magic~|occult~|medium|(?<!holy )ghosts?|horoscopes?|astrolog~|fortune',
  ],
  ['TRINITY|GOD|HOLY SPIRIT', 'trinity|triune|three in one|godhead'],
  ['JESUS', 'jesus|christ|messiah|son of god'],
  ['HOLY SPIRIT|HOLY GHOST', 'holy spirit|holy ghost'],
  ['CHARISM|SPEAKING IN TONGUES|HOLY SPIRIT', 'spiritual gifts?|gifts? of the spirit'],
  ['HOLY SPIRIT|RIGHTEOUSNESS|CHARACTER', 'fruits? of the spirit'],
  ['BAPTISM|WATER BAPTISM', 'bapti~'],
  ["EUCHARIST (THE LORD'S SUPPER)|COMMUNION", "communion|lord'?s supper|last supper|eucharist"],
  ['CHURCH|FELLOWSHIP', 'church~|congregation|fellowship'],
  ['PRAYER', 'pray~|intercess~'],
  ['SALVATION|PLAN OF SALVATION|REPENTANCE', 'saved|salvation|go to heaven|become a christian'],
  ['ASSURANCE|PERSEVERANCE|APOSTASY', 'lose (?:my|your|our) salvation|once saved|eternal security|assurance'],
  ['NEW BIRTH|REGENERATION', 'born again|new birth|new life'],
  ['FORGIVENESS|SIN', 'forgiv~'],
  ['FAITH|UNBELIEF', 'faith~|belie[fv]~|beleiv~|trust~'],
  ['DOUBTING|UNBELIEF', 'doubt~'],
  ['PRAISE|WORSHIP|MUSIC', 'worship~|prais~|sing(?:ing)?|music'],
  ['THANKFULNESS|PRAISE', 'thank~|gratitude|grateful'],
  ['SABBATH|REST', 'sabbath~|sunday~|lord.?s day'],
  [
    'MISSIONS|GOSPEL|MINISTER, CHRISTIAN',
    'evangeli~|missionar~|great commission|shar(?:e|ing) (?:my|your|the) (?:faith|gospel)|witnessing',
  ],
  ['DISCIPLESHIP|DISCIPLE|CROSS', 'disciple~|follow(?:ing)? jesus|take up'],
  ['PREDESTINATION|ELECTION', 'predestin~|free will|chosen|elect~'],
  ['CREATION|EARTH|MAN', 'creat(?:ion|ed|or)~|evolution|dinosaurs?|beginning of the world'],
  // Stories and feasts
  ['HAPPINESS|BLESSING', 'beatitudes?|sermon on the mount'],
  ['NEIGHBOR|MERCY|PARABLES', 'good samaritan'],
  ['PENITENT|PARABLES|FORGIVENESS', 'prodigal son'],
  ['JESUS|BETHLEHEM|MARY', 'christmas|nativity|advent|birth of (?:jesus|christ)'],
  ['RESURRECTION|CRUCIFIXION', 'easter|good friday|empty tomb'],
  ['MOTHER|PARENTS', 'mother.?s?|mom'],
  // How to live
  ['LOVE|CHARITABLENESS|NEIGHBOR', 'lov(?:e|es|ed|ing)|neighbou?rs?'],
  ['ENEMY|RETALIATION|REVENGE', 'enem(?:y|ies)|reveng~|vengeance|turn the other cheek'],
  ['SPEAKING|SLANDER|TALEBEARER|TONGUE', 'gossip~|slander~|swear(?:ing)?|curs(?:e|ing)|tongue|words we'],
  ['FALSEHOOD|DECEIT|HONESTY', 'lies|lying|liars?|honest~|dishonest~|decei~'],
  ['THEFT AND THIEVES|DISHONESTY', 'steal~|stole~|theft|thie(?:f|ves)|rob(?:bery|bing)?'],
  ['HOMICIDE|PUNISHMENT', 'murder~|kill~|death penalty|capital punishment'],
  ['ENVY|JEALOUSY|COVETOUSNESS', 'env(?:y|ious)|jealous~|covet~|greed~'],
  ['HUMILITY|PRIDE|MEEKNESS', 'humb~|humili~|prid~|proud|arrogan~'],
  ['PATIENCE|WAITING|LONGSUFFERING', 'patien~|wait~'],
  ['CONTENTMENT|HAPPINESS|JOY', 'content(?:ed|ment)?|happ(?:y|ier|iness)|joy~'],
  ['HOPE', 'hop(?:e|es|ing)'],
  ['GRACE|GRACE OF GOD', 'grac~'],
  ['MERCY|PITY', 'merc~|compassion~'],
  ['WISDOM|KNOWLEDGE|DECISION', 'wis~|decision~|decid~|choices?'],
  ['SIN|CONFESSION|REPENTANCE', 'sins?|sinner~|sinful~|guilt~|asham~|shame'],
  ['PERSECUTION|MARTYRDOM', 'persecut~|martyr~'],
  ['WAR|PEACE|SOLDIERS', 'wars?|pacifis~|army|soldiers?'],
  ['DRESS|MODESTY|BEAUTY', 'cloth~|modest~|makeup|jewel~|tattoo~|beaut~'],
  ['REFUGE|SHIELD|SECURITY|GOD', 'protect~|safe~|refuge|shelter'],
  ['STRIFE|RECONCILIATION|PEACE', 'conflicts?|quarrel~|argu~|reconcil~'],
  ['REPENTANCE|NEW BIRTH|MERCY', 'start(?:ing)? over|second chances?|fresh start'],
  ['HYPOCRISY', 'hypocri~|two.?faced'],
  ['OPPRESSION|MOCKING|PERSECUTION', 'bull(?:y|ies|ied|ying)|abus~|oppress~'],
  ['ANIMALS', 'animals?|pets?|dogs?'],
  ['EARTH|STEWARD', 'environment~|climate|stewardship'],
];

export const SUBJECTS = ROWS.map(([topics, patterns]) => ({
  topics: topics.split('|'),
  pattern: new RegExp(`\\b(?:${patterns.replaceAll('~', '\\w*')})\\b`, 'i'),
}));

/** The topics that a question is about: the best of each subject in it before the further ones. */
export function topicsAbout(text: string): string[] {
  const found = SUBJECTS.filter(({ pattern }) => pattern.test(text.replaceAll('’', "'"))).map(
    ({ topics }) => topics,
  );
  const most = Math.max(0, ...found.map(({ length }) => length));
  return [
    ...new Set(
      Array.from({ length: most }, (_, place) => found.flatMap((topics) => topics[place] ?? [])).flat(),
    ),
  ];
}
