import { nearestWord } from '../../lib/basics/misspelt';

/** What people ask about in Spanish, by what the study data has for it. */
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
died: murio, fallecio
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

/** What is English too, or somebody's name, and so means this only in a Spanish text. */
const IN_SPANISH = `
courage: valor
anger: ira
bread: pan
salt: sal
sea: mar
light: luz
foot: pie
sun: sol
shepherd: pastor
elijah: elias
joseph: jose
noah: noe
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
was: fue, era
have: tengo, tener
say: dice, dicen, dijo, dijeron
feel: siento, sentirse
want: quiero, quiere
need: necesito
can: puedo, puede
do: hacer, hago, hace
give: dar, doy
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
: a, se, te, le
`;

/** Nobody begins an English question with these, or has them in it. */
const SPANISH =
  /[áéíóúñ¿¡]|(?<!\p{L})(?:el|la|los|las|de|del|que|qué|mi|mis|como|cómo|por|para|quien|quién|estoy|quiero|quiere|nadie|tengo|sobre|una|es|y)(?!\p{L})/iu;

const plain = (text: string) =>
  text
    .toLowerCase()
    .normalize('NFD')
    .replace(/\p{Mn}/gu, '');

const wordsOf = (table: string) =>
  new Map(
    table.split('\n').flatMap((line) => {
      const [english = '', spanish] = line.split(': ');
      return spanish ? spanish.split(', ').map((word) => [plain(word), english] as const) : [];
    }),
  );

const known = wordsOf(TABLE);
const inSpanish = wordsOf(IN_SPANISH);
const smallWords = wordsOf(SMALL_WORDS);
const phrases = [...known]
  .filter(([spanish]) => spanish.includes(' '))
  .map(([spanish, english]) => [new RegExp(`\\b${spanish}\\b`), english] as const);
const spelled = new Map([...known.keys()].filter((word) => !word.includes(' ')).map((word) => [word, 0]));

/** "El Shaddai" and "El Roi" are Hebrew: the article alone makes no text Spanish. */
function isInSpanish(text: string): boolean {
  const others = text.replace(/(?<!\p{L})el(?!\p{L})/giu, ' ');
  const words = others === text ? [] : plain(others).split(/\P{L}+/u);
  return SPANISH.test(others) || words.some((word) => known.has(word) || inSpanish.has(word));
}

/** The page's language, by which its workers are called. */
const pageLanguage = () => globalThis.document?.documentElement.lang ?? globalThis.self?.name;

/**
 * A question in the words that the study data has, where it is asked in Spanish. "Ira" is a man's name, unless the page or
 * the rest of the text is Spanish. What `isWord` knows is English, and no misspelt Spanish: "courage" isn't "coraje".
 */
export function inEnglish(text: string, isWord = (_word: string) => false): string {
  const isSpanish = pageLanguage() === 'es' || isInSpanish(text);
  const asked = phrases.reduce(
    (rest, [spanish, english]) => rest.replace(spanish, english),
    plain(text).replace(/\b(?:se )?(?:murio|fallecio|ha muerto) (mi \w+)/, '$1 died'),
  );
  const translated = asked.replace(/[\p{L}']+/gu, (word) => {
    const singular = word.replace(/(?<=[aeiou])s$|(?<=[^aeiou])es$/, '');
    const meant = known.get(word) ?? known.get(singular);
    if (meant || !isSpanish) return meant ?? word;
    const small = word === asked ? undefined : smallWords.get(word);
    const mayBeMisspelt = word.length > 6 && !isWord(word);
    return (
      inSpanish.get(word) ?? small ?? known.get((mayBeMisspelt && nearestWord(word, spelled)) || '') ?? word
    );
  });
  return translated === plain(text) ? text : translated;
}
