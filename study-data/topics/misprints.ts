import { createRespeller, pairsOf } from '../respelling';

/** What the module's typist has misspelt, names last. */
const MISPRINTS = `
  adminstration administration, affiliction affliction, alloted allotted, apointed appointed, arriage marriage,
  beause because, beseiged besieged, bullrushes bulrushes, capitol capital, conerstone cornerstone,
  consanguinous consanguineous, containi contain, descendents descendants, eastem eastern, ensalve enslave,
  estblishes establishes, exfle exile, fatber father, figuratite figurative, flgurative figurative,
  forgetfulnesss forgetfulness, fortells foretells, fradulently fraudulently, garnient garment, govenor governor,
  graini grain, identcal identical, identied identified, inaugarate inaugurate, interrmarries intermarries,
  irresistable irresistible, leasees lessees, mirthsome mirthful, miraculousiy miraculously, perscuted persecuted,
  perserverance perseverance, phycial physical, preists priests, proclaimimg proclaiming, punishmemt punishment,
  punisment punishment, responsibilites responsibilities, retumed returned, returing returning,
  righteousnfss righteousness, rigteousness righteousness, sacifice sacrifice, sacrafice sacrifice,
  sarifices sacrifices, scipture scripture, sciptures scriptures, soverign sovereign,
  stricking striking, symolical symbolical, trepass trespass, uncharitablness uncharitableness, virgns virgins,
  visted visited, wbo who, worldy worldly,

  Absolom Absalom, Adrammeleck Adrammelech, Aramathaea Arimathaea, Asherod Asheroth, Bablonian Babylonian,
  Benjamim Benjamin, Bimothiah Bizjothjah, Caanan Canaan, Caananites Canaanites, diblathairn diblathaim,
  Diminah Dimonah, Eiashama Elishama, Eliezar Eliezer, Ephaimite Ephraimite, Ephramite Ephraimite, Eqypt Egypt,
  Herodius Herodias, Iraelitish Israelitish, Israilites Israelites, Iturea Ituraea, Jehoida Jehoiada,
  Jeremah Jeremiah, Labai Zabbai, lsrael Israel, Makalath Mahalath, Mephiboseth Mephibosheth, Micahtam Michtam,
  Namaan Naaman, Naphthali Naphtali, Nashon Nahshon, Nebucbadnezzar Nebuchadnezzar, Nebuchadnezzer Nebuchadnezzar,
  Nebuchadnezzars Nebuchadnezzar's, Nephinim Nethinim, Neraiah Neariah, Pharoah Pharaoh, Philstines Philistines,
  Rachael Rachel, Seriah Seraiah, Shalmanezer Shalmaneser, Shemalah Shemaiah, shemish shemesh, Shemmua Shammua,
  Shepi Shephi, Shimrom Shimron, Shmesh Shemesh, Ullam Ulam, Zabulun Zabulon, Zerak Zerah,
  Zerephath Zarephath, Zerubabbel Zerubbabel, Zerubbabal Zerubbabel`;

/** An entry's text with its misprints mended. */
export const wellPrinted = createRespeller(pairsOf(MISPRINTS));
