/*
 * Turns one text table into a list of biblical events and an index from book codes to event ids.
 * Both are built once, while the module loads: the table is cut into entries, readEvent makes an
 * object of an entry and passes its readable parts through phrase, and a loop then files the ids
 * under their books. The order of the table is therefore the order of the list and of the ids
 * within a book. The same two objects leave in two ways, as exports and as properties of the
 * global object.
 */
import { phrase } from '../lib/page/translate';

/** An event of biblical history, as the timeline, the atlas and the reader show it. */
export interface BibleTimelineEvent {
  /** Never changes: links and places on the map name the event by it. */
  id: string;
  /**
   * For display, since it has been through phrase and may differ from one language to another.
   * Code that has to recognise an event compares id, or englishName where it works with English
   * text.
   */
  name: string;
  /** Its name in English, by which topics and questions know it. */
  englishName: string;
  /** As users read it: '~4000 BC', '~AD 46–48'. */
  dateApprox: string;
  /** The first and the last year, negative before Christ; there is no year 0. */
  dateStart: number;
  /**
   * Equal to dateStart when the table gives one year. Otherwise it is the larger number, before
   * Christ too: -2348 comes before -2347. The span can be wider than the date that users read:
   * Enoch has ‘~3017 BC’ and the years -3382 to -3017.
   */
  dateEnd: number;
  /**
   * Taken from the table as it stands and not translated. Events of one era needn't be neighbours:
   * the fall of Samaria belongs to the exile but stands between two events of the monarchy, so
   * grouping by era must not rely on runs in the list.
   */
  era: string;
  /**
   * One of event, person, reign, covenant, prophecy and fulfillment in the present table. The type
   * is a plain string, so the compiler doesn't notice a misspelt one.
   */
  type: string;
  /**
   * The second line of the entry after phrase, a single sentence. For matching words in English
   * there is englishDesc.
   */
  desc: string;
  /** The same in English, in which questions are understood. */
  englishDesc: string;
  /** The names of the people it is about. */
  figures: string[];
  /** The same people in English, by which filters, addresses and topics know them. */
  englishFigures: string[];
  /** 'GEN 1:1' */
  refs: string[];
  /** Codes of the books in which it matters most. */
  booksActive: string[];
}

/**
 * An event has three lines:
 *
 *   id | era | type | name | date as users read it | first year, and the last if it is another
 *   what happened
 *   people | references | books
 *
 * Before Abraham, the years follow the ages in Genesis from 4004 BC on. From him on they are reckoned from the fourth
 * year of Solomon, 966 BC, and the exodus 480 years before it. The crucifixion is dated AD 30.
 */
const table = `
creation | patriarchs | event | Creation | ~4000 BC | -4004, -4000
God makes heaven and earth and all that lives in six days, and rests on the seventh.
Adam, Eve | GEN 1:1, GEN 2:7 | GEN

fall | patriarchs | event | The Fall | ~4000 BC | -4000
Adam and Eve eat of the forbidden tree and are sent out of the garden of Eden.
Adam, Eve | GEN 3:6, GEN 3:15 | GEN

cain_abel | patriarchs | event | Cain and Abel | ~3875 BC | -3875
Cain kills his brother Abel, whose offering the LORD had accepted.
Cain, Abel | GEN 4:8, HEB 11:4 | GEN

enoch | patriarchs | person | Enoch Walks with God | ~3017 BC | -3382, -3017
Enoch walks with God for three hundred years and does not see death, for God takes him.
Enoch | GEN 5:24, HEB 11:5 | GEN

flood | patriarchs | event | The Flood | ~2348 BC | -2348, -2347
Water covers the earth, and only Noah and those with him in the ark stay alive.
Noah | GEN 7:11, GEN 8:4 | GEN

noahic_covenant | patriarchs | covenant | Covenant with Noah | ~2347 BC | -2347
God promises never again to destroy the earth by a flood, and gives the rainbow as a sign.
Noah | GEN 9:11, GEN 9:13 | GEN

babel | patriarchs | event | Tower of Babel | ~2247 BC | -2247
Men build a tower to reach heaven; God confounds their language and scatters them.
Nimrod | GEN 11:4, GEN 11:9 | GEN

abraham_call | patriarchs | covenant | Call of Abraham | ~2091 BC | -2091
God calls Abram out of his country and promises to bless all families of the earth in him.
Abraham, Sarah, Lot | GEN 12:1, GEN 12:3 | GEN

abrahamic_covenant | patriarchs | covenant | Covenant with Abraham | ~2081 BC | -2081, -2067
God promises Abraham a land, and descendants as many as the stars of heaven.
Abraham, Sarah | GEN 15:18, GEN 17:7 | GEN

sodom_gomorrah | patriarchs | event | Sodom and Gomorrah | ~2067 BC | -2067
Fire from heaven destroys the cities of the plain; Lot escapes with his daughters.
Abraham, Lot | GEN 18:32, GEN 19:24 | GEN

isaac_birth | patriarchs | event | Birth of Isaac | ~2066 BC | -2066
Sarah bears the promised son when Abraham is a hundred years old.
Abraham, Sarah, Isaac | GEN 21:2 | GEN

isaac_offering | patriarchs | event | Offering of Isaac (Moriah) | ~2050 BC | -2050
Abraham is ready to give up his son, and God provides a ram in Isaac's place.
Abraham, Isaac | GEN 22:2, GEN 22:13 | GEN

jacob_israel | patriarchs | covenant | Jacob Becomes Israel | ~1909 BC | -1909
Jacob wrestles until daybreak, is blessed, and receives the name Israel.
Jacob | GEN 32:28, GEN 35:10 | GEN

joseph_egypt | patriarchs | event | Joseph in Egypt | ~1898 BC | -1898, -1885
Sold by his brothers, Joseph rises from slave and prisoner to ruler over all Egypt.
Joseph, Jacob | GEN 37:28, GEN 41:41 | GEN

jacob_egypt | patriarchs | event | Jacob Moves to Egypt | ~1876 BC | -1876, -1860
In the famine Jacob goes down to Joseph with all his family and settles in Goshen.
Jacob, Joseph | GEN 46:3, GEN 47:27 | GEN

israel_enslaved | exodus | event | Israel Enslaved | ~1580–1446 BC | -1580, -1446
A king who did not know Joseph makes the children of Israel serve with hard bondage.
Pharaoh | EXO 1:8, EXO 1:14 | EXO

moses_born | exodus | event | Birth of Moses | ~1526 BC | -1526
Hidden in an ark of bulrushes, Moses is found and brought up by Pharaoh's daughter.
Moses, Miriam | EXO 2:10, NUM 26:59 | EXO

burning_bush | exodus | event | The Burning Bush | ~1447 BC | -1447
Out of a bush that burns and is not consumed, God sends Moses to bring out his people.
Moses | EXO 3:2, EXO 3:14 | EXO

ten_plagues | exodus | event | The Ten Plagues | ~1446 BC | -1446
Ten times God strikes Egypt, from the river turned to blood to the death of the firstborn.
Moses, Aaron, Pharaoh | EXO 7:20, EXO 12:29 | EXO

passover | exodus | covenant | The First Passover | ~1446 BC | -1446
The blood of a lamb on the doorposts keeps Israel's houses safe in the night of judgment.
Moses, Aaron | EXO 12:13, EXO 12:14 | EXO

exodus_egypt | exodus | event | The Exodus | ~1446 BC | -1446
After 430 years Israel leaves Egypt, led by a pillar of cloud and a pillar of fire.
Moses, Aaron, Pharaoh | EXO 12:41, EXO 13:21 | EXO

red_sea | exodus | event | Crossing the Red Sea | ~1446 BC | -1446
Israel walks through the divided sea on dry ground, and Pharaoh's army is drowned.
Moses, Miriam, Pharaoh | EXO 14:21, EXO 15:1 | EXO

sinai_law | exodus | covenant | The Law at Sinai | ~1446 BC | -1446
God makes his covenant with Israel at mount Sinai and speaks the Ten Commandments.
Moses | EXO 19:5, EXO 20:2 | EXO, LEV, DEU

tabernacle | exodus | event | Tabernacle Constructed | ~1445 BC | -1445
Bezaleel and his craftsmen make God's dwelling, and the glory of the LORD fills it.
Moses, Bezaleel | EXO 36:1, EXO 40:34 | EXO, LEV

golden_calf | exodus | event | The Golden Calf | ~1446 BC | -1446
While Moses is on the mount, Aaron makes a calf of gold and the people worship it.
Moses, Aaron, Joshua | EXO 32:4, EXO 32:26 | EXO

wilderness | exodus | event | The Wilderness Years | ~1446–1406 BC | -1446, -1406
Israel refuses to enter the promised land and wanders until that generation has died.
Moses, Aaron, Joshua, Caleb | NUM 14:33, DEU 8:2 | NUM, DEU

bronze_serpent | exodus | prophecy | The Bronze Serpent | ~1407 BC | -1407
Whoever looks at the serpent on the pole lives: a sign of Christ, who was to be lifted up.
Moses | NUM 21:9, JHN 3:14 | NUM

moses_death | judges | event | Death of Moses | ~1406 BC | -1406
Moses sees the promised land from mount Nebo and dies there; Joshua leads Israel on.
Moses, Joshua | DEU 34:5, JOS 1:2 | DEU

conquest | judges | event | Conquest of Canaan | ~1406–1400 BC | -1406, -1400
The walls of Jericho fall, and Joshua takes the land and divides it among the tribes.
Joshua, Rahab | JOS 6:20, JOS 11:23 | JOS

judges_era | judges | event | Time of the Judges | ~1375–1050 BC | -1375, -1050
Israel forsakes God, is oppressed and cries to him, and he raises up judges to save it.
Othniel, Ehud, Jephthah | JDG 2:16, JDG 11:29, JDG 21:25 | JDG

deborah | judges | event | Deborah and Barak | ~1209 BC | -1209, -1169
Deborah calls Barak to battle; Sisera's chariots are beaten, and he dies by Jael's hand.
Deborah, Barak, Jael, Sisera | JDG 4:14, JDG 5:7 | JDG

gideon | judges | event | Gideon's Three Hundred | ~1162 BC | -1162, -1122
With three hundred men, trumpets, pitchers and lamps, Gideon routs the host of Midian.
Gideon | JDG 6:12, JDG 7:20 | JDG

samson | judges | event | Samson and Delilah | ~1100 BC | -1124, -1084
Betrayed by Delilah, Samson brings the house down on the Philistines and dies with them.
Samson, Delilah | JDG 13:5, JDG 16:28 | JDG

ruth | judges | event | Ruth and Boaz | ~1100 BC | -1120, -1100
Ruth of Moab stays with Naomi and with her God, and becomes the great-grandmother of David.
Ruth, Naomi, Boaz | RUT 1:16, RUT 4:13 | RUT

samuel | judges | event | Samuel the Prophet | ~1100–1020 BC | -1100, -1020
Called by God as a child in the night, Samuel judges Israel all the days of his life.
Samuel, Hannah, Eli | 1SA 3:10, 1SA 7:15 | 1SA

saul_reign | monarchy | reign | Reign of Saul | ~1050–1010 BC | -1050, -1010
Israel's first king is brave in war but rejects God's word, and falls on mount Gilboa.
Saul, Samuel, Jonathan | 1SA 10:24, 1SA 15:26, 1SA 31:6 | 1SA

david_anointed | monarchy | event | David Anointed | ~1025 BC | -1025
Samuel anoints Jesse's youngest son, and the Spirit of the LORD comes upon him.
David, Samuel, Jesse | 1SA 16:7, 1SA 16:13 | 1SA

david_goliath | monarchy | event | David and Goliath | ~1020 BC | -1020
With a sling and a stone the shepherd David brings down the champion of the Philistines.
David, Goliath, Saul | 1SA 17:45, 1SA 17:50 | 1SA

david_reign | monarchy | reign | Reign of David | ~1010–970 BC | -1010, -970
David unites the tribes, makes Jerusalem his city, sins and repents, and sings his psalms.
David, Nathan, Bathsheba, Absalom | 2SA 5:4, 2SA 12:13, 2SA 18:33 | 2SA, 1CH, PSA

davidic_covenant | monarchy | covenant | Covenant with David | ~1000 BC | -1000
God promises David through Nathan that his house and throne shall stand for ever.
David, Nathan | 2SA 7:16, PSA 89:3 | 2SA, 1CH

solomon_reign | monarchy | reign | Reign of Solomon | ~970–930 BC | -970, -930
God makes Solomon wiser than all kings, but in old age his heart turns to other gods.
Solomon, Queen of Sheba | 1KI 3:12, 1KI 10:1, 1KI 11:4 | 1KI, 2CH, PRO, ECC, SNG

temple_built | monarchy | event | Solomon's Temple | ~966–959 BC | -966, -959
In seven years Solomon builds the house of the LORD, and the cloud of his glory fills it.
Solomon | 1KI 6:1, 1KI 8:11 | 1KI, 2CH

kingdom_divides | monarchy | event | The Kingdom Divides | ~930 BC | -930
Ten tribes leave Rehoboam and make Jeroboam king; Judah stays with the house of David.
Rehoboam, Jeroboam | 1KI 11:31, 1KI 12:16 | 1KI, 2CH

elijah | monarchy | event | Elijah on Mount Carmel | ~870–850 BC | -870, -850
Before Ahab and the prophets of Baal, fire from the LORD consumes Elijah's offering.
Elijah, Ahab, Jezebel | 1KI 17:1, 1KI 18:38 | 1KI

elijah_taken | monarchy | event | Elijah Taken to Heaven | ~850 BC | -850
A chariot of fire parts the two prophets, and Elijah goes up to heaven by a whirlwind.
Elijah, Elisha | 2KI 2:11 | 2KI

elisha | monarchy | event | Ministry of Elisha | ~850–800 BC | -850, -800
With a double portion of Elijah's spirit, Elisha raises a child and heals Naaman.
Elisha, Naaman | 2KI 4:34, 2KI 5:14 | 2KI

jonah | monarchy | event | Jonah Goes to Nineveh | ~770 BC | -785, -760
Jonah flees, is swallowed by a great fish, and preaches after all; Nineveh repents.
Jonah | JON 1:17, JON 3:5 | JON

amos_prophecy | monarchy | prophecy | Prophecy of Amos | ~760 BC | -760, -750
A herdman of Tekoa tells a wealthy Israel to let judgment run down as waters.
Amos | AMO 5:24, AMO 7:14 | AMO

hosea_prophecy | monarchy | prophecy | Prophecy of Hosea | ~755–715 BC | -755, -715
Hosea's love for an unfaithful wife shows how God loves Israel and calls it home.
Hosea | HOS 3:1, HOS 14:4 | HOS

isaiah_ministry | monarchy | prophecy | Ministry of Isaiah | ~740–681 BC | -740, -681
Isaiah sees the Lord's glory and foretells the servant who bears the sins of many.
Isaiah | ISA 6:8, ISA 9:6, ISA 53:5 | ISA, 2KI

micah_prophecy | monarchy | prophecy | Prophecy of Micah | ~735–700 BC | -735, -700
Micah names Bethlehem as the ruler's birthplace, and what the LORD requires of man.
Micah | MIC 5:2, MIC 6:8 | MIC

fall_samaria | exile | event | Fall of Samaria | 722 BC | -722
The king of Assyria takes Samaria and carries the northern tribes away.
Hoshea (king) | 2KI 17:6 | 2KI

hezekiah | monarchy | reign | Reign of Hezekiah | ~715–686 BC | -715, -686
Hezekiah trusts in the LORD, who saves Jerusalem from Sennacherib in one night.
Hezekiah, Isaiah, Sennacherib | 2KI 18:5, 2KI 19:35 | 2KI, 2CH, ISA

nahum | monarchy | prophecy | Prophecy of Nahum | ~660 BC | -660, -640
Nahum announces the end of Nineveh, whose cruelty no nation had escaped.
Nahum | NAH 1:1, NAH 3:19 | NAH

josiah_reform | monarchy | event | Josiah's Reform | ~621 BC | -621
The book of the law is found in the temple, and Josiah turns Judah back to God.
Josiah, Huldah | 2KI 22:8, 2KI 23:3 | 2KI, 2CH

zephaniah | monarchy | prophecy | Prophecy of Zephaniah | ~630 BC | -630, -625
Zephaniah warns of the day of the LORD, and promises God's joy over those he saves.
Zephaniah, Josiah | ZEP 1:14, ZEP 3:17 | ZEP

habakkuk | exile | prophecy | Prophecy of Habakkuk | ~608 BC | -608, -605
Habakkuk asks why the wicked prosper, and learns that the just shall live by his faith.
Habakkuk | HAB 2:4, HAB 3:18 | HAB

jeremiah_ministry | exile | prophecy | Ministry of Jeremiah | ~627–586 BC | -627, -586
Jeremiah weeps over Judah and foretells seventy years in Babylon and a new covenant.
Jeremiah, Baruch | JER 1:5, JER 25:11, JER 31:31 | JER, LAM

first_exile | exile | event | First Exile to Babylon | 605 BC | -605
Nebuchadnezzar besieges Jerusalem and takes Daniel and other young men to Babylon.
Nebuchadnezzar, Daniel | 2KI 24:1, DAN 1:1 | 2KI, DAN

daniel_babylon | exile | event | Daniel in Babylon | ~605–535 BC | -605, -535
Daniel interprets dreams, sees what is to come, and is kept safe among the lions.
Daniel, Shadrach, Meshach, Abednego | DAN 2:28, DAN 3:25, DAN 6:22 | DAN

ezekiel_ministry | exile | prophecy | Ministry of Ezekiel | ~593–571 BC | -593, -571
Among the captives Ezekiel sees the glory of God, and a valley of dry bones made alive.
Ezekiel | EZK 1:1, EZK 37:5 | EZK

fall_jerusalem | exile | event | Fall of Jerusalem | 586 BC | -586
The army of Babylon burns the temple, breaks down the walls and carries Judah away.
Zedekiah, Nebuchadnezzar, Jeremiah | 2KI 25:9, JER 39:2, LAM 1:1 | 2KI, 2CH, JER, LAM

obadiah | exile | prophecy | Prophecy of Obadiah | ~585 BC | -585
Edom rejoiced over Judah's fall, and shall itself be brought down from its heights.
Obadiah | OBA 1:3, OBA 1:15 | OBA

cyrus_decree | return | event | Decree of Cyrus | 538 BC | -538
Cyrus of Persia lets the captives go home to build the house of God in Jerusalem.
Cyrus | EZR 1:3, ISA 44:28 | EZR, 2CH

temple_rebuilt | return | event | The Temple Rebuilt | ~536–515 BC | -536, -515
Zerubbabel and Jeshua lay the foundation, and the house is finished under Darius.
Zerubbabel, Jeshua, Darius | EZR 3:10, EZR 6:15 | EZR

haggai | return | prophecy | Prophecy of Haggai | 520 BC | -520
Haggai calls the people to finish God's house, whose latter glory shall be greater.
Haggai, Zerubbabel | HAG 1:8, HAG 2:9 | HAG

zechariah | return | prophecy | Prophecy of Zechariah | ~520 BC | -520, -518
Zechariah has visions of hope, and foretells a king who comes lowly, riding upon an ass.
Zechariah, Zerubbabel | ZEC 4:6, ZEC 9:9 | ZEC

esther | return | event | Esther Saves the Jews | ~479 BC | -483, -473
Queen Esther risks her life before Ahasuerus, and Haman's plot against the Jews fails.
Esther, Mordecai, Ahasuerus, Haman | EST 4:14, EST 7:3 | EST

ezra_return | return | event | Ezra's Return | 458 BC | -458
Ezra the scribe leads more of the captives home, to teach the law of God in Israel.
Ezra | EZR 7:6, EZR 7:10 | EZR

nehemiah_walls | return | event | Nehemiah and the Wall | 445 BC | -445
Weapon in one hand and work in the other, the people finish the wall in 52 days.
Nehemiah | NEH 4:17, NEH 6:15 | NEH

ezra_law | return | event | Ezra Reads the Law | 445 BC | -445
Ezra reads the law of Moses to the people, who weep, and then keep the day with joy.
Ezra, Nehemiah | NEH 8:8, NEH 8:10 | NEH

malachi | return | prophecy | Prophecy of Malachi | ~430 BC | -430
Malachi rebukes a weary worship and promises a messenger who prepares the Lord's way.
Malachi | MAL 3:1, MAL 4:5 | MAL

inter_period | intertestamental | event | 400 Years of Silence | ~430–5 BC | -430, -5
From Malachi to John no prophet writes, while Judah passes from Persia to Greece to Rome.
Alexander the Great, Judas Maccabeus

john_baptist_birth | gospels | event | Birth of John the Baptist | ~5 BC | -5
Zacharias and Elisabeth, old and childless, receive the son who will go before the Lord.
Zacharias, Elisabeth, John the Baptist | LUK 1:13, LUK 1:57 | LUK

jesus_birth | gospels | fulfillment | Birth of Jesus | ~5–4 BC | -5, -4
Jesus is born of the virgin Mary in Bethlehem, as the prophets had foretold.
Jesus, Mary, Joseph (husband of Mary) | MAT 2:1, LUK 2:7, MIC 5:2, ISA 7:14 | MAT, LUK

flight_egypt | gospels | event | Flight into Egypt | ~4 BC | -4
Warned in a dream, Joseph flees by night to Egypt with the young child and his mother.
Jesus, Mary, Joseph (husband of Mary), Herod (the Great) | MAT 2:14 | MAT

jesus_temple_12 | gospels | event | Jesus in the Temple | ~AD 8 | 8
Mary and Joseph find Jesus, twelve years old, among the teachers, about his Father's business.
Jesus, Mary, Joseph (husband of Mary) | LUK 2:46, LUK 2:49 | LUK

john_ministry | gospels | fulfillment | John Prepares the Way | ~AD 26 | 26
John calls Israel to repent and baptizes in Jordan, the voice that Isaiah had foretold.
John the Baptist | ISA 40:3, MAT 3:2 | MAT, MRK, LUK, JHN

jesus_baptism | gospels | event | Baptism of Jesus | ~AD 26 | 26
As Jesus comes up out of the Jordan, the Spirit of God descends on him like a dove.
Jesus, John the Baptist | MAT 3:16, LUK 3:22 | MAT, MRK, LUK, JHN

temptation | gospels | event | Temptation of Jesus | ~AD 26 | 26
Jesus fasts forty days in the wilderness and answers the devil with Scripture.
Jesus | MAT 4:4, LUK 4:13 | MAT, MRK, LUK

disciples_called | gospels | event | First Disciples Called | ~AD 27 | 27
By the sea of Galilee Jesus calls fishermen to follow him and become fishers of men.
Jesus, Peter, Andrew, James (son of Zebedee), John | MAT 4:19, LUK 5:10 | MAT, MRK, LUK, JHN

sermon_mount | gospels | event | Sermon on the Mount | ~AD 28 | 28
Jesus teaches who is blessed, how to pray, and how to build one's house upon a rock.
Jesus | MAT 5:3, MAT 6:9, MAT 7:24 | MAT, LUK

feeding_5000 | gospels | event | Feeding the 5,000 | ~AD 29 | 29
Jesus blesses five loaves and two fishes; all eat, and twelve baskets are left over.
Jesus, Andrew | MRK 6:41, JHN 6:11 | MAT, MRK, LUK, JHN

transfiguration | gospels | event | The Transfiguration | ~AD 29 | 29
On a high mountain the face of Jesus shines as the sun, and Moses and Elijah appear.
Jesus, Peter, James (son of Zebedee), John, Moses, Elijah | MAT 17:2, LUK 9:30 | MAT, MRK, LUK

lazarus | gospels | event | Raising of Lazarus | ~AD 30 | 30
Jesus, the resurrection and the life, calls Lazarus out of the grave after four days.
Jesus, Lazarus, Martha, Mary (of Bethany) | JHN 11:25, JHN 11:43 | JHN

triumphal_entry | gospels | fulfillment | Triumphal Entry | ~AD 30 | 30
Jesus rides into Jerusalem on an ass, and the people cry Hosanna to the Son of David.
Jesus | ZEC 9:9, MAT 21:9 | MAT, MRK, LUK, JHN

last_supper | gospels | covenant | The Last Supper | ~AD 30 | 30
Jesus gives his disciples the bread and the cup, the new covenant in his blood.
Jesus, Peter, John, Judas Iscariot | MAT 26:28, LUK 22:20 | MAT, MRK, LUK, JHN

gethsemane | gospels | event | Prayer in Gethsemane | ~AD 30 | 30
In agony Jesus prays that the Father's will be done, and Judas betrays him with a kiss.
Jesus, Peter, Judas Iscariot | MAT 26:39, LUK 22:48 | MAT, MRK, LUK, JHN

crucifixion | gospels | fulfillment | The Crucifixion | ~AD 30 | 30
Jesus dies on the cross at Golgotha for the sins of many, and is laid in a new tomb.
Jesus, Mary, Pilate | ISA 53:5, MAT 27:35, JHN 19:30 | MAT, MRK, LUK, JHN

resurrection | gospels | fulfillment | The Resurrection | ~AD 30 | 30
On the first day of the week the tomb is empty, and Jesus shows himself alive to his disciples.
Jesus, Mary Magdalene, Peter, Thomas | LUK 24:6, JHN 20:16, MAT 28:6 | MAT, MRK, LUK, JHN

great_commission | gospels | covenant | The Great Commission | ~AD 30 | 30
Jesus sends his disciples to all nations and promises to be with them always.
Jesus | MAT 28:19, MAT 28:20 | MAT

ascension | gospels | event | The Ascension | ~AD 30 | 30
From the mount of Olives Jesus is taken up into heaven; he will come in like manner.
Jesus | LUK 24:51, ACT 1:9 | LUK, ACT

pentecost | acts | fulfillment | Day of Pentecost | ~AD 30 | 30
The Holy Ghost fills the disciples, Peter preaches, and three thousand are baptized.
Peter | JOL 2:28, ACT 2:4 | ACT

stephen_martyrdom | acts | event | Martyrdom of Stephen | ~AD 33 | 33
Stephen sees Jesus standing at God's right hand, and prays for those who stone him.
Stephen, Paul | ACT 7:56, ACT 7:60 | ACT

paul_conversion | acts | event | Conversion of Paul | ~AD 34 | 34
Near Damascus a light from heaven stops Saul, and the persecutor becomes an apostle.
Paul, Ananias (of Damascus), Barnabas | ACT 9:5, ACT 9:15 | ACT

peter_cornelius | acts | event | Peter and Cornelius | ~AD 40 | 40
A vision sends Peter to a Roman centurion, and the Gentiles receive the Holy Ghost.
Peter, Cornelius | ACT 10:34, ACT 10:45 | ACT

james_martyrdom | acts | event | Martyrdom of James | ~AD 44 | 44
Herod kills James the brother of John; an angel brings Peter out of the prison.
James (son of Zebedee), Peter, Herod (Agrippa) | ACT 12:2, ACT 12:7 | ACT

paul_first_journey | acts | event | Paul's First Journey | ~AD 46–48 | 46, 48
Paul and Barnabas take the gospel from Antioch to Cyprus and the cities of Asia Minor.
Paul, Barnabas | ACT 13:2, ACT 14:27 | ACT

jerusalem_council | acts | event | Jerusalem Council | ~AD 49 | 49
The apostles and elders agree not to lay the law of Moses on Gentile believers.
Peter, Paul, Barnabas, James (the Lord's brother) | ACT 15:11, ACT 15:19 | ACT

paul_missionary | acts | event | Paul's Later Journeys | ~AD 50–57 | 50, 57
Paul founds churches in Macedonia, Greece and Asia, at Philippi, Corinth and Ephesus.
Paul, Silas, Timothy, Aquila, Priscilla | ACT 16:9, ACT 19:10 | ACT

paul_letters | epistles | event | Paul's Letters | ~AD 48–62 | 48, 62
Paul writes to churches and friends about faith, hope and love, often from prison.
Paul, Timothy, Titus | ROM 1:1, GAL 1:1, EPH 1:1 | ROM, 1CO, 2CO, GAL, EPH, PHP, COL, 1TH, 2TH, 1TI, 2TI, TIT, PHM

paul_rome | epistles | event | Paul in Rome | ~AD 60–62 | 60, 62
A prisoner in his own hired house, Paul preaches the kingdom of God for two years.
Paul | ACT 28:30, PHP 1:13 | ACT, PHP

hebrews_written | epistles | event | Letter to the Hebrews | ~AD 65 | 64, 68
An unnamed writer shows Jesus as the great high priest of a better covenant.
Jesus | HEB 4:14, HEB 12:2 | HEB

temple_destroyed | epistles | fulfillment | Destruction of the Temple (AD 70) | AD 70 | 70
Roman armies destroy Jerusalem and the temple, as Jesus had foretold with tears.
Jesus | MAT 24:2, LUK 19:43 | MAT, LUK

john_letters | epistles | event | John's Letters | ~AD 85–95 | 85, 95
John writes that God is love, and that his children walk in truth and love one another.
John | 1JO 1:1, 1JO 4:8 | 1JO, 2JO, 3JO

john_revelation | revelation | prophecy | John's Revelation | ~AD 95 | 95, 96
On the isle of Patmos John sees the risen Christ, the last judgment and a new earth.
John, Jesus | REV 1:9, REV 21:5 | REV
`;

/**
 * The trim matters at the start: with the line break after the opening quote left in, the first
 * entry would begin with an empty line, and that would be read as its head. Entries are parted by
 * exactly one empty line. If it is missing, or holds a space, two events become one entry, and the
 * second is dropped without an error, because readEvent takes three lines. readEvent can be called
 * above its declaration because function declarations are hoisted; the table, a const, has to come
 * first.
 */
const events = table.trim().split('\n\n').map(readEvent);

/**
 * Reads by position alone: lines first, then fields between bars, then lists between commas. The
 * defaults satisfy the types and don't check anything, so a field left out of the head shifts
 * those after it instead of causing an error. The entry paul_first_journey, for example, gives the
 * era ‘acts’, the type ‘event’, the years 46 and 48, the figures Paul and Barnabas, two references
 * and the book ACT.
 */
function readEvent(entry: string): BibleTimelineEvent {
  // A description has to stay on one line. If it were wrapped, its second half would be taken for
  // the lists, and the real lists, now on a fourth line, would be ignored.
  const [head = '', englishDesc = '', lists = ''] = entry.split('\n');
  // The separator is the bar with a space on both sides, so neither the names nor the dates may
  // contain that. The years are still one string here, such as '46, 48'; they stand apart from the
  // readable date because that one has ‘~’, ‘BC’ or ‘AD’ and a long dash in it.
  const [id = '', era = '', type = '', englishName = '', date = '', years = ''] = head.split(' | ');
  // The readable parts are translated here, once, and the results are kept as plain strings: a
  // later change of language doesn't reach events that have been read. The English name and
  // description are kept beside them. Because the date goes through phrase as well, code that
  // calculates should use dateStart and dateEnd and not take numbers out of dateApprox.
  const [name, desc, dateApprox] = [phrase(englishName), phrase(englishDesc), phrase(date)];
  // '-2348, -2347' gives both years. '-2091' gives one, and dateEnd falls back to dateStart, which
  // works because defaults are evaluated from left to right. Years after Christ are written
  // without a sign. An empty field doesn't reach the default: Number('') is 0, a year that the
  // calendar doesn't have. Text that is no number becomes NaN.
  const [dateStart = 0, dateEnd = dateStart] = years.split(', ').map(Number);
  // ‘Adam, Eve | GEN 1:1, GEN 2:7 | GEN’ becomes three lists of two, two and one. inter_period has
  // people and no bars, so its references and books fall back to empty lists. A list without
  // entries has to be left off in this way: a blank between two bars would give a list that holds
  // one empty string. A name can't contain a comma followed by a space, which is why additions
  // such as ‘(husband of Mary)’ stand in brackets.
  const [englishFigures = [], refs = [], booksActive = []] = lists
    .split(' | ')
    .map((list) => list.split(', '));
  // With the bar these are names of the Bible: a user may be called John, and stays so on a Spanish page.
  const figures = phrase(lists.replace(/\|.*/, '|')).replace(' |', '').split(', ');
  // References and books go out as the table writes them, older codes included: the event nahum
  // keeps ‘NAH 1:1’ and NAH. Whoever looks them up in the book table has to convert them first.
  // The figures were translated as one string and split afterwards, so a translation has to keep
  // the comma and space between names.
  return {
    id,
    name,
    englishName,
    dateApprox,
    dateStart,
    dateEnd,
    era,
    type,
    desc,
    englishDesc,
    figures,
    englishFigures,
    refs,
    booksActive,
  };
}

/** What the book table calls the books that the events name by an older code. */
const currentCodes: Record<string, string> = { NAH: 'NAM', '1JO': '1JN', '2JO': '2JN', '3JO': '3JN' };

/** The ids of a book's events, by its code in the book table. */
const bookEvents: Record<string, string[]> = {};
// Turns the relation round, from events with their books to books with their events. It follows
// the list of events, so the ids of a book come out in table order, which isn't strictly the order
// of years. An event without books, such as inter_period, adds nothing. The loop has to stand
// below currentCodes and bookEvents, since a const can't be read before its line has run.
for (const { id, booksActive } of events) {
  // One event can be filed many times: paul_letters goes under thirteen books. Repeats aren't
  // filtered, so a code written twice in an entry would put the id twice under that book.
  for (const code of booksActive) {
    // NAH becomes NAM and 1JO becomes 1JN; a code that isn't in currentCodes stands for itself. A
    // misspelt code passes too and gets a key of its own. The conversion touches the key of the
    // index alone, not the event, so a search through booksActive for NAM finds nothing, while
    // bookEvents.NAM holds nahum.
    const book = currentCodes[code] ?? code;
    // The first id of a book finds no list and starts from an empty one; later ids go at the end.
    // PHP, for example, gets paul_letters and then paul_rome. A book that no event names has no
    // key at all, so a lookup for JOB gives undefined and not an empty list.
    bookEvents[book] = [...(bookEvents[book] ?? []), id];
  }
}

// Pages that add this script on demand wait for it by these properties.
Object.assign(globalThis, { BOOK_EVENTS: bookEvents, TIMELINE_EVENTS: events });

/**
 * The importer gets the very objects that were put on the global object, not copies: a change made
 * through one is seen through the other. Treat both as read-only.
 */
export { bookEvents as BOOK_EVENTS, events as TIMELINE_EVENTS };

/**
 * Types alone, without any effect when the page runs; the values get there through Object.assign
 * above. The names here and there have to agree, because the compiler doesn't compare them. With
 * typeof the declarations follow the real values when the shape of an event changes.
 */
declare global {
  /** The events as the page's later scripts see them; a page without this script doesn't have them. */
  const TIMELINE_EVENTS: typeof events;
  // For use by its bare name, which throws a ReferenceError where this script hasn't run. Keys are
  // the present codes, such as NAM and 1JN.
  const BOOK_EVENTS: typeof bookEvents;
  // Merges with the browser's own Window type. The properties are optional, so code that reads
  // them through window has to deal with undefined, as it must while the script is still on its
  // way.
  interface Window {
    /**
     * Set in the same call as BOOK_EVENTS and after all entries have been read, so a script that
     * finds one of the two finds both, and complete.
     */
    TIMELINE_EVENTS?: typeof events;
    /**
     * Holds ids and not events; the event itself is found by its id in TIMELINE_EVENTS. Even when
     * this is set, a book without events has no entry in it.
     */
    BOOK_EVENTS?: typeof bookEvents;
  }
}
