/** By its media key, the title of a place's card and what is true of the place in any age. */
export const CARDS: Record<string, [display: string, blurb: string]> = {
  jerusalem: [
    'Jerusalem',
    'The city of David and of the temple, high in the Judean hills between the Kidron and Hinnom valleys.',
  ],
  bethlehem: [
    'Bethlehem',
    "A hill town five miles south of Jerusalem, among barley fields and sheep pastures; the home of David's family.",
  ],
  nazareth: [
    'Nazareth',
    'A small village in a hollow of the hills of Lower Galilee, never named in the Old Testament.',
  ],
  capernaum: [
    'Capernaum',
    'A fishing town with a toll station on the north-west shore of the Sea of Galilee.',
  ],
  damascus: [
    'Damascus',
    'An oasis city watered by the Abana, where the caravan roads from Arabia and the Euphrates met.',
  ],
  nineveh: [
    'Nineveh',
    'The last great capital of Assyria, on the east bank of the Tigris; destroyed in 612 BC.',
  ],
  babylon: [
    'Babylon',
    "Nebuchadnezzar's capital on the Euphrates, famed for its walls, its gates and its temple tower.",
  ],
  antioch: [
    'Antioch, Syria',
    'The capital of Roman Syria on the Orontes, and one of the largest cities of the empire.',
  ],
  ephesus: ['Ephesus', 'The chief port of the province of Asia, and keeper of the temple of Diana.'],
  rome: ['Rome', 'The capital of the empire, on the Tiber, with perhaps a million people from every nation.'],
  redsea: [
    'The Red Sea Crossing',
    'The sea that barred the way out of Egypt. Tradition looks for the crossing near the head of the Gulf of Suez.',
  ],
  sinai: [
    'Mount Sinai',
    'The mountain of God, traditionally Jebel Musa, a granite peak of 2,285 m in the south of the peninsula.',
  ],
  jordan: [
    'The Jordan River',
    'The river that winds from the foot of Hermon down to the Dead Sea, the lowest water on earth.',
  ],
  corinth: ['Corinth', 'The capital of Roman Achaia, rich from its isthmus and a harbour on either sea.'],
  athens: [
    'Athens',
    'The old school of Greece, still a city of philosophers, temples and altars under Rome.',
  ],
  tyre: [
    'Tyre',
    'The island fortress of the Phoenicians, whose ships and purple dye were known on every coast.',
  ],
  jericho: [
    'Jericho',
    'The city of palm trees: an oasis in the Jordan valley, some 250 m below the level of the sea.',
  ],
  caesarea: [
    'Caesarea',
    'The harbour city that Herod the Great built, and the seat of the Roman governors of Judea.',
  ],
  joppa: ['Joppa', "Jerusalem's old port, where the cedar for the temple came ashore and Jonah took ship."],
  smyrna: ['Smyrna', "A prosperous harbour at the head of a deep gulf, long loyal to Rome; today's Izmir."],
  pergamum: [
    'Pergamum',
    "A royal city on a steep hill, with a great library and Asia's first temple to the emperor.",
  ],
  sardis: [
    'Sardis',
    'The capital of Croesus, whose citadel was twice taken because its cliffs were left unwatched.',
  ],
  patmos: ['Patmos', 'A small, rocky island of the Aegean, some sixty miles from Ephesus.'],
  ur: [
    'Ur of the Chaldees',
    'A Sumerian city on the lower Euphrates, whose temple tower to the moon god still stands.',
  ],
  haran: ['Haran', 'A caravan city on the Balikh, where Terah died and from which Abram set out for Canaan.'],
  calah: [
    'Calah (Nimrud)',
    'The capital of Assyria in the ninth and eighth centuries BC, on the Tigris below Nineveh.',
  ],
  assur: ['Assur', "Assyria's first capital and its holy city, on a bluff above the Tigris."],
  susa: ['Susa', 'The ancient capital of Elam, later a winter residence of the Persian kings.'],
  ecbatana: [
    'Ecbatana',
    'The capital of the Medes, high in the Zagros, where the Persian kings spent their summers.',
  ],
  persepolis: [
    'Persepolis',
    'The ceremonial capital of Persia, begun by Darius I and burned by Alexander in 330 BC.',
  ],
  memphis: ['Memphis (Egypt)', 'The old capital of Egypt, where the Nile valley opens into the Delta.'],
  thebes: [
    'Thebes (No Amon)',
    'The capital of Upper Egypt and city of the god Amon, with the temples of Karnak and Luxor.',
  ],
  rameses: [
    'Rameses / Goshen',
    "A royal store city in the eastern Delta, amid the pastures that were given to Jacob's family.",
  ],
  succoth: [
    'Succoth',
    'Probably Tjeku in the Wadi Tumilat, the green corridor from the Delta to the desert.',
  ],
  etham: ['Etham', 'A camp where the sown land of Egypt ended. Its site is not known.'],
  marah: ['Marah', 'A brackish spring in the desert of Shur, traditionally Ain Hawarah.'],
  elim: ['Elim', 'An oasis of springs and palms, traditionally in the Wadi Gharandel.'],
  wildernessofsin: [
    'Wilderness of Sin',
    'A barren tract between Elim and Sinai, often placed on the coastal plain of el-Markha.',
  ],
  rephidim: ['Rephidim', 'The last camp before Sinai, traditionally in the Wadi Feiran.'],
  wildernessofparan: [
    'Wilderness of Paran',
    'The wide, stony plateau between the mountains of Sinai and the south of Canaan.',
  ],
  kadesh: [
    'Kadesh-barnea',
    'An oasis on the southern border of Canaan, usually placed near the spring of Ain el-Qudeirat.',
  ],
  eziongeber: [
    'Ezion-geber / Elath',
    'Neighbouring ports at the head of the Gulf of Aqaba, the gate to Arabia and Africa.',
  ],
  plainsofmoab: [
    'Plains of Moab / Nebo',
    'The level land east of the Jordan, opposite Jericho and below the heights of Nebo.',
  ],
  megiddo: ['Megiddo', 'A fortress that guarded the pass from the coast road into the valley of Jezreel.'],
  sidon: ['Sidon', "One of the oldest Phoenician ports, a day's walk north of Tyre."],
  judea: ['Judea', 'The hill country around Jerusalem, and the Roman province that took its name.'],
  arabia: [
    'Arabia',
    "In the apostles' day the kingdom of the Nabateans, who ruled the incense roads from Petra.",
  ],
  egypt: ['Egypt', 'The land of the Nile, whose yearly flood made it a granary and a refuge in famine.'],
  mesopotamia: [
    'Mesopotamia',
    'The land between the Euphrates and the Tigris, home of the first cities and empires.',
  ],
  elam: ['Elam', 'An ancient land east of the lower Tigris, with Susa as its chief city.'],
  media: ['Media', 'The highlands of north-western Iran, whose people helped to overthrow Assyria.'],
  parthia: [
    'Parthia',
    "Rome's great rival in the east, an empire of horsemen from the Euphrates towards India.",
  ],
  cappadocia: ['Cappadocia', 'The high, bare tableland of eastern Asia Minor; a Roman province from AD 17.'],
  pontus: ['Pontus', 'The mountainous south coast of the Black Sea, and the birthplace of Aquila.'],
  asia: [
    'Asia (province)',
    "Rome's wealthy province in the west of Asia Minor, the land of the seven churches.",
  ],
  phrygia: [
    'Phrygia',
    'The uplands of west-central Asia Minor, where many Jewish families had been settled.',
  ],
  pamphylia: [
    'Pamphylia',
    'A warm coastal plain under the Taurus mountains, with the towns of Perga and Attalia.',
  ],
  libya: [
    'Libya (Cyrene)',
    'The green uplands of the African coast west of Egypt, whose Greek capital had a large Jewish community.',
  ],
  crete: ['Crete', 'A long, mountainous island that closes the Aegean to the south.'],
  edessa: [
    'Edessa (tradition)',
    "A city of upper Mesopotamia, and an early centre of Syriac Christianity; today's Urfa.",
  ],
  laodicea: [
    'Laodicea',
    'A rich city of the Lycus valley, known for its banks, its black wool and its physicians.',
  ],
  philadelphia: [
    'Philadelphia',
    'A town among vineyards on the road to Phrygia, often shaken by earthquakes.',
  ],
  thyatira: ['Thyatira', 'An inland town of trade guilds and dyers, the home of Lydia.'],
  reuben: [
    'Reuben',
    "The tribe of Jacob's firstborn, who kept their herds on the tableland east of the Dead Sea.",
  ],
  gad: ['Gad', 'Herdsmen and warriors of Gilead, between the Jordan and the land of Ammon.'],
  manasseh_e: ['Manasseh (E)', 'The half tribe beyond the Jordan, among the oaks and pastures of Bashan.'],
  manasseh_w: [
    'Manasseh (W)',
    'The half tribe west of the Jordan, in the open hills between Shechem and Jezreel.',
  ],
  ephraim: [
    'Ephraim',
    "The tribe of Joseph's younger son, so strong that its name came to stand for the northern kingdom.",
  ],
  benjamin: [
    'Benjamin',
    "The small tribe of Jacob's youngest son, from which came King Saul and the apostle Paul.",
  ],
  judah: [
    'Judah',
    'The royal tribe, with the largest portion: hills, lowland, wilderness and the dry south.',
  ],
  simeon: ['Simeon', 'A tribe of shepherds in the Negev, in time absorbed into Judah.'],
  dan: ['Dan', 'The tribe of Samson, hemmed in between the hills and the Philistine plain.'],
  asher: ['Asher', 'The tribe of the northern coast and its olive-clad hills, neighbour to Tyre.'],
  naphtali: ['Naphtali', 'The tribe of Barak, in the well-watered highlands of Galilee.'],
  issachar: ['Issachar', 'Farmers of the rich land at the eastern end of the valley of Jezreel.'],
  zebulun: ['Zebulun', 'The tribe of the hills of Lower Galilee, where Nazareth later stood.'],
  levi: ['Levi', 'The tribe of Moses and Aaron, set apart for the sanctuary and the teaching of the law.'],
  wilderness_temptation: [
    'Wilderness of Judea',
    'Bare chalk hills and ravines that fall from the Judean ridge to the Dead Sea.',
  ],
  cana: [
    'Cana of Galilee',
    'The village of Nathanael, probably Khirbet Qana, eight miles north of Nazareth.',
  ],
  bethsaida: [
    'Bethsaida',
    'The town of Philip, Andrew and Peter, near the place where the Jordan enters the lake.',
  ],
  chorazin: ['Chorazin', 'A town of black basalt in the hills two miles north of Capernaum.'],
  magdala: [
    'Magdala',
    "A town of boats and salted fish on the lake's west shore, the home of Mary Magdalene.",
  ],
  nain: ['Nain', 'A village on the north slope of the hill of Moreh, facing Mount Tabor.'],
  decapolis: ['Decapolis', 'A group of some ten Greek cities, nearly all of them east of the Jordan.'],
  gadara: [
    'Gadara / Gergesenes',
    'A city of the Decapolis on a ridge south-east of the lake, whose land ran down towards the shore.',
  ],
  caesarea_philippi: [
    'Caesarea Philippi',
    'The capital of Philip the tetrarch, by a spring of the Jordan and a shrine of Pan under Hermon.',
  ],
  transfiguration: [
    'Mount of Transfiguration',
    'The Gospels do not name the mountain. Tradition chose Tabor; many think of Hermon.',
  ],
  feeding4000: [
    'Feeding of the 4,000 (region)',
    'Lonely hills on the eastern, mostly Gentile side of the Sea of Galilee.',
  ],
  sychar: ['Sychar (Samaria)', 'A village between Ebal and Gerizim, near the well that Jacob gave.'],
  galilee_region: [
    'Galilee (region)',
    "The fertile, crowded hill country of the north, ruled in Jesus' day by Herod Antipas.",
  ],
  samaria_galilee_border: [
    'Samaria and Galilee borders',
    'The valley road between the two provinces, which led pilgrims down to the Jordan.',
  ],
  perea: [
    'Perea (beyond Jordan)',
    'The Jewish district east of the river, by which pilgrims could go around Samaria.',
  ],
  bethany: [
    'Bethany',
    'A village on the far slope of Olivet, two miles from Jerusalem; home of Mary, Martha and Lazarus.',
  ],
  olivet_gethsemane: [
    'Bethany / Mt. Olivet — Gethsemane',
    'The ridge east of the Kidron, with Bethany behind it and an olive garden at its foot.',
  ],
  golgotha: [
    'Golgotha (traditional)',
    'The place of a skull, outside the wall; since the fourth century shown at the Holy Sepulchre.',
  ],
  garden_tomb: [
    'Garden Tomb (traditional)',
    'A new tomb cut in the rock, in a garden near Golgotha. More than one site is shown today.',
  ],
  emmaus: [
    'Emmaus (traditional)',
    'A village some seven miles from Jerusalem; el-Qubeibeh is one of several proposed sites.',
  ],
  olivet_ascension: [
    'Mount of Olives — Ascension',
    "The summit that looks down on the temple, a sabbath day's journey from the city.",
  ],
  samaria: [
    'Samaria',
    'The hill city that Omri built and Herod renamed Sebaste, and the country called after it.',
  ],
  gaza_road: [
    'Gaza road',
    'The road from Jerusalem down through the foothills to Gaza, the last town before the desert.',
  ],
  azotus: [
    'Azotus (Ashdod)',
    'One of the five cities of the Philistines, a little inland on the coast road.',
  ],
  lydda: ['Lydda', 'The Lod of the Old Testament, in the plain on the road from Jerusalem to Joppa.'],
  philippi: ['Philippi', 'A Roman colony of Macedonia on the Egnatian Way, proud of its citizenship.'],
  myra: ['Myra', 'A city of Lycia, at whose harbour the grain ships from Egypt put in.'],
  fair_havens: ['Fair Havens (Crete)', 'An open bay on the south coast of Crete, near the town of Lasea.'],
  malta: ['Malta (Melita)', 'A small island south of Sicily, whose people spoke a Phoenician tongue.'],
  syracuse_rhegium: [
    'Syracuse & Rhegium',
    'The chief city of Sicily, and the port on the toe of Italy that watched the strait.',
  ],
  puteoli: ['Puteoli (Italy)', "Rome's great harbour for the east, on the bay of Naples."],
};
