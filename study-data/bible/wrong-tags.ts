/**
 * The numbers that the module has wrong, by their verses: each word that bears another number stands before the right
 * one, and before a dash if it should bear none. Where a word stands in the verse twice, the words before it tell which
 * is meant. Numbers are Greek in the New Testament, and Hebrew in the Old.
 */
const CORRECTIONS: Record<string, string> = {
  GEN: `1:20 moving 8318, creature 5315, hath -; 2:14 goeth 1980, toward -; 7:11 In -; 8:4 seventeenth 7651; 8:7 went
    forth 3318, to -; 8:11 evening 6153; 11:9 thence did -; 11:25 nineteen 8672; 14:5 fourteenth 702; 14:14 eighteen
    8083; 15:2 steward 4943; 17:12 stranger 5236; 17:25 thirteen 7969; 17:27 stranger 5236; 18:14 Is -; 19:15 And -,
    when 3644; 21:20 archer 7199; 21:29 What 4100, these 2007; 34:14 cannot 3201; 37:2 seventeen 7651; 37:19 dreamer
    2472; 38:17 kid 1423; 39:1 Egyptian 4713; 39:14 Hebrew 5680; 39:20 prison 5470, prison 5470; 39:21 prison 5470;
    39:22 prison 5470, prison 5470; 39:23 prison 5470; 40:3 prison 5470; 40:5 prison 5470; 43:2 eaten 398; 44:23 more
    3254; 45:2 wept 1065; 45:16 well 5869; 46:18 sixteen 8337; 47:28 seventeen 7651; 48:7 way when -, yet 5750; 49:28
    every -`,
  EXO: `3:1 kept 7462; 9:16 very -, deed 199, this 2063, cause 5668; 9:18 foundation 3245; 12:18 fourteenth 702; 12:29
    dungeon 953; 12:43 stranger 5236; 16:12 even 6153; 17:16 sworn 3676; 24:14 do -; 27:4 network 7568; 28:42
    nakedness 6172; 39:43 all 3605`,
  LEV: `1:5 bullock 1241; 4:27 any 5315, one 259; 5:12 handful 7062; 11:16 owl 3284; 14:21 get 5381; 14:22 get 5381;
    14:30 get 5381; 14:46 all 3605, while 3117; 15:24 all -; 15:25 beyond 5921, time -; 19:9 wholly reap 7114; 19:23
    uncircumcised 6190; 20:15 lie 7903; 22:12 stranger 2114; 24:10 Egyptian 4713; 24:15 curseth 7043; 24:18 beast 929;
    25:26 able to redeem 1353; 25:28 restore 7725; 26:44 be -; 27:8 ability 5381`,
  NUM: `1:27 fourteen 702; 2:4 fourteen 702; 3:43 thirteen 7969; 3:46 thirteen 7969; 6:4 vine 1612, tree -; 7:78
    twelfth 8147; 10:9 against -, enemy 6862; 10:31 knowest 3045; 11:29 all 3605; 12:12 dead 4191; 13:2 every 259, man
    376; 14:38 men 376; 15:8 bullock 1241; 15:30 stranger 1616; 16:13 altogether 1571; 16:40 stranger 2114; 17:13
    cometh 7131, thing -, near 7131; 22:17 great -; 22:39 Kirjathhuzoth 7155; 24:1 pleased 2895; 25:14 Israelite 3478;
    26:22 sixteen 8337; 31:33 twelve 8147; 31:38 twelve 8147; 31:43 sheep 6629; 32:29 pass 5674, over -; 33:3
    fifteenth 2568`,
  DEU: `1:23 tribe 7626; 2:25 nations 5971; 2:36 all 3605; 14:15 owl 3284; 15:2 creditor 4874; 19:6 slayer 7523; 20:19
    siege 4692; 21:3 heifer 5697; 21:11 beautiful 3303; 25:5 stranger 2114; 26:10 firstfruits 7225; 28:38 in -`,
  JOS: `2:1 house 1004; 7:7 Alas 162, O -; 8:29 eventide 6153; 9:25 behold 2009, we -; 21:42 every 259; 22:14 chief 1,
    prince 5387`,
  JDG: `4:20 Is -; 6:8 prophet 5030; 6:19 kid 1423; 7:8 all 3605; 8:1 Why 4100, thou -; 8:14 seventeen 7651; 9:51 all
    3605; 11:1 harlot 2181; 12:2 strife 7379; 14:7 well 5869; 16:1 harlot 2181; 16:5 hundred 3967; 16:20 times 6471,
    before -; 17:2 hundred 3967; 17:3 hundred 3967; 17:8 journeyed 1870; 18:7 magistrate 6114; 19:1 concubine 6370;
    19:30 such 2063, deed -; 20:2 footmen 7273; 21:10 valiantest 2428; 21:11 man 2145`,
  '1SA': `8:2 firstborn 1060; 13:1 year 8141; 13:21 forks 7053; 14:52 man 1121; 16:2 heifer 5697; 17:4 champion 1143;
    17:12 Ephrathite 673; 17:23 champion 1143; 18:17 valiant 2428; 19:12 down -; 20:6 all -; 20:31 die 4194; 22:4 all
    3605, while 3117; 25:7 all 3605, while 3117; 25:16 all 3605, while 3117; 25:24 of thine handmaid 519; 25:25 Let -,
    regard 7760; 27:11 all 3605, while 3117; 29:7 displease 7451; 30:11 Egyptian 4713; 30:13 Amalekite 6003; 30:16 all
    3605`,
  '2SA': `1:6 horsemen 6571; 1:13 stranger 1616; 2:7 valiant 2428; 3:16 weeping 1058; 3:39 evil 7451; 4:8 hath -; 7:20
    can -; 8:4 footmen 7273; 8:10 wars 4421; 11:20 approached 5066, nigh -; 12:10 never 5769; 12:18 will 6213, then -,
    himself -; 13:17 now -, out 2351; 13:24 let -; 13:28 valiant 2428; 17:10 valiant 2428; 17:12 we 5168, light 5117;
    18:9 servants 5650; 18:19 enemies 341; 18:31 all 3605; 19:34 live 2416; 22:45 Strangers 5236; 22:46 Strangers
    5236; 24:12 may -, do 6213`,
  '1KI': `3:28 feared the king 4428; 4:13 Ramothgilead 7433; 4:24 sides 5676; 7:14 widow's 490; 7:15 apiece 259; 10:15
    Arabia 6152; 16:21 followed 310; 18:4 fifty 2572; 22:27 prison 3608; 22:28 all -`,
  '2KI': `4:41 harm 7451; 9:30 painted 6320; 11:15 followeth 310; 11:18 officers 6486; 14:14 hostages 8594; 15:25
    Gileadites 1569; 17:4 prison 3608; 17:34 named 8034; 18:27 piss 7890; 24:10 besieged 4692; 25:2 besieged 4692;
    25:27 prison 3608`,
  '1CH': `8:32 against 5048, them -; 9:32 shewbread 4635; 11:2 over my people 5971; 17:18 can -; 18:4 footmen 7273;
    18:10 war 4421; 19:18 footmen 7273; 23:29 shewbread 4635; 25:1 workmen 4399`,
  '2CH': `2:17 strangers 1616; 13:8 kingdom 4467; 13:11 shewbread 4635; 18:26 prison 3608; 19:6 judgment 4941; 23:14
    ranges 7713, followeth 310; 25:24 hostages 8594; 26:15 far 7350, abroad -; 30:5 proclamation 6963; 35:5 people
    5971; 35:7 people 5971, kids 5795; 35:12 people 5971; 35:13 people 5971; 35:18 did -; 36:22 proclamation 6963`,
  EZR: `1:1 proclamation 6963; 4:22 heed 2095, do 5648; 4:24 it ceased 989; 5:8 known 3046; 7:25 judge 1778; 7:26 do
    5648; 8:27 fine 6668; 10:7 proclamation 6963`,
  NEH: `2:10 exceedingly 1419; 6:8 are -; 8:15 pine branches 5929; 9:2 strangers 5236; 13:8 out 2351, of -; 13:18 did
    -`,
  EST: '7:6 adversary 6862',
  JOB: `2:3 Hast -, considered 7760; 5:8 seek 1875; 5:9 unsearchable 2714; 8:11 can -; 9:30 with -, snow 7950; 14:3
    such 2088, one -; 16:21 neighbour 7453; 18:17 street 2351; 24:18 waters 4325; 26:10 waters 4325; 30:29 owls 3284;
    31:35 adversary 7379; 34:30 hypocrite 2611; 34:33 refuse 3988; 36:16 strait 6862; 37:3 it -; 39:22 turneth 7725,
    back -; 42:9 Job 347`,
  PSA: `9:6 cities 5892; 10:10 poor 2489; 12:8 men 120; 17:8 eye 5869; 18:44 strangers 5236; 18:45 strangers 5236;
    29:1 mighty 410; 55:19 afflict 6031; 63:10 sword 2719; 65:3 Iniquities 5771; 71:22 psaltery 5035; 73:28 But -, me
    589; 78:20 also can -; 89:47 men 120; 99:5 footstool 1916; 118:6 can -; 123:4 proud 1349; 131:1 great 1419,
    matters -; 137:3 song 7892; 140:11 speaker 3956; 141:9 snares 6341`,
  PRO: `3:31 oppressor 2555; 5:15 running waters out 8432, of -; 7:9 evening 6153; 11:13 talebearer 7400; 13:5 lying
    8267; 13:23 poor 7326; 16:4 all 3605, himself 4617; 17:24 understanding 995; 19:19 man -; 19:22 man -, poor 7326,
    than -; 21:19 wilderness 4057; 22:7 lender 3867; 24:30 slothful 6102; 25:11 fitly 655; 26:16 seven 7651, men -;
    28:19 enough 7646; 28:24 destroyer 7843; 29:12 lies 8267; 30:8 lies 3577; 30:31 greyhound 2223`,
  ECC: '1:17 this -, also 1571; 3:21 man 120; 6:2 stranger 5237; 6:5 than -, other 2088',
  SNG: '1:7 for -, why 4100; 5:12 set 4402',
  ISA: `5:24 flame 3852; 6:11 utterly 7582, desolate 8077; 10:6 tread 4823; 10:30 of -; 11:11 set -; 13:21 owls 3284;
    14:21 cities 5892; 17:14 eveningtide 6153; 25:10 dunghill 4087; 28:28 threshing 1758; 34:13 owls 3284; 36:12 piss
    7890; 43:20 owls 3284; 44:12 smith 2796; 54:12 carbuncles 688; 57:13 all 3605; 63:16 ignorant 3045; 66:1 footstool
    1916`,
  JER: `5:7 full 7646; 15:15 longsuffering 750; 16:3 begat 3205; 17:13 me -; 20:10 halting 6761; 22:27 desire 5315;
    26:19 all 3605; 27:3 Ammonites 5983; 29:6 bear sons and daughters 1323; 34:1 dominion 4475; 37:4 prison 3628;
    37:16 dungeon 953; 37:18 prison 3608; 38:6 Hammelech 4429; 39:12 harm 7451; 40:4 seemeth 5869; 40:14 Ammonites
    5983; 41:10 Ammonites 5983; 41:15 Ammonites 5983; 44:20 answer 6030; 46:19 captivity 1473; 46:23 innumerable 4557;
    48:44 fleeth 5211; 49:1 Ammonites 5983; 49:2 Ammonites 5983; 50:39 owls 3284; 52:31 prison 3628; 52:34 every 3605`,
  LAM: '5:3 fatherless 1',
  EZK: `1:4 whirlwind 5591; 3:20 Again -; 3:26 reprover 3198; 5:4 take 3947, again -; 16:26 Egyptians 4714; 16:28
    Assyrians 804; 21:11 handled 8610; 21:16 on -; 21:20 Ammonites 5983; 21:28 Ammonites 5983; 23:9 Assyrians 804;
    23:12 Assyrians 804; 23:15 Babylonians 894; 23:17 Babylonians 894; 23:23 Babylonians 894, Assyrians 804; 23:37
    pass 5674, through -; 25:2 Ammonites 5983; 25:3 Ammonites 5983; 25:5 Ammonites 5983; 25:10 Ammonites 5983,
    Ammonites 5983; 37:22 they shall be -, more 5750; 40:10 eastward 6921; 44:7 strangers 5236; 44:9 stranger 5236`,
  DAN: `2:20 and ever 5957; 2:31 sawest 2370, great 7690; 3:12 have -, regarded 7761; 4:8 came 5954, in -; 4:10 saw
    2370; 4:13 saw 2370; 4:29 walked 1981; 5:12 named 8036; 5:19 trembled 2112, before 6925, him -, would 6634, slew
    6992, would 6634, alive 2418, would 6634, set 7313, would 6634, put 8214; 6:4 sought 1156, nor -; 6:10 did 5648;
    6:14 laboured 7712; 6:24 mastery 7981; 6:26 before 6925; 7:7 saw 2370; 7:8 considered 7920; 7:13 saw 2370; 7:20
    before 6925; 8:5 he 6842, goat 5795; 11:2 all 3605; 11:14 robbers 6530; 11:18 turn 7725`,
  HOS: '8:12 great 7230, things -; 13:4 me -, beside 1115, me -',
  AMO: '3:4 cry 6963; 5:26 Moloch 4432; 8:8 flood 216, flood 2975; 9:8 sinful 2400',
  JON: '1:6 shipmaster 2259; 4:10 night 3915, night 3915',
  MIC: '1:8 owls 3284; 5:2 everlasting 5769; 5:11 cities 5892; 5:14 cities 5892',
  NAM: '1:2 furious 2534',
  ZEP: '1:2 land 127; 1:5 Malcham 4445; 2:9 perpetual 5769',
  ZEC: '2:9 servants 5650; 4:7 headstone 7222; 8:23 Jew 3064; 13:5 husbandman 5647',
  MAL: '1:14 which -, hath 3426',
  MAT: `1:20 for 1063, that -; 1:22 that 2443, it -; 2:1 Now 1161; 2:8 bring 518, again -; 2:22 room 473, of -; 3:15
    be -; 5:15 that -, are 3588; 5:40 And 2532, if -, man -, will 2309, law -, let 863, have -; 6:5 that they -; 6:9
    this -, manner 3779; 6:23 that -, is 3588; 6:29 And -, yet 1161; 6:32 of -; 6:34 take thought for -, things 3588;
    7:3 that -, is 3588; 7:12 even 2532, so 3779; 8:10 not -; 8:29 do -, with 2532; 9:9 arose 450, and -; 9:10 Jesus
    2424, him 846; 9:18 and -; 9:19 arose 1453, and -; 9:25 went 1525, and -; 9:36 they -; 10:19 that -, same 1565;
    11:2 Now 1161; 11:7 And 1161; 12:3 that -, were 3588; 12:4 eat the -; 12:32 whosoever 3739; 13:21 for -, while
    4340; 14:6 them -; 14:7 whatsoever 1437, she -; 14:15 may -; 15:5 by -, whatsoever 3739; 15:33 we 2254, have -;
    16:1 with -; 16:21 forth -; 17:20 to -, yonder 1563; 18:6 millstone 3684; 18:19 as -, touching 4012; 18:25 But
    1161; 19:3 Is 1487, it -; 19:12 which -, which -; 19:20 up -; 20:26 will 2309, be 1096, let -; 21:19 on -; 22:9
    highways 1327; 22:31 as -, touching 4012; 22:44 LORD 2962; 22:46 forth -; 23:13 But 1161; 23:20 Whoso -; 23:30
    fathers we -; 24:21 such 3634, as -; 24:27 even 2193, unto -; 24:44 such -; 25:1 forth -, to 1519; 25:6 out -, to
    1519; 25:15 to -, another 3739, to -, another 3739; 25:20 And 2532, so -; 25:29 away -; 25:34 Come 1205, ye -;
    26:12 For 1063, that -, she 3778; 26:13 there shall -, that this 3778; 26:24 for -, that 846, he -; 26:33 because
    1722, of -; 26:35 yet -; 26:38 even 2193, unto -; 26:69 Now 1161; 27:15 unto -, a 1520; 27:19 Have -, nothing
    3367, do -; 27:38 were -, crucified 4717; 27:42 he -, cannot 1410; 27:49 Let 863, be -; 27:54 Now 1161; 27:64 him
    846, away -`,
  MRK: `1:19 who -, were -; 1:24 what 5101, have -, we 2254, do -; 1:40 canst 1410, make -; 1:42 soon -; 1:43 and -;
    2:2 much 3366, as -; 2:16 How 5101, it -; 2:25 that -, were 3588; 3:3 man 444; 3:16 surnamed 3686, Peter 4074;
    3:20 much 3383, as -; 3:26 he -, cannot 1410; 3:31 his -; 4:11 things -; 4:17 so -, word's 3056, sake 1223; 4:20
    such 3748, as -; 4:22 shall -; 4:33 with -; 4:34 and 1161; 4:39 and -; 5:7 with 2532, have -, with -; 5:21 nigh
    3844, unto -; 5:26 that 3588; 6:5 save 1487, that -; 6:35 far 4183, spent -, far 4183, passed -; 7:2 with -; 8:2
    they have -; 8:14 neither 3756, more 1487; 8:26 it to -, any 5100; 8:34 also -; 9:2 apart 2398, by -, themselves
    3441; 9:9 as -, they 846, came 2597, down -; 9:11 that 3754; 9:22 canst 1410, do -; 9:26 said 3004; 9:28 when -,
    he 846, come 1525; 9:33 What 5101, that -; 9:43 And 2532, if 1437, thy 4675, hand 5495, offend 4624, thee 4571,
    cut 609, it 846, is 2076, better 2570, thee 4671, enter 1525, into 1519, life 2222, maimed 2948, than 2228, having
    2192, two 1417, hands 5495, go 565, into 1519, hell 1067, into 1519, fire 4442, quenched 762; 10:2 him -; 10:39
    baptized 907, withal -; 10:51 that -; 12:10 is -; 12:11 was 1096, doing 3844; 12:26 as -, touching 4012; 12:36
    LORD 2962; 12:44 she 3778; 13:1 and what 4217; 13:4 shall be -, shall 3195; 13:11 you -, you 5209, not ye 5210,
    that -; 13:15 that -, is 3588; 13:16 again -; 13:19 such 3634, as -; 13:25 that -, are 3588; 13:29 in -; 14:8 She
    3778; 14:9 she 3778; 14:17 in -; 14:31 wise -, Likewise 5615; 14:32 which 3739, was -; 14:67 thou 4771, also -;
    15:3 but 1161, he 846, answered 611, nothing 3762; 16:9 Now 1161`,
  LUK: `1:7 because 2530, that -; 1:27 name 3686, was -; 1:35 born of 1537, thee 4675; 1:41 Ghost -; 1:59 pass 1096,
    that -; 1:70 world 165, began -; 1:74 of -, of -, enemies 2190; 2:15 even 2193, unto -; 2:36 she 3778; 2:49 is -,
    that 3754; 3:15 not -; 4:27 Israel in -, time 1909; 4:34 we 2254, do -, with 2532; 4:40 Now 1161; 5:19 by 1223;
    5:25 whereon 1909; 5:33 And 1161, Why 5101, do -; 5:35 and -, then 5119; 5:36 that -; 6:4 that -, were 3588; 6:9
    one -, thing 5101; 6:22 sake 1752; 6:23 manner 3778; 6:29 him 3588; 6:38 men -, give 1325, with -, same 846; 6:41
    And 1161, why 5101, beholdest 991, mote 2595, is 3588, in 1722, thy 4675, brother's 80, eye 3788, but 1161,
    perceivest 2657, not 3756, beam 1385, is 3588, in 1722, own 2398, eye 3788; 7:9 not -; 7:25 are -; 7:39 spake
    2036, saying 3004; 7:41 had -; 7:44 she 3778; 7:45 this 3778; 7:46 this 3778; 8:9 might -; 8:27 forth -, to 1909;
    8:28 with 2532, do -; 8:37 about -; 8:40 pass 1096, that -; 9:18 that -; 9:20 that -; 9:29 as 1722; 9:37 pass
    1096, that -; 9:39 that -; 9:42 And 1161; 9:57 pass 1096, that -; 9:61 them -, are -, at 1519, home -; 10:7 as -;
    10:9 that -, therein 1722; 10:19 by -, means 3361; 10:29 he -; 10:30 man -, leaving 863; 10:35 again I -; 11:1
    pass 1096, that -; 11:6 in 1537, his -; 11:22 him -, wherein 1909; 11:29 gathered 1865, thick -; 12:13 And 1161,
    said 2036; 12:20 those -; 12:27 and -, yet 1161, that -; 12:45 But 1161, and -; 12:47 according 4314, to -; 13:4
    upon 1909, in 1722; 13:14 which 3739, men -; 13:23 are 1487, there -; 14:29 Lest 2443, haply 3379; 14:33 be -, of
    1537; 15:15 to -, a 1520; 15:24 For 3754; 15:29 yet -; 15:30 soon 3753, as -; 15:31 I -, have 1699; 16:2 How 5101,
    it -, mayest 1410, be -; 16:11 have -; 16:12 have -; 16:16 that -, time 5119; 17:7 him -; 17:10 do 4160; 17:14
    pass 1096, that -; 17:30 in -, when 3739; 17:31 he that -, is 3588; 17:36 Two 1417, be 2071, in 1722, field 68,
    one 1520, taken 3880, and 2532, other 2087, left 863; 18:2 city a 5100, which -; 18:22 Now 1161; 18:25 than 2228,
    for -; 18:31 that -, are 3588; 19:11 And 1161; 19:15 that -, when 1722; 19:23 my -, at -, I 1473, mine -, own 846;
    19:30 yet -; 19:42 at -, least 1065; 20:6 But 1161, and -; 20:20 so -; 20:31 her 846, also and 2532; 20:40 after
    1161, that -; 20:42 LORD 2962; 21:4 have -, of 1537, she 3778; 21:7 there be -, shall 3195; 21:21 that -, are
    3588; 21:26 those -, things 3588; 21:30 your -, own 1438; 22:34 that 2228, that -; 22:45 his 846; 22:58 art 1488,
    also -; 22:67 If 1437, I -; 23:15 nor 3761, yet -; 23:18 Away 142, with -; 23:32 were -, led 71; 23:51 for -;
    23:56 the -; 24:13 that -; 24:16 should -; 24:18 one 1520, them -; 24:21 and 235, beside 4862; 24:23 saying 3004,
    that -; 24:36 And 1161; 24:49 until ye -; 24:50 far 2193, as -`,
  JHN: `1:35 after -; 1:46 any 5100, thing -; 2:4 have -; 2:20 it 846, up -; 3:2 do 4160; 3:25 and -; 4:1 that 3754;
    4:21 shall -; 4:37 that -; 4:38 that -, whereon 3739; 4:42 not -; 5:5 and 2532; 5:6 had 2192, been -; 5:28 that -,
    are 3588; 6:9 a 1520, here -; 6:19 So 3767, when -; 6:21 whither 3739, they -; 6:23 after -; 7:31 do 4160; 7:47
    Are 3361, also 2532; 8:26 those -, things 5023; 9:5 long 3752, as -; 9:21 is 2192, of -; 9:22 he 846, was -; 9:32
    world 165, began -; 10:12 whose 3739, not 3756; 10:27 hear 191, voice 5456; 11:25 yet -; 11:33 also -, he -; 11:48
    thus 3779, alone -; 11:53 forth -; 12:5 Why 5101, was -; 12:13 forth -, to 1519; 12:19 prevail 5623; 12:29 people
    3793, therefore 3767; 12:37 though -; 13:1 when -; 13:10 save 2228; 13:15 do 4160; 13:22 one -, on 1519; 13:35 one
    -, to 1722; 13:37 thy 4675, sake -; 14:9 yet -; 14:11 very 846, sake 1223; 15:4 no 3761, more -; 15:8 Herein 5129,
    is -; 15:9 so 2504, have -; 15:22 they had -; 15:24 did 4160, had -; 16:12 many 4183, things -, them -; 16:21 soon
    3752, as -; 17:2 give 1325, many as 3739, thou -; 17:10 are -; 17:11 now -, am 1510; 17:19 sakes 5228; 18:11 I -;
    18:17 that -, He 1565; 18:31 is -, lawful 1832; 18:39 unto -; 19:15 Away 142, with -, away 142, with -; 19:20 was
    -, crucified 4717, was 2258; 19:41 there was -, wherein 3739; 20:1 The -; 20:20 had -`,
  ACT: `1:2 after -; 1:3 of -, things 4012, to -; 1:8 after -; 1:22 day that -; 2:12 one 243; 2:30 that -, that -;
    2:34 LORD 2962; 2:37 Now 1161; 2:39 are -; 2:45 every -; 2:46 from 2596, to house -; 3:6 such 3739, as -; 3:7 and
    -; 3:11 man -; 3:12 though -; 3:21 world 165, began -; 3:22 like 5613, unto -; 4:5 that -; 4:12 Neither 3756, any
    3762, none 3777; 4:18 and -; 4:21 because 1223, for 3754; 4:24 in -; 4:29 now 3569; 4:30 that -; 4:32 and of one
    -; 4:35 according 2530, as -; 4:37 and -; 5:4 sold was it not -; 5:6 out and -; 5:9 How 5101, it -; 5:10 in and -;
    5:21 him and -; 5:22 and -; 5:24 whereunto 5101; 5:25 and -; 5:26 and -; 5:29 answered and -; 5:34 among -; 5:38
    now 3569; 5:40 apostles and -; 6:2 and -; 6:12 him and -; 7:14 and -; 7:16 money of 3844, of -, of -; 7:20 fair
    and -; 7:21 took -; 7:24 oppressed and -; 7:28 Wilt 2309, as thou -, diddest 337; 7:33 thy -; 7:37 that -; 7:55 up
    -, and -; 7:58 and -, name 2564, was -; 7:60 and -, charge -; 8:6 unto -; 8:7 and that were -; 8:9 But 1161, was
    -; 8:14 Now 1161; 8:17 Holy 40, Ghost 4151; 8:20 with 1223, that -; 9:6 have -; 9:23 after 5613, that -; 9:36
    woman -; 9:37 whom -; 10:5 surname 1941, is -; 10:8 things -; 10:9 On -, as -, they 1565; 10:21 wherefore ye -;
    10:28 how 5613, that -; 10:32 surname 1941, is -; 10:47 that -; 11:5 as 5613, been -, even 891, to -; 11:13
    surname 1941, is -; 11:16 how 5613, that -; 11:19 far 2193, as -; 11:22 far 2193, as -; 11:26 pass 1096, that -;
    11:29 according 2531, to -; 12:13 And 1161; 12:14 how -; 13:13 Now 1161; 13:20 about 5613, of -; 14:1 both -,
    together 846; 14:14 when -; 15:1 cannot 1410, be -; 15:3 brought 4311, way -; 15:7 good -; 15:14 of 1537, them -;
    15:19 sentence 2919, is -; 15:22 their 846, company -; 15:24 Forasmuch 1894, as -; 15:28 these -; 15:37 surname
    2564, was -; 15:38 him 5126, them -; 15:39 between -, they 846, one -; 16:30 to 2443, be -; 16:35 when -, was
    1096; 17:5 all -; 17:22 are -; 17:25 breath and 2532; 17:27 find him -; 17:30 but -, now 3569; 18:6 your 5216, own
    -; 18:7 that -, whose 3739; 18:13 contrary 3844, to -; 19:8 space 1909, of -; 19:10 space 1909, of -; 19:27 should
    3195, be -; 19:31 would -, adventure 1325; 19:32 cried 2896, thing 5100, and -, some -, another 243; 19:34 with -,
    about 5613, space -; 20:7 And 1161, upon 1722; 20:9 fell down 2736, up -; 20:11 a -; 20:27 to -; 20:32 now 3569,
    brethren 80, commend 3908, you 5209, God 2316, and 2532, word 3056, his 846, grace 5485, able 1410, build 2026, up
    -, and 2532, give 1325, you 5213, inheritance 2817, among 1722, which -, sanctified 37; 20:37 they -, wept 2805,
    sore 2425; 21:4 disciples 3101, tarried 1961, there 847, seven 2033, days 2250, who 3748, said 3004, Paul 3972,
    through 1223, Spirit 4151, should -, not 3361, go 305, up -, to 1519, Jerusalem 2419; 21:21 ought -; 21:25 only
    3361, that -; 21:26 offering 4376, be -, offered 4374; 21:36 Away 142, with -; 21:37 Who 3588; 22:6 pass 1096,
    that -; 22:13 And -; 22:17 pass 1096, that -; 22:22 Away 142, with -, such 5108, a -; 22:30 because -; 23:7 when
    -, so 5124; 23:20 would 3195, more -; 23:30 how -, that -; 23:32 On -; 24:2 Seeing -, by 1223, and 2532, that -;
    24:10 that -, Forasmuch -, for 4012; 24:13 prove 3936, things -; 24:18 Jews 2453, from 575, Asia 773; 24:25 And
    1161; 24:27 into -, Felix' 5344, room 1240, left 2641, bound 1210; 25:5 them -, accuse 2723, this 5129, man 435,
    wickedness 824, in 1722; 25:8 While -; 25:20 because -; 26:3 customs 1485, questions 2213, are -, among 2596, Jews
    2453, wherefore 1352, beseech 1189, thee 4675, patiently 3116; 26:7 hope's 1680, sake -; 26:13 At -; 26:18 and -,
    and -, that 3588; 26:29 that -; 26:32 might 1410, been -; 27:3 refresh 1958; 27:8 a 5100, which -; 27:16 much
    3433, work 2480; 27:22 now 3569, exhort 3867, you 5209, cheer 2114, for 1063, be 2071, no 3762, loss 580, of -,
    life 5590, among 1537, you 5216, but 4133; 27:24 must 1163, be -; 27:25 it -; 27:29 for -; 27:34 this 5124, is
    5225, shall -; 27:38 eaten 5160, enough 2880; 28:4 escaped the -; 28:10 were -; 28:15 far 891, as -; 28:17 they
    846, were -; 28:18 would 1014, have -`,
  ROM: `1:3 Jesus 2424, Christ 5547, our 2257, Lord 2962; 1:9 always 3842, in 1909, my 3450, prayers 4335; 1:12 both
    5037, and 2532; 1:14 both 5037, and 2532, both 5037, and 2532; 1:15 So 3779, much as -; 1:21 Because 1360, that -;
    1:27 leaving 863, natural 5446, use 5540, woman 2338, burned 1572, in 1722, their 846, lust 3715, toward 1519,
    another 240, men 730, with 1722, men 730, working 2716, unseemly 808, and 2532, in 1722, themselves 1438,
    recompence 489, their 846, error 4106, which 3739, meet 1163; 2:1 art -, whosoever 3956, art -; 2:27 shall -; 3:9
    both 5037, and 2532; 3:25 past through 1722, forbearance 463, God 2316; 4:11 which -, be -; 4:12 which -; 5:17 one
    1520, man's -; 5:21 by 1223; 6:2 shall -; 6:12 that 1519, should -; 7:1 long as -; 7:24 I 1473, am -; 8:7 can
    1410, be -; 8:9 if 1512, that -; 8:17 Christ if 1512, that -; 8:34 again -; 8:36 day 2250, long -; 9:17 this -;
    9:25 them -, her -; 9:32 that -, stumblingstone 3037; 10:21 day 2250, long -; 11:6 then -, then -; 11:11 through
    -; 11:24 contrary 3844, to -, shall -; 11:25 that -; 11:30 through -; 12:2 that -, that -; 12:5 we -; 13:2
    Whosoever -; 14:13 brother's 80, way -; 15:5 one -, toward 1722; 15:18 to 1519, make -; 15:23 these -; 15:24
    brought 4311, way -; 15:27 duty 3784, is -; 16:2 that -, and -; 16:5 is -, in 2596; 16:17 contrary 3844, to -;
    16:19 on -`,
  '1CO': `1:4 on -; 1:8 Who 3739, shall -; 1:21 after 1894, that -; 2:8 have -; 2:13 but which -; 4:3 it -; 4:7 as
    5613, if -; 4:10 Christ's 5547, sake -; 4:11 Even 891, unto -; 5:1 as 3748, is -; 5:5 such 5108, one -; 5:11 such
    5108, one -; 5:12 are -; 6:10 shall -; 6:11 some 5100, you -; 7:7 another after 3779, that -; 7:12 her 846, away
    -; 7:15 is -; 7:21 it -; 7:29 time 2540, short 4958, remaineth 3063, that 2443, both 2532, have 2192, wives 1135,
    be 5600, as -, though 5613, had 2192, none 3361; 7:34 between -; 7:37 but -; 8:13 world 165, standeth -; 9:10 our
    2248, sakes -, our 2248, sakes -, and 2532, that -; 9:23 gospel's 2098, sake -, thereof 846, with -; 10:1 not
    3756, that -; 10:13 but 1487, such -, is -; 10:21 Ye -, cannot 3756, ye -, cannot 3756; 10:28 his 1565, that -;
    11:5 all -; 11:10 For 1223; 11:18 it -; 14:12 forasmuch 1893, as -; 14:29 Let -; 15:3 first 4413, all -; 15:15
    that 3754; 15:28 put 5293; 15:46 Howbeit 235, that -; 16:2 when -; 16:14 things -; 16:19 in 2596, is -`,
  '2CO': `1:4 are -, comfort 3874, wherewith 3739; 1:7 And 2532, our 2257, hope 1680, of 5228, you 5216, stedfast 949;
    2:7 such 5108, one -; 3:3 declared 5319; 3:15 even 2193, unto -; 4:1 seeing -; 4:5 Jesus' 2424, sake -; 4:11
    Jesus' 2424, sake -; 5:4 not 3756, that -, would 2309, unclothed 1562, but 235, clothed 1902, that 2443, mortality
    2349, swallowed 2666, of 5259; 5:12 somewhat 4314, to -; 5:14 because -, thus 5124; 5:20 Christ's 5547, stead -;
    6:1 We -; 6:3 no 3367; 6:13 as 5613, unto -; 7:12 you 5216, our 2257, you 5216; 7:13 yea 1161, and -; 7:16
    therefore 3767, that 3754, confidence 2292, in 1722, in 1722, all 3956; 8:9 yet -, sakes 1223; 8:12 according
    2526, that -, according 2526, to -; 8:14 But 235, by 1537, equality 2471, now 3568, at 1722, time 2540, your 5216,
    abundance 4051, for 1519, their 1565, want 5303; 9:2 your 5216, mind -; 10:2 as 5613, if -; 10:9 if -; 10:11 such
    5108, one -, such 3634, as -; 10:14 far 891, as -; 11:5 whit -, behind 5302; 11:8 to 4314, do -; 11:10 no 3756,
    man -; 11:18 Seeing 1893, that -; 11:22 so -, so -, so -; 11:33 by 1223; 12:2 years 2094, ago -, such 5108, one -;
    12:5 such 5108, one -; 12:10 Christ's 5547, sake -; 12:20 such 3634, as -, and -, such 3634, as -; 13:2 as 5613,
    if -; 13:4 though 1487, we 2249, also 2532, in 1722, him 846, but 235, live 2198, with 4862, him 846, by 1537,
    power 1411, God 2316, toward 1519; 13:8 can 1410, do -; 13:10 being -`,
  GAL: `1:14 traditions 3862, fathers 3967; 2:4 And 1161, that -; 2:14 according 4314, to -; 3:11 sight 3844, of -;
    3:21 could 1410, have -; 4:1 though -; 4:5 To 2443, were -; 4:15 ye 5216, of -; 4:25 which -; 4:27 desolate 2048,
    hath -; 4:28 Isaac 2464, was -; 6:1 such 5108, one -`,
  EPH: `3:4 when -; 3:7 by 2596; 4:8 up -, on 1519; 4:17 henceforth 3371, not -; 4:21 If 1489, that -; 4:29 is -, that
    5100; 4:31 Let -; 4:32 Christ's 5547, sake -; 5:6 for 1063, of -; 5:23 is -, Christ 5547, is -; 6:9 ye -; 6:24
    Amen 281`,
  PHP: `1:7 inasmuch 1722, as -; 1:23 is -, far 4183; 2:5 Let -, mind 5426, be -, which 3739, was -; 2:13 do 1754;
    2:23 with 4012, me 1691; 2:26 because 1360, that -; 3:4 might -; 3:15 Let -; 3:17 so 3779, as 2531, for -; 4:2
    they 846, mind 5426; 4:12 how -, know 1492, how -; 4:13 can 2480, do -; 4:21 brethren 80, are -`,
  COL: `2:23 things -, have 2192, shew 3056; 3:22 in 2596; 3:25 receive 2865, wrong -; 4:6 Let -; 4:15 in 2596, is -,
    in 2596`,
  '1TH': '4:6 because 1360, that -; 5:8 let -',
  '1TI': '2:1 that -; 4:8 is -, now 3568, is -',
  '2TI': '1:12 cause 156, suffer 3958; 2:17 as 5613, doth -; 4:11 and -; 4:16 their 846, charge -',
  TIT: '2:3 that -; 2:11 bringeth -; 3:4 after 3753, that -; 3:15 All 3956, are -',
  PHM: '1:9 Yet -, such 5108, one -; 1:11 Which -',
  HEB: `1:1 God 2316, who -; 1:11 as 5613, doth -; 1:14 shall 3195, be -; 2:4 God 2316, also -; 2:9 Jesus 2424, who -;
    2:14 as -; 2:17 pertaining to -; 3:18 that -; 4:2 well 2509, as -; 4:13 we 2254, have -; 5:2 and on -, for 1893,
    that -; 5:8 yet -; 5:11 we 2254, have -; 5:12 one -; 7:5 are -; 7:8 he -; 7:9 so 2031; 7:25 seeing -; 8:10 Lord I
    will -; 9:6 Now 1161; 9:9 that -; 9:14 shall -; 10:1 year -, by 2596; 10:8 when -; 11:5 that -; 11:7 things -, by
    2596, is -; 11:8 should 3195, after -; 11:35 raised 386, life -; 11:37 with 1722, and -; 11:40 thing -; 12:16 Lest
    3361, there -; 12:19 intreated that -; 12:20 much 2579, as -; 12:25 that -; 12:27 that those things -`,
  JAS: `1:9 Let -; 1:13 when -; 2:13 he -; 3:4 governor 2116; 4:14 little 3641, time -; 4:15 For 473, that -; 5:4 who
    3588, have -; 5:9 judge 2923, before 4253, door 2374; 5:12 into 5259, condemnation 2920; 5:17 we 2254, are -`,
  '1PE': `1:2 Elect 1588; 1:6 need 1163, be -; 1:11 or what 4169, of -; 2:12 may -; 2:13 Lord's 2962, sake -, whether
    1535, be -; 2:21 even -; 2:24 we -; 3:14 righteousness' 1343, sake -; 4:4 with -; 4:10 one -; 4:13 inasmuch 2526,
    as -; 5:5 yourselves -, subject 5293, another 240`,
  '2PE': `1:3 to 1223; 1:5 beside 846; 1:19 as 5613, unto -; 1:21 men of -, by 5259; 2:3 now -; 2:8 to -; 3:1 by 1722,
    of -; 3:3 the 3588; 3:6 then 5119, was -; 3:9 perish but 235, that -; 3:13 we -; 3:17 also -`,
  '1JN': '2:3 do -; 2:6 himself 846, also 2532, so 3779, even -, as 2531, he 1565; 2:24 that -',
  '2JN': `1:2 truth's 225, sake -; 1:5 that -`,
  '3JN': '1:7 Because 1063, that -',
  JUD: '1:5 though -',
  REV: `1:7 they -, because 1909, of -; 1:15 as 5613, if -; 2:5 or -, else 1487; 2:18 like 5613, unto -; 2:23 unto -;
    3:9 them -; 3:11 that -; 3:19 love I -; 5:11 was 2258; 5:13 such 3739, as -; 6:11 were should 3195, be -; 6:15 men
    -; 7:13 whence 4159, they -; 8:7 The -; 8:11 waters 5204, wormwood 894, and 2532, many 4183, men 444, died 599, of
    1537, waters 5204; 8:13 through 1722, with -; 10:6 things that -, therein 846, are -, therein 846, are -; 10:9
    make -, belly 2836, bitter 4087; 10:10 soon 3753, as -; 11:1 and 2532, angel 32, stood 2476; 12:4 soon 3752, as -;
    12:14 for -; 13:10 be -; 13:13 so -, that 2443; 13:15 give 1325; 13:17 save 3361, he -; 14:7 sea 2281, and 2532;
    14:18 vine 288, earth 1093; 14:20 even 891, unto -, space 575, of -; 15:3 servant 1401, God 2316, and 2532, song
    5603, Lamb 721, saying 3004, Great 3173, and 2532, marvellous 2298, thy 4675, works 2041, Lord 2962, God 2316,
    Almighty 3841, just 1342, and 2532, true 228, thy 4675, ways 3598, King 935; 15:6 and having 4012, their -; 16:8
    power -; 16:14 go 1607, forth -, unto 1909, kings 935, earth 1093, and 2532, whole 3650, world 3625, gather 4863,
    them 846, to 1519, battle 4171, that 1565, great 3173, day 2250, God 2316; 16:18 such 3634, as -; 17:4 was 2258;
    17:8 beast 2342, that 3739, sawest 1492, was 2258, and 2532, is 2076, not 3756, and 2532, shall 3195, ascend 305,
    of 1537, pit 12, and 2532, go 5217, into 1519, perdition 684, and 2532, that -, dwell 2730, on 1909, earth 1093,
    wonder 2296, whose 3739, names 3686, were -, not 3756, written 1125, in 1909, book 975, life 2222, from 575,
    foundation 2602, world 2889, behold 991, beast 2342, that 3748, was 2258, and 2532, is 2076, not 3756, yet 2539,
    is 2076; 18:1 another 243, angel 32, come 2597, down -, from 1537, heaven 3772, having 2192, great 3173, power
    1849, and 2532, earth 1093, lightened 5461, with 1537, glory 1391; 18:19 reason 1537, of -; 18:22 any -; 19:16
    name 3686, written 1125, KING 935, AND 2532, LORD 2962; 19:18 free and 2532, bond 1401; 20:3 must 1163, be -;
    21:13 and 2532`,
};

/** A verse's corrections by its name: 'ACT 20:7' has "And 1161, upon 1722". */
const byVerse = new Map(
  Object.entries(CORRECTIONS).flatMap(([book, verses]) =>
    verses.split(/;\s+/).map((verse): [string, string] => {
      const [name = '', ...changes] = verse.split(/\s+/);
      return [`${book} ${name}`, changes.join(' ')];
    }),
  ),
);

/** Puts the right numbers into a verse's tags, and gives them back in reading order. */
export function correctTags(verse: string, tokens: string[], tags: Map<number, string>): Map<number, string> {
  const changes = byVerse.get(verse);
  if (!changes) return tags;
  const language = [...tags.values()][0]?.[0] ?? 'G';
  const wordPlaces = [...tokens.keys()].filter((place) => /\p{L}/u.test(tokens[place] ?? ''));
  let next = 0;
  for (const change of changes.split(', ')) {
    const words = change.split(' ');
    const number = words.pop();
    const at = wordPlaces.findIndex(
      (_, index) =>
        index >= next && words.every((word, offset) => tokens[wordPlaces[index + offset] ?? -1] === word),
    );
    const place = wordPlaces[at + words.length - 1];
    if (at < 0 || place === undefined) throw new Error(`${verse} has no “${words.join(' ')}” there.`);
    if (number === '-') tags.delete(place);
    else tags.set(place, `${language}${number}`);
    next = at + words.length;
  }
  return new Map([...tags].sort(([place], [other]) => place - other));
}
