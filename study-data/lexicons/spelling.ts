/*
 * Builds the function that mends two kinds of misprint in a text: words that have run together and
 * words spelt wrongly. The first list gives only the right forms, and each wrong form is derived
 * by dropping the first space or hyphen and lowering the case, so "a Jewish" yields "ajewish" and
 * "fig-cakes" yields "figcakes". An item with two gaps would keep one of them in its key and match
 * nothing. The second list gives both forms. All pairs end in one map keyed by the wrong form,
 * where a later pair replaces an earlier one with the same key.
 */
import { createRespeller, itemsOf, pairsOf } from '../respelling';

/** What the dictionaries have run together: "aflag", "forwashing" and "pruningknife". */
const RUN_TOGETHER = `
  a bar, a basket, a bird, a bow, a bucket, a building, a burden, a camel, a child, a circle, a column, a concubine,
  a debt, a distaff, a distance, a doom, a door, a fastness, a festival, a field, a flag, a flock, a flower, a fluid,
  a foreigner, a forge, a fowl, a frame, a garment, a gem, a heathen, a hill, a hurry, a Jewish, a journey, a judicial,
  a king, a loom, a main, a man, a manly, a mark, a mould, a necklace, a nest, a net, a particle, a patch, a penalty,
  a pillar, a potion, a potter, a prison, a prisoner, a product, a protection, a province, a quarter, a road, a rope,
  a sacred, a screen, a shape, a shekel, a ship, a show, a sin, a sparkle, a spear, a spell, a state, a stimulating,
  a stream, a stringed, a style, a tale, a tent, a tenth, a third, a thousandfold, a tree, a tune, a vision, a wall,
  a waving, a weapon, a wheel, a year, be grieved, by transposition, clangor of, color from, for a,
  for carrying, for catching, for coals, for cooking, for debt, for fishing, for food, for good, for grain, for holidays,
  for hostility, for impure, for it, for laying, for liquids, for measuring, for metals, for military, for money,
  for nothing, for shooting, for sleeping, for some, for the, for trade, for war, for washing, for writing, governor of,
  tumor in,
  bed-clothing, camel-driver, cypress-like, dark-colored, errand-doer, fig-cakes, foot-piece, gold-making, grade-mark,
  hand-clasping, high priest, life-giving, lip-piece, night-heron, nut-tree, palm-tree, palm-trees, plant-louse,
  pruning-knife, rock-rabbit, shin-piece, shoulder-bone, stone-heap, thank-offering, three-stringed, unguent-kettle,
  water-supply`;

/**
 * In each item the first space parts wrong from right, so the right side may have several words,
 * as in "aoracle an oracle", and a line break inside a pair counts as a space. The wrong side must
 * be letters alone, because the respeller looks up unbroken runs of letters: "brotherin-law" is
 * looked up as "brotherin" and becomes "brother-in-law". Only whole words match, so "beseige" and
 * "beseiging" each need their own item. Right forms stand in lower case, since capitals come from
 * the text: "Eqypt" gives "Egypt". A wrong form that is also a good word, such as "capitol", is
 * replaced wherever it stands.
 */
const MISSPELT = `
  accross across, acquatic aquatic, affict afflict, analology analogy, anounce announce, antidiluvian antediluvian,
  aoracle an oracle, apharasthchites apharsathchites, apherasite apharesite, aquittal acquittal, artifical artificial,
  asservate asseverate, assyryrian assyrian, azorigin azor, beneficient beneficent, beseige besiege, beseiging
  besieging, beyod beyond, brotherin brother-in, capitol capital, cashubah chashubah, ceremial ceremonial, certin
  certain, chronicals chronicles, comspiracy conspiracy, consel counsel, contiuity contiguity, convluse convulse,
  decendants descendants, destory destroy, dishounour dishonour, disquise disguise, doemon daemon, emnity enmity,
  ephithet epithet, eqypt egypt, excellancy excellency, extenssion extension, facitious factitious, faetus foetus,
  felch fetch, forebearing forbearing, garbriel gabriel, grevious grievous, heodian herodian, hezekeiah hezekiah,
  hillkiah hilkiah, hittities hittites, idoalatrous idolatrous, idummaean idumaean, interogative interrogative,
  intoxicaion intoxication, intransitivey intransitively, intransposed intransitively, jealosy jealousy, jermoth
  jeremoth, jobesh jabesh, josibjah joshibjah, keept keep, kingsom kingdom, kinsfold kinsfolk, mannasses manasses,
  maobitish moabitish, maxke make, midrif midriff, mischeif mischief, mistressship mistresship, mochery mockery,
  natins nations, nothern northern, obervation observation, occurent occurrent, ordinace ordinance, paterre parterre,
  patriach patriarch, perb perhaps, persistancy persistency, pracher preacher, pracise practise, previousy previously,
  priet priest, pronomial pronominal, prononimal pronominal, propect prospect, renumerator remunerator, revulet
  rivulet, runinous ruinous, sandle sandal, scruf scurf, scupltured sculptured, scurrilious scurrilous, shipherd
  shepherd, sieze seize, spirtually spiritually, spoilation spoliation, statagem stratagem, steathily stealthily,
  stregthen strengthen, suport support, synogogue synagogue, techically technically, tesseroe tesserae, transitived
  transitively, unleaved unleavened, ususally usually, usused unused, wheras whereas, wollen woollen`;

/** A text with its misprints mended. */
export const wellSpelt = createRespeller([
  ...itemsOf(RUN_TOGETHER).map((words): [string, string] => [words.replace(/[ -]/, '').toLowerCase(), words]),
  ...pairsOf(MISSPELT),
]);
