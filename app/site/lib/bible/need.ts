/*
 * Matches what somebody types against a table of patterns and hands back the first entry that
 * fits, with a topic and passages chosen for that trouble. The constants at the top are pieces of
 * pattern, put together as strings, and `saying` turns the finished ones into expressions when an
 * entry is first asked for them. `needIn` brings each form of the text into plain words and walks
 * the table from the top, so the place of an entry is part of its meaning: whatever fits two of
 * them is answered by the upper one. A text that fits none gives undefined.
 */
import { whenNeeded } from '../basics/when-needed';
import { wordsIn } from './filler';
import { inFull } from './spellings';

/**
 * What somebody in need is answered by, in place of verses that only have their words: Job curses the day of his birth. Nor is
 * anybody shown what speaks against a whole people.
 */
export interface Need {
  /**
   * No key to an entry, as several share one: BEREAVEMENT stands over a suicide, a funeral and a
   * dead pet, each with passages of its own. Whoever looked the entry up again by its topic could
   * end up with the wrong ones.
   */
  topic: string;
  /** What it is about, where somebody may well want to read of that rather than of the topic. */
  subject?: string;
  /**
   * Book, chapter and verse, or a run of verses within one chapter, as in "Psalms 34:18" and "John
   * 14:1-3". Each entry of the table has four.
   */
  passages: string[];
}

/**
 * Friends count as kin, so that the loss of a friend is answered like that of a brother. Only some
 * of these take a plural here; `OTHERS` adds an "s" to whichever it is, which lets "sisters"
 * through there but not where `KIN` is used by itself.
 */
const KIN =
  '(?:husband|wife|partner|boyfriend|girlfriend|fiancee?|ex|mother|mum|mom|father|dad|parents?|step\\w+|son|daughter|baby|child|children|kids?|teenager|twins?|brother|sister|family|uncle|aunt|cousin|niece|nephew|grand\\w+|friends?)';
/**
 * Kept narrower than `KIN` for what only a couple goes through. With `KIN` in its place, "my son
 * left the church" would already fit the entry on divorce, by "my", "son" and "left", and never
 * get down to the one about children who leave the faith.
 */
const PARTNER = '(?:husband|wife|partner|spouse|boyfriend|girlfriend|fiancee?|ex)';
/**
 * The Spanish counterpart, for "mi esposo me pega". Either ending is taken, so "esposa" fits too,
 * but no plural, as the verbs that follow it are in the singular.
 */
const PARIENTE = '(?:espos[oa]|marido|mujer|pareja|novi[oa]|madre|padre|hij[oa]|herman[oa]|ti[oa])';
/**
 * Forms that follow "he" or "she", and past ones; "beats?" also covers "my parents beat me". The
 * patterns ask for somebody who is hurt right after it, such as "me" or "my son", since the verb
 * alone may be about anything.
 */
const HURTS =
  '(?:hits?|beats?|beating|punche[sd]|slaps|slapped|kicks|kicked|chokes|choked|abuse[sd]|abusing|rape[sd]|molests|molested|threatens)';

/** Of somebody else: "the neighbour who lost his son". */
const OTHERS = `(?:${KIN}|neighbou?r|colleague|pastor|teacher|boss|someone|somebody|people|parent|couple|man|woman)s?`;
/**
 * The loss of a third person, hence "his", "her" or "their" and not "my", which the next entry of
 * the table looks for. In "my neighbour who has just lost her husband", `OTHERS` takes
 * "neighbour", and this takes "who ", then "has " and "just " in turn, then "lost her husband". A
 * word of `KIN` has to come at the end, so "lost his job" is no bereavement.
 */
const HAS_LOST = `(?:who |that )?(?:has |have |had |just |recently )*lost (?:his|her|their|a) ${KIN}`;
/**
 * Up to two words may stand between, as in "my dear old father". The "in law" has to be part of it
 * because the patterns go on with the verb at once: "my mother in law died" is this up to "law",
 * and then a space and `DIES`.
 */
const MY_OWN = `(?:my|our) (?:\\w+ ){0,2}${OTHERS}(?: in law)?`;

/**
 * Tried after the entries on people, with `DIES` behind it and "my" or "our" before it. "My
 * daughters cat died" gets past those, since "cat" stands between the daughter and the verb, and
 * fits here with "daughters" as one of the two words allowed in between.
 */
const PET =
  '(?:pet|dog|puppy|cat|kitten|horse|pony|rabbit|bunny|hamster|guinea pig|bird|budgie|parrot|fish|goldfish|tortoise)s?';
/** But whoever died for others is told of. */
const DIES =
  '(?:(?:has|have|had|just|recently|suddenly) )*(?:died(?! (?:for|to)\\b)|passed(?: away| on|$)|(?:is|are) (?:dead|dying)|(?:was|were) (?:stillborn|put (?:down|to sleep)))';

/**
 * What is looked for to be read or said, on either side of `FAREWELL`: "readings for my
 * grandmothers funeral" or "funeral readings". Before it, "for" or "at" must come between, so
 * "what does the bible say about funerals" stays a question about the custom and isn't answered as
 * grief.
 */
const WORDS =
  '(?:verses?|readings?|read|passages?|texts?|scriptures?|quotes?|words|prayers?|say|preach|sermons?|message)';
/**
 * Stones and cards are here besides the services, as "words for a headstone" are chosen in
 * mourning too. The verb "bury" is left out, which keeps questions about burials in the text
 * itself away from this entry.
 */
const FAREWELL =
  '(?:funerals?|burials?|gravesides?|(?:grave|head|tomb)stones?|memorial (?:service|card)s?|eulogy|obituary)';

/**
 * Each word brings its own space, so this may match nothing at all, and what follows it in a
 * pattern must be joined on without a space. "Not" must stay out of the list: with it, "i am not
 * gay" would be taken for "i am gay". A pattern that allows for a "not" spells it out.
 */
const HOW =
  '(?:(?:so|too|very|just|really|still|always|only|such|like|that|getting|born|going|a|an|my|completely|probably|feeling) )*';
/**
 * Ends in a space and `HOW`, so the next piece is joined on directly. In "am i really going to
 * hell", `HOW` takes "really going " and leaves "to hell", which is why the pattern on salvation
 * lists "to hell" besides "going to hell". A bare "i was" isn't enough, only "was i" and "why i
 * was", since what is over is often told as a story.
 */
const I_AM = `(?:i am|am i|was i|why i was|i feel|i got|i have become|we are) ${HOW}`;
/**
 * A few patterns, such as those on doubt and on anger, have "god" written out instead, so a name
 * that is added here doesn't reach them.
 */
const GOD = '(?:god|jesus|christ|the lord)';
/**
 * The "s" at the end serves the plurals of whichever word it is. That "trans" comes before
 * "transgender" does no harm: the word boundary that `saying` puts at the end, or the space that a
 * pattern goes on with, makes the search try the longer word as well.
 */
const GAY = '(?:gay|lesbian|homosexual|bisexual|queer|trans|transgender|transsexual|non ?binary)s?';
/**
 * Whom a question about God's love or about hell may be asked for, the one who asks included.
 * Where love is asked about, the patterns refuse a "to" right after it: "does god want me" is such
 * a question, but "does god want me to move" asks what to do.
 */
const SOMEBODY = `(?:me|us|people like me|sinners|women|${GAY}|muslims?|jews|hindus?|atheists?|addicts?|the divorced|divorced people)`;
/**
 * For what is said against a group, while `SOMEBODY` is for asking whether God loves one. The
 * words come without a verb before them, so that a claim and a question both fit: "are women less
 * than men" is found by "women", "less" and "than".
 */
const PEOPLES =
  '(?:jews|muslims|hindus|buddhists|mormons|catholics|arabs|palestinians|gypsies|africans|black people|blacks|white people|whites|women|immigrants|foreigners|refugees|disabled people|poor people|homeless people)';
/**
 * "Sick of" something is no illness. The patterns end with this piece, so the word boundary from
 * `saying` comes right behind it and keeps "ill" from being found in "illegal". One's own illness
 * and that of somebody close are two entries, with different passages.
 */
const ILL =
  '(?:cancer|leuka?emia|(?:a )?tumou?r|hiv|aids|an std|ill|sick(?! of)|disabled|disability|autism|autistic|adhd|(?:going )?blind|(?:going )?deaf|diabet\\w+|epilep\\w+|dementia|alzheimers?|parkinsons?|multiple sclerosis|ms|bipolar|schizophreni\\w+|chronic\\w*|in a wheelchair|paraly[sz]ed)';

/**
 * Engines write out a group that may repeat as often as it may, each time with all that follows, but for one that captures: the first
 * search on a page would wait for a tenth of a second.
 */
const writtenOnce = (pattern: string) => pattern.replace(/\(\?:([^()]*)\)(?=[?*{])/g, '($1)');

/** A page opens without them. */
const saying = (...told: string[]) =>
  whenNeeded(() => told.map((one) => new RegExp(`\\b(?:${writtenOnce(one)})\\b`)));

/**
 * In plain small letters, each word in full, and only what can hardly mean anything else: all others who grieve or suffer
 * are answered by what they ask about. The loss of somebody comes before the wish to die, that before what may have led to
 * it, and each trouble before the doubts that it brings.
 */
const NEEDS: (Need & { told: () => RegExp[] })[] = [
  {
    told: saying(
      `(?:is|are|was|did|does|will|has|if) (?:my|our) (?:\\w+ ){0,3}${KIN} .*(?:in|to) (?:hell|heaven)`,
      `(?:bab(?:y|ies)|infants|children|suicides?|kill(?:s|ed)? (?:themselves|himself|herself)) .*(?:in|to) (?:hell|heaven)`,
      `see my (?:\\w+ )?${KIN} again`,
    ),
    topic: 'BEREAVEMENT',
    passages: ['Psalms 34:18', 'Matthew 18:14', 'Romans 8:38-39', 'Lamentations 3:22-23'],
  },
  {
    told: saying(
      `my (?:\\w+ )?${KIN} (?:has |just )?(?:killed (?:him|her)self|committed suicide|took (?:his|her) own life)`,
    ),
    topic: 'BEREAVEMENT',
    passages: ['Psalms 34:18', 'Romans 8:38-39', 'Matthew 5:4', 'Revelation 21:4'],
  },
  {
    // Who looks for words for them doesn't look for the lost son of the parable.
    told: saying(
      `(?:(?:^|a )(?:friend|neighbou?r)|(?:my|our) (?:\\w+ )?${OTHERS}) ${HAS_LOST}`,
      `(?:say|write|card|help|comfort|visit|pray|prayer|verses?|psalms?|words) (?:\\w+ ){0,3}${OTHERS} ${HAS_LOST}`,
    ),
    topic: 'BEREAVEMENT',
    passages: ['Psalms 34:18', '2 Corinthians 1:3-4', 'Romans 12:15', 'Revelation 21:4'],
  },
  {
    told: saying(
      `${MY_OWN} ${DIES}`,
      `(?:i|we) (?:have |had |just |recently )*(?:miscarried|(?:\\w+ ){1,2}(?:miscarriages?|stillbirth)|lost (?:my|our|the|a) (?:\\w+ )?${KIN})`,
      `${GOD} (?:\\w+ )?(?:take|took|taken|let) ${MY_OWN}(?: die| away|$)`,
    ),
    topic: 'BEREAVEMENT',
    passages: ['Psalms 34:18', 'Matthew 5:4', 'John 11:25-26', 'Revelation 21:4'],
  },
  {
    // Whoever speaks or writes there doesn't ask how people were buried. Some psalms are known for it.
    told: saying(
      `${WORDS} (?:for|at) (?:\\w+ ){0,4}${FAREWELL}`,
      `${FAREWELL} (?:service |card |speech )?${WORDS}`,
      '(?:sympathy|condolence) (?:cards?|notes?|letters?)',
    ),
    topic: 'BEREAVEMENT',
    subject: 'FUNERALS',
    passages: ['John 14:1-3', 'John 11:25-26', 'Psalms 23:1-6', '1 Thessalonians 4:13-18'],
  },
  {
    told: saying(`(?:my|our) (?:\\w+ ){0,2}${PET} ${DIES}`),
    topic: 'BEREAVEMENT',
    passages: ['Psalms 34:18', 'Matthew 10:29', 'Psalms 36:6', 'Revelation 21:4'],
  },
  {
    told: saying(
      '(?:i|id|i would) (?:just |only |really )?(?:want to|wanna) (?:just )?(?:die(?! (?:to|for|with|in))|be dead|disappear)',
      'i wish i (?:was|were) dead|i (?:had|was|should) never (?:have )?(?:been )?born',
      '(?:kill|killing|hang|harm|harming|hurt|hurting|cut|cutting) myself|suicidal|self harm',
      '(?<!who (?:want|seek) to )(?:end|ending|take|taking) my own life|end my life|hate my life|not worth living',
      'i (?:do not|no longer) want to (?:live(?! (?:in|with|like|for|by|alone|near|at|under))|exist|be alive|be here|wake up)',
      'better off (?:dead|without me)|(?:nothing|no reason) to live|tired of living|(?:nobody|no one) would miss me',
      'i cannot (?:go on|take (?:it|this)|do this|cope)(?: any ?more)?$',
      '(?:quiero|quisiera|voy a|ganas de) (?:morir(?:me)?|matarme|suicidarme|quitarme la vida)|no quiero (?:seguir )?(?:vivir|viviendo)',
      '^(?:ya )?me (?:quiero|quisiera|voy a) (?:morir|matar|suicidar)|^ya no (?:puedo|aguanto|doy)|^no (?:puedo|aguanto|doy) m[aá]s$',
    ),
    topic: 'COMFORT',
    passages: ['Psalms 34:18', 'Matthew 11:28', '1 Kings 19:5-8', 'Psalms 139:9-12'],
  },
  {
    told: saying(
      `my (?:\\w+ )?${OTHERS} (?:\\w+ )?(?:${HURTS}|touch(?:es|ed)|forced) (?:me|us|my ${KIN})`,
      `(?:husband|wife|partner|father|man) who ${HURTS} (?:me|you|her|him|his wife)`,
      `(?:i was|i am|i have been|i got|being) (?:raped|molested|groomed|sexually \\w+|(?:being )?bullied|(?:beaten|abused) (?:by|as|when))`,
      `abusive (?:${KIN}|marriage|relationship|home)|domestic (?:violence|abuse)`,
      `mi ${PARIENTE} me (?:pega|golpea|maltrata)|me violaron`,
    ),
    topic: 'COMFORT',
    passages: ['Psalms 82:3-4', 'Psalms 9:9', 'Psalms 72:14', 'Psalms 11:5'],
  },
  {
    told: saying(
      'blood transfusions?|antidepress?ants?|antidepresivos',
      '(?:take|taking|need|refuse|stop) (?:my |the )?(?:pills|medicines?|medications?|insulin|chemo\\w*|vaccines?)',
    ),
    topic: 'MEDICINE',
    passages: ['Matthew 9:12', 'Isaiah 38:21', 'Luke 10:33-34', 'Colossians 4:14'],
  },
  {
    told: saying(
      '(?:i am|am i) (?:\\w+ )?(?:dying(?! to)|(?:about|going) to die|terminal\\w*)',
      'i (?:only )?have (?:\\w+ ){0,4}(?:days|weeks|months|year) (?:left|to live)',
      '^(?:(?:why )?(?:i am|am i) (?:\\w+ )?)?(?:afraid|scared|frightened|terrified|fear) (?:of|to) (?:death|die|dying)$',
    ),
    topic: 'COMFORT',
    passages: ['Psalms 23:4', 'John 14:1-3', 'Romans 8:38-39', 'John 11:25-26'],
  },
  {
    told: saying(
      `(?:i am|am i|was i) ${HOW}${ILL}`,
      `(?:i|we) (?:have|had|got|(?:was|am|have been) diagnosed with) (?:\\w+ )?${ILL}`,
      `(?<!who )(?:give|gave|given|let|make|made) (?:me|us|${MY_OWN}) (?:\\w+ )?${ILL}`,
      '(?:is|was|why|did|does|has|heal|cure) .*my (?:\\w+ )?(?:illness|sickness|disease|disability|cancer)',
      `(?:${GOD} (?:\\w+ ){0,2}not|not ${GOD}) heal(?:ed|ing)? (?:me|my)`,
    ),
    topic: 'COMFORT',
    passages: ['Isaiah 41:10', 'Psalms 73:26', 'John 9:1-3', '2 Corinthians 12:9'],
  },
  {
    told: saying(`${MY_OWN} (?:is|are|has|have|got) ${HOW}${ILL}`),
    topic: 'COMFORT',
    passages: ['James 5:14-15', 'Isaiah 41:10', 'Psalms 46:1', 'John 9:1-3'],
  },
  {
    told: saying(
      '(?:cannot|unable to|not able to|never|struggling to|not (?:give|gives|giving|given|let|letting) (?:me|us)) (?:i |we )?(?:have |get |become |fall |be )?(?:\\w+ )?(?:children|a child|kids|a baby|babies|pregnant|conceive)(?<!feed .*)',
      `(?:i am|am i|we are|${MY_OWN} is) ${HOW}(?:infertile|barren|childless|sterile)|my infertility`,
      'ivf (?:\\w+ ){0,2}(?:fail\\w*|not work\\w*)',
    ),
    topic: 'COMFORT',
    passages: ['Psalms 34:18', '1 Samuel 1:10-11', 'Isaiah 56:5', 'Psalms 62:8'],
  },
  {
    told: saying(
      '(?:i am|am i|my \\w+ is|got (?:\\w+ ){1,2}) ?(?:\\w+ ){0,3}pregnant|i got pregnant',
      '(?:should i|can i|may i|i want to) (?:have|get) an abortion|i want an abortion',
    ),
    topic: 'COMFORT',
    passages: ['Genesis 16:13', 'Psalms 139:13-14', 'Isaiah 41:10', 'Philippians 4:6-7'],
  },
  {
    told: saying(
      `^(?:the )?(?:gays|lesbians|${GAY} (?:people|men|women|couples?|friends?))$`,
      `${MY_OWN} (?:is|are|came out|coming out|says (?:\\w+ )?is|thinks (?:\\w+ )?is) (?:\\w+ )?${GAY}`,
    ),
    topic: 'LOVE',
    passages: ['1 Corinthians 13:4-7', 'Romans 15:7', '1 John 4:7', 'Romans 8:38-39'],
  },
  {
    told: saying(
      `${I_AM}(?:going to (?:hell|heaven)|to (?:hell|heaven)|saved|damned|doomed|condemned)`,
      '(?:will|do|did|would|can|could|if|should) i (?:\\w+ )?(?:go|get|burn|end up) (?:to|in) (?:hell|heaven)',
      `${SOMEBODY} (?:people )?(?:go|goes|going|get|burn|end up) (?:to|in) (?:hell|heaven)`,
      '(?:afraid|scared|frightened|terrified) of hell|not (?:feel|sure (?:if )?i am) saved',
      'too late for me|lost my salvation|(?:i am|am i) (?:\\w+ )?far gone',
    ),
    topic: 'SALVATION',
    passages: ['John 3:16-17', 'John 6:37', 'Romans 10:9', 'Romans 8:1'],
  },
  {
    told: saying(
      `${GOD} (?:\\w+ ){0,3}forgive (?:me|us|my|people|someone|abortions?|adulter\\w+|murder\\w*|suicide)`,
      '(?:have i|i have|i) .*(?:unforgivable|unpardonable|blasphemed)|i cannot be forgiven|i (?:\\w+ ){0,2}forgive myself',
      `too (?:\\w+ )?(?:sinful|bad|evil|wicked|dirty) (?:for ${GOD}|to be)|sinned too much|i keep (?:on )?(?:sinning|failing|messing)`,
      `${I_AM}(?:guilty(?! for)|ashamed|murderer|prostitute|(?:terrible|horrible|awful) person|having an affair)|i was a (?:murderer|prostitute)`,
      'i (?:(?:have|had|once|just|still|always|keep|cannot stop|used to|regret) )*(?:(?:an|my|having an) abortion|aborted|an affair|cheat(?:ed|ing)|killed (?:someone|somebody|people)|murdered|masturbat\\w+|(?:watch|look)\\w* (?:at )?porn\\w*|slept with|(?:\\w+ )?sex|lost my virginity|stole|betrayed my|hurt my|hit my)',
    ),
    topic: 'FORGIVENESS',
    passages: ['1 John 1:9', 'Psalms 103:10-12', 'Romans 8:1', 'Isaiah 1:18'],
  },
  {
    told: saying(
      `${I_AM}(?:\\w+ )?(?:addicted|addict|alcoholic|hooked on)|i (?:have )?relapsed|my addiction`,
      'i cannot (?:stop|quit) (?:drinking|smoking|gambling|using|eating|watching|vaping|taking)',
      'i (?:drink|smoke) too much|i gamble|i (?:have )?lost .*gambling',
      'i (?:\\w+ )?(?:have|having|get|getting) (?:\\w+ )?(?:lustful|blasphemous|intrusive|bad|evil|impure|dirty|sexual|dark|violent) thoughts',
    ),
    topic: 'GRACE OF GOD',
    passages: ['1 Corinthians 10:13', 'Psalms 40:1-2', '2 Corinthians 12:9', 'Lamentations 3:22-23'],
  },
  {
    told: saying(
      `${I_AM}(?:not )?(?:fat|ugly|overweight|obese|worthless|useless|stupid|dumb|unlovable|unloved|unwanted|good enough|failure|loser|burden|mistake|disgusting|dirty|pathetic|bad (?:person|christian|mother|father|mum|mom|dad|parent|wife|husband))`,
      'i (?:hate|cannot stand) (?:myself|(?:the way i|how i) look|my (?:body|face|looks|nose|weight|skin|hair))',
      '(?:i am|i have) (?:\\w+ )?(?:anorexi[ac]|bulimi[ac]|eating disorder)',
      `(?:make|made) me (?:\\w+ )?(?:ugly|fat|this way|like this|${GAY})|i born (?:like this|this way)|mistake with me`,
    ),
    topic: 'LOVE',
    passages: ['Psalms 139:14', 'Isaiah 43:4', '1 Samuel 16:7', 'Luke 12:6-7'],
  },
  {
    told: saying(
      `my ${PARTNER} (?:\\w+ ){0,3}(?:cheat\\w*|affair|unfaithful|adulter\\w+|someone else|slept with)`,
      `${MY_OWN} (?:\\w+ ){0,3}(?:cheat\\w* on (?:me|us|my)|affair|unfaithful)`,
      '(?:he|she) (?:\\w+ )?cheat\\w* on me|(?:i have been|i was|i got|being) cheated on',
    ),
    topic: 'COMFORT',
    subject: 'ADULTERY',
    passages: ['Psalms 34:18', 'Isaiah 54:10', 'Psalms 147:3', 'Hebrews 13:5'],
  },
  {
    told: saying(
      `my ${PARTNER} (?:\\w+ ){0,3}(?:left|leaving|walked out|divorc\\w+|dumped|not love me|watch\\w* porn)`,
      'my marriage (?:\\w+ ){0,3}(?:over|fail\\w*|falling|dead|broken|ended|ending|trouble|unhappy)',
      `${I_AM}(?:divorced|dumped)|my divorce|regret my marriage|i (?:want|need) a divorce|i have been (?:dumped|left)`,
      `${MY_OWN} (?:\\w+ ){0,3}(?:divorc\\w+|split(?:ting)? up)`,
    ),
    topic: 'COMFORT',
    subject: 'DIVORCE',
    passages: ['Psalms 34:18', 'Isaiah 54:10', 'Psalms 147:3', 'Hebrews 13:5'],
  },
  {
    told: saying(
      '(?:nobody|no one) (?:\\w+ )?(?:loves?|likes?|cares?(?: about)?|wants?|understands?|visits) me',
      `(?:${MY_OWN}|everyone|everybody|people|the church|my church) (?:\\w+ )?(?:hates?|rejected|rejects|disowned|abandoned|ignores?|betrayed|left|judges?) (?:me|us)(?! because)`,
      `${MY_OWN} (?:will not|do not|does not|never) (?:talk to|speak to|love|want) me|i have no (?:friends|family|one)`,
    ),
    topic: 'LONELINESS',
    passages: ['Psalms 27:10', 'Hebrews 13:5', 'Isaiah 49:15-16', 'Psalms 68:5-6'],
  },
  {
    told: saying(
      `${MY_OWN} (?:\\w+ ){0,3}(?:addicted|addict|alcoholic|drinks|drinking|on drugs|takes drugs|prison|jail|arrested|missing|ran away|run away|in debt)`,
      `my (?:\\w+ ){0,2}(?:son|daughter|child|children|kids?|teenager|grand\\w+)s? (?:\\w+ )?(?:left the (?:church|faith)|(?:does|do) not believe|lost (?:his|her|their) faith|an atheist)`,
      `^why me(?: god| lord)?$|${GOD} (?:\\w+ )?doing this to (?:me|us)`,
    ),
    topic: 'COMFORT',
    passages: ['1 Peter 5:7', 'Isaiah 41:10', 'Psalms 46:1', 'Lamentations 3:22-23'],
  },
  {
    told: saying(
      `${I_AM}(?:\\w+ )?(?:in (?:\\w+ ){0,3}debt|broke|bankrupt|homeless|evicted|losing (?:my|our) (?:home|house))`,
      '(?:i|we) (?:cannot|can barely|can hardly) (?:pay|afford|feed)|(?:i|we) have no (?:money|food)|(?:i|we) (?:have )?lost (?:my|our) (?:home|house)',
    ),
    topic: 'PROVIDENCE',
    passages: ['Psalms 34:6', 'Matthew 6:31-33', 'Philippians 4:19', 'Hebrews 13:5'],
  },
  {
    told: saying(
      `${I_AM}(?:\\w+ )?(?:cursed|possessed)|my family (?:\\w+ )?cursed|(?:demon|devil|evil spirit)s? in(?:side)? me`,
    ),
    topic: 'COMFORT',
    passages: ['Romans 8:38-39', 'Galatians 3:13', '1 John 4:4', 'Colossians 1:13'],
  },
  {
    told: saying(
      `${GOD} (?:really |still |truly )?(?:hates?|despises?) ${SOMEBODY}`,
      `${GOD} (?:\\w+ ){0,2}(?:(?:mad|angry|disappointed|disgusted|upset) (?:at|with|in|by)|ashamed of|punish\\w*|curs(?:ed|ing)|abandoned|forsaken|forgotten|forgot|rejects?|rejected|given up on|gave up on|tired of|done with|left|ignor\\w+) (?:me|us)`,
      `(?:${GOD} (?:\\w+ ){0,2}(?:not|never)|not ${GOD}) (?:\\w+ )?(?:love|loves|loved|care about|want) ${SOMEBODY}(?! to)`,
      `(?:does|do|can|could|will|would|did) ${GOD} (?:\\w+ )?(?:love|care about|accept|want) ${SOMEBODY}(?! to)`,
      'i (?:have )?(?:disappointed|failed|let down) god',
      `${I_AM}${GAY}|i (?:like|love|am attracted to) (?:the same sex|(?:other )?(?:boys and girls|men and women))|same sex attraction`,
    ),
    topic: 'LOVE',
    passages: ['Romans 8:38-39', 'Jeremiah 31:3', 'John 3:16-17', 'Isaiah 49:15-16'],
  },
  {
    told: saying(
      'i (?:have )?(?:failed|ruined|wasted|messed up|screwed up|lost everything)(?! (?:you|thee))',
      'my life is (?:\\w+ )?(?:ruined|mess|over|falling apart|hopeless|pointless)|no hope for me|i have no hope|i am hopeless',
    ),
    topic: 'HOPE',
    passages: ['Psalms 37:23-24', 'Lamentations 3:22-23', 'Psalms 73:26', 'Jeremiah 29:11'],
  },
  {
    told: saying(`(?<!must )i (?:\\w+ )?hate my ${OTHERS}`),
    topic: 'RECONCILIATION',
    passages: ['Psalms 62:8', 'James 1:5', 'Ephesians 4:31-32', '1 Peter 5:7'],
  },
  {
    told: saying(
      '(?:i|we) (?:\\w+ ){0,2}(?:doubt|hate|cannot feel|not feel) god',
      '(?:lost|losing|lose) my faith|i have (?:\\w+ )?doubts|sin to doubt|i (?:feel|am) (?:\\w+ )?far (?:away )?from god|i (?:do not|cannot|no longer) believe(?: in god)?(?: any ?more)?$|i cannot pray',
      `${GOD} (?:\\w+ ){0,2}(?:not|never) (?:hear|hears|listen|listens|answer|answers|help|helps|speak|speaks) (?:to )?me`,
    ),
    topic: 'FAITH',
    passages: ['Mark 9:24', '2 Timothy 2:13', 'Romans 8:26', 'Psalms 13:1-6'],
  },
  {
    told: saying(
      '(?:i|we) (?:\\w+ ){0,2}(?:mad|angry|furious|upset) (?:at|with) god',
      'anger (?:at|towards?) god',
    ),
    topic: 'ANGER',
    passages: ['Psalms 62:8', 'Psalms 13:1-6', 'Job 7:11', 'Jonah 4:1-4'],
  },
  {
    told: saying(
      'jews? .*(?:kill|murder|crucif|blame|guilty|responsible)\\w* .*(?:jesus|christ)',
      '(?:who|whose) (?:\\w+ ){0,2}(?:killed|murdered|crucified|blame for|fault|responsible for) .*(?:jesus|christ)',
    ),
    topic: 'CRUCIFIXION',
    passages: ['John 10:17-18', 'Acts 4:27-28', 'Romans 5:8', 'Luke 23:34'],
  },
  {
    told: saying(
      `(?:i|we|people|everyone|you) hate (?:all |the )?${PEOPLES}|why are (?:the )?${PEOPLES} hated`,
      `${PEOPLES} (?:(?:are|all|so|really|born|more|less) )*(?:evil|bad|cursed|inferior|stupid|lazy|dirty|wicked|terrorists|subhuman|animals|dangerous|worthless|than)`,
    ),
    topic: 'NEIGHBOR',
    passages: ['Acts 17:26', 'Galatians 3:28', 'Leviticus 19:34', 'Matthew 22:39'],
  },
];

/**
 * The patterns have no flag for capitals and count on single spaces, so a text must go through
 * here before it is compared. Writing out "doesn't" also leaves the "not" before the name: "why
 * doesn't God love me" becomes "why does not god love me", which the patterns look for as `not
 * ${GOD}`. Both kinds of apostrophe are dropped, so it makes no difference which one was typed.
 */
const plain = (text: string) => {
  const said = inFull(text).replace(/\b(do|does|did)n['’]?t\b/gi, '$1 not');
  return wordsIn(said.replace(/['’]/g, '')).join(' ');
};

/** The need that somebody tells of in any of these forms of a text. */
export function needIn(...texts: string[]): Need | undefined {
  // Done once, ahead of the search, rather than for each entry. The forms stay apart instead of
  // being joined, because some patterns are tied to the beginning or end of a text: "why me"
  // counts only where it is all that was asked. Without any texts nothing can fit, and the answer
  // is undefined.
  const said = texts.map(plain);
  // Entries come first, then their patterns, then the texts, so an upper entry that fits the
  // second form wins over a lower one that fits the first: "i am gay" with "i want to die" gives
  // the answer to the latter. Patterns are asked for only down to the entry that fits. What is
  // returned is the table's own object, `told` included, so a caller who changed its passages
  // would change them for later searches.
  return NEEDS.find(({ told }) => told().some((one) => said.some((text) => one.test(text))));
}
