/*
 * Two hand-kept text tables are parsed once, when the module loads, into lookups that the choice
 * questions use to drop options that could also be defended as right. The first is keyed by a
 * whole reference and gives single names. The second pairs names with the places inside them or
 * tied to them, whatever the reference. The question builder reads the first map directly and asks
 * belongTogether about the second. Both tables complement the comparison of names made there,
 * which already catches places sharing a name. Nothing here changes after loading, so callers
 * share the same map and array.
 */
import { namesIn } from '../../core/names';

/**
 * A row is two spaces, the reference, an arrow with a space on either side, and names parted by a
 * comma and a space. A row of another shape is passed over silently by the pattern. The reference
 * is looked up as one string, so it must equal the place's own reference to the character, en
 * dashes and semicolons included; a reference without a row excludes nothing. Were a reference
 * repeated, the later row would replace the earlier. For example, "Acts 13:13; 14:25" yields
 * Paphos alone, so a question on Perga with that reference never offers Paphos.
 */
const TABLE = `
  Gen. 11:28,31; 15:7 → Canaan, Haran
  Gen. 11:31–32; 12:4–5; 27:43; 28:10; 29:4 → Canaan, Ur of the Chaldees
  Gen. 10:11; 2 Kgs. 19:36; Jonah 1:2; 3:1–4:11; Nah. 1:1 → Assur, Calah
  Gen. 11:1–9; 2 Kgs. 25:1–11; Dan. 4:30 → Jericho, Jerusalem
  Gen. 10:11–12 → Assur, Nineveh
  Gen. 2:14; 10:11 → Babylon, Calah, Mesopotamia, Nineveh
  Ezra 4:5–6 → Jerusalem, Susa
  Gen. 14:18; 2 Sam. 5:6–9; Ps. 48:1–2; Acts 21:17–23:22 → Canaan, Damascus, Memphis
  Gen. 14:15; 1 Kgs. 19:15; 2 Kgs. 5:12; 8:7–15; 16:9–12; Acts 9:1–19 → Assur, Canaan, Jerusalem
  1 Kgs. 5:1–12; Ezek. 26:1–14 → Babylon, Jerusalem, Sidon
  Gen. 10:15,19; 1 Kgs. 17:9–24; Luke 4:26 → Canaan
  Judg. 5:19; 2 Kgs. 9:27; 23:29; 2 Chr. 35:22; Rev. 16:16 → Assur, Babylon, Canaan, Memphis, Mesopotamia
  Jer. 46:25; Nah. 3:8–10 → Canaan, Memphis
  Deut. 34:3; Josh. 6:1–21; 1 Kgs. 16:34; 2 Kgs. 2:4–22 → Canaan
  Gen. 24:10; Acts 7:2 → Haran
  Gen. 12:5–7; 17:8 → Haran
  Exod. 1:11; 5:1–12:37; Num. 33:3–5; Gen. 46:28–47:11 → Pi-Hahiroth, Succoth
  Exod. 12:37–39; 13:20; Num. 33:5–6 → Etham, Rameses
  Exod. 13:20–22; Num. 33:6–8 → Marah, Pi-Hahiroth, Succoth
  Exod. 14:1–31; 15:1–22; Num. 33:7–8 → Etham, Marah, Plains of Moab
  Exod. 15:22–26; Num. 33:8–9 → Elim, Etham, Pi-Hahiroth
  Exod. 15:27; Num. 33:9–10 → Marah, Pi-Hahiroth
  Exod. 16:1–36; Num. 33:11–12 → Elim, Pi-Hahiroth, Sinai
  Exod. 17:1–16; Num. 33:14–15 → Kadesh-barnea, Sinai, Wilderness of Sin
  Exod. 19:1–20; 20:1–17; 24:12–18; 32–34; 40:17; 3:1–12; Num. 33:15–16; 1 Kgs. 19:8–18 → Rephidim
  Num. 10:11–12; 12:16; 13:3; Gen. 21:21; 1 Sam. 25:1 → Sinai
  Num. 13:26; 14:26–35; 20:1–22; 33:36–37 → Ezion-geber, Rephidim, Wilderness of Paran
  Num. 33:35–36; Deut. 2:8 → Kadesh-barnea, Plains of Moab
  Num. 22:1; 33:47–50; Deut. 1:1–5; 32:49; 34:1–6 → Jericho, Kadesh-barnea, Pi-Hahiroth, Sinai, Wilderness of Paran
  Josh. 3–6 → Pi-Hahiroth, Plains of Moab
  Josh. 19:24–31; Gen. 49:20 → Zebulun
  Josh. 19:32–39; Isa. 9:1–2 → Asher, Judah, Zebulun
  Josh. 17:1–13 → Asher, Ephraim, Issachar
  Josh. 16:5–10; 18:1 → Manasseh
  Josh. 18:11–28 → Ephraim, Judah, Manasseh, Reuben
  Josh. 15:1–63; Gen. 49:8–10 → Ephraim, Reuben
  Josh. 19:1–9; Gen. 49:7 → Judah
  Josh. 13:15–23; Num. 32:1–5 → Gad
  Josh. 21:1–42; 13:14 → Asher, Benjamin, Dan, Ephraim, Gad, Issachar, Judah, Manasseh, Naphtali, Reuben, Simeon, Zebulun
  Acts 13:4 → Paphos, Salamis
  Acts 13:13; 14:25 → Paphos
  Acts 13:14–52; 14:21–24 → Derbe, Iconium, Lystra, Perga
  Acts 14:1–6,21 → Antioch, Caesarea, Derbe, Lystra
  Acts 14:8–21 → Antioch, Caesarea, Derbe, Iconium
  Acts 14:20–21 → Antioch, Caesarea, Iconium, Lystra
  Acts 14:21–28 → Derbe, Iconium, Lystra, Perga
  Acts 16:1–5 → Iconium
  Acts 16:8–10 → Macedonia
  Acts 16:11–40; 20:6 → Macedonia, Rome, Troas
  Acts 17:10–14 → Thessalonica
  Acts 18:1–17 → Athens, Macedonia, Puteoli, Rome
  Acts 18:18–21 → Antioch, Corinth, Greece
  Acts 18:23 → Phrygia
  Acts 19:1–41 → Corinth, Greece, Macedonia, Rome
  Acts 20:1–2; 2 Cor. 7:5–7 → Greece
  Acts 20:2–3; Rom. 16:23 → Antioch, Macedonia
  Acts 20:5–12 → Philippi
  Acts 20:15–38 → Ephesus
  Acts 21:1–14 → Antioch, Paphos, Salamis, Sidon
  Acts 27:1; 23:23–26:32 → Puteoli, Rome
  Acts 27:4–6 → Paphos, Puteoli, Rome, Salamis
  Acts 27:7–13 → Sidon, Tyre
  Acts 27:14–44; 28:1–10 → Fair Havens
  Acts 28:11–13 → Puteoli
  Acts 28:13–14 → Rome, Syracuse
  Luke 1:26–27 → Galilee
  Luke 2:1–20; Matt. 2:1–11; Mic. 5:2 → Galilee, Jerusalem, Nazareth
  Matt. 2:19–23; Luke 2:39–40 → Egypt, Galilee
  Luke 2:41–52 → Nazareth
  John 1:28–34; Matt. 3:13–17; Mark 1:9–11; Luke 3:21–22 → Galilee, Nazareth
  Matt. 4:1–11; Mark 1:12–13; Luke 4:1–13 → Jerusalem
  Luke 4:16–30; Matt. 13:54–58; Mark 6:1–6 → Capernaum, Tyre
  John 2:1–11; 4:46–54 → Capernaum, Galilee
  Matt. 4:13; 17:24–27; Mark 1:21–34; 2:1; 9:33; Luke 4:31–41; 7:1–10; John 6:24–59 → Galilee, Nazareth, Wilderness
  Matt. 11:20–22 → Bethsaida, Tyre
  Mark 5:20; 7:31–37 → Galilee, Tyre
  Matt. 8:28–34; Mark 5:1–20 → Decapolis
  Matt. 17:1–9; Mark 9:2–9; Luke 9:28–36 → Jerusalem
  Matt. 15:32–39; Mark 8:1–10 → Magdala, Wilderness
  John 2:13–25; 3:1–21 → Wilderness
  John 4:4–42 → Jerusalem
  John 4:43–54 → Cana, Capernaum, Jerusalem
  John 7:2–39; 8:1–10:39 → Bethany, Galilee, Mt. Olivet, Samaria, Sychar
  John 11:1–44 → Jerusalem
  Luke 9:51 → Bethany, Jerusalem, Mt. Olivet
  Luke 17:11–19 → Jerusalem
  Matt. 19:1–22; John 10:40–42 → Galilee
  Luke 18:35–43; 19:1–10; Matt. 20:29–34; Mark 10:46–52 → Nazareth
  John 12:1–8 → Jerusalem
  Matt. 21:1–11; Mark 11:1–11; Luke 19:28–44; John 12:12–19 → Bethany, Galilee, Mt. Olivet, Nazareth
  Matt. 26:6–13; 26:30–56; Mark 13:3; 14:3–9; 14:26–50; Luke 22:39–46 → Galilee
  Matt. 26:57–68; 27:11–26; Mark 14:53–15:15; Luke 22:54–23:25; John 18:13–19:16 → Galilee, Golgotha, Nazareth
  Matt. 27:33–54; Mark 15:22–39; Luke 23:33–49; John 19:17–30 → Galilee, Nazareth
  John 19:41–42; 20:1–18; Matt. 27:57–28:8; Mark 15:42–16:8; Luke 23:50–24:12 → Galilee, Golgotha, Nazareth
  Luke 24:13–35 → Garden tomb, Golgotha, Jerusalem, Nazareth
  Matt. 28:16–20; John 21:1–17 → Cana
  Luke 24:50–51; Acts 1:9–12 → Bethany, Galilee, Jerusalem
  Acts 8:1–5 → Samaria
  Acts 8:5–17 → Jerusalem
  Acts 8:26–39 → Jerusalem
  Acts 8:40 → Caesarea
  Acts 8:40; 21:8–9 → Azotus
  Acts 1–5; 12:1–17 → Parthia, Rome, Samaria
  Acts 9:36–43; 10:5–23; 11:5; Jonah 1:3; Ezra 3:7 → Caesarea, Lydda
  Acts 10:24–48 → Jerusalem, Joppa
  Acts 11:1–18 → Caesarea, Joppa
  Acts 8:14–25 → Jerusalem
  Rev. 1:9–11 → Ephesus
  Acts 2:9 → Asia, Cappadocia, Elam, Judea, Media, Mesopotamia, Parthia, Pontus
  Acts 2:10 → Egypt, Libya, Pamphylia, Phrygia, Rome
  Acts 2:11 → Arabia
  Acts 1:8; 2; 6–7 → Antioch, Arabia, Asia, Cappadocia, Egypt, Elam, Judea, Libya, Media, Mesopotamia, Pamphylia, Parthia, Phrygia, Pontus, Rome, Samaria
  Acts 8:1–4; 9:31 → Jerusalem, Samaria
  Acts 9:1–25; 22:5–16; 26:12–20 → Jerusalem, Judea
  Acts 11:19–26 → Jerusalem, Libya
  Acts 16:12–34 → Rome
  Acts 18:1–11 → Pontus, Rome
  Acts 19:1–10 → Asia, Corinth
  Acts 28:16–31; Rom. 1:16 → Jerusalem, Judea
  Gen. 11:31–32; 12:1–5 → Ur of the Chaldees
  Gen. 12:6–7; 33:18–34:31; 35:4; 37:12–14 → Haran, Hebron, Machpelah
  Gen. 12:8; 13:3–12; 28:10–22; 35:1–15 → Beersheba, Egypt, Haran, Shechem
  Gen. 12:10–20; 37:36; 39–50 → Beersheba, Bethel, Haran, Hebron, Machpelah
  Gen. 13:18; 15:1–6; 18:1–15; 35:27; 37:14; 2 Sam. 2:1–11; 5:1–5; 15:7–10 → Mt. Moriah, Shechem
  Gen. 21:22–34; 22:19; 26:23–33; 28:10; 46:1–5; 1 Kgs. 19:3 → Egypt, Haran
  Gen. 22:1–19; 2 Chr. 3:1 → Beersheba
  1 Kgs. 6:1–38; 7–8; 2 Chr. 3–7 → Hamath
  1 Kgs. 3:4–15; 2 Chr. 1:3–13 → Jerusalem
  1 Kgs. 4:12; 9:15 → Gezer, Hazor, Jerusalem
  1 Kgs. 9:15 → Gezer, Jerusalem, Megiddo
  1 Kgs. 9:15–17 → Hazor, Jerusalem, Megiddo
  1 Kgs. 9:26–28 → Ophir
  1 Kgs. 9:18; 2 Chr. 8:4 → Hamath
  1 Kgs. 8:65; 2 Chr. 8:3–4 → Tadmor
  1 Kgs. 10:1–13; 2 Chr. 9:1–12 → Jerusalem, Ophir
  1 Kgs. 9:28; 10:11; 22:48; 2 Chr. 8:18; 9:10 → Ezion-geber
  1 Kgs. 12:1–25 → Jerusalem
  1 Kgs. 14:17; 15:33; 16:15–18; 2 Kgs. 15:14–16 → Samaria
  1 Kgs. 16:24; 18:2; 20:1–21; 22:10–38; 2 Kgs. 1:2–3; 6:19–7:20; 10:17–28; 17:5–6 → Assyrian Exile
  1 Kgs. 12:28–30 → Jerusalem
  1 Kgs. 12:28–33; 13:1–32; 2 Kgs. 2:2–3,23; 23:15; Amos 7:10–13 → Jerusalem, Samaria
  1 Kgs. 18:45–46; 21:1–24; 2 Kgs. 8:29; 9:15–37; 10:6–11 → Jerusalem, Samaria
  1 Kgs. 18:19–46; 2 Kgs. 2:25; 4:25–27 → Jezreel, Samaria
  2 Kgs. 17:6–23 → Bethel, Dan, Samaria
  1 Kgs. 14:21–26; 2 Kgs. 11–12; 14:13; 16:5; 18:17–25:10 → Babylon, Bethel, Carmel, Lachish, Libnah, Samaria
  2 Kgs. 14:19; 18:13–17; 19:8; 2 Chr. 32:9; Jer. 34:7 → Jerusalem, Libnah
  2 Kgs. 8:22; 19:8 → Lachish
  2 Kgs. 24:10–16; 25:11; Ps. 137:1 → Jerusalem
  1 Kgs. 17–19; 21:17–29; 2 Kgs. 1:3–2:11 → Elisha
  1 Kgs. 19:19–21; 2 Kgs. 2:1–9:3; 13:14–21 → Elijah
  Matt. 4:13; 8:5–17; 17:24–27; Mark 1:21–34; 2:1–12; Luke 7:1–10; John 6:24–59 → Sea of Galilee
  Matt. 11:20–22; Luke 10:13 → Bethsaida
  Matt. 15:39; Luke 8:2 → Sea of Galilee
  John 6:1,23 → Sea of Galilee
  Mark 5:1–20; Luke 8:26–39 → Sea of Galilee
  Mark 6:45; Luke 9:10 → Bethsaida, Sea of Galilee
  Mark 6:30–44; Matt. 14:13–21; John 6:1–14; 21:1–14 → Sea of Galilee, Tiberias
  Matt. 4:18–22; 8:23–27; 13:1–2; 14:22–33; Mark 1:16–20; 4:35–41; 6:45–52; Luke 5:1–11; 8:22–25; John 6:16–21 → Bethsaida, Capernaum
  Num. 13:21; 20:1; 34:3 → Hamath, Kadesh-barnea, Rehob
  Num. 13:17,22,29 → Hebron
  Num. 13:21 → Hamath, Wilderness of Zin
  Num. 13:21; 34:8 → Rehob, Wilderness of Zin
  Josh. 4:19–24; 5:2–12; 9:6; 10:6–15; 14:6; 1 Sam. 11:14–15; 13:4–15; 15:12–33 → Beth-horon, Gibeon, Jericho, Kadesh-barnea, Makkedah
  Josh. 7:2–5; 8:1–29 → Jericho
  Josh. 9:3–15; 10:1–14; 2 Sam. 2:12–24; 20:8 → Ai, Beth-horon, Debir, Eglon, Gilgal, Golan, Hebron, Jericho, Lachish, Makkedah
  Josh. 10:10–11 → Gibeon, Makkedah
  Josh. 10:16–28 → Eglon, Hebron, Jericho, Lachish
  Josh. 10:29–30 → Jericho, Makkedah
  Josh. 10:31–33 → Libnah
  Josh. 10:34–35 → Lachish
  Josh. 10:36–37; 14:6–15; Judg. 1:10,20 → Eglon, Gilgal, Kadesh-barnea
  Josh. 10:38–39; 15:15–17; Judg. 1:11–13 → Hebron, Libnah
  Josh. 20:7; 21:32; Judg. 4:6–11 → Hebron, Shechem
  Josh. 20:7; 24:1–25; Judg. 9:1–49 → Hebron, Jericho, Kedesh
  Josh. 20:7; 21:11–13 → Kedesh, Libnah, Shechem
  Josh. 20:8; Deut. 4:43 → Golan, Jericho
  Josh. 20:8; 21:38; 1 Kgs. 22:3–37; 2 Kgs. 8:28–29; 9:1–14 → Bezer, Golan, Jericho
  Josh. 20:8; 21:27 → Bezer, Jericho
  1 Sam. 16:1–13; 17:12; 20:6; 2 Sam. 23:14–16; Ruth 1–4; Gen. 35:16–20 → Moab, Philistia
  1 Sam. 22:1–2; 2 Sam. 23:13 → Philistia, Valley of Rephaim
  1 Sam. 23:1–13 → Philistia
  1 Sam. 23:14–24; 26:1–12 → Wilderness of Maon
  1 Sam. 23:24–28; 25:2–35 → Philistia
  1 Sam. 24:1–22 → Philistia
  1 Sam. 27:5–7; 30:1–20; 2 Sam. 1:1 → Philistia
  1 Sam. 28:4; 31:1–8; 2 Sam. 1:6,21 → Philistia
  1 Sam. 17:1–51 → Bethlehem, Philistia
  1 Sam. 11:1–11; 31:11–13; 2 Sam. 2:4–7; Judg. 21:8–14 → Ammon, Philistia
  2 Sam. 5:6–10; 6:12–17; 9:13; 11–12; 14:23–16:15; 20:3; 24:16–25; 1 Kgs. 1–2 → Ammon, Damascus, Philistia
  2 Sam. 5:17–25 → Philistia
  2 Sam. 8:1; Judg. 14–16; 1 Sam. 5:1–6:12; 27:1–7 → Ziklag
  2 Sam. 8:2; Judg. 3:12–30; Ruth 1:1–7; 1 Sam. 22:3–4; 2 Kgs. 3:4–27 → Ammon, Bethlehem, Edom
  2 Sam. 8:13–14; Gen. 36:1–8; Num. 20:14–21 → Damascus
  2 Sam. 10:1–14; 11:1; 12:26–31; Judg. 11:4–33 → Aram-Zobah, Damascus, Edom, Moab, Mt. Zion
  2 Sam. 8:3–8 → Damascus, Mt. Zion
  2 Sam. 8:5–6 → Aram-Zobah
  2 Sam. 8:1–14; 1 Chr. 18 → Ammon, Aram-Zobah, Damascus, Edom, Moab, Mt. Zion, Philistia
  2 Kgs. 17:6; 18:11 → Cities of Media, Gozan, Habor, Halah
  2 Kgs. 17:6; 1 Chr. 5:26 → Cities of Media, Gozan, Halah
  2 Kgs. 17:6; 19:12 → Cities of Media, Habor, Halah
  2 Kgs. 24:14–16; 25:11; 2 Chr. 36:20; Jer. 29:1–14; Dan. 1–5 → Chebar, Cities of Media, Second Temple
  Ezek. 1:1–3; 3:15 → Babylon
  Esth. 1:2–9:18; Neh. 1:1; Dan. 8:2 → Babylon, Cities of Media
  Ezra 1–3 → Babylon, Second Temple
  Ezra 7–10 → Babylon, Second Temple
  Neh. 1–7; 13:6–7 → Babylon, Dung Gate, East Gate, Fish Gate, Horse Gate, Muster Gate, Old Gate, Second Temple, Sheep Gate, Susa, Valley Gate, Water Gate
  Ezra 3:8–13; 4:1–6:18; Hag. 2:9 → Babylon, Cities of Media, Susa
  Neh. 3:3; 12:39 → Old Gate, Sheep Gate
  Neh. 3:6; 12:39 → Fish Gate, Sheep Gate
  Neh. 2:13; 3:13 → Dung Gate
  Neh. 3:15; 12:37 → Water Gate
  1 Pet. 1:1; 2 Pet. 3:1 → Bithynia, Cappadocia, Galatia, Pontus
  1 Pet. 1:1 → Asia, Bithynia, Cappadocia, Galatia, Pontus
  1 Pet. 1:1; Acts 16:7 → Asia, Cappadocia, Galatia, Pontus
  1 John 1:1–4; 2 John 1:1; 3 John 1:1; Jude 1:1–3 → Jerusalem
  Rev. 3:7–13 → Jerusalem
  Josh. 13–19 → Dead Sea, Desert zone, Golan, Huleh Basin, Jerusalem, Jezreel Valley, Jordan Rift Valley, Judean Hill Country, Mediterranean zone, Mount Hermon, Negev, Sea of Galilee, Semi-arid zone, Shephelah, Transjordan Plateau
  Josh. 15:33–44; 1 Kgs. 10:27 → Jerusalem
  Gen. 13:10; Deut. 3:17 → Dead Sea, Sea of Galilee
  Judg. 18:7–10; Ps. 42:6–7 → Jordan Rift Valley, Mount Hermon
  Deut. 3:1–10; Ps. 22:12; Amos 4:1 → Jordan Rift Valley, Mount Hermon, Transjordan Plateau
  Judg. 6–7; 1 Sam. 29:1; 1 Kgs. 18:46 → Jordan Rift Valley, Transjordan Plateau
  Deut. 3:8–9; Ps. 133:3 → Jerusalem, Jordan Rift Valley
  Gen. 26:12; 1 Kgs. 17:1,7 → Transjordan Plateau
  Exod. 13:17; Isa. 9:1 → Jordan Rift Valley
  Judg. 21:19; Luke 2:4 → Jerusalem`;

/**
 * By a place's reference, the other places of its map that the verses name too, by whatever name: no wrong answers to a
 * question that gives the reference alone.
 */
export const ALSO_NAMED = new Map(
  [...TABLE.matchAll(/^ {2}(.+) → (.+)$/gm)].map(([, ref = '', names = '']) => [ref, names.split(', ')]),
);

/**
 * Rows are two spaces, a name, a colon and the names tied to it. A pair needs writing only once,
 * as belongTogether tries both directions, but ties don't pass on: Mesopotamia lists Babylon and
 * Babylon lists Chebar, yet Mesopotamia and Chebar are not thereby joined. That is why Golgotha
 * has its own row for the Garden tomb although Jerusalem lists both. A name may head several rows,
 * as Mediterranean zone does, since the rows become an array and not a map. The split needs a
 * space after the comma, which keeps "Feeding of 4,000" in one piece.
 */
const TOGETHER = `
  Galilee: Nazareth, Cana, Capernaum, Bethsaida, Chorazin, Magdala, Nain, Mt. of Transfiguration, Feeding of 4,000
  Decapolis: Feeding of 4,000
  Caesarea Philippi: Mt. of Transfiguration
  Bethsaida: Tabgha, Jordan River inlet
  Jordan River inlet: Tabgha
  Kursi: Hippos
  Jerusalem: Golgotha, Garden tomb, Mt. Olivet, Bethany
  Golgotha: Garden tomb
  Mt. Olivet: Bethany
  Mt. Zion: Valley of Rephaim
  Judea: Jerusalem, Caesarea
  Jericho: Gilgal
  Hebron: Valley of Eshcol
  Kedesh: Hazor
  Kadesh-barnea: Wilderness of Paran, Wilderness of Zin
  Canaan: Jerusalem, Jericho, Megiddo, Tyre, Sidon
  Empire of David: Mt. Zion, Philistia, Moab, Edom, Ammon, Aram-Zobah, Damascus
  Mesopotamia: Ur of the Chaldees, Haran, Nineveh, Babylon, Calah, Assur
  Babylon: Chebar, Nippur
  Chebar: Nippur
  Persepolis: Susa, Ecbatana
  Macedonia: Philippi, Thessalonica, Berea
  Greece: Athens
  Phrygia: Pisidia, Iconium, Lystra, Derbe
  Asia: Ephesus, Colossae, Smyrna, Pergamum, Thyatira, Sardis, Philadelphia, Laodicea
  Asia Minor: Galatia, Ephesus, Colossae, Smyrna, Pergamum, Thyatira, Sardis, Philadelphia, Laodicea
  Prison Epistles: Ephesus, Philippi, Colossae
  Jordan Rift Valley: Huleh Basin, Sea of Galilee, Dead Sea
  Judean Hill Country: Jerusalem
  Way of the Patriarchs: Ridge Route
  Mediterranean zone: Coastal Plain, Shephelah, Judean Hill Country, Jezreel Valley, Huleh Basin, Golan, Mount Hermon
  Mediterranean zone: Jerusalem, Sea of Galilee, Transjordan Plateau
  Semi-arid zone: Mediterranean zone, Coastal Plain, Shephelah, Judean Hill Country, Transjordan Plateau
  Semi-arid zone: Jordan Rift Valley, Negev
  Desert zone: Semi-arid zone, Judean Hill Country, Transjordan Plateau, Jordan Rift Valley, Dead Sea, Negev`;

/** The names of places, each with those that lie there or are told of the same event. */
export const BELONGING = [...TOGETHER.matchAll(/^ {2}(.+): (.+)$/gm)].map(([, name = '', others = '']) => ({
  name,
  others: others.split(', '),
}));

/** Whether a passage on the one place is on the other as well, though it may not name it. */
export function belongTogether(place: string, other: string): boolean {
  // A place's label can hold more than one name, as "Hebron / Mamre" does, while the rows hold
  // single names. Both labels are therefore taken apart before the comparison, which is by
  // equality and not by part of a word. Comparing the whole labels would miss the row for Hebron.
  // One matching name on either side is enough, so a label with several names is tied to whatever
  // any of its names is tied to.
  const [names, otherNames] = [namesIn(place), namesIn(other)];
  // The two halves make the answer the same whichever place comes first. For Thessalonica and
  // Macedonia, the Macedonia row fails the first half, as Thessalonica is not its head, and passes
  // the second. Two places listed under one head are not joined by that: Philippi and Thessalonica
  // both stand under Macedonia, but no row has one as head and the other in its list, so the
  // result is false. A place is not joined to itself either; the caller needs areAlike for that.
  // The search goes on past a row that fails, which lets a second row with the same head count.
  return BELONGING.some(
    ({ name, others }) =>
      (names.includes(name) && others.some((one) => otherNames.includes(one))) ||
      (otherNames.includes(name) && others.some((one) => names.includes(one))),
  );
}
