/** Names and words that the dictionaries' renderings spell in another way than the text, and how it has them. */
const AS_IN_TEXT = new Map(
  `
  Adonizedec Adonizedek, Adronicus Andronicus, Aham-naharaim Aramnaharaim, Ahdod Ashdod, Aijath Aiath,
  Almondilathaim Almondiblathaim, Alpheus Alphaeus, Amran Amram, Apses Aphses, Arbahite Arbathite, Asharoth
  Astaroth, Askalon Askelon, Asnapper Asnappar, Asyncritos Asyncritus, Babylonia Babylonians, Bartholomeus
  Bartholomew, Bar-jona Barjona, Beer-shebah Beersheba, Beerites Beriites, Ben-zoketh Benzoheth, Bene-barak Beneberak, Bineah
  Binea, Boskath Bozkath, Bozcath Bozkath, Caleb-ephrathah Calebephratah, Canan Hanan, Cencrea Cenchrea,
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

  ancle ankle, brazen brasen, heretic heretick, injoin enjoin, labor labour, lunatic lunatick, music musick,
  public publick, rumor rumour, show shew, showed shewed, succor succour, sycamore sycomore, unblamable unblameable, unblamably
  unblameably, unmovable unmoveable`
    .trim()
    .split(/,\s+/)
    .map((pair) => pair.split(/\s+/) as [string, string]),
);

/** Renderings as the text spells them. */
export function asInText(renderings: string): string {
  return renderings
    .replaceAll('Æ', 'Ae')
    .replaceAll('æ', 'ae')
    .replace(/\p{L}[\p{L}-]+/gu, (word) => AS_IN_TEXT.get(word) ?? word);
}
