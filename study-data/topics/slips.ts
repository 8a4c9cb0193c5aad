/*
 * Puts right the citations and statements that the dictionary module has wrong, while its entries
 * are still raw markup. On import, the two tables of text are cut into pairs of what is printed
 * and what is meant, and filed by entry. withoutSlips then sends each entry through correct, which
 * replaces the pairs of that entry one after another, and mends the spelling of the result. A set
 * shared by the whole pass notes which pairs were met. If one was met nowhere, an error is thrown
 * and no entry is returned, so the tables and the module have to agree exactly.
 */
import { escapeRegExp } from '../../app/site/lib/basics/markup';
import { wellPrinted } from './misprints';
import type { SourceEntry } from './module';

/**
 * Citations that the module has wrong: in most of them a digit is missing, or another sign stands between the numbers. By
 * the entry: what is printed, and what is meant.
 */
const SLIPS = `
  ABIATHAR                     1Sa 22:9-12; 30:9-12     → 1Sa 23:9-12; 30:7,8
  ABLUTION                     36:18-21                 → 30:18-21
  ABOMINATION                  Pr 11:1; 20:1,23         → Pr 11:1; 20:10,23
  ABOMINATION                  Le 18:18,20              → Le 18:19
  ABSALOM                      2Sa 15:17                → 2Sa 15; 16; 17
  ABSTEMIOUSNESS               Mt 11:19                 → Mt 11:18
  ACHAIA  Ro 15:26; 2Co 9:2; 11:10 → Ro 15:26; 2Co 9:2
  ADULTERY                     Mal 2:5                  → Mal 3:5
  AFFLICTIONS AND ADVERSITIES  Ac 20:23; 24             → Ac 20:23,24
  AFFLICTIONS AND ADVERSITIES  Re 2:21; 22              → Re 2:21,22
  AFFLICTIONS AND ADVERSITIES  18:19; 27:8              → 18:19; 20:7,8
  AFFLICTIONS AND ADVERSITIES  26:17,33; 31:42 → 26:24; 31:42
  AHOLIBAMAH  Ge 36:3,14,25 → Ge 36:2,14,25
  AI                           Jos 7:8                  → Jos 7; 8
  AJALON  Jos 19:42 → Jos 19:42; 1Sa 14:31
  AJALON  Jos 21:24; 1Sa 14:31; 1Ch 6:69 → Jos 21:24; 1Ch 6:69
  ALMOND                       Nu 11:8                  → Nu 17:8
  ALOES                        Nu 2:1-6                 → Nu 24:6
  ALTAR                        Ge 8:2                   → Ge 8:20
  ALTAR  Le 4:7,18; 8:15; 9:9; 16:12,18 → Le 4:7,18; 16:12,18
  AMBASSADORS  2Ki 19:9 → 2Ki 18:17; 19:9
  AMMINADAB                    Nu 1:7; 2:9              → Nu 1:7; 2:3
  AMRAM                        Ex 6:18; 20              → Ex 6:18,20
  ANANIAH  Ne 3:23; 8:4 → Ne 3:23
  ANATHOTH                     Jos 21:11                → Jos 21:18
  ANGEL (a spirit)             Lu 1:11-20,26-38         → Lu 1:11-20
  ANGEL (a spirit)             Ac 12:23; 27:23,24       → Ac 12:23
  ANGEL (a spirit)             12:7-10; Heb             → 12:7-10; 27:23,24; Heb
  ANGEL (a spirit)             17:3; 18:10              → 18:10
  ANGEL (a spirit)             8:38; 9:4; Lu 9:30,31; 12:8 → 8:38; Lu 12:8
  ANIMALS  7:2,3,5,9,11; 8:19 → 7:2,3,5,9,14-16; 8:19
  ANTHROPOMORPHISMS  Ps 44:23; 78:61 → Ps 44:23; 78:65
  ANTIOCH                      14:26,27                 → 14:26,27; 18:22
  ANTIOCH                      14:19-22; 18:22          → 14:19-22
  ARK                          2Sa 6:9; 15:12; 16:4     → 2Sa 6:9; 1Ch 15:12; 16:4
  ARK  Jos 18:1; Jud 20:27,28; 1Sa 4:3,4 → Jos 18:1; 1Sa 4:3,4
  ARMIES                       Jer 6:6 Margin); Eze 26:9 → Jer 6:6; Eze 26:9
  ARMIES  1Sa 14:20; 31:4-6 → 1Sa 31:4-6
  ARMIES  2Ki 1:9; Ac 23:23,24,31-33 → Ac 23:23,24,31-33
  ASARELAH                     Probably identical with AZAREEL 1Ch 25:18 → Called JESHARELAH 1Ch 25:14
  ASHDOD                       Am 1:8; 9                → Am 1:8; 3:9
  ASS (DONKEY)  Lu 13:15 → Lu 19:30-35
  ASSURANCE                    Ps 3:6; 8                → Ps 3:6,8
  AZARIAH  Son of Obed 2Ch 23:3 → Son of Obed 2Ch 23:1
  BABYLON  4:1; 6:1 → 4:1
  BACKSLIDERS                  2Ki 18:1,12              → 2Ki 18:11,12
  BACKSLIDERS                  30:1-10; 32:26,28,29     → 30:1-10; 32:36
  BASHAN                       Eze 39:8                 → Eze 39:18
  BEAR  Ho 3:3 → Ho 13:8
  BEARD                        Jer 11:5                 → Jer 41:5
  BEATEN WORK  Ex 25:18; 30:36 → Ex 25:18,36
  BEGGARS  Ps 109:10; Pr 20:4; Lu 16:3 → Ps 109:10
  BENAIAH                      1Ki 1:2; 4:4             → 1Ki 1; 2; 4:4
  BENJAMIN                     De 32:12                 → De 33:12
  BERNICE                      Ac 2:5,13,23             → Ac 25:13,23
  BETH-PEOR  De 3:29; 4:46; 34:6 → De 3:29; 4:46; Jos 13:20
  BETH-PEOR  burial place of Moses Jos 13:20 → burial place of Moses De 34:6
  BETHESDA                     Joh 5:24                 → Joh 5:2-4
  BIRDS                        Jer 5; 27                → Jer 5:27
  BLASPHEMY                    Ps 5:1,2; 10             → Ps 10
  BLASTING  De 28:22; 2Ki 19:7; Isa 37:7; Am 4:9 → De 28:22; Am 4:9
  BLASTING  Ex 15:8; 2Sa 22:16 → Ex 15:8; 2Sa 22:16; 2Ki 19:7; Isa 37:7
  BLINDNESS                    2:1,12; 2Ti              → 2:11,12; 2Ti
  BLOOD  Le 17:11,14; 19:16; De 12:23; Mt 27:4,24 → Le 17:11,14; De 12:23
  BLOOD  Ex 29:2,21 → Ex 29:20,21
  BOCHIM                       Jud 1:5                  → Jud 2:1,5
  BODY                         6:3,15                   → 6:13,15
  BOTANY  Mt 6:28,29; 2Co 9:6 → Mt 6:28,29
  BREAD                        Ex 16:21                 → Ex 16:31
  CAIAPHAS  Mt 26:2,3,57,63-65 → Mt 26:57,63-65
  CANAAN                       Nu 21:21; 35             → Nu 21:21-35
  CAPERNAUM                    17:24; 27                → 17:24,27
  CAPTIVE  De 20:13; 21:10; Jos → De 20:13; Jos
  CARE                         Mt 9:21                  → Mt 8:19-22
  CATHOLICITY                  Ac 13:5                  → Ac 13:15
  CEDAR                        2Ch 1:15; 2:3,4          → 1Ch 22:4
  CHARACTER                    Isa 26:18                → Isa 26:10
  CHARIOT  Isa 21:7; Mic 1:13 → Isa 21:7
  CHASTISEMENT                 94:12,13; 101:3          → 94:12,13
  CHASTISEMENT  De 11:2,9 → De 11:2-9
  CHEMARIM                     2Ki 23:15                → 2Ki 23:5
  CHEPHAR-HAAMMONAI            Jos 18:2,4               → Jos 18:24
  CHIDING                      Ge 9:10                  → Ge 20:9,10
  CHIDING                      Mr 14:27                 → Mr 14:37
  CHILDREN                     Zec 8:5; 11:16           → Zec 8:5; Mt 11:16
  CHURCH                       Eze 17:2                 → Eze 17:22-24
  CHURCH                       33:9; 43:7               → 33:9; Eze 43:7
  CHURCH  Eph 1:22; Re 2:1 → Eph 1:1; Re 2:1
  CHURCH AND STATE             1Ki 5:8                  → 1Ki 5; 6; 7; 8
  CITIZENS  Jud 9:22 → Jud 9:23
  COMMERCE  Pr 31:11 → Pr 31:14
  COMMERCE  Pr 29:14 → Pr 20:14
  COMMUNION                    1Co 16;                  → 1Co 10:16;
  CONCUBINAGE  Ge 15:4; 21:10 → Ge 21:10; 25:5,6
  CONEY                        Ps 18                    → Ps 104:18
  COUNTENANCE                  Da 1:15                  → Da 1:10
  COURT  Mr 15:3-5; Ac → Ac
  COVENANT  Ge 8:16; 9:8-17 → Ge 6:18; 9:8-17
  COVETOUSNESS                 Lu 7:14                  → Lu 8:14
  CRAFTINESS                   Mr 12:13; 14:18-23       → Mr 12:13,14,18-23
  CRETE  Ac 2:11; Tit 1:12 → Tit 1:12
  CROWN  Es 1:11; 2:17; 8:15 → Es 1:11; 2:17
  CRUELTY  Jews to Jesus Mt 26:67; 27:28-31 → Jews to Jesus Mt 26:67; Lu 22:64
  CRUELTY  Soldiers to Jesus Lu 22:64; Joh 19:3 → Soldiers to Jesus Mt 27:28-31; Joh 19:3
  CURSING                      Ro 12:4                  → Ro 12:14
  CYMBAL  1Ch 13:8; 15:16,19,28 → 1Ch 13:8; 15:16,19,28; 16:5,42
  CYMBAL  2Ch 5:12,13; 1Ch 16:5,42; 25:1,6 → 2Ch 5:12,13; 1Ch 25:1,6
  DAVID                        Covenants with Saul 1Sa 26 → Covenants with Saul 1Sa 24:20-22
  DAVID                        2:13-32; 3:4             → 2:13-32; 3:1
  DAVID  2Sa 6:12-16; 1Ch 13 → 2Sa 6:12-16; 1Ch 15
  DEATH                        Php 2:23                 → Php 1:23
  DECISION                     1Co 15:8                 → 1Co 15:58
  DEED                         32:12,14; 44             → 32:12,14,44
  DEMONS  Mr 9:38; Lu 10:17 → Mr 6:13; Lu 10:17
  DILIGENCE                    1Ti 3:10                 → 1Ti 5:10
  DIPLOMACY                    1Ki 1:1-5                → 1Ki 11:1-5
  DISCIPLE  Ac 9:26; 14:2; 21:4 → Ac 9:26; 14:20; 21:4
  DISEASE  De 7:15; 2Ch 16:12; Ps 103:3 → De 7:15; Ps 103:3
  DOVE, TURTLE  Le 5:7-10; 12:8 → Le 5:7-10
  DROUGHT                      1Ki 17:18                → 1Ki 17; 18
  DUST                         3:19; 23                 → 3:19,23
  EARTH  Isa 66:1; La 2:1 → Isa 66:1
  ELECTION  By lot Ne 11:1 → By lot 1Sa 10:20,21
  EMBALMING  Of Asa 2Ch 16:14 → Spices used at the burial of Asa 2Ch 16:14
  ENGRAVING  Ex 28:9-11,21,36 → Ex 28:21
  ENGRAVING  Ex 39:6 → Ex 28:9-11; 39:6
  ENGRAVING  Ex 39:30 → Ex 28:36; 39:30
  EPHRAIM  Isa 11:13; Jer 7:15; Eze 37:16,19; Ho 13:1 → Isa 11:13
  ETHIOPIA                     Rivers of Ge 10:6 → Rivers of Ge 2:13
  EUNUCH                       Ac 8:26-29               → Ac 8:26-39
  EVIL FOR GOOD                1Ki 2:4,5,6 → 1Ki 2:5,6
  EXCUSES                      Jer 1:1,4-10 → Jer 1:4-10
  EZER                         Ne 3:1,9                 → Ne 3:19
  EZRA                         Ezr 10; Ne 13 → Ezr 10
  FABLE                        Tit 1:7,14 → Tit 1:14
  FAITH  15:4-8 → 15:4-8; Ro 4:18-21
  FAITH  Ge 22:1-10; Ro 4:18-21; Heb 11:8-19 → Ge 22:1-10; Heb 11:17-19
  FASTING                      with 20:29               → with 21:20-29
  FEAR OF GOD                  Isa 3:5                  → Ho 3:5
  FEAR OF GOD                  Job 5:20-25 → Job 15:20-25
  FIG TREE  Lu 13:6-9; 21:29-31 → Lu 13:6-9
  FIG TREE  Mt 24:32; Re 6:13 → Mt 24:32; Lu 21:29-31; Re 6:13
  FIRSTBORN  Ge 48:15-20; 1Ch 5:1 → Ge 48:15-20
  FISH                         Hab 1 → Hab 1:15
  FISH  Mt 14:19; 15:36; Lu 5:6; 9:3-17 → Mt 14:19; 15:36; Lu 9:13-17
  FISH  Ne 13:16; Joh 21:13 → Ne 13:16
  FLAGON                       So 2:15                  → So 2:5
  FLAX  Isa 19:6 → Isa 19:9
  FOOTSTOOL  Isa 60:13; 66:1; La 2:1; Ac 7:49 → Isa 66:1; Ac 7:49
  FROGS                        Ps 45                    → Ps 78:45
  FUGITIVES  Phm 1:1 → Phm 1:10-16
  GAD  1Ch 5:10 → 1Ch 5:18-22
  GAIUS                        3Jo 1:14                 → 3Jo 1:1-4
  GAMES                        1Co 1:9 → 1Co 4:9
  GATH-RIMMON  Jos 19:45 → Jos 19:45; 21:24; 1Ch 6:69
  GATH-RIMMON  Jos 21:24,25; 1Ch 6:69 → Jos 21:25
  GEDERAH                      Jos 15:3,6               → Jos 15:36
  GENEALOGY                    1Ch 2:9 → 1Ch 2; 3; 4; 5; 6; 7; 8; 9
  GENEALOGY                    Ne 7; 11:12 → Ne 7; 11; 12
  GERAR  Ge 20:1; 26:6 → Ge 20:2; 26:8
  GESHUR                       2Sa 1:3                  → 2Sa 13:37,38
  GEZER                        9:15-17; 12:23 → 9:15-17
  GLORIFYING GOD               Ac 11:8 → Ac 11:18
  GNASHING OF TEETH            Ps 35:1,6                → Ps 35:16
  GOD                          Deborah Jud 4:5 → Deborah Jud 4; 5
  GOSPEL                       Mt 13:33 → Mt 13:33; Lu 13:20,21
  GOSPEL                       Mt 13:45,46; Lu 13:20,21 → Mt 13:45,46
  GOVERNMENT  2Ch 10:15; 11:4; 22:7 → 2Ch 10:15; 11:4
  HADES  Mt 10:28; 11:23 → Mt 11:23
  HAMMOLEKETH                  7:17; 18                 → 7:17,18
  HAND  Lu 4:40; Ac 19:6,11 → Lu 4:40; Ac 19:11; 28:8
  HAPPINESS                    37:3,4,7                 → 73:3,4,7
  HARAN                        2Ki 19:12 → 2Ki 19:12; Isa 37:12
  HARAN                        24:2,14; Isa 37:12 → 24:2,14
  HARIM  A priest 1Ch 24:8 → A priest 1Ch 24:8; Ezr 2:39; Ne 7:42; 12:15
  HARIM  Ezr 2:32,39; 10:31; Ne 7:35,42 → Ezr 2:32; 10:31; Ne 7:35
  HARIM  Ne 10:5,27; 12:15 → Ne 10:5,27
  HATTUSH  A priest Ne 12:2 → A priest Ne 10:4; 12:2
  HAZOR                        2Ki 15:29; Ne 11:33 → 1Ki 9:15; 2Ki 15:29
  HAZOR                        Jos 15:23; 1Ki 9:15 → Jos 15:23
  HEART  1Ch 12:33; Ps 12:2; Ho 10:2; Jas 1:6,8; Pr 28:14; Isa 9:9; 10:12; 46:12 → Ps 12:2; Ho 10:2; Jas 1:6,8
  HEART  Is hard Ps 76:5 → Is hard Ps 76:5; Pr 28:14; Isa 9:9; 10:12; 46:12
  HEATHEN                      Isa 65:5 → Isa 65:1
  HELL                         1Ki 2:6; 9               → 1Ki 2:6,9
  HEZRON                       1Ch 4:1; 5:3 → 1Ch 5:3
  HEZRON  Hezronites Nu 26:6,21 → Hezronites Nu 26:21
  HITTITES                     1Ki 11:1; 2Ch 8:7,8 → 1Ki 11:1
  HITTITES                     1Ki 9:20,21 → 1Ki 9:20,21; 2Ch 8:7,8
  HIVITES                      Ge 26:34; 36:2 → Ge 36:2
  HOLY SPIRIT                  Lu 2:10; 12:10           → Lu 12:10
  HOLY SPIRIT                  Job 16:19; 32:8          → Job 32:8
  HOLY SPIRIT                  51:11,12; 103:9          → 51:11,12; 104:30
  HOSPITALITY                  Ac 28:2 → Ac 28:7
  HOUSE  Jos 2:8; Ac 10:9 → Jos 2:8
  HYPOCRISY                    Jud 4:8-21 → Jud 4:18-21
  IMAGINATION  2Co 10:3 → 2Co 10:5
  IMMORTALITY                  102:4,25-28 → 102:24-28
  INCENSE                      1Ki 12:23                → 1Ki 12:33
  INCENSE  Jer 41:5; Eze 8:11 → Eze 8:11
  INJUSTICE                    1Th 4:7 → 1Th 4:6
  INTEGRITY                    Ge 26:9-11 → Ge 20:3-9
  IRON                         Job 19; 24               → Job 19:24
  IRON  2Ki 6:6; 2Ch 18:10; Ec 10:10 → 2Ki 6:6; Ec 10:10
  IRON  Eze 4:3; 27:19 → Eze 4:3
  IRONY                        Mr 15:19; Joh → Mr 15:9; Joh
  ISAIAH                       14:27 → 14:28
  ISAIAH                       7:16-25; 9:2-6 → 7:16-25
  ISAIAH                       14:9-32 → 14:29-32
  ISAIAH                       59:9-12 → 56:9-12
  ISRAEL                       2Sa 15:18 → 2Sa 15; 16; 17; 18
  ISRAEL, PROPHECIES CONCERNING  2Ch 29:32 → 2Ch 29; 30; 31; 32
  ISRAEL, PROPHECIES CONCERNING  Jerusalem Ezr 2 → Jerusalem Ezr 8:1-20
  ISRAEL, PROPHECIES CONCERNING  Joe 3:6,20; Am 9:9 → Joe 3:6; Am 9:9
  ITTAI                        18:2; 1Ch 11:31 → 18:2
  JACOB                        Ge 29:30; Ho → Ge 29; 30; Ho
  JACOB                        1Ch 2:9 → 1Ch 2; 3; 4; 5; 6; 7; 8; 9
  JAMES  Joh 21:2; 1Co 15:7 → Joh 21:2
  JARHA                        1Ch 2 → 1Ch 2:34,35
  JEBUSITES                    Ex 33:9                  → Ex 33:2
  JEHOIADA                     2Ch 24:4-16 → 2Ch 24:15,16
  JEHOSHAPHAT                  1Ch 21:2,3               → 2Ch 21:2,3
  JEHOSHAPHAT  1Ki 22:45,48 → 1Ki 22:45; 2Ch 17:5; 18:1
  JESUS, THE CHRIST            Mr 1:14; 15; Lu 4:14; 15 → Mr 1:14,15; Lu 4:14,15
  JESUS, THE CHRIST            7:21; 22                 → 7:21,22
  JESUS, THE CHRIST            Mt 1:11; Mr → Mt 4:1-11; Mr
  JESUS, THE CHRIST            28:16-20 See also 1Co 15:6 → 28:16-20; 1Co 15:6
  JESUS, THE CHRIST            Da 10:17 → De 10:17
  JESUS, THE CHRIST            Mr 8:29-36 → Mr 8:22-26
  JESUS, THE CHRIST            1Th 4:12 → 1Th 4:1,2
  JESUS, THE CHRIST            2:5 Cf Joh 14:6 → 2:5; Joh 14:6
  JESUS, THE CHRIST            De 32:18 → De 18:18
  JESUS, THE CHRIST            De 18:10; Ac → De 18:19; Ac
  JESUS, THE CHRIST            Mr 14:15; 15:34 → Mr 14:33-35; 15:34
  JESUS, THE CHRIST  13:8,11; 14:1,4 → 13:8; 14:1,4
  JESUS, THE CHRIST  21:8; Ac 5:36,37 → 21:8
  JESUS, THE CHRIST  Mt 28:16; Joh 21:1,2 → Joh 21:1,2
  JESUS, THE CHRIST  1Co 1:9; 7:25 → 1Co 1:9
  JESUS, THE CHRIST  4:28,29; 22:23,44 → 4:28,29; 22:44
  JEZREEL       1Sa 25:43; 27:3; 29:1,11 → 1Sa 25:43; 27:3
  JOSEPH  Ge 50:2,4,25; Heb → Ge 50:24,25; Heb
  JUDAH  18:6; 19:1,9 → 18:5; 19:1,9
  JUDGMENTS     Ex 7:14 → Ex 7; 8; 9; 10; 11; 12; 14
  KENAZ                        1Ch 4; 15                → 1Ch 4:15
  KING                         David 2Ch 20:21          → Jehoshaphat 2Ch 20:21
  LAMB OF GOD                  19:17                    → 19:7,9
  LANDMARKS                    Job 24:9                 → Job 24:2
  LEOPARD  Jer 5:6; 13:23; Ho → Jer 5:6; Ho
  LEVITES       with 18:24 And Nu 26:62 → with 18:24; Nu 26:62
  LEVITES  2Ch 23:2; Eze 34:1-5 → 2Ch 23:2
  LIARS  Joh 8:44,55 → Joh 8:44
  LIBERALITY    2Co 8:14 → 2Co 8:1-4
  LION                         Da 6:16-24; 7:12         → Da 6:7,12,16-24
  MACEDONIA     Ac 19:23; 27:2 → Ac 19:29; 27:2
  MARRIAGE  24:3,4,67; 28:2 → 24:3,4,67
  MARRIAGE  Ge 29:15-30 → Ge 28:2; 29:15-30
  MARY  20:1,11-13 → 19:25
  MASON         2Sa 5:11 → 2Sa 5:11; 1Ch 14:1
  MASON         22:6; 1Ch 14:1 → 22:6
  METEOROLOGY AND CELESTIAL PHENOMENA  Ge 7:8           → Ge 7; 8
  METEOROLOGY AND CELESTIAL PHENOMENA  Ps 78:17-23 → Ps 78:47,48
  MINISTER, Christian  2Sa 23:6,7; Ps 126:5,6 → Ps 126:5,6
  MIRACLES      Ex 3:19,29 → Ex 3:19,20
  MIRACLES      Mr 2:9-12; 18:42 → Mr 2:9-12; Lu 18:42
  MONTH  1Ki 12:32,33; 1Ch 27:11 → 1Ki 12:32,33
  MOON                         Jos 10:12; 13            → Jos 10:12,13
  MOUNTAIN  De 12:2; 1Sa 10:5 → De 12:2
  MOURNING  Lying on the ground 2Sa 12:16 → Lying on the ground 2Sa 13:31
  MOURNING  Ex 12:30; 1Sa 30:4; Jer 22:18 → Ex 12:30; Jer 22:18
  MUSIC                        1Sa 6:15,16              → 1Sa 16:15,16
  MUSIC         HIGGAION Ps 92:3 → HIGGAION Ps 9:16; 19:14; 92:3
  MUSIC         plaintive manner.) Ps 9:16 → plaintive manner.)
  MUSIC         an interlude.) Ps 19:14 → an interlude.)
  MUSIC         21:17-20; Jud → Nu 21:17-20; Jud
  MUSIC         22:3,5,6,27,30 → 23:3,5,6,27,30
  NAME                         , for his people Na 1    →
  NOAH  8:20,22; 9:9-17 → 8:21,22; 9:9-17
  NOB                          2Sa 22:19                → 1Sa 22:19
  OFFERINGS                    Nu 15:1; 16              → Nu 15:1-16
  OFFERINGS  Ge 15:17; Ex 29:38-42 → Ex 29:38-42
  OIL                          105:15                   → 104:15
  OZEM                         1Ch 2; 15                → 1Ch 2:15
  PARENTS                      Eze 16:44; 45            → Eze 16:44,45
  PENNY                        Mt 18; 28                → Mt 18:28
  PERSECUTION   2Ki 1:9; 2:23 → 2Ki 1:9
  PERSECUTION   2Ki 6:31 → 2Ki 2:23; 6:31
  PHILEMON      Phm 1:25 → Phm 1:1-25
  PHILISTINES   1Sa 4:6 → 1Sa 4; 5; 6
  PLAGUE        Flies Ex 8:20 → Flies Ex 8:20-31
  PLAGUE        12:17,29,30 → 12:12,29,30
  POLYGAMY      See 1Ch 2:8 → Shaharaim 1Ch 8:8
  POWER                        1Ch 16:9                 → 2Ch 16:9
  PRAYER        with 26:45-75 And Mt 27 → with 26:45-75; Mt 27
  PRAYER  1Ki 3:1-13; 9:2,3 → 1Ki 3:1-13
  PRAYER  Jos 9:14; 1Sa 9:13 → 1Sa 9:13
  PREACHING  Mr 1:4,15; Lu 3:3 → Mr 1:4; Lu 3:3
  PRIEST        Ne 11:11,20 → Ne 11:3,20
  PROCLAMATION  6:9; 8:10-14; Isa 40:3,9; Da → 6:9; 8:10-14; Da
  RAMOTH-GILEAD                2Ki 8:2; 2Ch 22:6        → 2Ki 8:29; 2Ch 22:6
  REVERENCE                    1:14; 16:21              → 1:14; 19:21
  ROME                         Ro 5:7                   → Ro 5; 6; 7
  ROME                         Ro 14:15                 → Ro 14; 15
  SABEANS  Job 1:15; Isa 43:3 → Job 1:15
  SANCTUARY                    Heb 9:2                  → Heb 9:3
  SELF-DEFENSE                 Ac 2:37-40               → Ac 21:37-40
  SELF-DELUSION  1Ki 20:27,34 → 1Ki 22:27
  SERPENT  Ge 3:1; Ec 10:8; Mt 10:16 → Ge 3:1; Mt 10:16
  SERPENT  Ge 3:14,15; 49:17 → Ge 3:14,15
  SERVANT  Kidnapping forbidden De 21:10-14; 24:7 → Kidnapping forbidden De 24:7
  SEVEN                        2Sa 24:13; 2Ki 8:1       → 2Ki 8:1
  SEVENTY                      the best Greek mss. have → some Greek manuscripts have
  SHEBA                        1Ki 10:1; 13             → 1Ki 10:1-13
  SHEKEL  Jos 7:21; Jud 8:26; 17:2,3 → Jos 7:21; Jud 17:2,3
  SHIELD                       1Ki 10:16; 17            → 1Ki 10:16,17
  SHIMEI                       19:16; 23                → 19:16-23
  SHIP                         Ge 6:1,4                 → Ge 6:14
  SHIP                         Ge 6:15                  → Ge 6:14
  SHITTIM  Ex 25:13; 38:6 → Ex 25:13; 37:4
  SLANDER  Lu 22:65; 23:5 → Lu 23:2,5
  SODOM          De 23:17; 32:32 → De 32:32
  SORCERY                      Ac 8:9; 11               → Ac 8:9,11
  SPERMATORRHEA  Le 15:16 → Le 15:2,3
  STARS  Re 8:11,12 → Re 8:12
  STONES  24:25; 1Sa 7:12 → 24:26,27; 1Sa 7:12
  STRANGERS                    forbidden De 25:5        → forbidden De 7:3
  STRANGERS  Nu 9:11 → Nu 9:14
  STUMBLING                    1Pe 1:8                  → 1Pe 2:8
  SUFFERING  Ex 9:13-16; Joh 15:13 → Ex 32:32; Joh 15:13
  SYMBOLS AND SIMILITUDES      Mr 1:38                  → Mr 15:38
  SYMBOLS AND SIMILITUDES      Re 18:13                 → Re 3:18
  SYRIA                        Jer 39:5                 → Jer 35:11
  TABERNACLE  Jud 18:31; 20:18,26,27 → Jud 18:31
  TABERNACLE  Causes tried at De 12:5,6,11-14 → Causes tried at De 17:8-12
  TABERNACLES, FEAST OF  1Ki 12:32,33; 1Ch 27:11 → 1Ki 12:32,33
  TEMPLE  Ezr 1:7-11 → Ezr 1:1-4
  TIME  End of Job 26:10; Re 10:6 → “No longer”: no more delay Re 10:6
  TOB                          2Sa 16:6,8               → 2Sa 10:6,8
  TRANSLATION                  Ge 5:2,4                 → Ge 5:24
  TRIBUTE (TAXES)              Mt 17:24-27; 22:15-22    → Mt 22:15-22
  TRUMPET                      atonement Isa 27:13      → atonement Le 25:9
  ULAM                         1Ch 7:16; 17             → 1Ch 7:16,17
  UNBELIEF                     Mr 1:45; 2:6-11          → Mr 2:6-11
  UNCIRCUMCISION  Eze 28:10; 44:7,9 → Eze 44:7,9
  VISION                       1:3,12-14; 23            → 1:3,12-14,23
  VISION                       Re 6:12; 14              → Re 6:12-14
  WAY                          Mt 7:1,4                 → Mt 7:14
  WEEPING  1Sa 1:17 → 1Sa 1:7,10
  WINE                         Jer 40:1,12              → Jer 40:10,12
  WOMEN                        15:20; 21; 38:8          → 15:20,21; 38:8
  WOMEN  Lu 23:27,28,49,55,56 → Lu 23:55,56
  WORD OF GOD  Ne 8:5,6; Ex 24:7; De 27:12-26 → Ne 8:5,6; De 27:12-26
  WORSHIP                      Ac 1:1,3,14              → Ac 1:13,14
  YEAR                         feasts Le 25:5           → feasts Le 23
  ZABDI                        Jos 7:1; 17:18           → Jos 7:1,17,18
  ZECHARIAH (ZECHARIAS)        Zec 2:4                  → Zec 1:1
  ZECHARIAH (ZECHARIAS)  Ne 12:16; Ezr 8:3,11,16 → Ne 12:16
  ZEPHATHAH                    2Ch 14:1                 → 2Ch 14:10
  ZICHRI  An Ephraimite 2Ch 28 → An Ephraimite 2Ch 28:7`;

/**
 * Statements of the module that the verses beside them deny: most have another's name. In the same form; a line that
 * stands under the wrong one begins with the mark of a main line.
 */
const UNTRUE = `
  AARON          his son, Nadab                    → his sons, Nadab
  AARON  Age of, at death → Age of
  ABDON  Son of Gibeon → Son of Jehiel
  ABEL-BETH-MAACHAH  by Tiglath                → by Tiglath-pileser
  ABIATHAR  High priest. Called AHIMELECH in 2Sa 8:17; 1Ch 24:3,6,31 → High priest
  ABIATHAR  And ABIMELECH 1Ch 18:16 →
  ABIATHAR  But called AHIMELECH and father of Abiathar 2Sa 8:17; 1Ch 18:16 → His son AHIMELECH, or ABIMELECH, is named in his place 2Sa 8:17; 1Ch 18:16; 24:3,6,31
  ABIHUD  Also called AHIHUD, son of Bela → Son of Bela
  ABILENE  A Roman province in Palestine → A tetrarchy in Syria
  ABISHAG  Wife of David → Cares for David in his old age
  ACCUSATION, FALSE  the prophet Ahimelech → the priest Ahimelech
  ACHAIA  Paul visits Ac 18; 19:21; Ro 16:5; 1Co 16:15; 2Co 1:1 → Paul visits Ac 18; 19:21 <lb/>→ Christians in Ro 16:5; 1Co 16:15; 2Co 1:1
  ACHMETHA  A Persian city → A city of the Medes
  ACHSAH  Called ACHSA → Named among the children of Caleb
  ADAIAH  A musician → An ancestor of Asaph the musician
  ADIN  A Jewish captive → Ancestor of exiles who returned
  ADONIKAM  a Jew who returned with Ezra → a Jew whose descendants returned with Zerubbabel
  AFFLICTIONS AND ADVERSITIES  Against his house → Eli, when judgments against his house
  AHAZ           king of Asia                      → king of Assyria
  AHIAM  Also called SACAR → His father also called SACAR
  AHIHUD         A son of Bela → A Benjamite
  AHIJAH         Son of Bela → A Benjamite
  AHIMELECH  the reign of David → the reign of Saul
  AHITUB  The Ahitub mentioned in 1Ch 6:8,11,12 → In the line of the high priests 1Ch 6:8,11,12
  AHITUB  Is probably identical with the last described above, or else he is confused with Azariah 2Ch 31:10 →
  AHITUB  Ruler of the house of God → Ancestor of a ruler of the house of God
  AHOAH  And IRA → And IRI
  AIJELETH SHAHAR  See TITLE → See the title of
  AIN  A landmark on the northern boundary → A landmark on the eastern boundary
  AJALON        Levites. A city of refuge → Levites
  AKKUB  A returned exile → A Levite and porter after the exile
  ALIENS  in times of David and Solomon → in the times of David, Solomon, and Asa
  ALLIANCES      Ahaz and Tiglath                  → Ahaz and Tiglath-pileser
  ALLON-BACHUTH  Rebekah was → Rebekah's nurse was
  ALMON         Levitical city of refuge → Levitical city
  AMALEKITES  south of Idumea and east of the Red Sea → south of Canaan
  AMASA          Sam 2Sa 20:8                      → Slain 2Sa 20:8
  AMASHAI  A chieftain of Judah → A priest
  AMBASSADORS    Ahaz to Tiglath                   → Ahaz to Tiglath-pileser
  AMBUSH  By Jehoshaphat 2Ch → Set by the Lord, for Jehoshaphat 2Ch
  AMMIHUD        Gesher                            → Geshur
  AMMON  See BEN-AMMI → See AMMONITES
  AMMONITES  Kings of Baalis → Kings of: Baalis
  AMMONITES  Kings of Hanun → Kings of: Hanun
  AMMONITES  Kings of Nahash → Kings of: Nahash
  AMMONITES  Idols of Milcom → Idols of: Milcom
  AMNESTY        To Amos                           → To Amasa
  AMON           families of the Nethinim → families of Solomon's servants
  AMOZ           Imiah                             → Isaiah
  ANAH  Son of Seir Ge 36:20,24,29 → Son of Seir Ge 36:20,29
  ANAIAH  A priest, probably, who stood by Ezra while reading the law Ne 8:4; 10:22 → One who stood by Ezra while he read the law Ne 8:4 <lb/>→ A chief of the people, who sealed the covenant Ne 10:22
  ANANIAH        Son of Manseiah                   → Father of Maaseiah
  ANATHOTH      City of refuge in Benjamin → A Levitical city in Benjamin
  ANATHOTH  Inhabitants of, Babylonian captivity → Inhabitants of, return from Babylonian captivity
  ANGEL (Holy Trinity)  1Sa 29:9; 2Sa 14:17,20; 19:27; Ac 27:23; Ga 4:14 → Ac 27:23
  ANGEL (a spirit)  To Elisha while he lay under the juniper tree → To Elisha and his servant, at Dothan
  ANGEL (a spirit)  on the way to Damascus         → on the way to Rome
  ANGEL (a spirit)  At the transfiguration of Jesus Mt 17:3; Lu 9:30,31 To Mary → To Mary
  ANGEL (a spirit)  To Peter and John, while → To the apostles, while
  ANGEL (a spirit)  To Cornelius, in a dream → To Cornelius, in a vision
  ANGEL (a spirit)  in the lions' den → in the lions' den, and in his visions
  ANGER         persecution of David 1Sa 20:34; 2Ch 25:10 → persecution of David 1Sa 20:34
  ANGER  Ex 11:8; Nu 20 → Ex 11:8 <item>Moses, toward the Israelites Nu 20
  ANGER  Es 1:12; 7:7 → Es 1:12 <item>Ahasuerus, toward Haman Es 7:7
  ANGER  Jonah, because the gourd withered → Jonah, because Nineveh was spared, and because the gourd withered
  APHEK  Saul killed at → Philistines gather at, against Saul
  APHEK  A city of the tribe of Issachar → A city where the Philistines encamp
  APHRAH  1Ch 4:14 → Jos 18:23
  APOLLOS        convert at Corinth                → convert at Ephesus
  APOLLOS        Refuses to return to Rome         → Refuses to return to Corinth
  APOSTLES  Slow to receive Jesus, as Messiah Mt → Worship Jesus as the Son of God Mt
  ARCHERY  by the Persians → by the Medes
  AREOPAGUS  Mar's → Mars'
  ARGOB  A courtier of Pekah → Named in the account of Pekah's conspiracy against Pekahiah
  ARIMATHEA  A town five miles north of Jerusalem → A city of the Jews
  ARISTOBULUS  A Christian at Rome → A man in whose household at Rome were Christians
  ARMIES  Move, in attack → <lb/>→<item>Move, in attack
  ARMIES  Unusual winter campaign → Season of campaigns
  ARMIES  A share the spoils → A share of the spoils
  ARMIES  By Jehoshaphat 2Ch → Ambushes set by the Lord, for Jehoshaphat 2Ch
  ARMIES  Among the Midianites → Panic among the Midianites
  ARMIES  Among the Philistines → Panic among the Philistines
  ARMIES  Among the Syrians → Panic among the Syrians
  ARODI  Descendants of Arod → Son of Gad, also called AROD
  ARPAD  , perhaps identical with Arvad →
  ARREST  Of apostles Ac 5:17,18; 6:12 → Of apostles Ac 5:17,18 <lb/>→ Of Stephen Ac 6:12
  ARTAXERXES  A Persian king probably identical with AHASUERUS → Artaxerxes I, king of Persia
  ARVAD  near Zidon → north of Zidon
  ASAPH  A Kohath Levite → A Kohathite Levite
  ASHER  A city of Shechem → A city near Shechem
  ASHER  Tribe of: Census of, by families Nu 1:40,41; 26:44-47; 1Ch 7:40; 12:36 → Tribe of <list> <item>Census of, by families Nu 1:40,41; 26:44-47; 1Ch 7:40; 12:36</item> </list>
  ASIEL  Grandfather → Great-grandfather
  ASSYRIA        Jews carried captive to 2Ki 24; 25; 2Ch 36:5-21 → Manasseh, king of Judah, carried away by 2Ch 33:11
  ASSYRIA        Tiglath 2Ki                       → Tiglath-pileser 2Ki
  ASUPPIM  A gate of the temple → A house at the temple, kept by porters
  ATER  A descendant of Hezekiah, who returned from Babylon → A descendant of Hezekiah, and ancestor of exiles who returned
  ATHALIAH       Son of Jehoram                    → Son of Jeroham
  ATONEMENT      consummation of the Levites       → consecration of the Levites
  AUGUSTUS  Lu 2:1; Ac 25 → Lu 2:1 <lb/>→ A title of Nero Ac 25
  AVEN  name for ON → name for On
  AVENGER OF BLOOD  set aside. by → set aside, by
  AVENGER OF BLOOD  FIGURATIVE →
  AZAREEL  An Aaronite → A Levite
  AZAREEL  A priest Ne 11:13; 12:36 → A priest Ne 11:13 <lb/>→ A Levite and musician Ne 12:36
  AZARIAH  Also called AMARIAH 2Ch 19:11 → Great-grandfather of AMARIAH 1Ch 6:9-11
  AZARIAH        called OBED                       → called ODED
  AZARIAH  Captain of Solomon's guards → Chief of Solomon's officers
  AZGAD  A returned exile → Ancestor of Johanan, who returned with Ezra
  BAAL  Under Jehoram → Image of, put away by Jehoram
  BAAL-HAMON  A place in Mount Ephraim → A place of unknown location
  BAAL-HAMON  Called HAMMON Jos 19:28 →
  BAALAH  Probably identical with MOUNT JEARIM Jos 15:10 →
  BABYLON  Samaria 2Ki 17:5-24 Judah → Judah
  BABYLON  A limited monarchy Es → Under the Persians, bound by its own laws Es
  BABYLON  Tyrannical Es 3:7-15; Da 3 → Tyrannical Da 3
  BABYLON  At the time of Ahasuerus → Under the Persian king Ahasuerus
  BABYLON  Conquest of Egypt by → Takes from the king of Egypt all that he had between the river of Egypt and the Euphrates
  BACKSLIDERS    Syrians Isa 17:10                 → Israel Isa 17:10
  BARIAH  Son of Shechaniah → Son of Shemaiah
  BARLEY  Priests estimated value of → Price of
  BARNABAS  Brings him to → Brings Paul to
  BASTARD  Ishmael Ge 16:3,15; Ga 4:22 →
  BEALIAH        An Ishmaelite                     → An Israelite
  BEARD          king of the Amorites              → king of the Ammonites
  BEARD  1Sa 21:13; Eze → 1Sa 21:13 <lb/>→ Ezekiel Eze
  BEARD  Samson Jud 16:17 →
  BED  Exempt from execution for debt → Taken for debt
  BEER  A town in the territory of the tribe of Judah → A town of unknown location
  BEEROTH  Israelites. Aaron died at → Israelites
  BENEDICTIONS  Melchizedek. upon → Melchizedek, upon
  BENEFICENCE  The Temanites → The inhabitants of Tema
  BENJAMIN      crime of the Gibeonites → crime of the men of Gibeah
  BENJAMIN  Grandson of Benjamin → Great-grandson of Benjamin
  BERECHIAH      1Ch 15:17,23 → 1Ch 15:17
  BERECHIAH      A warrior of Ephraim → A chief of Ephraim
  BERECHIAH      A brother of Zerubbabel → A son of Zerubbabel
  BERNICE  Daughter of Agrippa → Sister of King Agrippa
  BETH-EL-APHRAH (R. V.) APHRAH (A. V.)  A place in Philistia → A place of unknown location
  BETH-HACCEREM  A mountain in → A place in
  BETH-HORON  Taken from the tribe of Judah by the ten tribes → Raided by the soldiers of Israel whom Amaziah sent back
  BETH-MAACHAH  tribe of Manasseh → tribe of Naphtali
  BETH-SHEAN  BETH-SHAW → BETH-SHAN
  BETH-SHEMESH  Called BETH-SHMESH → Called IR-SHEMESH
  BETH-SHEMESH  A city near Jerusalem → A city of Issachar
  BETH-SHEMESH  of the tribe of Dan Jos 21:16 → of the tribe of Judah Jos 21:16
  BETH-SHEMESH  In later times transferred to the tribe of Judah → Belongs to Judah
  BETH-SHEMESH  An idolatrous temple → A city of Egypt, probably On
  BETHABARA  A city east of the Jordan Jud 7:24 → A place beyond the Jordan Joh 1:28
  BETHLEHEM      Jeroboam converts                 → Rehoboam converts
  BETRAYAL  Of others, foretold Mt 20:18; 24:10 → Of Jesus, foretold Mt 20:18 <lb/>→ Of others, foretold Mt 24:10
  BIGOTRY  In zeal Ro 10:2,3 → Of the Jews, in their zeal Ro 10:2,3
  BIGOTRY  In persecutions 1Th → Of the Jews, in persecutions 1Th
  BINNUI  A Jew of the captivity → Ancestor of exiles who returned
  BITUMEN  Margin R. V., slime → A. V., slime
  BLASPHEMY     Backslidden Ephesians → Those in Smyrna who say they are Jews, and are not
  BOWL  Of silver → <lb/>→ Made of silver
  BRICK  Made by Israelites Ex 5:7-19; 2Sa 12:31; Jer 43:9; Na 3:14 → Made by Israelites Ex 5:7-19 <lb/>→ Brickkilns 2Sa 12:31; Jer 43:9; Na 3:14
  BUTLER  Ge 40; 1Ki → Ge 40 <lb/>→ Of other kings 1Ki
  CALEB  Leader of the Israelites after Joshua's death → Promises his daughter to him who takes Kirjath-sepher
  CALNEH  a city of Assyria → a city in the land of Shinar
  CAMEL  Posts Es → For messengers Es
  CANAANITES  Isaac forbidden by Abraham → Jacob forbidden by Isaac
  CANDLESTICK  Ten branches of → Ten in number
  CAPTAIN  Angel of the Lord, called Jos 5:14; 2Ch 13:12 → Angel of the Lord, called Jos 5:14 <lb/>→ God, called 2Ch 13:12
  CAPTIVE  Twenty thousand → Ten thousand
  CENCHREA  A city of Corinth → A port of Corinth
  CHALCOL        Son of Nahor                      → Son of Mahol
  CHAMBERLAIN  Ac 12:20; Ro 16:23 → Ac 12:20 <lb/>→ An officer of a city Ro 16:23
  CHAMPIONSHIP  land David's → and David's
  CHARACTER  12:1; 1Sa 18:19 → 12:1 <item>SAUL 1Sa 18:19
  CHEMOSH  of the Amorites → of the Ammonites
  CHERITH  near Jericho → by the Jordan
  CHIDING       Isaac and Laban → Jacob and Laban
  CHILDREN  Miracles in behalf of → <lb/>→ Miracles in behalf of
  CHILDREN  Canaan Ge 9:25 → Ham Ge 9:22
  CHISLON        Father of Eldad                   → Father of Elidad
  CHLOE  A Christian of Corinth → A woman whose household told Paul of the contentions at Corinth
  CHURCH         righteousness Re 10:8             → righteousness Re 19:8
  CHURCH  THE GOD OF JACOB → HOUSE OF THE GOD OF JACOB
  CIRCUMCISION  Moses Ex 4:25 → The son of Moses Ex 4:25
  CIRCUMCISION  Characterized by Paul as a yoke → Characterized by Peter as a yoke
  CITIZENS       Jozachar and Jozabad              → Jozachar and Jehozabad
  CITIZENS  Amaziah 2Ki → Conspirators against Amaziah 2Ki
  CITIZENS  Amon 2Ki → Conspirators against Amon 2Ki
  COMMUNION     Isaac, in dreams → Jacob, in dreams
  CONCUBINAGE  Practiced by → <lb/>→ Practiced by
  CONFIDENCE  Paul Php 1:25; 2:23,24 →
  CONSCIENCE  when he took Isaac's wife for a concubine → when he saw that Rebekah was Isaac's wife
  CONSECRATION  Zichri, of himself → Amasiah, of himself
  CONSPIRACY    Pekahiah 2Ki 15:23-25 → Against Pekahiah 2Ki 15:23-25
  CONSPIRACY    Pekah 2Ki 15:30 → Against Pekah 2Ki 15:30
  CONSPIRACY    Amon 2Ki 21:23 → Against Amon 2Ki 21:23
  CONSPIRACY    Sennacherib 2Ki 19:37 → Against Sennacherib 2Ki 19:37
  CONSPIRACY    Amaziah 2Ch 25:27 → Against Amaziah 2Ch 25:27
  CONSPIRACY    Ahasuerus Es → Against Ahasuerus Es
  CONSPIRACY    Jeremiah Jer → Against Jeremiah Jer
  CONSPIRACY    Daniel Da → Against Daniel Da
  CONSPIRACY    Shadrach, Meshach → Against Shadrach, Meshach
  CONSPIRACY  Joseph's brother, → Joseph's brothers,
  CONSPIRACY  Miriam and Aaron, against → Miriam, Aaron, and the Israelites, against
  CONSPIRACY  Paul Ac → Against Paul Ac
  CONSPIRACY  Of Jeroboam 1Ki 14:2 → Of Jeroboam 1Ki 11:26
  CONSTANCY  INSTANCES OF Ru → INSTANCES OF <item>Ruth Ru
  CONVERTS      Sergius Paulus Ac 13:7,12; 26:12-23 → Sergius Paulus Ac 13:7,12
  CONVERTS  Gadarenes → The Gadarene out of whom the devils were departed
  CONVICTION  Joseph's brother, → Joseph's brothers,
  CONVICTION  At the preaching → <item>Ninevites, at the preaching
  CONVOCATION  Three held annually by → Held annually by
  CORD  Token in mourning → Token of submission and affliction
  CORINTH        Immortalities                     → Immoralities
  CORINTH  16:5-7 And 2Co → 16:5-7; 2Co
  CORINTH  By Erastus → Erastus
  COURAGE        officers be appointed             → officers he appointed
  COVETOUSNESS  for twenty pieces of silver → for thirty pieces of silver
  COVETOUSNESS  Festus, in hoping → Felix, in hoping
  COVETOUSNESS  a riot against Paul and Silas → a riot against Paul
  COVETOUSNESS  his, father's → his father's
  COVETOUSNESS  sparing, Agag → sparing Agag
  COVETOUSNESS  The sorcerers, in → The masters of the damsel with a spirit of divination, in
  COWARDICE  20,000 Of → 22,000 Of
  CURIOSITY  And to see Jesus → <item>Of Greeks, to see Jesus
  CURSE          Barak commands                    → Balak commands
  CURSE  Noah's son → Noah's grandson
  CURSING  Of parents → Of parents Ex 21:17; Mt 15:4
  CYMBAL  Day of atonement → Atonement for all Israel, under Hezekiah
  DAMASCUS  Besieged by Rezon → Rezon reigns in
  DAN  Jacob and Bilhah → Jacob, by Bilhah
  DANCING       Herodias dances → The daughter of Herodias dances
  DANIEL         Da 2:6                            → Da 2:46
  DARIUS  Mede, king of Persia → Mede, king over the Chaldeans
  DARIUS  Emancipates the Jews → Confirms the decree to rebuild the temple
  DAVID          Marries Abishag                   → Is cared for by Abishag
  DAVID          Psalms Eleven at this period of his life Ps 17 → at this period of his life Ps 11; 17
  DAVID          sword from Abimelech              → sword from Ahimelech
  DAVID          crowned 2Sa 2:4                   → crowned 2Sa 2:8,9
  DAVID  lame son of Saul → lame son of Jonathan
  DAVID  Kills the murderer of Saul → Has the man killed who says that he killed Saul
  DAVID  David rebukes the priests for not → David rebukes the elders of Judah for not
  DAY  Th sixth → The sixth
  DAY  A figure of spiritual → <lb/>→ A figure of spiritual
  DEAD (PEOPLE)  Prepared for burial → <lb/>→<item>Prepared for burial
  DEATH  DEATH OF ISAAC Ge 27:1-4,22-40 → DEATH OF ISAAC Ge 35:28,29
  DECISION       2Ki 18:6; 2Ch 15:17               → 2Ki 18:6
  DECISION       JOASH 2Ki 22:2                    → JOSIAH 2Ki 22:2
  DECISION  RUTH Ru 1:16; 1Sa → RUTH Ru 1:16 <item>SAUL 1Sa
  DECISION  NATHANIEL → NATHANAEL
  DECISION  Ac 2:42; 9:29 → Ac 2:42 <item>PAUL Ac 9:29
  DECISION  Col 2:5; 2Ti 4:7,8 → 2Ti 4:7,8
  DECISION  Re 3:4,8,10 → Re 3:4 <item>CHURCH OF PHILADELPHIA Re 3:8,10
  DEDICATION  See FEAST OF DEDICATION → <lb/>→ FEAST OF DEDICATION
  DEER  Coloring of → Calving of
  DEFILEMENT  Touching the carcass of any ceremonially unclean animal → Touching the carcass of a clean animal that died of itself
  DELAIAH  loyal line → royal line
  DEMONS  The deaf man → The dumb man
  DEMONS  The deaf and blind man → The blind and dumb man
  DEUEL  Captain of the tribe of Dan → Father of Eliasaph, captain of the tribe of Gad
  DILIGENCE  Exemplified → <lb/>→ Exemplified
  DILIGENCE  Titus 2Co 8:22 → Titus 2Co 8:17
  DIOTREPHES  A false teacher → A man who loved the preeminence and did not receive John
  DIPLOMACY     officers of Nebuchadnezzars court → officers of Darius's court
  DIPLOMACY  king of Moab → king of Ammon
  DIPLOMACY  Hushai Absalom's → Hushai to Absalom's
  DIPLOMACY  in prevent → in trying to prevent
  DISEASE  Threatened as → <lb/>→<item>Threatened as
  DISOBEDIENCE TO GOD  king of Assyria to escape   → king of Syria to escape
  DISOBEDIENCE TO GOD  to deliver his message to Jeroboam without delay → to eat no bread in Bethel
  DISOBEDIENCE TO GOD  in gathering excessive quantities of manna → in keeping manna until the morning
  DODAVAH  A prophet → Father of the prophet Eliezer
  DODO  One of David's → Father of Eleazar, one of David's
  DOOR  Made of gold 1Ki 7:50 → Hinges of gold 1Ki 7:50
  DOR  Jos 12:23; 1Ki 4:11 → Jos 12:23 <lb/>→ Under an officer of Solomon 1Ki 4:11
  DOVE, TURTLE  for the impecunious → for the poor
  DOVE, TURTLE  for those who touched any dead body → for Nazarites near whom a man died
  DRAGON  serpent or the → serpent of the
  DRAGON  A serpent of the desert Ps 91:13; Isa 34:13; Jer 9:11; 51:37; Mal 1:3 → A serpent Ps 91:13
  DRAGON  A wolf Mic 1:8 → A jackal Job 30:29; Isa 34:13; Jer 9:11; 51:37; Mic 1:8; Mal 1:3
  DREAM          Abimelech,, concerning            → Abimelech, concerning
  DREAM          Ac 28:23,24                       → Ac 27:23,24
  DREAM  Cornelius vision → Cornelius' vision
  EARTHQUAKES  the garrison at Gibeah → the garrison at Michmash
  EATING  served a double portion → served a larger portion
  EBONY  A fossil → A hard wood
  EDOM          from the Elanitic Gulf to the Red Sea → from the Dead Sea to the Red Sea
  EDOM  possibly on account of his being covered with red hair → from the red stew that he asked for
  EDREI  Joshua defeats → Moses defeats
  EGYPT  Exports of Ge 37:25,36; 1Ki → Exports of 1Ki
  EGYPTIANS  An enthusiastic Egyptian instigated → An Egyptian instigated
  EL-ELOHE-ISRAEL  altar at Salem → altar at Shalem
  ELAM  A Levite musician → One who took part in the dedication of the wall
  ELDER  Tit 1:5-9; Heb 11:2; Jas → Tit 1:5-9; Jas
  ELEASAH        And Ezr 10:22 → A priest, called Elasah Ezr 10:22
  ELIASAPH       tribe of Dan → tribe of Gad
  ELIHU          one of Job's three friends        → one who reproved Job and his three friends
  ELIJAH         after seven years of drought      → after three years and a half of drought
  ELIJAH         given to 1Ki 9:11                 → given to 1Ki 19:11
  ELIJAH         a drought 1Ki 17:3                → a drought 1Ki 17:1
  ELIJAH        time of Jehoram, king of Israel → time of Jehoram, king of Judah, foretold by letter
  ELIJAH        Antitype of John the Baptist → Type of John the Baptist
  ELIJAH  Flees to the wilderness of Damascus; directed → Sent to the wilderness of Damascus; directed
  ELNATHAN  Name of three Levites in the time of Ezra → Name of three men whom Ezra sent to Iddo
  ELPALET  Called ELIPHALET → Called ELIPHELET
  EMBROIDERY     On the garments of Sisera → On the spoil that Sisera's mother expected
  EN-GEDI        Built by the Amorites → Inhabited by the Amorites
  ENGRAVING      In the priest's girdle → On the stones of the priest's ephod
  ENON (AENON)   east of the Jordan River → near Salim
  ENVY  Paul and Barnabas → Paul, Barnabas, and Silas
  EPAPHRODITUS  A messenger of Paul → A messenger of the Philippians to Paul
  EPHOD          Jud 8:27; 17:5 → Jud 8:27 <item>Made by Micah Jud 17:5
  EPHOD  It was called COAT Ex 28:40; 29:8; 39:27; 40:14; Le 8:13; 10:5 →
  EPHRAIM  Envied by other tribes → Envied Judah
  EPHRAIM  idolatrous forms in Jerusalem → idolatrous forms in Judah
  EPICUREANS     Reject John the Baptist Mt 11:18; Lu 7:33 →
  ER             ancestor of, Jesus → ancestor of Jesus
  ESAR-HADDON (ESARHADDON)  Called Asnapper Ezr 4:2,10 → Settles foreigners in Samaria Ezr 4:2
  ESTHER         Niece of Mordecai                 → Cousin of Mordecai
  ETHAN          Two Levites → <lb/>3. Two Levites
  ETHIOPIA       Babylonian empire                 → Persian empire
  ETHIOPIA       Ebel-melech, at the court of Babylon → Ebed-melech, at the court of Zedekiah
  ETHIOPIA       Invaded Syria                     → Came out against Assyria
  ETHNAN         Grandson of Ashur → Son of Ashur
  EUPHRATES      Casts the scroll → Seraiah is to cast the scroll
  EVIL FOR GOOD  To Joab → David, to Joab
  EXPORTS        lead, brass, slaves Eze 27:12,13 → lead Eze 27:12 <lb/>→ From Javan, Tubal, and Meshech <item>Slaves, and vessels of brass Eze 27:13
  EZEKIEL        Feigns dumbness → Is made dumb
  EZRA           Ne 10:2 And Ezr 7:1 → Ne 10:2
  FAITH          battle with the Canaanites        → battle with the Hagarites
  FAITH  priest of Baal → prophets of Baal
  FALSEHOOD      Rebekah and Isaac, in → Rebekah and Jacob, in
  FALSEHOOD      Of Jeroboam's wife 1Ki → <item>Jeroboam, in sending his wife disguised 1Ki
  FASTING        went to Mizpeh for the ark of the covenant → were gathered at Mizpeh by Samuel
  FASTING        armies of the Canaanites and Syrians → armies of Moab, Ammon, and Seir
  FAVORITISM     Forbidden in parents → <lb/>→ <item>Forbidden in parents
  FEAR OF GOD   life and peace Hag 1:5 → life and peace Mal 2:5
  FEAR OF GOD   proclaiming a feast → proclaiming a fast
  FEAR OF GOD    Ge 28:16,17; 42:18 → Ge 28:16,17 <item>Joseph, before his brothers Ge 42:18
  FEAR OF GOD    Hanani, which → Hananiah, which
  FEAR OF GOD    testimony of Satan → testimony of God
  FEASTS         See TABERNACLES → See TABERNACLES, FEAST OF
  FIRE  Miraculously descends upon, and consumes, Abraham's sacrifice → Passes between the pieces of Abraham's sacrifice
  FIRE  David's sacrifice 1Ch → Descends upon David's sacrifice 1Ch
  FIRE  Elijah's sacrifice 1Ki → Consumes Elijah's sacrifice 1Ki
  FIRE  Solomon's sacrifice, at → Consumes Solomon's sacrifice, at
  FLAG  (R. V., bulrush.) Ex 2:3 → A water plant Ex 2:3
  FLATTERY  By Herod Agrippa II → Paul respectfully addresses Herod Agrippa II
  FLAX           Robes made of Es 1:16 → Cords made of Es 1:6
  FOOD           Prepared by females → <lb/>→ <item>Prepared by females
  FORGIVENESS    Moses forgives the Israelites → Moses forgives Miriam and Aaron
  FORTUNE, CHANGES OF  slave to prime minister → slave to prime minister Ge 41:14,41
  FORTUNE, CHANGES OF  shepherd boy to king → shepherd boy to king 2Sa 7:8
  FORTY         By spies in the land of promise → <item>Of the spies' search of the land of promise
  FORTY         By Jesus Mt 4:2 → Of fasting, by Jesus Mt 4:2
  FRANKINCENSE   In making an offering → Prohibited, in an offering
  FRANKINCENSE  An ingredient of the sacred oil → An ingredient of the sacred incense
  FRANKINCENSE  when they consist of turtledoves or pigeons → when they consist of fine flour
  FRIENDS  The Ephraimite's wife → The Levite's concubine
  GALBANUM  used in the sacred oil → used in the sacred incense
  GASHMU         a Samaritan → an Arabian
  GAZA  Jos 13:3; Jer 25:20 → Jos 13:3; Jud 6:4; Jer 25:20
  GAZA  Jud 6:4; 1Ch 7:28 → 1Ch 7:28
  GEBAL          south of Sidon → north of Sidon
  GEBAL          Given to Reuben → Land of, not yet possessed by Israel
  GEBER  Name of two men, officers of Solomon → Name of two men, the father of an officer of Solomon, and an officer of Solomon
  GEDOR          An ancestor of Saul → A kinsman of Saul
  GENTILES       Ge 12:3,5                         → Ge 12:3
  GENTLENESS     Of Paul → <lb/>→ Of Paul
  GERAR  Isaac Ge 26:1; 2Ch 14:13,14 → Isaac Ge 26:1 <lb/>→ Asa pursues the Ethiopians to 2Ch 14:13,14
  GESHUR  Jos 13:2-13 → Jos 13:11-13
  GESHUR  Inhabitants of one of the villages of, exterminated, and the spoils taken by David → Another people of this name, in the south, is attacked by David
  GEZER          King of, defeats Joshua → King of, defeated by Joshua
  GEZER  Struck by David 1Sa 27:8 → David pursues the Philistines to 2Sa 5:25; 1Ch 14:16
  GEZER  Allotted to the half-tribe of Ephraim → Allotted to the tribe of Ephraim
  GIBEAH         conveyed to, by the Philistines   → conveyed to, by the men of Kirjath-jearim
  GIBEON         dream concerning righteousness    → dream concerning wisdom
  GIBEON         Smitten by David → Philistines smitten from, by David
  GIBEON  Has the dream concerning wisdom → Solomon has the dream concerning wisdom
  GIBEON  Seven sons of Saul killed at, to avenge → Seven sons of Saul killed, to avenge
  GIDEON  Reproaches the Ephraimites for not joining in the campaign → Is reproached by the Ephraimites for not calling them to the campaign
  GIHON          A river in Egypt → A river of Eden
  GILALAI  A priest and musician → A Levite and musician
  GILEAD         Tiglath-pileser, king of Syria    → Tiglath-pileser, king of Assyria
  GILGAL        Eglon, king of Moab, resides and is slain at → Ehud turns back from, and slays Eglon, king of Moab
  GOAD           An instrument of torture → An instrument for driving oxen
  GOD           from Syria 2Sa 7 → from Syria 2Ki 7
  GOD            Rejected → <lb/>→ Rejected
  GOD            To Solomon 1Ch 22:18 → To Israel 1Ch 22:18
  GOD            Hezekiah 2Ki 19; Job 1:9-12 → Hezekiah 2Ki 19 <lb/>Job Job 1:9-12
  GOD            plot, the Book of Esther → plot Es 4; 5; 6; 7; 8; 9
  GOG  A Scythian prince → A prince of the land of Magog
  GOLD  Tarshish 1Ki 22:48 → Tarshish 2Ch 9:21
  GOLIATH  His sons 2Sa 21:15-22 → Sons of the giant in Gath, his brother among them 2Sa 21:15-22
  GOVERNMENT     Maintains of → Maintenance of
  GOVERNMENT     36-46; 12:1-16; 21:7-16; 2Ki 10 → 36-46 <item>By Rehoboam 1Ki 12:1-16 <item>By Ahab and Jezebel 1Ki 21:7-16 <item>By Jehu 2Ki 10
  GOVERNMENT  Unfaithful to the city La 1:19 → Perishes of hunger in the city La 1:19
  GREECE        philosophy in Athens Ac 19:9 → philosophy in Athens Ac 17:18
  GREECE  Persecute the early Christians Ac 6:9-14; 9:29; 18:17 →
  GUR            Jehu killed → Jehu's men smote
  HABAZINIAH  Head of the family of Rechabites → Grandfather of Jaazaniah, a Rechabite
  HADORAM        Son of Ton                        → Son of Tou
  HALF-HOMER  A measure of about seven or eight gallons → Half of a homer Ho 3:2
  HALLELUJAH     An, exclamatory → An exclamatory
  HAM            and is cursed by him              → who curses Ham's son, Canaan
  HAMMOTH-DOR   A city of refuge → A Levitical city
  HANAMEL        Cousin off → Cousin of
  HANAN          6. A chief → <lb/>6. A chief
  HANAN          7. An officer → <lb/>7. An officer
  HANAN  An officer in the temple → A man of God, whose sons had a chamber in the temple
  HANANI  A priest and musician → A Levite and musician
  HANANIAH       Jehoiakim Ne                      → Joiakim Ne
  HANANIAH  An apothecary and priest → An apothecary
  HARAN          Conquest of, king → Conquest of, by the king
  HARIPH  One of the exiles → Ancestor of exiles who returned
  HARVEST       before harvest time → before vintage
  HASHUM  A priest Ne 8:4 → One who stood by Ezra when he read the law Ne 8:4
  HATTIL  A returned exile → One of the servants of Solomon, whose descendants returned from exile
  HATTUSH  Ezr 8:2; Ne 3:10; 10:4; 12:2 → Ezr 8:2 <lb/>→ Son of Hashabniah, who repaired the wall of Jerusalem Ne 3:10
  HAZAEL         Anointed king by Elijah → Elijah told to anoint
  HAZAR-SUSAH    a city of Judah → a city of Simeon
  HEART          RENEWED De → <item>Renewed De
  HEART  King of Canaan Jos 11:20 → Kings of Canaan Jos 11:20
  HEBER          7:31,32; Lu 3:35 → 7:31,32 <lb/>→ An ancestor of Jesus Lu 3:35
  HELAH          A wife of Asher                   → A wife of Ashur
  HEMAN          &#8221;Maschil → &#8220;Maschil
  HERMON  De 4:48; Ps 133:3 → De 4:48
  HERMON  5:23; So 4:8 → 5:23; So 4:8 <lb/>→ Dew of Ps 133:3
  HEROD          King of Judah → King of Judaea
  HEZIR         A Levite 1Ch 24:15 → A priest 1Ch 24:15
  HILKIAH        Officer of Hezekiah               → Father of Eliakim, an officer of Hezekiah
  HODIAH         Wife of Ezra → A man of Judah, in the Hebrew
  HOLY SPIRIT  2Ch 24:20; Zec 1:1 → 2Ch 24:20
  HOMAM          HEMAN → HEMAM
  HOMICIDE  An Amalekite 2Sa 1:16 → An Amalekite, by his own word 2Sa 1:16
  HOMICIDE  The murderer of Saul → The man who said that he killed Saul
  HOR  34:7,8; De 32:50 → De 32:50 <lb/>→ Another mountain, on the northern border of the promised land Nu 34:7,8
  HOSHAIAH  A distinguished Jewish captive → Father of Jezaniah and Azariah, in the days of Jeremiah
  HOSPITALITY    Syrian spies → Syrian soldiers
  HOUSE          Prayer on → Roofs, prayer on
  HOUSE          Altars on → Roofs, altars on
  HOUSE          Booths on → Roofs, booths on
  HOUSE          Used as place to sleep → Roofs, used as place to sleep
  HOUSE          Used as dwelling place → Roofs, used as dwelling place
  HOUSE          Laws regarding sale → <lb/>→ <item>Laws regarding sale
  HUR  A ruler → Father of Rephaiah, a ruler in Jerusalem
  HYPOCRISY      Ith Nu 22                         → Balaam Nu 22
  HYPOCRISY      Delilah, the wife of Samson       → Delilah, toward Samson
  IDOLATRY  Images of angels Col 2:18 → Angels Col 2:18
  IMPRECATION  Samuel 1Sa 3:17 → Eli 1Sa 3:17
  INNOCENCY      Jeremiah Jer 2:35                 → Falsely claimed by Israel Jer 2:35
  INSOMNIA       Nebuchadnezzar Da 6:18            → Darius Da 6:18
  INSTRUCTION    Symbolically wearing sackcloth    → Symbolically putting off sackcloth
  INSTRUCTION  Eating bread mixed with dung → Eating bread baked with dung
  INSURRECTION   Bichri → Sheba
  INTEGRITY  in keeping the Nazarite vows → in keeping the commandment of their father
  INTERCESSION   chief baker for Joseph            → chief butler for Joseph
  INTERCESSION   The prophet of Israel             → The prophet of Judah
  INTERCESSION   Korah, for → The sons of Korah, for
  INTERCESSION   Onesiphorus 2Ti → Paul, for Onesiphorus 2Ti
  INTERCESSION   For the plague of darkness Ex 10:21-23 →
  INTERCESSION  After the complaining of the people Ex 33:15-17 → For God's presence with the people Ex 33:15-17
  INTERCESSION  Parents, for their epileptic son → A father, for his epileptic son
  IRA  A priest 2Sa → A chief ruler (Hebrew: priest) about David 2Sa
  IRON           First recorded use of → A metal <item>First recorded use of
  IRONY  The Roman soldiers to Jesus → The soldiers of Pilate and of Herod to Jesus
  ISAAC          Gerar, afterward called → Gerar, and to
  ISAIAH         Son of Amos                       → Son of Amoz
  ISAIAH         Symbolically wears sackcloth, and walks barefoot → Symbolically puts off his sackcloth, and walks naked and barefoot
  ISAIAH         upon the enemies of Israel → upon Israel by its enemies
  ISAIAH         against false prophets → against unjust rulers
  ISHI           A name of a god → A name of God
  ISHIAH         7:3; 24:21,25 → 7:3 <lb/>→ Two Levites 1Ch 24:21,25
  ISHMAEL        Father Of → Father of
  ISRAEL         the king of Baasha                → the king of Bashan
  ISRAEL         under bonds to the king of Syria  → under bonds to the king of Canaan
  ISRAEL         the Bethlehemite's concubine → the Levite's concubine
  ISRAEL         backslide again are → backslide again, and are
  ISRAEL         Etc 1Sa → Called Hebrews 1Sa
  ISRAEL, PROPHECIES CONCERNING  For the history of the above kings see under each name → History of the kings of Judah
  ISRAEL, PROPHECIES CONCERNING  to lead the remainder of the captivity, forty-nine → to rebuild Jerusalem, and finds the register of the forty-nine
  ISRAEL, PROPHECIES CONCERNING  forty-two go back to Canaan → forty-two who had come back with Zerubbabel
  ISRAEL, PROPHECIES CONCERNING  Cyrus decrees → <lb/>→ After the captivity <item>Cyrus decrees
  ISSACHAR       of the land by 2Ch → of the land by Assyria 2Ch
  ITURAEA        northwest → northeast
  JAALA  One of the servants of Solomon returned → One of the servants of Solomon, whose descendants returned
  JAAZER        Levitical city of refuge → Levitical city
  JACOB          40 Days mourning → Seventy days of mourning
  JACOB          he purchase a → he purchases a
  JAHATH         Name of four Levites 1Ch 4:2; 23:10 → A descendant of Judah 1Ch 4:2 <lb/>→ Name of four Levites 1Ch 6:20,43; 23:10
  JAHAZ  taken from the Moabites → taken from the Amorites
  JAMIN  A priest who expounded → A Levite who expounded
  JAVAN  1Ch 1:5,7 → 1Ch 1:5,7 <list> <item>His descendants trade with Tyre Eze 27:13</item> </list>
  JAVAN  Eze 27:13,19 → Eze 27:19
  JAZER         A city of refuge → A Levitical city
  JEBUSITES      And Jos 24:11 → Delivered to Israel Jos 24:11
  JEDAIAH  from Babylon with Nehemiah → from Babylon with Zerubbabel
  JEHIEL         Name of two priests who → Name of a priest and another Israelite who
  JEHOHANAN  A chorister in the temple → One who took part in the dedication of the wall
  JEHOHANAN  Probably identical with a captain → Probably identical with the father of Ishmael, a captain
  JEHOIADA  in Jeremiah's letter to the captive Jews → in the letter of Shemaiah the Nehelamite
  JEHOSHAPHAT    forces of the Amorites            → forces of the Ammonites
  JEHOSHUA  sometimes given to one of the JOSHUA's → sometimes given to Joshua, the son of Nun
  JEIEL          ancestor of Jehaziel              → ancestor of Jahaziel
  JEIEL          A priest who was → An Israelite who was
  JEIEL  five-thousand five-hundred → five-hundred oxen and five-thousand
  JEPHTHAH       concerning bis                    → concerning his
  JEREMIAH       A Rechabite Jer 35:3              → Sets the Rechabites as an example before the people Jer 35
  JEREMIAH       the Egyptian, intercedes          → the Ethiopian, intercedes
  JEREMIAH       asked By Johanan → asked, by Johanan
  JEREMIAH       By Zedekiah Jer → His intercession asked, by Zedekiah Jer
  JEREMIAH       Lamentations of Over Josiah → Lamentations of, over Josiah
  JEREMIAH       Over the prosperity → Lamentations of, over the prosperity
  JEREMIAH       Over the desolation → Lamentations of, over the desolation
  JEREMIAH       Over Jerusalem → Lamentations of, over Jerusalem
  JERICHO        with Ezra and Nehemiah → with Zerubbabel
  JEROHAM  A chief of the tribe of Benjamin → Father of chiefs of the tribe of Benjamin
  JERUSALEM      Water Gate of Ephraim gate        → Water Gate, and street of the gate of Ephraim
  JERUSALEM      La 1:5-8; 2Ch 26:9,10             → La 1:5-8
  JERUSALEM      Walls of, restored                → <lb/>→ Walls of, restored
  JERUSALEM      And Ps 122:3-5 → Feasts attended at Ps 122:3-5
  JESAIAH  A Benjamite, chosen by lot to live in Jerusalem after the exile → A Benjamite, ancestor of Sallu, who lived in Jerusalem after the exile
  JESHIMON       in the Sinaitic peninsula, east → east
  JESHUA         returned with Ezra → returned with Zerubbabel
  JESUS, THE CHRIST  at Aenon → in Judaea
  JESUS, THE CHRIST  from a mute boy → from a mute man
  JESUS, THE CHRIST  disciples against, the → disciples against the
  JESUS, THE CHRIST  and a deaf man cured → and a dumb man cured
  JESUS, THE CHRIST  in Judaea, → in Judaea
  JESUS, THE CHRIST  on the road to Damascus → on the road to Damascus, and later
  JESUS, THE CHRIST  Mt 22:1-14; Lu 14:16-24 → Mt 22:1-14
  JESUS, THE CHRIST  Pentecost Ac 2:41; 4:4 → Pentecost Ac 2:41
  JETHER  A chief of the line of Asher → Of the line of Asher, and father of chiefs
  JEWELS  Regarded by Jacob as obnoxious to holiness → Put away, as against holiness
  JEZREEL        King Ahab, his wife, and friends  → King Joram, Jezebel, and Ahab's friends
  JOAH  A Levite, who repaired the temple → The recorder of Josiah, sent to repair the temple
  JOASH         See JEHOAHAZ → See JEHOASH
  JOGLI         A prince of Dan → Father of Bukki, a prince of Dan
  JOHN  Affected probably by the doctrines of the stoics → Lives austerely
  JONAH          Jon 1:4                           → Jon 4
  JORAH  A returned exile → Ancestor of exiles who returned
  JOSEPH         Ge 41:11                          → Ge 41:45
  JOSHUA         The six kings make war            → Five kings make war
  JOTBAH        Called JOTBATH in De 10:7 →
  JOTBATHAH     The twentieth encampment of Israel Nu 33:33,34 → An encampment of Israel Nu 33:33,34 <lb/>→ Called JOTBATH in De 10:7
  JOY           the feast of tabernacles under Ezra → the feast of unleavened bread
  JOY           The disciple, after → Of the disciples, after
  JUDAH         Takes two wives → Takes a wife
  JUDAH         two exiled priests → two exiled Levites
  JUDAH  A prince or priest who assisted → Two who assisted
  JUDAH  Is accorded the birthright forfeited by Reuben → Is accorded the rule over his brethren
  JUDAH  At Bezek 1Sa 11:8; 2Sa 24:9 → At Bezek 1Sa 11:8 <item>Numbered by order of David 2Sa 24:9
  JUDEA  Called Beth-arabah → City of Beth-arabah in
  JUDEA  Assigned to Benjamin → Beth-arabah assigned to Benjamin
  JUDGE         Eli led Israel → <lb/>→ Eli led Israel
  JUDGE         Samuel as the leader → <lb/>→ Samuel as the leader
  JUDGE         The sons of Samuel → <lb/>→ The sons of Samuel
  JUDGMENTS  21:6; 25:4,5,9 → 21:6 <item>For joining themselves to Baal-peor Nu 25:4,5,9
  KINDNESS      The Jews to the people → Nehemiah to the people
  KING          Baasha 1Ki 16:9 → Elah 1Ki 16:9
  KINGDOM OF HEAVEN  Rich people cannot enter → Rich people hardly enter
  KIRJATH-JEARIM  The Philistines bring the ark of the covenant to 1Sa 6:21; with 6:1-21 → The ark of the covenant brought to, from Beth-shemesh 1Sa 6:21; 7:1
  KORAH  Son of Kohath, and head → Grandson of Kohath, and head
  KOZ           seventh division priests → seventh division of priests
  KOZ           excluded from because → excluded from the priesthood because
  KOZ  Repaired walls → Grandfather of Meremoth, who repaired the walls
  LAMB          Not to be seethed → A kid not to be seethed
  LAMB OF GOD   An name → A name
  LAVER         in the tabernacle, tent of the congregation, and the altar → between the tent of the congregation and the altar
  LEOPARD  A carnivorous animal So 4:8 → A carnivorous animal So 4:8 <lb/>→ Spots of Jer 13:23
  LEPROSY  Azariah 2Ki 15:5 →
  LEPROSY  Uzziah 2Ch 26:20,21 → Uzziah 2Ki 15:5; 2Ch 26:20,21
  LETTERS       Rabshakeh to Hezekiah → King of Assyria to Hezekiah
  LETTERS       Letters of intercession by Paul and Philemon → Letter of intercession by Paul to Philemon
  LEVITES  Nu 16; with 4:19,20 → Nu 16
  LEVITES  Enrollment of, at Mount Sinai → Enrollment of
  LIBERALITY  Elisha toward Elijah → Elisha to the people
  LIBYA         Region north of Egypt → Region west of Egypt
  LIFE          Long life promised → <lb/>→ Of man <item>Long life promised
  LIFE          Life of Christ, a ransom → <lb/>→ Life of Christ, a ransom
  LION  Saints Heb 11:33 →
  LUCIFER  Nebuchadnezzar called → The king of Babylon called
  LUDIM  Descendants of Ludim → Descendants of Mizraim
  LUKEWARMNESS   to assist Sisera                  → to fight against Sisera
  MAACHAH  east of Bashan → on the border of Bashan
  MAAI  A priest Ne → A Levite and musician Ne
  MAASEIAH       Ahaz. killed                      → Ahaz, killed
  MAHALAH  Grandson of Manasseh → A descendant of Manasseh
  MALICE        Shimei 1Ki 2:8,9 → David toward Shimei 1Ki 2:8,9
  MALICE  Ishmael toward Sarah Ge 21:9 → Ishmael toward Isaac Ge 21:9; Ga 4:29
  MANASSEH       Blessing or Moses                 → Blessing of Moses
  MANASSEH       Reallotment of the territory to, by Hazael 2Ki 10:33 → Carried away to Assyria 1Ch 5:26
  MANASSEH      Return from captivity 1Ch 9:3 →
  MANASSEH      Adopted by Jacob Ge 48:5 → <lb/>→ Tribe of <item>Adopted by Jacob Ge 48:5
  MAON  Uzziah engages in war against the people of (called Mehunims) 2Ch 26:7 →
  MARAH         The first station → A station
  MARK  A nephew of Barnabas → A cousin of Barnabas
  MARRIAGE      made with the spirit → made by spreading the skirt over the bride
  MARRIAGE      Parents' consent requires → Parents' consent required
  MARY  Mother of Mark and sister of Barnabas → Mother of Mark, the cousin of Barnabas
  MASSACRE      Royal seed of Athaliah → Royal seed, by Athaliah
  MATTHIAS      Surnamed JUSTUS →
  MATTITHIAH  A prince who stood → One who stood
  MEASURE       a bushel and a half → a bushel and a ninth
  MEASURE       An omer, about one bushel → An omer, one-tenth of an ephah
  MEDEBA        an army and the Ammonites → an army of Syrians and Ammonites
  MEDES         in the Bablonian province of → in the province of
  MEGIDDO        one or Solomon's                  → one of Solomon's
  MENSTRUATION  Of animals Jer 2:24 →
  MEPHIBOSHETH  His ingratitude to David → Accused by Ziba of ingratitude to David
  MERARI        Head the → Head of the
  MERODACH-BALADAN  King of Persia → King of Babylon
  MEROZ  A place north of Mount Tabor → A place of unknown location
  MESHEZABEEL  Ne 10:21; 11:24 → Ne 10:21 <lb/>3. Father of Pethahiah Ne 11:24
  MESHULLAM     Two priests who signed the covenant → A priest and a chief who signed the covenant
  MESHULLAM      Two priests who returned with Zerubbabel from Babylon Ne 12:13,16,33 → Two priests in the days of Joiakim Ne 12:13,16 <lb/>→ One who took part in the dedication of the wall Ne 12:33
  MESHULLAM  A prince who stood → One who stood
  MESOPOTAMIA    judgments of Gog                  → judgments of God
  METEOROLOGY AND CELESTIAL PHENOMENA  Rain confuses → Thunder confuses
  MICAH         Denounces the oppressions → Denounces the oppressions of the rich Mic 6:9-16
  MICHAEL  His message to Daniel → Prince of Daniel's people
  MICHAIAH       Who expounds to the prophecies of Jeremiah read by to the people → Tells the princes the prophecies of Jeremiah that Baruch has read to the people
  MICHAIAH  A priest of the family of Asaph Ne 12:35,41 → A descendant of Asaph Ne 12:35 <lb/>→ A priest at the dedication of the wall Ne 12:41
  MICHAL        for killing Goliath → for killing two hundred Philistines
  MICHMASH      Prophesy concerning → Prophecy concerning
  MIDIANITES    under Phineas → under Phinehas Nu 31:6,7
  MIDIANITES     Five of their kings killed → Five of their kings killed Nu 31:8
  MIDIANITES     The women taken captive → The women taken captive Nu 31:9
  MIDIANITES     Cities burned; → Cities burned Nu 31:10
  MIDIANITES     And rich spoil taken → Rich spoil taken
  MILALAI  A priest who took part → A Levite who took part
  MILLSTONE     being of hurled → being hurled
  MINERALS  See CHRYSOLYTE → See CHRYSOLITE
  MINIAMIN       A priest who came from Babylon with Zerubbabel → A family of priests in the days of Joiakim, and a priest at the dedication of the wall
  MINISTER, Christian  Paul Ac 20:26,27; Col 1:7 → Paul Ac 20:26,27 <item>Epaphras Col 1:7
  MINISTER, Christian  Hezekiah 2Ch 30:3,5 → Priests under Hezekiah 2Ch 30:3,5
  MINISTER, Christian  SHEPHERDS Jer → <lb/>→ SHEPHERDS Jer
  MINISTER, Christian  SOLDIERS OF → <lb/>→ SOLDIERS OF
  MINISTER, Christian  STARS Re → <lb/>→ STARS Re
  MINISTER, Christian  STEWARDS OF → <lb/>→ STEWARDS OF
  MINISTER, Christian  Preach without authority → Preach without human authority
  MINISTER, Christian  Balaam Nu 22:18,37,38; 23:8,12; 24:12-14; with 2Pe 2:15,16 → Samuel 1Sa 12:3-5
  MIRACLES       The plagues in Egypt Nu 16:46-50  → The plagues in Egypt Ex 7; 8; 9; 10; 11; 12
  MIRACLES  Peter and other apostles were → Peter and other apostles, and Paul and Silas, were
  MISCEGENATION  Jacob Ge 28:1 → Isaac Ge 28:1
  MISCEGENATION  The intermarrying of races or religions → Marriage with other peoples
  MISREPHOTH-MAIM  A city of east Zidon → A place near Zidon
  MISSIONS      The first one to do → The first to do
  MOABITES      passage of Jephthah's army → passage of the Israelites
  MOCKING  Ishmael mocks Sarah Ge 21:9 → Ishmael mocks Isaac Ge 21:9; Ga 4:29
  MONTH         from the wilderness of Zin → from the wilderness of Sinai
  MONTH         Months in prophecy → <lb/>→ Months in prophecy
  MONTH         An celebrated in → Passover celebrated by Hezekiah in
  MULE           Ridden by phetic                  → In the prophetic
  MUSIC         CYMBAL See CYMBAL → See CYMBAL
  MUSIC         HARP See HARP → See HARP
  MUSIC         PIPE See PIPE → See PIPE
  MUSIC         PSALTERY See PSALTERY → See PSALTERY
  MUSIC         TABRET → Tabret
  MUSIC         TRUMPET See TRUMPET VIOL → See TRUMPET <item>VIOL
  NAHATH        secured offerings → sacred offerings
  NAHATH        Spelled MATHAH in the N. I. V →
  NAHBI          one or the twelve                 → one of the twelve
  NAPHTALI      Against 1Ki → Military operations against 1Ki
  NARCISSUS  A believer at Rome → A man in whose household at Rome were Christians
  NAVY  Da 11:30,40 → Da 11:30 <lb/>→ Of the king of the north Da 11:40
  NAZARITE  Rechabites Jer 35 →
  NEBUZARADAN (NEBUZAR-ADAN)  Assyrian army        → Babylonian army
  NEHEMIAH      whom he led from Babylon → who came with Zerubbabel from Babylon
  NEKODA  Name of two Jewish exiles → Name of two men whose descendants returned from exile
  NEPHTOAH  A stream between → A spring between
  NETHANEEL     doorkeeper for the ark → trumpeter before the ark
  NICOPOLIS     Paul lives in → Paul determines to winter in
  NICOPOLIS  A city of Thrace → A city of Epirus
  NIGHT  Ne 12:9; →
  NIMSHI  Father of Jehu → Grandfather of Jehu
  OATH          Requires Joseph → Jacob requires Joseph
  OBEDIENCE      Jotham 2Ch 36:22,23               → Jotham 2Ch 27:2
  OBEDIENCE  Hanani Ne 7:2 → Hananiah Ne 7:2
  OFFERINGS     To be eaten by priests Le 7:11-18 → To be eaten within two days Le 7:16-18
  OLIVE         commanded to cultivate in the land of promise → to have, but without the oil, if disobedient
  OLIVE  The cherubs made of → The cherubs and the doors of the oracle made of
  ONYCHA  A component of the sacred ointment → A component of the sacred incense
  ONYX          Seen in the foundations → As sardonyx, seen in the foundations
  ONYX  Used in the breastplate → Used in the ephod and the breastplate
  OPHEL         A gate in the wall of Jerusalem → A fortified hill of Jerusalem
  OPHRAH        L. A city → 1. A city
  OPINION, PUBLIC  Of Peter Ac 12:3 → By Herod Agrippa I, in the case of Peter Ac 12:3
  ORACLE  The holy place → The most holy place
  PALM TREE  Wood of, used in the temple → Figures of, carved in the temple
  PARTHIANS  northwest of Persia → northeast of Persia
  PATHROS  Isa 11:11; Jer 44:1,15; Eze 29:14 → Isa 11:11; Jer 44:1,15
  PATHRUSIM     Mizraim and an ancestor of the Philistines → Mizraim
  PAUL           with the apostle John             → with John Mark
  PAUL           heals the sick people Ac 19:12    → heals the sick people Ac 19:1-12
  PAUL           charged with wicked lewdness      → charged with persuading men to worship God contrary to the law
  PAUL           Crete, Salamis                    → Crete, Salmone
  PAUL          help us; &#8220;immediately → help us,&#8221; immediately
  PAUL  along with his household Ac 16:19-34 → along with his household Ac 16:19-34; 2Co 6:5; 11:25; 1Th 2:2
  PAUL  Ac 16:35-39; 2Co 6:5; 11:25; 1Th 2:2 → Ac 16:35-39
  PEDAIAH        Grandfather of King Josiah → Grandfather of King Jehoiakim
  PELETHITES    Absalom's escort → David's escort in his flight from Absalom
  PELONITE      Ahijah the prophet → Ahijah, one of David's heroes
  PERFECTION  Jacob Nu 23:21 → Israel Nu 23:21
  PERJURY       David Ps 35:11 → Against David Ps 35:11
  PERJURY       Jesus Mt 26:59 → Against Jesus Mt 26:59
  PERJURY       Stephen Ac 6 → Against Stephen Ac 6
  PERSECUTION    Of Zachariah                      → Of Zechariah
  PERSIA  Government of, restricted by constitutional limitations → Laws of, binding upon the king himself
  PERSIA  Municipal governments in, provided with dual governors → Districts of Judah under, some in halves with a ruler each
  PERSIA  queen sat on the throne with the king → queen sat beside the king
  PERSIA  Captivity foretold Ho 13:16 →
  PERSIA  Artaxerxes I Ezr 4:7-24 → Artaxerxes I Ezr 4:7-24; 7; Ne 2; 5:14
  PERSIA  Artaxerxes II Ezr 7; Ne 2; 5:14 →
  PETER  Foretells the death of Ananias and Sapphira → Reproves Ananias and Sapphira, who fall dead
  PETER  An evangelist Mr 1:36,37 → Follows Jesus, who had gone out to pray Mr 1:35-37
  PHARISEES  Association with publicans and sinners → Object to Jesus' eating with publicans and sinners
  PHASEAH       Also called PHASEAH → Also called PASEAH
  PHENICE       Also called PHENICIA and PHOENICIA →
  PHILETUS      teacher at Rome → teacher
  PHILISTINES  Called CASLUHIM → Descended from CASLUHIM
  PHILISTINES  Prophecies against Isa 9:11,12; 14:29-31 → Prophecies against Isa 14:29-31
  PHINEHAS       the Israelitish woman who had committed abomination → the Israelite and the Midianitish woman
  PHUT          Also called PUT → Also called Put
  PILTAI  A priest who returned to Jerusalem from captivity in Babylon → A priest in the days of the high priest Joiakim
  POLYGAMY      Practiced by Job → Practiced Job
  POMEGRANATE  embroidered on the ephod → made on the hem of the robe of the ephod
  PONTUS  Aquila lived in → Aquila born in
  POOL          Of Heshbon → <lb/>→ Of Heshbon
  POOR  The Temanites → The people of Tema
  PORTERS  They served in twenty-four courses → Twenty-four of them stood guard each day
  PORTERS  1Ch 24:31; 26:13-19 → 1Ch 26:13-19
  POTTERY  for poor people → for strangers
  PRAYER         victory over the Canaanites       → victory over the Moabites and Ammonites
  PRAYER         deliverance from the king of Babylon → deliverance from captivity in Babylon
  PRAYER        Lu 7:3-10; Joh 4:50,51 → Lu 7:3-10 <item>The nobleman, for his son Joh 4:50,51
  PRAYER  From Babylonian bondage Ne 9:27 → From their enemies Ne 9:27
  PRAYER  Jehoshaphat, for victory over the Moabites and Ammonites 2Ch 18:31; 20:6-27 → Jehoshaphat, in battle with the Syrians 2Ch 18:31 <item>Jehoshaphat, for victory over the Moabites and Ammonites 2Ch 20:6-27
  PRAYER  David, asking whether Keilah would be delivered into his hands → David, asking whether the men of Keilah would deliver him up to Saul
  PRAYER  From the king of Mesopotamia Jud 3:9,15 → From the king of Mesopotamia Jud 3:9 <item>From the king of Moab Jud 3:15
  PREDESTINATION  The Hivites → The Canaanites
  PRESUMPTION   Reproving Jesus → Jesus' brethren, in reproving him
  PRIEST        Called &#8220;angel → <lb/>→ Called &#8220;angel
  PRIEST        THE TIME OF MOSES → FROM MOSES ON
  PRIEST  Ne 13:4-9,13,28,29 → Ne 13:4-9,28,29
  PRISONERS     By the prison guard to Jeremiah → By Ebed-melech to Jeremiah
  PROMISES      See, PENITENT → See PENITENT
  PROMOTION     from a slave to the throne → from a servant to the throne
  PROPHECY       by Elijah 1Ki 17:14               → by Elijah 1Ki 17:1
  PROPHECY      Inspired Isa → <lb/>→ Inspired Isa
  PROPHECY      Of apostasy 1Jo → <lb/>→ Foretold <item>Of apostasy 1Jo
  PROPHECY  The deliverance of Jeremiah predicted and fulfilled → The deliverance of Ebed-melech predicted
  PROPHETS       BENEFITS OF → GIFTS TO
  PRUDENCE      the Jabesh-gileadites → those who had opposed him
  PURITY  OF HEART Ps 12:6; 19:8; 24:3-5; 51:7; 65:3; 119:140; Pr → OF HEART Ps 24:3-5; 51:7; 65:3; Pr
  QUEEN  Sits on the throne with the king → Sits beside the king
  RAB-MAG        An Assyrian prince                → A Babylonian prince
  RABSARIS       An Assyrian prince                → A Babylonian prince
  RACHEL  (teraphim, legal deed) → (teraphim)
  RAIN  David delivered by 2Sa 5:17-21; Isa 28:21 →
  RAISINS        at Ziklag → at Hebron
  RAMAH  Jos 18:25; Jud 19:13 → Jos 18:25; Jud 4:5; 19:13
  RAMAH  Jude 1:4,5; 1Sa 1:1 → 1Sa 1:1
  RAMOTH-GILEAD  Elisha anoints Jehu to be king there → Jehu anointed king there, by order of Elisha
  RASHNESS  vow to destroy the Benjamites → vow to give no daughter to the Benjamites
  REGICIDE       Of Ehud → Of Eglon
  REGICIDE  Of King Saul 2Sa → Of King Saul, by the Amalekite's own word 2Sa
  REPROOF        Elisha, of Jeroboam               → Elisha, of Jehoash
  REPROOF        1Ki 13:1-10; 2Ch 13:8-11 → 1Ki 13:1-10 <item>Abijah, of Jeroboam 2Ch 13:8-11
  REPROOF  Of the king' s feast → Of the great supper
  RESPECT        To an army → To a host
  RESPONSIBILITY  Assumed by the Jewish leaders → Assumed by the people
  RETALIATION    Jews on the Chaldeans             → The Jews on their enemies in Persia
  RETALIATION  The kings of Midian → Gideon on the kings of Midian
  RETALIATION  Penuel Jud → Gideon on Penuel Jud
  REZIN  A returned Babylonian captive → One of the Nethinim, whose descendants returned from Babylon
  ROME           The righteousness the law         → The righteousness of the law
  ROME           Exhorted humility                 → Exhorted to humility
  SABBATH DAY' S JOURNEY  About two-thousand paces → About two thousand cubits
  SALT  into the pool of Jericho → into the spring at Jericho
  SAMARIA        The king of Syria is led into, by Elisha, who miraculously blinds him and his army → An army of the king of Syria is led into, by Elisha, who miraculously blinds it
  SAMARIA  Paul and Barnabas preach in Ac 15:3 Visited by → Visited by
  SAMARIA  Jesus heals lepers in → Paul and Barnabas pass through Ac 15:3 <item>Jesus heals lepers in
  SAMARIA  Halah and Habor, cities of the Medes → Halah, Habor, and the cities of the Medes
  SAMSON        Cohabits with Delilah, a prostitute → Goes in to a harlot at Gaza; loves Delilah
  SAMUEL         Israel 1Sa 9:10                   → Israel 1Sa 10:1
  SAMUEL         his kingdom will be established   → his kingdom will not continue
  SANCTIFICATION  The alter                         → The altar
  SANITATION  VENEREAL DISEASES → ISSUES OF THE BODY
  SAPPHIRE       color of the expanse → color of the throne above the expanse
  SATAN          Ruler of the darkness → <lb/>→ Also called <item>Ruler of the darkness
  SATAN          With the context of → Conquest of, by Christ
  SATAN  Evil spirit 1Sa 16:14 →
  SATAN  Gates of hell (Hades) Mt 16:18 →
  SATAN  Lying spirit 1Ki 22:22 →
  SAUL           his family. pursues David to wilderness of Ziph; the Ziphites betray David to 1Sa 23 → his family; pursues David to the wilderness of Ziph; the Ziphites betray David to 1Sa 22; 23
  SAUL  En-dor, who foretells his own death → En-dor; Samuel foretells his death
  SAUL  prophesies 1Sa 19 → prophesies 1Sa 19; 20
  SCEVA          A charlatan Jewish &#8220;exorcist&#8221; → A Jew, whose seven sons were exorcists
  SCORPION       venomous insect → venomous creature
  SCOURGING  sin of fornication Le 19:20; De 22:18 → sin of fornication Le 19:20
  SCOURGING  Prescribed for other offenses De 25:2 → Prescribed for other offenses De 22:18; 25:2
  SCRIBE (S)  15:1; 16:21; 20:18; 21:15 → 15:1-9; 23:13-33
  SEGUB          Grandson → Great-grandson
  SEIR  southwest of the Dead Sea → south of the Dead Sea
  SELF-WILL      Heinousness of → <lb/>→ Heinousness of
  SERPENT        in Solomon' s riddle → in Agur' s riddle
  SERPENT  Constriction of Re → Tails like, in John's vision Re
  SERVANT  Greek: diakonos → Greek: misthotos
  SERVANT  The Jews in Babylon → The Jews in Babylon and Persia
  SERVANT  Of Ziba 2Sa 16 → Ziba 2Sa 16
  SEVEN          Elisha' s servant looked          → Elijah's servant looked
  SEVEN  Seven magi (wise men) → Seven men that can render a reason
  SEVEN  polyandrous marriage → polygamous marriage
  SEVEN  Le 23:18; Nu 23:1; 29:32 → Nu 23:1; 29:32
  SHEBA         Queen of, visits Solomon → A land whose queen visits Solomon
  SHECHANIAH    A Levite who returned → A priest who returned
  SHECHEM        Joshua buried at Jos 24:30-32     → Joseph's bones buried at Jos 24:32
  SHECHEM        Jacob buried in Ac 7:16; with Ge 50:13 → The sons of Jacob buried in Ac 7:16
  SHEEP  2Ki 3:4; 1Ch 5:21; 2Ch 17:11 → 2Ki 3:4; 2Ch 17:11
  SHEMAIAH  A priest Ne 12:35 → A descendant of Asaph Ne 12:35
  SHEMAIAH  In charge of the business of the temple during the time of Nehemiah Ne 11:15,16 → Lived in Jerusalem in the time of Nehemiah Ne 11:15
  SHIELD         Stored in the tabernacle → Stored in the temple
  SHIMRI  Head of a family in the tribe of Simeon → A Simeonite, ancestor of Ziza, a prince
  SHIMRON        Nu 26:24 → Nu 26:24; 1Ch 7:1
  SHIMRON        Called SHIMROM 1Ch 7:1 →
  SHUA  and the father-in-law of Judah → and the father-in-law of Judah (A. V., Shuah)
  SHUA  R. V., A. V. SHUAH) 1Ch 2:3 → So called 1Ch 2:3
  SIMEON         renewal of the Passover → renewal of the covenant
  SIN            Ex 16:4-36 Counted in Nu 26:64 → Ex 16:4-36
  SINAI  Also called SINA-HORA → Also called SINA and HOREB
  SINCERITY      Servants of should → Servants should
  SNAIL          crustacean → mollusk
  SOCOH  One of Solomon' s commissaries in 1Ki 4:10 →
  SOCOH  Jos 15:48 → Jos 15:48 <lb/>3. A city near the land of Hepher 1Ki 4:10
  SPEAR          Stored in the tabernacle → Stored in the temple
  STARS  Comets Jude → Wandering Jude
  STICKS         Used as cymbals → Used as symbols
  SUFFERING  Goliath for the Philistines 1Sa 17 → Christ, for the unjust Isa 53:4-6; 1Pe 3:18
  SUSANCHITES  The inhabitants of Samaria → A people settled in Samaria
  SYMBOLS AND SIMILITUDES  Eating bread with alertness → Eating bread with anxiety
  SYNAGOGUE     erected by Jairus → erected by a centurion
  TABERNACLE     Carried in front of → The ark of, carried in front of
  TATNAI  A Persian governor in Samaria → A Persian governor west of the Euphrates
  TEMPLE         observes the rights of            → observes the rites of
  TEMPLE         40:48                             → 40; 41; 42; 43; 44; 45; 46; 47; 48
  TEMPLE         FATHER' S HOUSE Joh 2:16 HOUSE → HOUSE
  TEMPLE         La 1:10; Mt 23:17; Joh 2:14-16 → La 1:10
  TEMPLE         1Ki 5:17,18; Lu 21:5 → 1Ki 5:17,18
  TEMPLE         Beautiful gate Ac 3:2 Eastern → Eastern
  TEMPLE         Jews swore by Mt 23:16-22 Destroyed → Destroyed
  TEMPLE         Eze 7:22,25; Mt 24:2; Mr 13:2 → Eze 7:22,25
  TEMPLE         Magnificence of Mt 24:1 → Magnificence of Mt 24:1 <item>Jews swore by Mt 23:16-22
  TEMPLE  Offerings brought to Ne 10:37-39 → Offerings brought to 2Ch 31:11,12
  TERAPHIM  Rachael (equivalent to a deed to all of Laban' s property, according to the Nuzi tablets) → Rachael
  TERAPHIM  Ge 35:2-4; with 31:35-39 → Ge 35:2-4
  THANKFULNESS   The Roman centurion for his boy   → The nobleman for his son
  THANKFULNESS   Paul Ac 27:35 To Phoebe Ro 16:1-4 To Onesiphorus → Paul, to Phoebe Ro 16:1-4 <item>Paul, to Onesiphorus
  TIME           Before the flood Jos 24:2 → The flood Ge 7:11
  TREASURE-HOUSES  Solomon' s temple used for → The temple used for
  TROUBLE  BORROWING → WORRYING
  TRUMPET  By Joab 2Sa 2:28 → By Joab, to recall them 2Sa 2:28
  TRUSTEE  The parable of the pounds → The parables of the talents and of the pounds
  TYCHICUS  With Paul in Nicopolis → Paul intends to send him, or Artemas, to Titus
  ULAI           of Chaldea → of Elam
  UNLEAVENED BREAD  (With yeast, which → (Without yeast, which
  UNSELFISHNESS  Philemon Phm 1:13,14 → Paul, toward Philemon Phm 1:13,14
  URIJAH  A priest in Ahaz → A priest in the time of Ahaz
  VIRGIN         A priest could → The high priest could
  VIRGIN         Mourn in the temple → Mourn for Jerusalem
  VISION         Eze 40:48                         → Eze 40; 41; 42; 43; 44; 45; 46; 47; 48
  VISION         In a trance Ac 22:17-21           → In a trance Nu 24:4,16
  VISION         the seven angels Re 8:11          → the seven angels Re 8:1,2
  VISION  Of Job → Of Eliphaz
  VOWS  A minor, of himself → What parents are in need of
  VOWS  to be eaten the same day they were offered → to be eaten the same day or the next
  VOWS  The Israelites, to destroy the Benjamites Jud 21:5,6; with 20:21 → The Israelites, not to give their daughters to the Benjamites Jud 21:1,6,7
  VOWS  of the person making the offering → of the person vowed
  WAR            Eph 1:12                          → Eph 6:12
  WATCHMAN       Of Jerusalem 2Sa 13:34; 18:24,25 → Of Mahanaim 2Sa 18:24,25 <lb/>→ Of Jerusalem 2Sa 13:34
  WEEPING  Of Mary, when she washed the feet of Jesus Lu 7:38; Joh 11:2,33 → Of the woman who washed the feet of Jesus Lu 7:38 <item>Of Mary, for Lazarus Joh 11:33
  WHIRLWIND  In the valley of the Euphrates Isa → In the south Isa
  WICKED (PEOPLE)  Briers add thorns → Briers and thorns
  WIDOW         Priests forbidden to marry → The high priest forbidden to marry
  WIND           Ho 13:15; Lu 12:55 → Ho 13:15
  WIND           Soothing Job 37:17 → Soothing Job 37:17 <item>Hot in Canaan Lu 12:55
  WINE  Of the courtiers of Ahasuerus → Allowed to the guests of Ahasuerus
  WINTER  Paul remains for one → Paul determines to spend one
  WOMEN          1:4,14-22 And Ru 2; 3; 4 → 1:4,14-22; 2; 3; 4
  WOMEN          Dinah, in her fornication → Dinah, in going out to see the daughters of the land
  WOMEN          with 21:17-27 And 2Ki 9:30-37 → with 21:17-27; 2Ki 9:30-37
  WOMEN          The sodomites of the southern kingdom → Those who wove hangings for the grove, in the southern kingdom
  WOMEN          Guilty of sodomy 2Ki 23:7; Ro 1:26 → Guilty of sodomy Ro 1:26
  WOMEN  In Persia Es 1:10-22 → In Persia and Babylon Es 1:10-22
  WORKS          The laborer' s in → The laborers in
  ZEBADIAH       Son of Shephaniah → Son of Michael
  ZECHARIAH (ZECHARIAS)  High priest, and son → A priest, and son
  ZECHARIAH (ZECHARIAS)  A priest and temple musician → Two who took part in the dedication of the wall
  ZEDEKIAH       The allegiance denounced          → The alliance denounced
  ZERAH  King of Ethiopia → An Ethiopian whose host Asa defeated
  ZIBA  His fidelity to Mephibosheth → Appointed by David to serve Mephibosheth
  ZICHRI  Two chiefs in the days of David → A Levite and a Reubenite in the days of David`;

/**
 * One line of the tables. The set of slips already met compares these objects by identity, not by
 * their text. So two lines that read the same count as two slips, and each has to be met. For the
 * same reason the objects must be passed on as they are: a copy would never be found in that set.
 */
interface Slip {
  /**
   * The wording to look for, written without the tags that may stand in it. Everything else must
   * be as the markup has it, capitals and punctuation included. Character codes stay codes, as in
   * "&#8221;Maschil" under HEMAN, since they are decoded only when the outline is read.
   * Misspellings stay too: "in the Bablonian province of" under MEDES is looked for before the
   * respeller makes it "Babylonian".
   */
  printed: string;
  /**
   * What takes its place; empty where the words are simply to go. It becomes part of the markup,
   * so it may hold tags that the outline reader acts on: "<lb/>→" opens a main line, "<lb/>3." a
   * numbered one, "<item>" an item. "<lb/>→<item>Move, in attack" under ARMIES opens a main line
   * without words of its own, so that the item no longer hangs under the main line before it.
   * Citations are written as plain text, because the reader takes them from the text left after
   * the tags are stripped.
   */
  meant: string;
}

/**
 * The slips of each entry, in the order of the tables. The key is the name that readEntries gives,
 * compared letter by letter, and not the name of the topic that is made of it later. That is why
 * "SCRIBE (S)" and "SABBATH DAY' S JOURNEY" stand here as they are, though topicName turns them
 * into SCRIBES and SABBATH DAY'S JOURNEY. FEAR OF GOD is likewise the name that readEntries puts
 * in place of the second REVERENCE.
 */
const BY_ENTRY = new Map<string, Slip[]>();
// A line is two spaces, the name, at least two more spaces, what is printed, an arrow, and what is
// meant. A name may hold single spaces, since it ends only at the first run of two. The first
// arrow divides the line and any later one belongs to what is meant, as in "Lu 2:1 <lb/>→ A title
// of Nero Ac 25". From the line of ABLUTION come "36:18-21" and "30:18-21", with the padding cut
// off. A line of another shape is passed over without an error, so the two double spaces and the
// arrow matter when one is added.
for (const [, name = '', printed = '', meant = ''] of [SLIPS, UNTRUE]
  .join('\n')
  .matchAll(/^ {2}(\S.*?) {2,}(.*?) *→ ?(.*)$/gm)) {
  // Appending keeps the order of the lines, with the citations of the first table before the
  // statements of the second. An entry such as GERAR, which stands in both, gets one list. The
  // order counts, because a later slip is looked for in the text that the earlier ones have left.
  BY_ENTRY.set(name, [...(BY_ENTRY.get(name) ?? []), { printed, meant }]);
}

/** The entries as they should have been printed. */
export function withoutSlips(entries: SourceEntry[]): SourceEntry[] {
  // The slips met so far, over all the entries and not for one at a time. It starts empty at each
  // call, so a second call checks the tables anew.
  const found = new Set<Slip>();
  // The slips go first and the spelling second, because the tables quote the module with its
  // misspellings: mended beforehand, such a passage would no longer be found. What a slip puts in
  // is respelt as well, so the "Rachael" that is left under TERAPHIM still becomes Rachel. New
  // objects are made, and the entries passed in stay as they were. Calling correct also fills the
  // set of slips met, so this has to be done with every entry before the check below can mean
  // anything.
  const corrected = entries.map(({ name, markup }) => ({
    name,
    markup: wellPrinted(correct(name, markup, found)),
  }));
  // The check goes through the tables and not through the entries. In this way it also notices a
  // name that no entry bears, for instance one mistyped in a table: its slips were never tried,
  // and so none of them was met.
  for (const [name, slips] of BY_ENTRY) {
    // Finds the first slip of this name that no entry contained. The cause need not be the module:
    // an earlier slip of the same entry may have changed the very words that this one looks for.
    // After adding or reordering lines, compare it with those above it under the same name.
    const missing = slips.find((slip) => !found.has(slip));
    // Stopping here keeps a wrong citation from slipping through unnoticed when the module's text
    // or a table has changed. One miss is enough to give up the whole result, and only the first
    // is reported, so several may come to light one run after another. The message quotes the
    // wording as the table has it, which makes the line easy to search for.
    if (missing) throw new Error(`This edition has no “${missing.printed}” under ${name}.`);
  }
  // As many entries as came in, in the same order and under the same names; only their markup
  // differs. It is reached only when each slip was met at least once.
  return corrected;
}

/** Some entries share their name: a slip is in one of them. */
function correct(name: string, markup: string, found: Set<Slip>): string {
  // Each slip works on the text that the one before has left. Under PRAYER, one turns "victory
  // over the Canaanites" into "victory over the Moabites and Ammonites", and a later one looks for
  // words that include the new ones; the other way round it would look for them too soon. An entry
  // without slips comes back unchanged. In the pattern, tags may stand between any two signs, so
  // "Ge 8:2" is found even where 8 and 2 are each wrapped in a tag. A space stands for one run of
  // white space, line breaks included, but at least one such character must be there.
  return (BY_ENTRY.get(name) ?? []).reduce((text, slip) => {
    // Each number of a citation stands in a tag of its own, and lines break anywhere.
    const pattern = new RegExp(
      [...slip.printed].map((sign) => (sign === ' ' ? '\\s+' : escapeRegExp(sign))).join('(?:<[^>]*>)*'),
    );
    // A miss is no error at this point. Where entries share a name, the slips of all of them are
    // tried on each, and most likely only one has the words. Whether a slip is missing altogether
    // can be told only when the last entry is done. The pattern has no global flag, so this test
    // leaves no position behind, and the replacement below searches from the start again.
    if (!pattern.test(text)) return text;
    // Noted as soon as the words are found, whichever namesake they stand in. The set is only
    // written here and never asked, so if two entries of one name both hold the words, both are
    // changed, and noting the slip twice does no harm.
    found.add(slip);
    // Only the first match is replaced, and the pattern doesn't ask for the end of a number: "Ge
    // 8:2" would also match the beginning of "Ge 8:22". What is printed must therefore hold enough
    // to hit the right place first. Thus "1Co 16;" keeps its semicolon, which rules out a citation
    // of verses such as "1Co 16:2". Tags inside the match vanish with it, line breaks and items
    // too, so what is meant has to write anew those that are still needed. A "$" in it could be
    // read as a replacement pattern of JavaScript and not as a plain sign.
    return text.replace(pattern, slip.meant);
  }, markup);
}
