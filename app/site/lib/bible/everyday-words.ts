import { whenNeeded } from '../basics/when-needed';
import { stem } from './stem';

/** What people say today, and what the Bible's text may have for it. */
const TABLE = `
guy, bloke, dude, fellow, gentleman: man
lady, girl, lass: woman, maid, damsel, daughter
boy, lad, teenager: child, son
kid, toddler, baby, infant: child, babe
mum, mom, mummy, mommy: mother
dad, daddy: father
granny, grandma, gran, nan: grandmother
boss, employer: master, lord
worker, employee, workman: labourer, servant
pay, wage, salary: hire, penny, wages
scared, frightened, terrified: afraid, fear, troubled
sad, upset, depressed: sorrowful, heavy, weep
happy, glad: joy, rejoice
mad, furious, cross: wroth, anger, wrath
crazy, insane: mad, beside
coat, jacket, clothes, shirt, dress, robe: garment, raiment, cloke, apparel
blanket, rug: mantle, cover
boat: ship
donkey: ass, colt
cow, cattle: kine, bullock, ox
pig: swine
snake: serpent
jar, jug, pot, bottle: vessel, pitcher, cruse, waterpot
box: ark, chest
basket: ark
prison, jail: dungeon, bonds
hole, well, cistern: pit, dungeon
tent: tabernacle
field, farm: vineyard
throw, chuck, toss: cast, threw
grab, catch: take, hold, laid
hit, punch, beat: smite, smote
kill, murder: slay, slew, smote
cut, chop: smite
flip, tip: overthrow, overturn
spit: spat, spittle
sleep, asleep: slumber
cry, sob: weep, wept
shout, yell: cry
hide: hid
run: fled, flee, ran
footprint: footstep, step, path
sick, ill: diseased, infirmity
cripple, crippled, paralysed, paralyzed: lame, palsy, impotent
skin: leper, leprosy
heal, cure: whole
doctor: physician
dead, die: died, ghost
funeral: bier, bury
wedding: marriage, bride
girlfriend, lover: loved, wife, woman
pregnant: conceive, child
money, cash, coin: silver, penny, pence
rich, wealthy: riches
lunch, dinner, meal, food: meat, bread, eat, supper
grain: corn
drunk: drunken, wine
party, banquet: feast
soldier: centurion, captain
army: host
foreigner, immigrant, refugee: stranger
exile, deportation: captivity, captive
ghost: spirit
storm: tempest, wind
lake: sea
hill: mount
mountain: mount
desert: wilderness
country: land
church: congregation
preacher: preach, prophet
letter: epistle
leader, ruler: prince, captain
pick, choose: chose, anoint
look: behold
promise: sware
angry: wroth, anger, wrath
anxious, worry: careful, thought
kind, nice: gentle
naughty, bad: wicked, evil
honest: just, upright
huge, big, giant: great
strong: mighty
weak: infirmity
smart, clever: wise, prudent
stupid, dumb, idiot: fool, foolish
tired, exhausted: weary, faint
alone, lonely: desolate
`;

const told = /* @__PURE__ */ whenNeeded(() => {
  const words = new Map<string, string[]>();
  for (const line of TABLE.split('\n')) {
    const [today = '', inText = ''] = line.split(': ');
    for (const word of today.split(', ').map(stem))
      words.set(word, [...(words.get(word) ?? []), ...inText.split(', ').map(stem)]);
  }
  return words;
});

/** The stems that the text may have for an everyday word, given as a stem. */
export const inBiblesWords = (one: string): string[] => told().get(one) ?? [];

/** Such a word is no slip, though the text hasn't got it. */
export const isEveryday = (word: string): boolean => told().has(stem(word));

/** What the text nearly always has for a Greek or Hebrew word that it mostly renders by a commoner one. */
const RENDERED_ALSO = /* @__PURE__ */ new Map([
  ['love', 'charity'],
  ['mercy', 'lovingkindness'],
  ['covenant', 'testament'],
  ['nation', 'heathen'],
  ['nations', 'heathen'],
]);

/** The other word for the same in the Bible, given a word as it was typed: "charity" for "love". */
export const alsoRendered = (word: string): string | undefined =>
  RENDERED_ALSO.get(word.trim().toLowerCase());

/** Whether nobody who says such a word today means what the text has by it: its kids are goats. */
export const hasOtherSense = (word: string): boolean => stem(word) === 'kid';
