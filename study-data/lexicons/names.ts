/*
 * Respells dictionary renderings so that their words can be matched with those of the Bible text.
 * A fixed table of pairs, dictionary spelling first, handles irregular differences, and a general
 * rule then joins hyphenated words that the caller's counts know. The table is consulted before
 * the joining, because some of its keys contain hyphens themselves: "Gath-kephr" has to be found
 * whole to become "Gathhepher".
 */
import { stemOf } from './renderings';

/** Names and words that the dictionaries' renderings spell in another way than the text, and how it has them. */
const AS_IN_TEXT = new Map(
  `
  Adonizedec Adonizedek, Adronicus Andronicus, Aham-naharaim Aramnaharaim, Ahdod Ashdod, Aijath Aiath,
  Almondilathaim Almondiblathaim, Alpheus Alphaeus, Amran Amram, Apses Aphses, Arbahite Arbathite,
  Askalon Askelon, Asnapper Asnappar, Asyncritos Asyncritus, Babylonia Babylonians, Bartholomeus
  Bartholomew, Bar-jona Barjona, Beer-shebah Beersheba, Beerites Beriites, Ben-zoketh Benzoheth, Bene-barak Beneberak, Bineah
  Binea, Boskath Boscath, Bozcath Bozkath, Caleb-ephrathah Calebephratah, Canan Hanan, Cencrea Cenchrea,
  Chefarhaamonai Chepharhaammonai, Choseba Chozeba, Chush Cush, Chushan-rishathayim Chushanrishathaim, Cos Coos,
  Dabbesheth Dabbasheth, Dinhaban Dinhabah, Eliahbah Eliahba, Elionai Elioenai, Elissaeus Eliseus, Elkanan
  Elhanan, En-hakhore Enhakkore, Enaim Enam, Epenetus Epaenetus, Euroklydon Euroclydon, Ezrah Ezra, Galilean
  Galilaean, Gath-kephr Gathhepher, Gittah-kephr Gittahhepher, Haakashtari Haahashtari, Habazaniah Habaziniah,
  Haloshesh Halohesh, Hamath-Dor Hammothdor, Hamogog Hamongog, Haphraim Hapharaim, Hasbadana Hashbadana,
  Hazar-enon Hazarenan, Helkites Helekites, Hereth Hareth, Huzzah Huzzab, Ishvah Ishuah, Ishvi Ishui, Isri Izri,
  Isvah Isuah, Jalam Jaalam, Japha Japho, Jehalellel Jehaleleel, Jehdai Jahdai, Jehoada Jehoadah, Jehoshuah
  Jehoshua, Jehozadek Jehozadak, Jemimah Jemima, Jeshoaiah Jeshohaiah, Jesimael Jesimiel, Jezabel Jezebel,
  Jorkeam Jorkoam, Keshon Kishon, Kirioth Kerioth, Lappidoth Lapidoth, Leviite Levite, Maaleh-accrabim
  Maalehacrabbim, Maran-atha Maranatha, Maher-sha-lal-bash-baz Mahershalalhashbaz, Mainan Menan, Mathat Matthat, Mazzoroth Mazzaroth,
  Mecholathite Meholathite, Melichu Melicu, Meonemin Meonenim, Mercury Mercurius, Meri-baal Meribbaal, Meshak
  Meshach, Michmethath Michmethah, Mikmas Michmas, Mikmash Michmash, Misrephoth-mayim Misrephothmaim, Mitspah
  Mizpah, Mizpar Mispar, Morashthite Morasthite, Nahari Naharai, Nakbi Nahbi, Naptuhim Naphtuhim, Nebushazban
  Nebushasban, Nephisesim Nephishesim, Neptoah Nephtoah, Nicolaitane Nicolaitans, Nicolaus Nicolas, Onespiphorus
  Onesiphorus, Parmasta Parmashta, Pethakiah Pethahiah, Pilcha Pileha, Reeliah Reelaiah, Sabtechah Sabtecha,
  Sela-hammalekoth Selahammahlekoth, Senazar Shenazar, Shalleketh Shallecheth, Shalthiel Salathiel, Shammuah
  Shammua, Shamoth Shammoth, Shapper Shapher, Sharesh Sheresh, Shebnah Shebna, Shemidah Shemida, Shichemites
  Shechemites, Shihon Shion, Shimah Shimeah, Shimath Shimeath, Shimon-meron Shimronmeron, Shunamite Shunammite,
  Soco Socoh, Syriac Syriack, Tabaoth Tabbaoth, Tabrimmon Tabrimon, Tipsah Tiphsah, Urbanus Urbane, Zaannannim
  Zaanannim, Zarchite Zarhites, Zeker Zacher,

  ancle ankle, armor armour, armory armoury, assuage asswage, aught ought, basin bason, brazen brasen,
  caterpillar caterpiller, chestnut chesnut, cuckoo cuckow, defense defence, dishonor dishonour, enclosing
  inclosing, entreaties intreaties, flote float, fulfill fulfil, garlic garlick, heretic heretick, honorable honourable, injoin
  enjoin, inquire enquire, judgement judgment, labor labour, license licence, loathing lothing, lunatic
  lunatick, marvelous marvellous, music musick, plaster plaister, portrayed pourtrayed, public publick,
  putrefying putrifying, rumor rumour, show shew, showed shewed, showing shewing, solder soder, sope soap, strew
  straw, succor succour, sycamore sycomore, traffic traffick, unblamable unblameable, unblamably unblameably,
  unmovable unmoveable, vapor vapour, vermillion vermilion`
    .trim()
    .split(/,\s+/)
    .map((pair) => pair.split(/\s+/) as [string, string]),
);

/** Renderings as the text spells them: it has no hyphen in "Beersheba" and "stumblingblock". */
export function asInText(renderings: string, counts = new Map<string, number>()): string {
  // The order of the replacements matters. Ligatures go first, since the table's keys are written
  // without them: "Elissæus" becomes "Elissaeus" and only then "Eliseus". The lookup takes a whole
  // word with its hyphens and is case-sensitive, so the pair for "show" leaves "shown" and "Show"
  // alone. A word is looked up once, and its replacement isn't looked up again. Words outside the
  // table pass through unchanged.
  return renderings
    .replaceAll('Æ', 'Ae')
    .replaceAll('æ', 'ae')
    .replace(/\p{L}[\p{L}-]+/gu, (word) => AS_IN_TEXT.get(word) ?? word)
    .replace(/(?<![(-])\b[A-Za-z]+-[A-Za-z-]*[a-z]\b(?!-)/g, (word) => {
      // Keeps the first letter's case and lowers the rest, so "Baal-Peor" gives "Baalpeor" and
      // "stumbling-block" gives "stumblingblock". The pattern around it passes over a word that
      // directly follows an opening bracket or that ends in a loose hyphen.
      const joined = word.charAt(0) + word.slice(1).replaceAll('-', '').toLowerCase();
      // The keys of counts must be stems as stemOf makes them; the numbers stored there play no
      // part. Without the argument the map is empty, so no word is joined here and only the
      // ligatures and the table take effect.
      return counts.has(stemOf(word)) ? joined : word;
    });
}
