/*
 * Puts a Spanish question into the English words that topics are searched by, and hands back
 * untouched what needs no translation. The tables, written as "english: spanish, spanish", are
 * turned into maps from the Spanish side. inEnglish first settles whether the text counts as
 * Spanish, by the page or by its words, since that decides which maps, which pattern and which
 * guesses apply. Each phrase or word is then tried from the surest way to the least sure: its own
 * meaning, another form, an English look-alike, the root of a verb, the nearest spelling. Keys and
 * endings have no accents or capitals, so text must go through `plain` before it is looked up.
 */
import { nearestWord } from '../../lib/basics/misspelt';
import { whenNeeded } from '../../lib/basics/when-needed';
import { isFiller } from '../../lib/bible/filler';
import { ALSO_ENGLISH } from './spanish/also-english';
import { DEEDS } from './spanish/deeds';
import { FAITH } from './spanish/faith';
import { LIFE } from './spanish/life';
import { NAMES } from './spanish/names';
import { NATURE } from './spanish/nature';
import { THINGS } from './spanish/things';

/** What people ask about in Spanish also on an English page, by what the study data has for it. All else is in `spanish/`. */
const TABLE = `
// What people call passages and subjects
armour of god: armadura de dios
fruit of the spirit: fruto del espiritu, frutos del espiritu
holy spirit: espiritu santo
prodigal son: hijo prodigo
good samaritan: buen samaritano
ten commandments: diez mandamientos
lords prayer: padre nuestro
sermon on the mount: sermon del monte, sermon de la montaña
noahs ark: arca de noe
eternal life: vida eterna
word of god: palabra de dios
will of god: voluntad de dios
kingdom of heaven: reino de dios, reino de los cielos
second coming: segunda venida
new birth: nuevo nacimiento, nacer de nuevo
lords supper: santa cena, cena del señor, ultima cena
holy week: semana santa
end times: fin del mundo, ultimos tiempos, fin de los tiempos
mark of the beast: marca de la bestia
mental health: salud mental
self control: dominio propio, autocontrol
self esteem: autoestima
lose my job: perdi mi trabajo, perdi el trabajo, sin trabajo, desempleo
how to pray: como orar
my shepherd: mi pastor
i lack nothing: nada me falta, nada me faltara
god so loved the world: de tal manera amo dios al mundo
i can do all things: todo lo puedo
love is patient: el amor es paciente, amor es paciente
fear not: no temas, no tengas miedo, no temais
jonah and the whale: jonas y la ballena

// Words
afflictions: angustia, sufrimiento, sufrir, afliccion, prueba
adultery: adulterio, infidelidad
abortion: aborto
alcohol: alcohol, borracho, borrachera, embriaguez, emborracharse
angel: angel, angeles
anger: enojo, enojado, enojada, enfado, rabia, coraje
anxiety: ansiedad, preocupacion, estres, ansioso, ansiosa, afan, preocupado, preocupada
baptism: bautismo, bautizar, bautizarse, bautizado
believe: creer, creyente
bible: biblia
bless: bendecir, bendito
blessing: bendicion, bendiciones
blood: sangre
body: cuerpo
bread: panes
brother: hermano
build: construyo, construir
burial: entierro, sepultura
children: hijos, niños, niño, niña, bebe
christmas: navidad
church: iglesia
comfort: consuelo, consolar
commandments: mandamientos, mandamiento
confidence: confianza
control: controlar
cross: cruz
daughter: hija
death: muerte, morir
debt: deuda, deudas
demons: demonio, demonios
depression: depresion, deprimido, deprimida
devil: diablo
disciple: discipulo
disease: enfermedad, enfermo, enferma, cancer
divorce: divorcio, divorciado, divorciada, divorciarse
doubt: duda, dudar
dream: sueño
earth: tierra
easter: pascua, resurreccion
enemy: enemigo
envy: envidia
faith: fe
faithfulness: fidelidad
family: familia
fasting: ayuno, ayunar
father: padre, papa
parents: padres
fear: miedo, temor, temer
fire: fuego
fish: pez, peces, pescado
flood: diluvio
flowers: flor, flores
food: comida, alimento
forgive: perdonar, perdona, perdone
forgiveness: perdon
friend: amigo, amiga
friendship: amistad
generosity: generosidad
gift: regalo, dones
god: dios
good: bueno, buena
gospel: evangelio
gossip: chisme, chismes, chismoso
grace: gracia
greed: avaricia, codicia
grief: luto, duelo
happiness: felicidad, feliz
hate: odio, odiar
heal: sanar, sana
healing: sanidad, sanacion, salud
health: saludable
heart: corazon
heaven: cielo, paraiso
hell: infierno
help: ayuda, ayudar, socorro
holiness: santidad, santo
honesty: honestidad
hope: esperanza
house: casa
humility: humildad, humilde
husband: esposo, marido
idolatry: idolatria, idolo
jealousy: celos, celoso, celosa
jesus: jesucristo
joy: gozo, alegria, alegre
judgment: juicio
justice: justicia
kill: mato, matar
kindness: bondad, amabilidad
king: rey
lamb: cordero
law: ley
lazy: pereza, perezoso, flojera
leader: lider, liderazgo
lie: mentira, mentir, mentiroso
life: vida
lion: leon
loneliness: soledad
alone: solo, sola
lord: señor
love: amor, amar, ama
man: hombre
marriage: matrimonio, boda, casarse, casarme, casado, casada, noviazgo
meekness: mansedumbre
mercy: misericordia
miracles: milagro, milagros
money: dinero
moon: luna
mother: madre, mama
music: musica
name: nombre
neighbor: projimo, vecino
night: noche
obedience: obediencia, obedecer
old age: vejez, anciano
patience: paciencia, paciente
peace: paz
perseverance: perseverancia, perseverar
poor: pobre
poverty: pobreza
praise: alabanza, alabar
pray: orar, rezar
prayer: oracion, oraciones
pride: orgullo, soberbia, orgulloso
promises: promesa, promesas
prophecy: profecia, profecias
prophet: profeta
provision: provision, proveer
purity: pureza
racism: racismo
repentance: arrepentimiento, arrepentirse
rest: descanso, descansar
revenge: venganza
rich: rico, riqueza, riquezas
river: rio
sabbath: sabado
sadness: tristeza, triste
salvation: salvacion
saviour: salvador
satan: satanas
servant: siervo, servicio, servir
sex: sexo, fornicacion
sheep: oveja, ovejas
sick: enfermos
sin: pecado, pecados, pecar
sister: hermana
sleep: dormir, insomnio
son: hijo
soul: alma
spirit: espiritu
star: estrella
steal: robar, robo
storm: tormenta, tempestad
strength: fuerza, fuerzas, fortaleza
suicide: suicidio, suicidarme
temperance: templanza
temptation: tentacion, tentaciones
thankfulness: gracias, gratitud, agradecimiento, agradecer, agradecido
tithe: diezmo, diezmos
tongue: lengua
tree: arbol
trinity: trinidad
trust: confiar, confia
truth: verdad
unity: unidad
virgin: virgen
war: guerra
water: agua
way: camino
widow: viuda
wife: esposa
wine: vino
wisdom: sabiduria, sabio
woman: mujer
women: mujeres
work: trabajo, trabajar, empleo
world: mundo
worship: adoracion, adorar
youth: juventud, jovenes, joven

ark: arca
arrogance: arrogancia
care: cuidar, cuidado
change: cambio, cambiar
child: nieto, nieta
christ: cristo
courage: valiente, valentia
creation: creacion
cry: llorar
decision: decision, decisiones
died: murio, fallecio, ha muerto
difficult: dificil, dificiles
education: educacion, estudiar, escuela, examen
exile: exilio
future: futuro
giant: gigante
grandfather: abuelo
grandmother: abuela
guilt: culpa, culpable
lost: perdi, perdido, perdida
pregnant: embarazo, embarazada
problems: problema, problemas
psalm: salmo, salmos
safety: proteccion, seguridad
thief: ladron
throne: trono
tower: torre
whale: ballena
wrote: escribio

// People and places
abraham: abrahan
adam: adan
bethlehem: belen
delilah: dalila
egypt: egipto
elisha: eliseo
esther: ester
eve: eva
ezekiel: ezequiel
goliath: goliat
isaiah: isaias
james: santiago, jacobo
jerusalem: jerusalen
john: juan
joshua: josue
lazarus: lazaro
martha: marta
mary: maria
matthew: mateo
moses: moises
nazareth: nazaret
paul: pablo
peter: pedro
pharaoh: faraon
pilate: pilato
samson: sanson
solomon: salomon
`;

/** Small words of a Spanish text. Nobody looks for one alone, so there "sin" is English. */
const SMALL_WORDS = `
the: el, la, los, las, lo
a: un, una
and: y
of: de, del
to: al
in: en
is: es, esta
are: estan
has: ha, han, tiene, tienen, tuvo
our: nuestro, nuestra, nuestros, nuestras
this: este, esto, estos, estas, ese, esa, eso
which: cual, cuales
how many: cuantos, cuantas
how much: cuanto, cuanta
if: si
or: o
between: entre
against: contra
from: desde
before: antes
after: despues
he: ella, ellos, ellas
am: soy, estoy
my: mi, mis
your: tu, tus
his: su, sus
i: yo
me: me
not: no
with: con
without: sin
for: por, para
about: sobre
that: que
who: quien, quienes
how: como
when: cuando
where: donde
was: fue, era, eran, fueron, estaba
have: tengo, tener
verse: versiculo
say: dice, dicen, dijo, dijeron
feel: siento, sientes, siente, sentir, sentirse
want: quiero, quiere
need: necesito
can: puedo, puede
should: debo, debe, debemos, deben
others: demas, otros, otras
do: hacer, hago, hace, hacen, hara, haran
give: dar, doy, da, dara, dad
be: ser, estar, estas
there is: hay
because: porque
with you: contigo
with me: conmigo
more: mas
very: muy
all: todo, todos, toda, todas
nothing: nada
day: dia, dias
: a, se, te, le, les, nos, e, u, ya
`;

/** Nobody begins an English question with these, or has them in it. */
const SPANISH =
  /[áéíóúñ¿¡]|(?<!\p{L})(?:el|la|los|las|de|del|que|qué|mi|mis|como|cómo|cuando|donde|por|para|quien|quién|estoy|quiero|quiere|nadie|tengo|sobre|una|es|y)(?!\p{L})/iu;

/**
 * NFD parts a letter from its accent, so that the mark alone can be dropped: "perdón" becomes
 * "perdon", and "niño" becomes "nino". The tables go through this as well, so an accent missing on
 * either side does no harm.
 */
const plain = (text: string) =>
  text
    .toLowerCase()
    .normalize('NFD')
    .replace(/\p{Mn}/gu, '');

/**
 * Turns a table round, from each Spanish expression to its English. One that stands in two lines
 * keeps the later meaning: "estas" is under "this" and under "be", and comes out as "be".
 */
const wordsOf = (table: string) =>
  new Map(
    plain(table)
      .split('\n')
      .flatMap((line) => {
        // Blank lines and headings have no ": " and give no words. A line that begins with ": "
        // gives its words an empty meaning, which is not the same as none: "se" is found, and so
        // dropped from the text.
        const [english = '', spanish] = line.split(': ');
        return spanish ? spanish.split(', ').map((word) => [word, english] as const) : [];
      }),
  );

const known = wordsOf(TABLE);
/** What only counts in a Spanish text: much of it is English too, or somebody's name. */
const inSpanish = whenNeeded(() => wordsOf(FAITH + LIFE + NATURE + THINGS + DEEDS + NAMES));
/**
 * Not merged into `known`, because isInSpanish looks words up there. A small word is a sign of
 * Spanish only if the pattern SPANISH lists it, which it doesn't do with "sin".
 */
const smallWords = wordsOf(SMALL_WORDS);

/** A table's expressions, the longest first, and single words: "hijo del hombre" is no "hijo", and "Abed-nego" no "negó". */
function partsOf(words: Map<string, string>): RegExp {
  // A regular expression takes the first alternative that fits, so a long phrase has to come
  // before a shorter one with the same beginning, and all phrases before the single words.
  const phrases = [...words.keys()].filter((one) => one.includes(' ')).sort((a, b) => b.length - a.length);
  return new RegExp(
    `\\b(?:${phrases.join('|')})\\b|(?<![\\p{L}\\d]|\\p{L}-)[\\p{L}']+(?![\\p{L}\\d']|-\\p{L})`,
    'gu',
  );
}
/**
 * Both patterns find the same single words and differ only in their phrases. Each goes with the
 * maps that inEnglish asks in that case, so that a phrase which is found also has a meaning.
 */
const parts = partsOf(known);
const spanishParts = whenNeeded(() => partsOf(new Map([...inSpanish(), ...known])));

/** "Siembra" isn't "sombra". */
const TWO_SLIPS = 3;
/**
 * Phrases are left out, since a single word is compared with these. Whatever is found here is a
 * key of one of the two maps, so its meaning can be looked up directly.
 */
const spelled = whenNeeded(
  () =>
    new Map(
      [...known.keys(), ...inSpanish().keys()].filter((word) => !word.includes(' ')).map((word) => [word, 0]),
    ),
);

/** The forms of which a word may be another one: "luz" of "luces", "cansado" of "cansadas", "bautizar" of "bautizarme". */
const ENDINGS: [ending: RegExp, ...others: string[]][] = [
  [/(?<=[aeiou])s$/, ''],
  [/(?<=[^aeiou])es$/, ''],
  [/ces$/, 'z'],
  [/(?<=[aio][ds])as?$/, 'o'],
  [/aron$/, 'o'],
  [/ieron$/, 'io'],
  [/(?<=[aei]r)(?:[mst]e|nos|l[aeo]s?)$/, ''],
  [/(?:ando|ad[ao]s?|aba|aban)$/, 'ar'],
  [/(?:iendo|id[ao]s?|ian?)$/, 'er', 'ir'],
];

/** Many words differ from the English ones only in their ending: "providencia", "longevidad". */
const ENGLISH_ENDINGS: typeof ENDINGS = [
  [/cion$/, 'tion'],
  [/i?dad$/, 'ity', 'ty'],
  [/cia$/, 'ce', 'cy'],
  [/i[ao]$/, 'y', 'e'],
  [/smo$/, 'sm'],
  [/oso$/, 'ous'],
  [/ivo$/, 'ive'],
  [/ico$/, 'ic'],
];

/**
 * Gives candidates, not words that surely exist: each ending that fits adds its own, and the
 * caller must look them up. "Luces" gives "luce", "luc" and "luz", of which the tables decide. A
 * word without a fitting ending gives an empty list.
 */
const formsOf = (word: string, endings = ENDINGS) =>
  endings.flatMap(([ending, ...others]) =>
    ending.test(word) ? others.map((other) => word.replace(ending, other)) : [],
  );

/** What follows the root of a verb that tells who does it, and when: "morimos", "perdonaré", "ayúdame". */
const VERB_ENDING = new RegExp(
  `^(?:${[
    '[ae][sn]?|i?o|i|[aei]mos|[ae]?is',
    '[ai]ste(?:is)?|aron|ieron|(?:aba|ia)(?:s|n|mos|is)?',
    '[aei]r(?:a[sn]?|e(?:mos|is)?|ia(?:s|n|mos|is)?)?',
    '[aei]d|ando|iendo|[ai]d[ao]s?',
  ].join('|')})(?:[mst]e|n?os|l[aeo]s?){0,2}$`,
);

/** How the last vowel of a root may change: "pierdo", "pido", "muero". */
const CHANGES: [vowel: RegExp, other: string][] = [
  [/e(?=[^aeiou]+$)/, 'ie'],
  [/e(?=[^aeiou]+$)/, 'i'],
  [/[ou](?=[^aeiou]+$)/, 'ue'],
];

/** The known verbs by their roots. */
const verbs = whenNeeded(() => {
  // `known` comes last because the later entry wins in the map below: "arrepentirme" and
  // "arrepentirse" share the root "arrepent", and the second, from `known`, is kept.
  const roots = [...inSpanish().keys(), ...known.keys()].flatMap((verb) => {
    // Takes infinitives, also with "me", "te" or "se" behind them. A root needs three letters, so
    // "amar" gives none, and a phrase doesn't fit because of its spaces.
    const root = /^(\p{L}{3,})[aei]r(?:[mst]e)?$/u.exec(verb)?.[1];
    return root ? [[root, verb] as const] : [];
  });
  // "Perd" gives "pierd" and "pird". A root that a change doesn't fit stays as it is, which does
  // no harm, as the same root is added again below.
  const changed = CHANGES.flatMap(([vowel, other]) =>
    roots.map(([root, verb]) => [root.replace(vowel, other), verb] as const),
  );
  // The unchanged roots come last, so that a verb's own root wins over one that another verb gets
  // only by a changed vowel.
  return new Map([...changed, ...roots]);
});

/**
 * Finds the infinitive, not its meaning, which the caller still has to look up. The word is cut at
 * each place that leaves at least three letters in front, as many as a root has, and a possible
 * ending behind.
 */
function verbIn(word: string): string | undefined {
  const ends = [...word].map((_, end) => end).filter((end) => end > 2 && VERB_ENDING.test(word.slice(end)));
  // The longest root that belongs to a verb wins. "Perdonaremos" can be cut before "aremos" and
  // before "emos"; "perdonar" is no root, so "perdon" is taken and gives "perdonar".
  return ends.map((end) => verbs().get(word.slice(0, end))).findLast(Boolean);
}

/** "El Shaddai" and "El Roi" are Hebrew: the article alone makes no text Spanish, but "mar" does so only beside it. */
function isInSpanish(text: string): boolean {
  // Names such as "Abed-nego" go as a whole, or their second half would be looked up as a Spanish
  // word.
  const words = text.replace(/\p{L}+(?:-\p{L}+)+/gu, ' ');
  const others = words.replace(/(?<!\p{L})el(?!\p{L})/giu, ' ');
  // Only "el" counts here. The other articles are in SPANISH and settle the matter by themselves.
  const hasArticle = others !== words;
  function isSpanishWord(word: string): boolean {
    const forms = [word, ...formsOf(word)];
    const isKnown = forms.some((one) => known.has(one) || inSpanish().has(one));
    // One form that English has too is enough to rule the word out, even if another form is only
    // Spanish. Beside "el" this no longer matters: "mar" alone proves nothing, "el mar" does.
    return isKnown && (hasArticle || !forms.some((one) => ALSO_ENGLISH.has(one)));
  }
  // The pattern needs the text with its accents, as they are signs themselves: "Elías" is Spanish,
  // "Elias" is not. Only the lookup of words gets the plain text.
  return (
    SPANISH.test(others) ||
    plain(others)
      .split(/\P{L}+/u)
      .some(isSpanishWord)
  );
}

/** Whether the page is in Spanish, by whose language its workers are called. */
export const isSpanishPage = (): boolean =>
  (globalThis.document?.documentElement.lang ?? globalThis.self?.name) === 'es';

/**
 * A question in the words that the study data has, where it is asked in Spanish. "Ira" is a man's name, unless the page or
 * the rest of the text is Spanish. What `isWord` knows is English, and no misspelt Spanish: "courage" isn't "coraje". On a
 * Spanish page, what is neither is left out, or it would be taken for misspelt English.
 */
export function inEnglish(text: string, isWord = (_word: string) => false): string {
  // On a Spanish page any text counts as Spanish, even an English one, so there `isWord` has to
  // keep English words from being translated by guess.
  const isSpanish = isSpanishPage() || isInSpanish(text);
  // What is in `known` has its meaning in any text, the larger tables only in a Spanish one.
  const meaningOf = (word: string) => known.get(word) ?? (isSpanish ? inSpanish().get(word) : undefined);
  // "Murió mi madre", "¿dónde nació Jesús?", "el hombre más fuerte"
  const asked = plain(text)
    .replace(/\b(?:se )?(murio|fallecio|ha muerto|nacio|vivio) (mi \w+|\w+(?=\W*$))/, '$2 $1')
    .replace(/(?<=\b(?:el|la) )(\w+) (mas \w+)/, '$2 $1');
  // This goes over the reordered text: "murio mi madre" is by now "mi madre murio", and so becomes
  // "my mother died".
  const translated = asked.replace(isSpanish ? spanishParts() : parts, (word) => {
    // A small word that is the whole question is not translated: "sin" stays, while in "sin
    // pecado" it becomes "without".
    const small = isSpanish && word !== asked ? smallWords.get(word) : undefined;
    // The word as it stands comes before its other forms. `??` lets an empty meaning count, so
    // that a small word without an English one is dropped, not guessed at.
    const meant = meaningOf(word) ?? small ?? formsOf(word).map(meaningOf).find(Boolean);
    // Everything below is guessing, and is done only in a Spanish text, for a word that nothing
    // has explained so far.
    if (meant !== undefined || !isSpanish || isFiller(word) || isWord(word)) return meant ?? word;
    // A changed ending counts only if `isWord` knows the result: "longevidad" gives "longevity"
    // and "longevty", and the first is taken. Without an `isWord` from the caller nothing is found
    // here.
    const alike = formsOf(word, ENGLISH_ENDINGS).find(isWord);
    if (alike) return alike;
    // The verb goes first, so that "siembra" comes to "sembrar" by its root and not to some word
    // that merely looks like it. Spelling is compared only from seven letters on: "arrepentimento"
    // is long enough to be found as "arrepentimiento".
    const nearest = verbIn(word) ?? (word.length > 6 ? nearestWord(word, spelled(), TWO_SLIPS) : undefined);
    // On an English page an unknown word stays, as it may be a name. Words left out leave their
    // spaces behind, so the result may need trimming.
    return meaningOf(nearest ?? '') ?? (isSpanishPage() && /^[a-z]/.test(word) ? '' : word);
  });
  // Where nothing has changed, the text goes back with its own capitals and accents, as with "John
  // 3:16". Otherwise all of it is in lower case, also the words that were not translated.
  return translated === plain(text) ? text : translated;
}
