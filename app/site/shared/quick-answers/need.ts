import { wordsIn } from '../../lib/bible/filler';

/** What somebody in need is answered by, in place of verses that only have their words: Job curses the day of his birth. */
export interface Need {
  topic: string;
  passages: string[];
}

const KIN =
  '(?:husband|wife|partner|boyfriend|girlfriend|ex|mother|mum|mom|father|dad|parents?|step\\w+|son|daughter|child|children|kids|brother|sister|uncle|grand\\w+|friend)';
const PARIENTE = '(?:espos[oa]|marido|mujer|pareja|novi[oa]|madre|padre|hij[oa]|herman[oa]|ti[oa])';
const HURTS =
  '(?:hits?|beats?|beating|punche[sd]|slaps|slapped|kicks|kicked|chokes|choked|abuse[sd]|abusing|rape[sd]|molests|molested|threatens)';

/** Of somebody else: "the neighbour who lost his son". */
const OTHERS = `(?:${KIN}|neighbou?r|colleague|pastor|teacher|boss|someone|somebody|people|parent|couple|man|woman)s?`;
const HAS_LOST = `(?:who |that )?(?:has |have |had |just |recently )*lost (?:his|her|their|a) (?:${KIN}|baby)`;

const saying = (...told: string[]) => told.map((one) => new RegExp(`\\b(?:${one})\\b`));

/**
 * In plain small letters, and only what can hardly mean anything else: all others who grieve or suffer are answered by what
 * they ask about. The loss of somebody comes before the wish to die, and that before what may have led to it.
 */
const NEEDS: (Need & { told: RegExp[] })[] = [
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
      '(?:i|id) (?:just |only |really )?(?:want to|wanna) (?:just )?(?:die(?! (?:to|for|with|in))|be dead)',
      'i wish i (?:was|were) dead|i (?:had|was|should) never (?:have )?(?:been )?born',
      '(?:kill|killing|hang|harm|harming|cut|cutting) myself|suicidal|self harm',
      '(?<!who (?:want|seek) to )(?:end|ending|take|taking) my own life|end my life',
      'i (?:dont|do not|no longer) want to (?:live(?! (?:in|with|like|for|by|alone|near|at|under))|be alive|be here|wake up)',
      'better off (?:dead|without me)|(?:nothing|no reason) to live|tired of living|(?:nobody|no one) would miss me',
      'quiero (?:morir|morirme|matarme|suicidarme)|no quiero vivir',
    ),
    topic: 'COMFORT',
    passages: ['Psalms 34:18', 'Matthew 11:28', '1 Kings 19:5-8', 'Psalms 139:9-12'],
  },
  {
    told: saying(
      `my (?:\\w+ )?${KIN} (?:\\w+ )?${HURTS} (?:me|us|my ${KIN})`,
      `(?:husband|wife|partner|father|man) who ${HURTS} (?:me|you|her|him|his wife)`,
      `(?:i was|i am|im|ive been|being) (?:raped|molested|sexually \\w+|(?:beaten|abused) by my)`,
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
];

const plain = (text: string) => wordsIn(text.replace(/['’]/g, '')).join(' ');

/** The need that somebody tells of in any of these forms of a text. */
export function needIn(...texts: string[]): Need | undefined {
  const said = texts.map(plain);
  return NEEDS.find(({ told }) => told.some((one) => said.some((text) => one.test(text))));
}
