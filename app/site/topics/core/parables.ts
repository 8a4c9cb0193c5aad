/*
 * Finds the passage of the parable that a text names. The table is read once, when the module
 * loads, into a map from each name, reduced to the stems of its telling words, to its reference. A
 * text is reduced in the same way and looked up as a whole, so one telling word too many finds
 * nothing.
 */
import { tellingWords } from '../../lib/bible/filler';
import { type BookPassage, readPassages } from '../../lib/bible/references';
import { stem } from '../../lib/bible/stem';

/** What people call the parables, and where each is told. */
const TABLE = `
good samaritan: Luke 10:30-37
prodigal son, lost son, father and two sons: Luke 15:11-32
lost sheep, hundred sheep, ninety nine sheep: Luke 15:3-7
lost coin, ten coins: Luke 15:8-10
sower, sower and the seed, four soils: Matthew 13:3-9
wheat and tares, wheat and weeds, tares, weeds: Matthew 13:24-30
mustard seed: Matthew 13:31-32
leaven, yeast: Matthew 13:33
hidden treasure, treasure in a field: Matthew 13:44
pearl of great price, pearl, costly pearl: Matthew 13:45-46
net, dragnet: Matthew 13:47-50
unforgiving servant, unmerciful servant, wicked servant: Matthew 18:23-35
workers in the vineyard, laborers in the vineyard, labourers in the vineyard: Matthew 20:1-16
two sons: Matthew 21:28-32
wicked tenants, tenants, wicked husbandmen: Matthew 21:33-44
wedding feast, wedding banquet, marriage feast: Matthew 22:1-14
ten virgins, wise and foolish virgins, ten bridesmaids: Matthew 25:1-13
talents, ten talents, five talents: Matthew 25:14-30
sheep and goats: Matthew 25:31-46
growing seed: Mark 4:26-29
two debtors: Luke 7:41-43
friend at midnight: Luke 11:5-8
rich fool: Luke 12:16-21
barren fig tree: Luke 13:6-9
great banquet, great supper: Luke 14:16-24
unjust steward, shrewd manager, dishonest manager: Luke 16:1-13
rich man and lazarus: Luke 16:19-31
unjust judge, persistent widow: Luke 18:1-8
pharisee and publican, pharisee and tax collector: Luke 18:9-14
ten pounds, ten minas, minas: Luke 19:11-27
wise and foolish builders, house on the rock, house on the sand: Matthew 7:24-27
new wine in old wineskins, new wine in old bottles: Matthew 9:16-17
`;

const stemsOf = (words: string[]) => words.map(stem).join(' ');

const passages = new Map(
  TABLE.split('\n').flatMap((line) => {
    // Only the colon before the reference has a space after it, so “leaven, yeast: Matthew 13:33”
    // splits into two. The empty first and last lines have no reference and add nothing.
    const [names = '', ref = ''] = line.split(': ');
    return ref ? names.split(', ').map((name) => [stemsOf(tellingWords(name)), ref] as const) : [];
  }),
);

/** Where the parable is told that a text names. A single word means one only if the text says so: "parable of the net". */
export function parableNamed(text: string, respell: (word: string) => string): BookPassage | undefined {
  const words = tellingWords(text).map((word) => respell(word));
  const name = words.filter((word) => !/^(?:parables?|story|jesus)$/.test(word));
  // “Lost coin” is enough by itself, but “net” needs “parable” beside it. That is looked for in
  // `words`, since `name` no longer has it. “Story” and “jesus” are left out of the name too, but
  // don't make a single word count.
  const isNamed = name.length > 1 || words.some((word) => /^parables?$/.test(word));
  return isNamed ? readPassages(passages.get(stemsOf(name)) ?? '')[0] : undefined;
}
