const TABLE = `
  Gen. 11:28,31; 15:7 → Canaan, Haran
  Gen. 11:31–32; 12:4–5; 29:4 → Canaan, Ur of the Chaldees
  Gen. 10:11; Jonah 3:1–10; Nah. 1:1 → Calah
  Gen. 11:1–9; 2 Kgs. 25:1–11; Dan. 4:30 → Jericho, Jerusalem
  Gen. 10:11–12 → Nineveh
  Gen. 2:14; 10:11 → Calah, Nineveh
  Gen. 14:15; 2 Kgs. 5:12; Acts 9:1–19 → Jerusalem
  1 Kgs. 5:1–12; Ezek. 26:1–14 → Babylon, Jerusalem
  Gen. 10:15,19; 1 Kgs. 17:9 → Canaan
  Judg. 5:19; 2 Kgs. 23:29; Rev. 16:16 → Canaan, Egypt
  Jer. 46:25; Nah. 3:8–10 → Egypt
  Gen. 12:5–7; 17:8 → Haran
  Exod. 1:11; 12:37 → Succoth
  Exod. 12:37–39; 13:20 → Etham, Rameses
  Exod. 13:20–22 → Succoth
  Exod. 16:1–36 → Elim, Sinai
  Exod. 17:1–16 → Horeb
  Exod. 19:1–20; 20:1–17; 40:17 → Rephidim
  Num. 10:11–12; 12:16 → Sinai
  Num. 22:1; Deut. 34:1–6 → Jericho
  Josh. 19:24–31; Gen. 49:20 → Zebulun
  Josh. 19:32–39; Isa. 9:1–2 → Asher, Judah, Zebulun
  Josh. 17:1–13 → Asher, Ephraim, Issachar
  Josh. 16:5–10; 18:1 → Manasseh
  Josh. 18:11–28 → Judah, Reuben
  Josh. 15:1–63; Gen. 49:8–10 → Reuben
  Josh. 19:1–9; Gen. 49:7 → Judah
  Josh. 13:15–23; Num. 32:1–5 → Gad
  Josh. 21:1–42; 13:14 → Asher, Bashan, Benjamin, Beth-horon, Bezer, Canaan, Dan, Debir, Ephraim, Gad, Galilee, Gezer, Gibeon, Gilead, Golan, Hebron, Issachar, Judah, Kedesh, Libnah, Manasseh, Naphtali, Rehob, Reuben, Shechem, Simeon, Zebulun
  Acts 13:13 → Paphos
  Acts 13:14–52 → Iconium, Perga
  Acts 14:1–6 → Derbe, Lystra
  Acts 14:8–20 → Antioch, Derbe, Iconium
  Acts 14:20–21 → Antioch, Iconium, Lystra
  Acts 14:21–28 → Iconium, Lystra, Perga
  Acts 16:1–5 → Iconium
  Acts 16:8–10 → Macedonia
  Acts 16:11–40 → Macedonia, Troas
  Acts 17:10–14 → Thessalonica
  Acts 18:1–17 → Athens, Italy, Macedonia, Rome
  Acts 18:18–21 → Syria
  Acts 18:23 → Galatia, Phrygia
  Acts 19:1–41 → Corinth, Macedonia, Rome
  Acts 20:1–2; 2 Cor. 7:5–7 → Greece
  Acts 20:2–3; Rom. 16:23 → Macedonia, Syria
  Acts 20:5–12 → Philippi
  Acts 20:15–38 → Ephesus
  Acts 21:1–14 → Syria
  Acts 27:1 → Italy
  Acts 27:4–6 → Italy
  Acts 27:14–44; 28:1–10 → Crete
  Acts 28:11–13 → Puteoli
  Acts 28:13–14 → Rhegium, Rome
  Luke 1:26–27 → Galilee
  Luke 2:1–20; Matt. 2:1–11; Mic. 5:2 → Galilee, Jerusalem, Nazareth
  Matt. 2:19–23; Luke 2:39–40 → Egypt, Galilee
  Luke 2:41–52 → Nazareth
  John 1:28–34; Matt. 3:13–17 → Galilee
  Luke 4:16–30 → Capernaum, Sidon
  John 2:1–11; 4:46–54 → Capernaum, Galilee
  Matt. 4:13; Mark 2:1 → Nazareth
  Matt. 11:20–22 → Bethsaida, Sidon, Tyre
  Mark 5:20; 7:31–37 → Galilee, Sidon, Tyre
  Matt. 8:28–34; Mark 5:1–20 → Decapolis
  Matt. 15:32–39 → Magdala
  John 4:4–42 → Jerusalem
  John 4:43–54 → Cana, Capernaum, Jerusalem
  John 7:2–39 → Galilee
  John 11:1–44 → Jerusalem
  Luke 9:51 → Jerusalem
  Luke 17:11–19 → Jerusalem
  Matt. 19:1–22; John 10:40–42 → Galilee
  Luke 18:35–43; 19:1–10 → Nazareth
  Matt. 21:1–11 → Galilee, Nazareth
  Matt. 26:57–68; 27:11–26; Luke 23:6–12 → Galilee
  Luke 24:13–35 → Jerusalem, Nazareth
  Matt. 28:16–20; John 21:1–17 → Cana
  Luke 24:50–51; Acts 1:9–12 → Bethany, Galilee, Jerusalem
  Acts 8:1–5 → Samaria
  Acts 8:5–17 → Jerusalem
  Acts 8:26–39 → Jerusalem
  Acts 8:40 → Caesarea
  Acts 8:40; 21:8–9 → Azotus
  Acts 9:36–43; 10:9–16 → Lydda
  Acts 10:24–48 → Jerusalem, Joppa
  Acts 11:1–18 → Caesarea, Joppa
  Acts 8:14–25 → Jerusalem
  Rev. 1:9–11 → Ephesus
  Acts 2:9 → Asia, Cappadocia, Mesopotamia, Pontus
  Acts 2:10 → Cyrene, Egypt, Libya, Pamphylia, Phrygia, Rome
  Acts 1:8; 2 → Asia, Cappadocia, Cyrene, Egypt, Libya, Mesopotamia, Pamphylia, Phrygia, Pontus, Rome, Samaria
  Acts 8:1–4; 9:31 → Jerusalem, Samaria
  Acts 9:1–20; 22:16 → Jerusalem
  Acts 11:19–26 → Cyrene, Jerusalem
  Acts 18:1–11 → Pontus, Rome
  Acts 19:1–10 → Asia, Corinth
  Acts 28:16–31; Rom. 1:16 → Jerusalem
  Gen. 11:31–32; 12:1–5 → Ur of the Chaldees
  Gen. 12:8; 13:3–12 → Egypt
  Gen. 22:1–19; 2 Chr. 3:1 → Beersheba
  1 Kgs. 3:4–15 → Jerusalem
  1 Kgs. 4:12; 9:15 → Gezer, Hazor, Jerusalem
  1 Kgs. 9:15 → Gezer, Jerusalem, Megiddo
  1 Kgs. 9:15–17 → Hazor, Jerusalem, Megiddo
  1 Kgs. 9:26–28 → Ophir
  1 Kgs. 9:18; 2 Chr. 8:4 → Hamath
  1 Kgs. 8:65; 2 Chr. 8:3–4 → Tadmor
  1 Kgs. 10:1–13 → Jerusalem, Ophir
  1 Kgs. 12:1–25 → Jerusalem
  1 Kgs. 16:24; 2 Kgs. 17:5–6 → Habor, Halah
  1 Kgs. 12:28–30 → Jerusalem
  1 Kgs. 12:28–33; 2 Kgs. 23:15 → Jerusalem
  1 Kgs. 21:1–24; 2 Kgs. 9:30–37 → Samaria
  2 Kgs. 17:6–23 → Samaria
  1 Kgs. 14:21; 2 Kgs. 19:32–36; 25:1–10 → Babylon
  2 Kgs. 14:19; 18:13–17 → Jerusalem
  2 Kgs. 8:22; 19:8 → Lachish
  2 Kgs. 24:10–16; 25:11; Ps. 137:1 → Jerusalem
  1 Kgs. 19:19–21; 2 Kgs. 2:9–15; 5:1–14 → Elijah
  Matt. 11:20–22; Luke 10:13 → Bethsaida
  Mark 6:45; Luke 9:10 → Bethsaida
  Mark 6:30–44; John 21:1–14 → Tiberias
  Num. 13:21; 34:3 → Hamath, Rehob
  Judg. 6–7; 1 Kgs. 18:46 → Gilead
  Josh. 13–19 → Bashan, Edom, Gilead, Jerusalem, Moab
  Ezra 1–3 → Babylon
  Ezra 7–8 → Babylon
  Neh. 1–2 → Shushan
  Acts 1–5 → Rome, Samaria
  Num. 13:17,22,29 → Hebron
  Num. 13:21 → Hamath
  Num. 13:21; 34:8 → Rehob
  Josh. 4:19–24; 5:2–12 → Jericho
  Josh. 7:2–5; 8:1–29 → Jericho
  Josh. 9:3–15; 10:12–14 → Ai, Bashan, Gilgal, Jericho
  Josh. 10:10–11 → Gibeon, Makkedah
  Josh. 10:16–28 → Eglon, Hebron, Jericho, Lachish
  Josh. 10:29–30 → Jericho, Makkedah
  Josh. 10:31–33 → Libnah
  Josh. 10:34–35 → Lachish
  Josh. 10:36–37; 14:6–15 → Eglon, Gilgal, Kadesh-barnea
  Josh. 10:38–39; 15:15–17 → Hebron, Libnah
  Josh. 20:7; 21:32 → Hebron, Shechem
  Josh. 20:7; 24:1–25 → Hebron, Jericho, Kedesh, Naphtali
  Josh. 20:7; 21:11–13 → Kedesh, Libnah, Naphtali, Shechem
  Josh. 20:8; Deut. 4:43 → Bashan, Golan, Jericho
  Josh. 20:8; 21:38 → Bashan, Bezer, Golan, Jericho
  Josh. 20:8; 21:27 → Bezer, Jericho
  1 Sam. 17:1–51 → Bethlehem
  2 Sam. 10:1–14; 12:26–31 → Jerusalem
  2 Sam. 8:3–8 → Damascus, Jerusalem
  2 Sam. 8:1–14; 1 Chr. 18 → Ammon, Damascus, Edom, Jerusalem, Moab
  2 Kgs. 17:6; 18:11 → Gozan, Habor, Halah
  2 Kgs. 17:6; 1 Chr. 5:26 → Gozan, Halah
  2 Kgs. 17:6; 19:12 → Habor, Halah
  1 Pet. 1:1; 2 Pet. 3:1 → Bithynia, Cappadocia, Galatia, Pontus
  1 Pet. 1:1 → Asia, Bithynia, Cappadocia, Galatia, Pontus
  1 Pet. 1:1; Acts 16:7 → Asia, Cappadocia, Galatia, Pontus
  1 John 1:1–4; 2 John 1:1; 3 John 1:1; Jude 1:1–3 → James
  Rev. 3:7–13 → Jerusalem
  Josh. 15:33–44; 1 Kgs. 10:27 → Jerusalem
  Deut. 3:1–10; Ps. 22:12; Amos 4:1 → Gilead
  Gen. 26:12; 1 Kgs. 17:1,7 → Gilead
  Num. 33:35–36; Deut. 2:8 → Kadesh-barnea`;

/**
 * By a place's reference, the other places of its map that the verses name too: no wrong answers to a question that
 * gives the reference alone. Beside Levi's cities, it is those of all maps.
 */
export const ALSO_NAMED = new Map(
  [...TABLE.matchAll(/^ {2}(.+) → (.+)$/gm)].map(([, ref = '', names = '']) => [ref, names.split(', ')]),
);
