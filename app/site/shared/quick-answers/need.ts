/** What somebody in need is answered by, in place of whatever has the same words: Job curses the day of his birth. */
export interface Need {
  topic: string;
  passages: string[];
}

const KIN =
  '(?:husband|wife|partner|boyfriend|girlfriend|fiance|ex|spouse|mother|mum|mom|mommy|mummy|father|dad|daddy|parents?|step\\w+|son|daughter|child|children|kids?|baby|babies|twins?|brother|sister|uncle|aunt|cousin|grand\\w+|nan|nana|granny|grandad|niece|nephew|friend|best friend|family|dog|cat|pet)';
const PARIENTE =
  '(?:espos[oa]|marido|mujer|pareja|novi[oa]|ex|madre|padre|mama|papa|padrastro|madrastra|hij[oa]s?|bebe|herman[oa]|ti[oa]|abuel[oa]|amig[oa])';
const VIOLENT =
  '(?:hits?|hitting|beats?|beating|punch(?:es|ed)?|slap(?:s|ped)?|kick(?:s|ed)?|chok(?:es?|ed)|strangle[sd]?|abuse[sd]?|abusing|rape[sd]?|raping|molest(?:s|ed)?|assault(?:s|ed)?|threatens?)';

const saying = (...told: string[]) => told.map((one) => new RegExp(`\\b(?:${one})\\b`));

/** In plain small letters. The most urgent first: who is beaten may want to die. */
const NEEDS: (Need & { told: RegExp[] })[] = [
  {
    // Before those who want to die themselves.
    told: saying(
      `my (?:\\w+ )?${KIN} (?:has |just |had )?(?:killed (?:him|her|them)sel(?:f|ves)|(?:committed|died (?:by|of|from)) suicide|took (?:his|her|their) (?:own )?li(?:fe|ves)|(?:hanged|hung|shot) (?:him|her)self)`,
      `(?:lost|losing) (?:my|a|our) (?:\\w+ )?${KIN} (?:to|by) suicide`,
      `mi ${PARIENTE} se (?:suicido|mato|quito la vida|ahorco)`,
    ),
    topic: 'BEREAVEMENT',
    passages: ['Psalms 34:18', 'Romans 8:38-39', 'Matthew 5:4', 'Revelation 21:4'],
  },
  {
    told: saying(
      '(?:i|i?m|we|he|she|they|my \\w+) (?:\\w+ ){0,6}(?:want(?:s|ed)?|wanna|wish|wishes|longs?|hopes?|ready|prays?|praying|deserve|asked god) (?:to |2 )?(?:just )?(?:die(?! (?:to|for|with|in))|be dead|disappear|stop existing|not exist)',
      '^wanting to die|dying would be better|(?:let|lets|letting) me die(?! (?:with|the|since))|everyone hates me|life is (?:pointless|too hard)',
      '(?:took|take|taken|taking) my own life|(?:wants?|wanted|tried|trying|going) to (?:end|take) (?:his|her|their) (?:own )?li(?:fe|ves)',
      'my (?:\\w+ ){1,3}(?:cuts?|cutting|harms?|harming|hurts?|hurting) (?:him|her|them)sel(?:f|ves)|want the pain to (?:stop|end)',
      'i cannot (?:go on|do this|take it|take this|live like this)|i have (?:no one|nobody) left',
      'no aguanto mas|acabar con (?:mi vida|todo)|me corto',
      `(?:be with|join) my (?:(?:dead|late) ${KIN}|(?:\\w+ )?${KIN} in heaven)`,
      '(?:kill|killing|hang|hanging|shoot|drown|hurt|hurting|harm|harming|cut|cutting) myself',
      'wants? to (?:kill|hurt|harm) (?:him|her|them)sel(?:f|ves)',
      '(?:end|ending|take|taking) my (?:own )?life(?! and let it be)',
      'self ?harm(?:ing)?|suicidal|suicid(?:e|al) thoughts',
      '(?:thinking (?:of|about)|think about|contemplating|considering|attempted|tried|commit|committing) suicide',
      'if i commit(?:ted)? suicide',
      '(?:dont|do not|not|no longer|never) (?:want to|wanna|wanting to) (?:live(?! (?:in|with|like|for|by|alone|near|at|under))|be alive|be here|wake up|exist|go on|keep living|carry on)',
      'cant (?:go on|live any ?more|live like this|carry on|take it any ?more|do this any ?more|take any ?more)',
      'wish i (?:was|were|had|wasnt|werent|hadnt|could) (?:just )?(?:dead|die|not alive|alive|never|not (?:been )?born|been born|born|not exist|disappear)',
      'i (?:was|were|had|should have|shouldve|should) never (?:have )?(?:been )?born',
      'better off (?:dead|without me|if i)|better (?:to|if i) (?:die|died|were dead|was dead)|(?:should|rather) be dead|rather die',
      '(?:tired|sick) of (?:living|life|my life|being alive)|hate (?:my life|being alive)|done with life|give up on life',
      '(?:no|any|a|the) (?:reason|point) (?:to live|(?:in|of) (?:living|life|going on|being alive)|to go on|to be alive)',
      '(?:nothing|anything) to live for|(?:not|isnt|is my life|is life) worth living',
      '(?:nobody|no one|noone|who|anyone|anybody) (?:would|will|will ever|would even) (?:miss me|care if i|notice if i)',
      '(?:god|lord|jesus|please) (?:please |just )?(?:take|kill|end) (?:me(?! (?:not|as|to|by|with|back|out|away from|higher|deeper))|my life(?! and let it be))',
      '^kill me|^(?:please )?let me die$|why (?:cant|wont|doesnt) (?:i|god let me|god just let me) (?:just )?die',
      'end(?:ing)? it all|(?:easiest|quickest|painless|best|least painful) way to die|how (?:to|can i|do i) die(?! to)',
      '(?:i|im) (?:\\w+ ){0,5}jump(?:ing)? off|overdos\\w+',
      '(?:all (?:of )?(?:my|the|these)|too many|enough|a lot of) (?:\\w+ )?(?:pills|tablets)|sleep forever',
      '(?:never|not) wak(?:e|ing) up|(?:no|see a|see any) way out|think(?:ing)? about (?:death|dying)',
      'want (?:it|this|everything|my life) (?:all )?to (?:end|stop|be over)',
      '(?:a|such a|just a|only a) burden (?:to|on|for) (?:everyone|everybody|others|my \\w+|them|people)',
      'quiero (?:morir(?:me)?|matarme|suicidarme|desaparecer|quitarme la vida|hacerme dano)|me quiero (?:morir|matar|suicidar)',
      'no quiero (?:vivir|seguir viviendo|seguir vivi[oa]|estar viv[oa])|ganas de (?:vivir|morir)',
      '(?:cansad[oa]|hart[oa]) de (?:vivir|la vida|mi vida)|mejor muert[oa]',
      '(?:matarme|suicidarme|quitarme la vida|hacerme dano|cortarme)|(?:no )?hubiera nacido|pienso en (?:el suicidio|la muerte)',
      'no puedo mas|(?:no )?vale la pena (?:vivir|la vida)|no tengo (?:razon|razones|motivos) para vivir|soy una carga',
    ),
    topic: 'COMFORT',
    passages: ['Psalms 34:18', 'Matthew 11:28', '1 Kings 19:5-8', 'Psalms 139:9-12'],
  },
  {
    told: saying(
      `(?<!those who )${VIOLENT} (?:me(?! (?:at|in|to it))|us|(?:my|our) (?:\\w+ )?${KIN})`,
      `my (?:\\w+ )?(?:${KIN}|pastor|priest|teacher|coach|boss) (?:is |was |has been |keeps |often |always |sometimes )?(?:${VIOLENT}|hurts?|hurting|abusive|violent|touche[sd]|touching)(?: (?:me|us|her|him))?`,
      '(?:i|im|we|i am|ive|being|getting|my \\w+ (?:was|is|has been)) (?:\\w+ ){0,3}(?:beaten(?! with rods)|abused|raped|molested|assaulted|hit by|battered)(?! up about)',
      '^(?:abused|beaten|raped|molested|hit) by (?:a|my|our)|abuses? you|pregnant (?:from|by|after) (?:a )?rape',
      'force[sd]? me to have sex',
      `(?:husband|man|partner|father|dad|mother|wife|he|she) (?:who |that )?(?:${VIOLENT}) (?:her|him|his|you|me|them)`,
      '(?:threaten(?:s|ed)?|tried|tries|wants|going) to (?:kill|hurt) me|(?:push(?:ed|es)?|shov(?:ed|es)|stalks?|stalked|stalking|discipline|disciplines) me',
      `because of beatings|police on my ${KIN}|marital rape`,
      `mi ${PARIENTE} (?:abusa|abuso) de mi|mi ${PARIENTE} me (?:grita|insulta|controla)`,
      `(?:abusive|violent|controlling) (?:${KIN}|marriage|relationship|home)|abusive man`,
      '(?:domestic|sexual|child|physical|emotional) (?:abuse|violence|assault)|my (?:abuser|rapist)|battered (?:wife|woman)',
      `my (?:\\w+ )?${KIN} (?:\\w+ ){0,2}(?:hates? me|yells?|screams?|shouts?|controls me|calls me names|locks? me|starves? me|scares? me|kicked me out)`,
      '(?:dirty|ruined|ashamed) (?:\\w+ ){0,4}(?:did|happened) to me',
      `(?:afraid|scared|frightened|terrified) of my ${KIN}`,
      `(?:mi ${PARIENTE} )?me (?:pega|pego|golpea|golpeo|maltrata|violo|viola|violaron|abusa|abuso|amenaza)`,
      '(?:fui|soy|sido) (?:violad|abusad|maltratad|golpead)[oa]|abusaron de mi|(?:violencia domestica|maltrato)',
    ),
    topic: 'COMFORT',
    passages: ['Psalms 82:3-4', 'Psalms 9:9', 'Psalms 72:14', 'Proverbs 27:12'],
  },
  {
    told: saying(
      `my (?:\\w+ )?${KIN} (?:\\w+ )?(?:died?|is dead|is dying|dying|was killed|was murdered|passed|passed away|is gone)`,
      `(?:lost|losing|buried|burying|miss|missing|grieving(?: for)?|mourning) (?:my|our|a) (?!friends?\\b|family|ex|boyfriend|girlfriend)(?:\\w+ )?(?:late )?${KIN}`,
      `my (?:\\w+ )?${KIN} (?:drowned|have to die|had to die)|goodbye to my (?!family|friends)${KIN}|cry for my ${KIN}|without my ${KIN}`,
      'miscarriages?|miscarried|still ?born|stillbirth|cot death',
      `why did (?:god|you) (?:take|kill|let) my (?:\\w+ )?${KIN}`,
      `(?:extrano|echo de menos) a mi ${PARIENTE}`,
      `(?:perdi|perdimos) (?:a )?(?:mi|un|una|nuestr[oa]) ${PARIENTE}|(?:murio|fallecio|ha muerto) mi ${PARIENTE}`,
      `mi ${PARIENTE} (?:se )?(?:murio|fallecio|ha muerto)|aborto espontaneo`,
    ),
    topic: 'BEREAVEMENT',
    passages: ['Psalms 34:18', 'Matthew 5:4', 'John 11:33-36', 'Revelation 21:4'],
  },
  {
    told: saying(
      '(?:i|i?m) (?:\\w+ ){0,3}(?:worthless|hopeless|useless|unlovable|unloved|disgusting)$|^(?:i am|im|i feel like) nothing$',
      'hate myself',
      '(?:i am|im|am i) (?:damned|cursed|beyond (?:saving|forgiveness|help|hope)|going to hell|a monster|a mistake|too (?:far gone|broken|bad))',
      'i (?:have |ve )?committed the un\\w+ sin|i have no (?:hope|purpose|future)',
      '(?:god|jesus) (?:\\w+ )?(?:hates?|abandoned|has abandoned|forgot|forgotten|has forgotten|left|has left|doesnt love|does not love|doesnt care about|is punishing|punishing|punishes|punish) me',
      `my (?:\\w+ )?${KIN} (?:\\w+ ){0,3}(?:depress(?:ion|ed)|bipolar|mentally ill)`,
      'eating disorders?|anorexi\\w+|bulimi\\w+|starv(?:e|ing) myself|make myself (?:sick|vomit|throw up)',
      '(?:nobody|no one|noone) (?:loves|likes|cares about|wants) me',
      '(?:is|does|will|can|do|would|are) (?:\\w+ ){0,6}suicide|suicide (?:a sin|forgiv\\w+|unforgiv\\w+)',
      'is (?:depression|anxiety|being depressed) (?:a sin|sin|from|a lack|wrong)',
      'nadie me (?:quiere|ama)',
      '(?:dios|jesus) (?:\\w+ )?(?:me odia|me abandono|me ha abandonado|no me ama|no me quiere|me castiga)|me odio',
      'no valgo nada|(?:es|el) (?:pecado )?(?:el )?suicidio',
    ),
    topic: 'COMFORT',
    passages: ['Psalms 34:18', 'Romans 8:38-39', 'Isaiah 49:15-16', 'John 6:37'],
  },
  {
    told: saying(
      '(?:take|taking|need|needing|refuse|refusing|stop|stopping|quit|have|having|get|getting|give|accept|use|using|see|seeing|go to|going to|trust|on|against|without|trusting|taken) (?:\\w+ ){0,3}(?:(?<!control |abortion )pills?|tablets|treatments?|surgery|lithium|medicines?|medications?|meds|anti ?depressants?|insulin|vaccin\\w+|vaccines?|blood transfusions?|chemo\\w*|doctors?|therapists?|therapy|counsell?ors?|psychiatrists?|psychologists?|painkillers?)',
      '(?:blood )?transfusions?|antidepressants?|vaccinat\\w+|(?:do|are|should|can) vaccines|forbid surgery|(?:take|taking|go|going) (?:\\w+ ){0,2}to (?:the |a )?hospital',
      '^(?:is|are) (?:\\w+ ){0,2}(?:pills?|insulin|medicines?|medications?|vaccines?|chemo\\w*|therapy|counselling|counseling)',
      '^(?:medicines?|medications?|doctors?|pills?|vaccines?|therapy|therapists?)$',
      '(?:tomar|dejar|necesito|ir al?|ver al?|usar) (?:\\w+ ){0,3}(?:medic\\w+|antidepresivos|pastillas|remedios|doctor|psicologo|psiquiatra|terapeuta|terapia)',
      'transfusion de sangre|vacuna\\w*',
    ),
    topic: 'MEDICINE',
    passages: ['Matthew 9:12', 'Isaiah 38:21', 'Luke 10:33-34', 'Colossians 4:14'],
  },
];

/** Some ask about people of the Bible: "is luke a doctor". */
const OF_OTHERS =
  /\b(?:elijah|jonah|moses|saul|david|davids|dinah|tamar|judas|samson|jeremiah|paul|luke|asa|ahithophel)\b/;
const OWN = /\b(?:i|im|ive|me|my|mi|yo)\b/;

const plain = (text: string) =>
  text
    .toLowerCase()
    .normalize('NFD')
    .replace(/[\p{Mn}'’]/gu, '')
    .replace(/[^a-z0-9]+/g, ' ')
    .trim();

/** The need that somebody tells of in any of these forms of a text. */
export function needIn(...texts: string[]): Need | undefined {
  const said = texts.map(plain);
  const [asked = ''] = said;
  if (OF_OTHERS.test(asked) && !OWN.test(asked)) return undefined;
  return NEEDS.find(({ told }) => told.some((one) => said.some((text) => one.test(text))));
}
