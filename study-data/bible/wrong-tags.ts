/**
 * The numbers that the module has wrong or leaves out, by their verses: each word that bears another number, or none,
 * stands before the right one, and before a dash if it should bear none. Where a word stands in the verse twice, the
 * words before it tell which is meant. Numbers are Greek in the New Testament, and Hebrew in the Old.
 */
const CORRECTIONS: Record<string, string> = {
  GEN: `1:20 moving 8318, creature 5315, hath -; 2:14 goeth 1980, toward -; 2:18 help 5828, meet -; 2:19 name 8034,
    thereof -; 2:20 help 5828, meet -; 2:21 Adam 120; 3:6 fruit 6529, thereof -; 3:7 they -, that they 1992; 3:14 thou
    -, this thou 859; 3:18 Thorns 6975, also -; 4:14 from 5921, from -; 4:25 Adam 121; 6:16 side 6654, thereof -; 7:3
    keep -; 7:11 In -; 8:4 seventeenth 7651; 8:7 went forth 3318, to -; 8:11 evening 6153; 8:13 first 259; 11:9 thence
    did -; 11:25 nineteen 8672; 12:16 entreated -; 13:8 we 587; 14:5 fourteenth 702; 14:13 confederate 1285; 14:14
    eighteen 8083; 15:2 steward 4943; 15:16 come -, hither 2008; 16:1 bare 3205, children -; 17:12 stranger 5236;
    17:25 thirteen 7969; 17:27 stranger 5236; 18:5 said 559, said 1696; 18:6 hearth -; 18:12 being old 2204, also -;
    18:14 Is -; 18:22 turned 6437, faces -; 19:2 abide -; 19:15 And -, when 3644; 19:18 Lord 136; 20:7 pray for 1157,
    thee -; 21:20 archer 7199; 21:29 What 4100, these 2007; 22:2 Take 3947, now -; 23:9 worth -; 24:12 send -; 24:27
    left 5800, destitute -; 24:43 Give -; 25:7 threescore 7657, fifteen 2568; 25:23 two 8147, manner -; 26:13 became
    -; 26:14 great 7227, store -; 27:3 venison 6720; 27:46 what 4100, good -; 28:11 sleep -; 29:20 love 160, had -;
    30:26 for -, whom 2004; 30:34 would 3863, be -; 31:2 toward -, as 8543; 31:5 toward -, as 8543; 31:31 take 1497,
    force -; 31:55 rose -; 32:6 four 702; 32:10 worthy 6994, least -; 33:11 and because 3588; 33:19 Shechem's 7928;
    34:2 Shechem 7928; 34:4 Shechem 7928; 34:6 Shechem 7928; 34:8 Shechem 7928; 34:11 Shechem 7928; 34:13 Shechem
    7928; 34:14 cannot 3201; 34:18 Shechem 7928; 34:20 Shechem 7928; 34:24 Shechem 7928; 34:26 Shechem 7928, Shechem's
    7928; 37:2 seventeen 7651; 37:19 dreamer 2472; 37:23 of -; 37:28 merchantmen 5503; 38:5 again 3254, conceived -;
    38:17 kid 1423; 38:21 way 1870, side -; 39:1 Egyptian 4713; 39:10 lie by 681, her -; 39:11 men 582; 39:14 Hebrew
    5680; 39:15 with 681, me -; 39:16 by 681, her -; 39:18 with 681, me -; 39:20 prison 5470, prison 5470; 39:21
    prison 5470; 39:22 prison 5470, prison 5470; 39:23 prison 5470; 40:1 butler 4945; 40:2 butlers 4945; 40:3 prison
    5470; 40:5 butler 4945, prison 5470; 40:9 butler 4945; 40:13 butler 4945; 40:17 manner -, bakemeats 3978; 40:20
    butler 4945; 40:21 butler 4945; 40:23 butler 4945; 41:9 butler 4945; 41:16 in 1107, me -; 41:21 still -, ill 7451,
    favoured 4758; 41:48 up in 8432, same -; 43:2 eaten 398; 43:9 not 3808; 44:23 more 3254; 45:1 Cause -; 45:2 wept
    1065; 45:16 well 5869, and -; 45:20 Also -; 45:23 asses 2543, asses 860; 46:18 sixteen 8337; 47:15 presence 5048;
    47:28 seventeen 7651; 48:7 way when -, yet 5750; 48:14 wittingly -; 49:28 every -; 50:20 save -`,
  EXO: `1:17 saved -; 1:18 saved -; 1:19 women -, women 802; 2:14 thee -; 2:23 process 7227; 3:1 kept 7462; 3:14
    Israel I AM 1961; 4:10 I -; 8:26 for 3588, lo 2005; 8:28 for 1157, me -; 9:16 very -, deed 199, this 2063, cause
    5668; 9:18 such 3644, been -, foundation 3245; 9:24 mingled 3947; 12:18 fourteenth 702; 12:29 dungeon 953; 12:43
    stranger 5236; 12:48 uncircumcised 6189, person -; 14:11 wherefore 4100, thus 2063; 16:12 even 6153; 16:23
    remaineth 5736, over -; 17:12 on the one 259, side -, on the other 259, side -; 17:16 sworn 3676; 18:16 between -,
    one 376; 19:19 sounded -; 21:21 two 3117; 21:22 mischief 611, follow -; 21:23 mischief 611, follow -; 21:29 push
    5056, horn -; 22:9 both 8147, parties -; 22:14 with 5973, it -; 22:26 all -, take 2254; 23:22 adversary 6696,
    adversaries 6887; 24:4 twelve 8147; 24:10 sapphire 5601, stone -; 24:14 do -; 25:12 other side 6763; 27:4 network
    7568; 28:42 nakedness 6172; 29:23 oiled bread 3899; 29:38 by day -; 30:23 much -; 30:34 these sweet -; 32:18 sing
    6030; 33:19 pass before 6440; 34:7 children's children 1121; 35:2 holy 6944, day -; 35:15 door 6607; 38:25
    threescore 7657, fifteen 2568; 39:3 into -; 39:17 wreathen 5688, chains -; 39:18 chains -; 39:43 all 3605; 40:2
    first 259, first 7223`,
  LEV: `1:5 bullock 1241; 1:8 lay -; 2:3 offerings -; 2:10 offerings -; 2:11 any offering -; 4:27 any 5315, one 259;
    4:32 sin -, offering 2403; 5:7 for -; 5:11 able 5381, bring -; 5:12 handful 7062; 6:4 took 1497, violently -; 6:5
    add -, trespass 819, offering -; 6:18 offerings -; 6:23 wholly 3632, burnt -; 7:21 unclean 2931; 7:30 offerings -;
    7:35 offerings -; 8:26 bread -, bread 3899; 10:12 offerings -; 10:13 sacrifices -; 11:16 owl 3284; 11:43 unclean
    2930, defiled 2933; 12:8 able 4672, bring -; 13:7 spread 6581, much -; 13:22 spread 6581, much -; 13:27 spread
    6581, much -; 13:28 bright -; 13:35 much -; 13:58 whatsoever 3627, thing -; 14:15 left 8042, hand -; 14:21 get
    5381; 14:22 get 5381; 14:26 left 8042, hand -; 14:30 get 5381; 14:31 such -, he 3027; 14:46 all 3605, while 3117;
    15:24 all -; 15:25 beyond 5921, time -; 16:2 upon the mercy -, seat 3727; 16:6 for 1157, himself -; 16:12 burning
    -; 18:6 None 376, any 3605; 18:20 Moreover -; 18:21 shalt -, let 5414; 19:9 wholly reap 7114; 19:18 as 3644,
    thyself -; 19:23 uncircumcised 6190; 19:28 any -, any 3793; 20:15 lie 7903; 20:27 that 3588, hath -; 21:6 holy
    6918, offerings -, holy 6944; 21:21 offerings -; 22:4 man 376, soever -; 22:12 stranger 2114; 23:14 parched 7039,
    corn -; 23:37 every 3117, his -; 24:8 Every 3117, set -; 24:9 offerings -; 24:10 father -, Egyptian 4713, man of
    Israel 3481; 24:15 curseth 7043; 24:18 beast 929; 25:26 able 5381, redeem 1353; 25:28 restore 7725; 25:35 with
    5973, thee -; 25:47 by 5973, thee -; 25:49 himself -; 26:10 old 3465; 26:22 few 4591, number -; 26:31 sweet 5207,
    odours -; 26:44 be -; 27:8 ability 5381; 27:29 None 3808, be -`,
  NUM: `1:16 These 428, were 1992, renowned 7148, in -; 1:20 eldest 1060, son -; 1:27 threescore 7657, fourteen 702;
    2:4 threescore 7657, fourteen 702; 2:16 second 8145, rank -; 2:24 third 7992, rank -; 3:43 threescore 7657,
    thirteen 7969; 3:46 threescore 7657, thirteen 7969; 4:7 cover 5262, withal -; 4:47 service 5656; 5:6 men commit -,
    do 4603; 6:4 vine 1612, tree -; 6:9 any -, man 4191; 6:23 this 3541, wise -; 7:78 twelfth 8147; 7:84 silver twelve
    6240; 10:9 against -, enemy 6862; 10:10 solemn 4150, days -; 10:14 his host 6635; 10:31 knowest 3045; 11:29 all
    3605; 11:33 yet 5750, ere 2962; 12:12 dead 4191; 13:2 every 259, man 376; 13:24 cluster 811, grapes -; 13:32 in
    8432, it -; 14:14 day 3119, time -; 14:28 truly as -; 14:37 Even -; 14:38 men 582; 15:8 bullock 1241; 15:30
    stranger 1616; 16:13 make 8323, altogether 1571; 16:40 stranger 2114; 16:46 therein -, out from 6440; 17:13 cometh
    7131, thing -, near 7131; 18:13 first 1061, ripe -; 19:17 burnt 8316, heifer -; 20:19 high 4546, way -; 21:8 fiery
    8314, serpent -; 22:17 great -; 22:31 fell 7812, flat -; 22:39 Kirjathhuzoth 7155; 22:41 Baal 1168; 23:19 make
    6965, good -; 24:1 pleased 2895; 24:6 river's 5104, side -; 24:11 great -; 24:17 Sheth 8351; 24:22 Nevertheless
    518, shall -; 25:4 before -, against 5048; 25:14 Israelite 3478; 26:22 threescore 7657, sixteen 8337; 27:3 was -,
    in 8432; 31:3 avenge 5360; 31:14 from -; 31:15 saved -; 31:27 parts -; 31:33 threescore 7657, twelve 8147; 31:37
    threescore 7657, fifteen 2568; 31:38 threescore 7657, twelve 8147; 31:43 sheep 6629; 32:29 pass 5674, over -;
    32:32 We 5168, will -; 33:3 fifteenth 2568; 33:7 is before 6440; 33:54 divide -; 34:18 divide -`,
  DEU: `1:23 tribe 7626; 1:35 Surely -, one 376; 2:23 Avims 5757; 2:25 nations 5971; 2:36 all 3605; 4:11 darkness
    2822, darkness 6205; 5:3 with us -, even us 587, who 428, us -; 5:29 O 4310, that 5414, an -, them -; 9:8 provoked
    -; 9:14 of -; 14:6 cleaveth 8156, cleft 8157; 14:15 owl 3284; 15:2 creditor 4874; 16:4 leavened 7603, bread -;
    18:1 offerings -; 19:6 slayer 7523; 20:19 siege 4692; 21:3 heifer 5697; 21:4 strike -; 21:11 beautiful 3303; 22:1
    go 5080, astray -; 22:8 any -, man 5307; 23:1 wounded 6481, stones -; 23:12 place 3027, also -; 24:6 taketh -;
    25:4 treadeth 1758; 25:5 stranger 2114; 26:10 firstfruits 7225; 27:4 plaister 7874, plaister 7875; 28:13 above
    4605, only -; 28:38 in -; 29:15 here 6311, here 6311; 30:4 outmost -, parts 7097; 32:8 divided -; 32:30 sold 4376,
    them -; 33:13 coucheth 7257, beneath 8478; 33:21 first 7225, part -`,
  JOS: `2:1 house 1004; 2:14 for 8478, yours -; 4:5 every -, you a 259; 4:18 dry 2724, land -; 6:20 fell 5307, flat -;
    6:25 saved -; 7:7 Alas 162, O -; 7:14 by man -; 7:17 by man -; 7:18 by man -; 8:4 go -; 8:12 side of the city
    5892; 8:17 pursued after 310; 8:29 eventide 6153; 9:5 provision 6720; 9:25 behold 2009, we -; 11:15 undone -; 13:3
    Avites 5757; 13:6 hill 2022, country -; 13:14 sacrifices -; 13:22 among 413, them -; 15:1 south 8486, coast -;
    19:8 Ramath 7418; 21:36 tribe 4294, suburbs 4054, suburbs 4054; 21:37 suburbs 4054, suburbs 4054; 22:14 chief 1,
    prince 5387; 23:11 therefore -, yourselves 5315; 24:15 seem 5869, you -, whom 4310; 24:32 of Shechem 7928`,
  JDG: `2:18 because -, reason 6440; 3:10 Mesopotamia 758; 4:16 and after 310; 4:20 Is -, there 3426, here -; 6:8
    prophet 5030; 6:19 kid 1423; 6:25 years 8141, old -; 7:8 all 3605; 7:19 had -, but 389; 8:1 Why 4100, thou -; 8:3
    said 1696, that 1697; 8:14 threescore 7657, seventeen 7651; 8:18 As 3644, thou -; 9:21 ran 5127, fled 1272; 9:28
    Shechem 7928, Shechem 7928; 9:29 would 5414, under -; 9:32 therefore -, up 6965; 9:37 along 1870, of -; 9:38 pray
    4994, now 6258; 9:48 as 3644, I -; 9:51 all 3605, all -, they 1167; 11:1 harlot 2181; 11:17 he would -, consent
    14; 11:34 only 3173, child -; 12:2 strife 7379; 12:6 frame -; 13:7 drink 8354, drink 7941; 13:25 move 6470, times
    -; 14:3 pleaseth 3474, well -; 14:7 well 5869; 14:15 take 3423, have -; 15:1 while 3117, after -; 16:1 harlot
    2181; 16:5 hundred 3967; 16:20 times 6471, before -; 17:2 hundred 3967; 17:3 hundred 3967; 17:8 journeyed 1870;
    18:5 Ask 7592, counsel -; 18:7 magistrate 6114; 19:1 concubine 6370; 19:16 also -; 19:30 such 2063, deed -; 20:2
    footmen 7273; 20:18 house of God 410; 20:26 house of God 410; 20:31 house of God 410; 20:35 Benjamites 1144; 20:36
    Benjamites 1144; 20:38 appointed 4150, sign -; 20:40 Benjamites 1144; 20:43 Benjamites 1144; 21:2 house of God
    410; 21:10 valiantest 2428; 21:11 man 2145`,
  RUT: `1:4 women -; 2:19 Where 375, where 575; 3:7 heap 6194, corn -; 3:10 latter 314, end -; 3:13 kinsman's 1350,
    part -; 4:1 Ho -`,
  '1SA': `1:19 rose -; 3:8 third 7992, time -; 3:17 more 3254, also -; 6:7 from 310, them -; 6:19 men 582, men 376;
    8:2 firstborn 1060; 9:10 said 559, said 1697; 9:14 into -, into 8432; 9:22 made 5414, sit -; 9:27 still -, while
    3117; 10:4 will -; 10:22 further 5750, yet 5750; 10:26 band 2428, men -; 12:3 received 3947; 13:1 year 8141; 13:21
    forks 7053; 14:2 pomegranate 7416, tree -; 14:27 oath -; 14:28 oath -; 14:44 more 3254, also -; 15:6 Amalekites
    6003, Amalekites 6002; 15:9 every -, thing 4399; 16:2 heifer 5697; 17:4 champion 1143; 17:12 Ephrathite 673; 17:23
    champion 1143; 17:30 from 681, him -, answered -; 18:15 behaved -; 18:17 valiant 2428; 18:27 full 4390, tale -;
    19:12 down -; 20:6 all -; 20:14 while 518, yet 5750; 20:18 to David -; 20:31 die 4194; 22:4 all 3605, while 3117;
    22:7 Hear 8085, now -; 22:8 made 3772, league -; 23:22 dealeth 6191, very -; 24:8 afterward 310; 24:20 know 3045,
    well -; 25:7 all 3605, while 3117; 25:16 all 3605, while 3117; 25:22 light -; 25:24 of thine handmaid 519; 25:25
    Let -, regard 7760; 27:7 time 3117; 27:11 saved -, all 3605, while 3117; 29:6 thee not -; 29:7 displease 7451;
    29:8 with 6440, thee -; 30:11 Egyptian 4713; 30:13 Amalekite 6003; 30:16 all 3605`,
  '2SA': `1:6 horsemen 6571; 1:13 stranger 1616; 2:7 valiant 2428; 2:11 time 3117; 2:26 latter 314, end -; 3:1 and
    stronger -, and weaker -; 3:9 more 3254, also -; 3:16 weeping 1058; 3:19 and that seemed 5869, good 2896; 3:35
    more 3254, also -; 3:39 doer 6213, evil 7451; 4:8 hath -; 4:10 thinking 5869, brought -; 6:20 vain 7386, fellows
    -; 7:20 can -; 8:4 footmen 7273; 8:10 wars 4421; 9:1 there 3426, yet -; 11:15 from 310, him -; 11:20 approached
    5066, nigh -; 12:10 never 5769; 12:18 will 6213, then -, himself -; 13:12 such 3651, ought -; 13:17 now -, out
    2351; 13:24 let -; 13:28 valiant 2428; 13:36 sore 1419; 14:7 left 7604, leave 7760; 14:19 none 786, can -; 17:10
    valiant 2428; 17:12 shall we -, light 5117; 17:13 until -; 17:23 gat 3212, home -; 18:9 servants 5650; 18:14 thus
    -, with 6440, midst 3820; 18:19 enemies 341; 18:20 Thou -; 18:23 howsoever 4100; 18:31 all 3605; 18:33 would 5414,
    thee -; 19:6 pleased 3477, well -; 19:17 Benjamin 1144; 19:18 ferry 5679, boat -; 19:34 live 2416; 19:36 little
    4592, way -; 20:5 tarried 309, longer -; 22:25 eye 5869; 22:45 Strangers 5236; 22:46 Strangers 5236; 22:48
    avengeth 5360; 23:13 harvest 7105, time -; 23:21 slew 5221, slew 2026; 24:3 soever -, they 1992; 24:12 say 1696,
    saith 559, may -, do 6213`,
  '1KI': `2:17 say -; 2:20 say -, say -; 2:23 more 3254, also -; 3:20 midnight 3915; 3:28 feared the king 4428; 4:13
    Ramothgilead 7433; 4:24 sides 5676; 4:30 east 6924, country -; 6:3 thereof before 6440; 6:18 open 6358; 6:29 open
    6358; 6:32 open 6358; 6:35 open 6358; 6:37 laid -; 7:6 were before 6440; 7:14 widow's 490; 7:15 apiece 259; 7:24
    cast 3332, cast 3333; 7:26 hand 2947, breadth -; 7:40 So Hiram made -, end 3615; 7:45 bright 4803; 8:22 presence
    5048, of -; 8:46 them to 6440, unto -; 9:26 navy 590, ships -; 10:5 cupbearers 4945; 10:15 Arabia 6152; 12:6 may
    -, answer 7725; 12:9 may -, answer 7725; 12:16 So -, answered 7725; 13:4 pull -, again 7725; 13:12 What 335, what
    -; 15:25 two -; 16:21 followed 310; 17:17 was -, so 3966; 18:4 fifty 2572; 18:5 save -; 18:6 pass 5674, throughout
    -; 18:21 long 4970, between 5921, God follow 3212; 18:40 let -, one 376; 18:44 seventh 7637, time -; 19:21 from
    310, him -; 20:10 more 3254, also -; 20:15 two -; 20:36 was departed from 681, him -; 21:13 presence 5048; 22:4 as
    3644, thou -; 22:27 prison 3608; 22:28 all -`,
  '2KI': `1:8 man 376; 2:15 view 5048; 2:16 men 582; 3:24 went 935; 4:25 saw 7200, afar -; 4:41 harm 7451; 5:13 how
    637, then -; 5:23 bound two -; 6:1 unto -, with 6440; 8:5 restored -; 9:30 painted 6320; 10:3 Look 7200, even -;
    10:32 short -; 11:15 followeth 310; 11:18 officers 6486; 13:4 hearkened unto -; 14:14 hostages 8594; 15:25
    Gileadites 1569; 17:4 prison 3608; 17:34 named 8034; 18:27 piss 7890; 21:15 provoked -, since 4480; 22:7 reckoning
    2803, made -; 23:4 second 4932, order -; 24:10 besieged 4692; 24:14 poorest 1803, sort -; 25:2 besieged 4692; 25:7
    brass -; 25:17 wreathen 7639, work -, wreathen 7639, work -; 25:27 prison 3608`,
  '1CH': `2:55 Hemath 2575; 4:14 craftsmen 2796; 5:7 reckoned -; 6:61 half 4276, half 2677; 8:32 against 5048, them -;
    9:32 shewbread 4635; 11:2 over my people 5971; 11:19 lives 5315, jeopardy -; 12:38 heart 3824, heart 3820; 17:18
    can -; 18:4 footmen 7273; 18:10 war 4421; 19:18 footmen 7273; 20:6 toes -; 23:29 shewbread 4635; 25:1 workmen
    4399; 28:1 course -; 29:17 uprightness 4339, uprightness 3476`,
  '2CH': `2:6 burn 6999, sacrifice -; 2:17 strangers 1616; 3:17 that on the right 3233, hand -; 4:10 east 6924, end -;
    4:12 of the two 8147; 5:1 things -; 5:12 east 4217, end -; 6:12 presence 5048; 7:6 sounded 2690, trumpets -; 9:4
    cupbearers 4945; 13:3 set 631, array -; 13:8 kingdom 4467; 13:11 shewbread 4635; 18:26 prison 3608; 18:33 man 376,
    man -; 19:6 judgment 4941; 20:25 precious 2530; 21:18 incurable 4832; 21:19 after 6256; 22:1 band 1416, men -;
    23:8 dismissed 6362; 23:14 ranges 7713, followeth 310; 25:17 see 7200, another -; 25:21 saw 7200, another -; 25:24
    hostages 8594; 26:15 far 7350, abroad -; 27:5 Ammonites 5983, So 2063, unto -; 28:5 great 1419, multitude -; 28:8
    took 962, also -; 29:17 sixteenth day 3117; 30:5 proclamation 6963; 30:24 great 7230, number -; 31:5 brought -;
    31:15 next 3027, by -; 32:15 not 408; 32:18 Jews' 3066, speech -; 32:19 against 413, against 5921; 32:30 west
    4628, side -; 33:14 west 4628, side -, very 3966, height -; 33:19 seers 2335; 34:12 overseers 6485, Meshullam of
    the sons 1121, set 5329; 35:5 people 5971; 35:7 people 5971, kids 5795; 35:12 people 5971; 35:13 people 5971;
    35:18 did -; 36:14 very -; 36:22 proclamation 6963`,
  EZR: `1:1 proclamation 6963; 2:12 two -; 2:65 whom 428, and there -; 2:68 offered 5068, freely -; 3:6 laid -; 3:11
    laid -; 3:12 laid -; 4:12 to 5922, us -; 4:14 have 4415, maintenance 4416; 4:21 from 4481, me -; 4:22 heed 2095,
    do 5648; 4:24 it ceased 989; 5:2 with 5974, them -; 5:3 to 5922, unto them -; 5:8 known 3046; 5:12 wrath -; 5:17
    concerning this 1836, matter -; 6:10 offer 7127; 6:11 Also -, I 4481; 7:13 with 5974, thee -; 7:25 judge 1778;
    7:26 do 5648; 8:17 sent 3318, commandment 6680; 8:27 fine 6668; 10:7 proclamation 6963; 10:28 Zabbai 2079; 10:29
    Ramoth 3406`,
  NEH: `1:11 cupbearer 4945; 2:6 by 681, him -; 2:10 exceedingly 1419; 2:12 some -; 3:2 And next 3027, And next 3027;
    4:3 by 681, him -; 4:11 among -; 4:12 by 681, them -; 4:18 was by 681, me -; 6:8 are -; 6:19 good 2896, deeds -;
    7:8 two -; 7:17 two -; 8:15 pine branches 5929; 9:2 strangers 5236; 10:31 exaction 4855; 11:13 two -; 11:25
    Kirjatharba and in the villages 1323, Jekabzeel and in the villages 2691; 11:35 craftsmen 2798; 12:28 plain 3603,
    country -; 13:8 out 2351, of -; 13:14 good -, deeds 2617; 13:18 did -, ye bring -`,
  EST: `1:6 red 923, blue 8336, marble -; 1:19 her royal 4438, estate -; 5:14 caused -; 7:6 adversary 6862; 9:28
    throughout -`,
  JOB: `2:3 Hast -, considered 7760; 3:3 man 1397, child -; 3:5 stain 1351; 5:8 seek 1875; 5:9 unsearchable 2714; 6:13
    driven 5080, quite -; 7:19 How 4100, long -; 8:5 betimes -; 8:11 can -; 9:30 with -, snow 7950, never 1253; 11:20
    not 6, escape 4498; 13:21 Withdraw -; 14:3 such 2088, one -; 15:27 collops 6371, fat -; 16:2 many 7227, such -;
    16:4 at 5921; 16:21 neighbour 7453; 17:10 come 935, now -; 18:17 street 2351; 19:7 heard I cry 7768, aloud -;
    19:29 afraid of 6440, punishments of -; 20:13 keep 4513, still -; 20:25 glittering 1300, sword -; 24:18 waters
    4325; 24:24 way -; 24:25 make -; 26:10 waters 4325; 28:1 Surely -, there 3426; 30:29 owls 3284; 31:35 adversary
    7379; 33:15 deep -, sleep 8639; 33:31 Mark 7181, well -; 34:27 from 310, him -; 34:30 hypocrite 2611; 34:33 refuse
    3988; 36:16 strait 6862; 37:3 directeth 8281, it -; 38:25 overflowing 7858, waters -; 39:4 young 1121, ones -;
    39:13 goodly 5965, peacocks 7443, feathers 5133, ostrich 2624; 39:16 young 1121, ones -; 39:22 turneth 7725, back
    -; 41:6 banquet 3738; 41:12 parts 905; 41:22 turned 1750, joy -; 42:2 canst 3201, do -; 42:9 Job 347; 42:10 twice
    4932, much -`,
  PSA: `3:7 cheek 3895, bone -; 9:6 cities 5892; 10:10 poor 2489; 12:8 men 120; 15:4 person 959, contemned 3988; 17:8
    eye 5869; 18:44 strangers 5236; 18:45 strangers 5236; 18:47 avengeth 5360; 22:7 shoot 6362; 22:16 pierced 738;
    23:5 presence 5048; 28:1 silent 2790, silent 2814, become -, like 4911; 29:1 mighty 410; 35:27 righteous 6664,
    cause -; 37:7 pass -; 39:3 then -; 40:6 sin 2401, offering -; 42:4 kept 2287, holyday -; 44:3 got -; 46:9 sunder
    -; 49:7 None 376, can -; 49:10 brutish 1198, person -; 49:17 carry 3947, nothing -; 50:20 thou -; 51:19 whole
    burnt offering -; 55:19 afflict 6031; 63:10 sword 2719; 64:5 laying -; 65:3 Iniquities 5771; 65:10 abundantly -;
    69:31 better -; 71:14 and more -; 71:22 psaltery 5035; 73:28 But -, me 589; 74:7 dwelling 4908, place -; 77:7 will
    -, more 3254; 78:20 also can -; 78:26 south 8486, wind -; 78:38 many 7235, time -; 89:47 men 120; 90:10 threescore
    -; 97:9 high 5945, above -, far 3966, above -; 99:5 footstool 1916; 103:11 high 1361, above -; 107:14 sunder -;
    107:16 sunder -; 107:38 suffereth -; 116:14 presence 5048; 116:18 presence 5048; 117:2 merciful -; 118:6 can -;
    123:4 proud 1349; 131:1 great 1419, matters -; 131:2 a weaned 1580, child -; 133:1 unity -; 135:6 deep 8415,
    places -; 137:3 song 7892; 139:9 uttermost 319, parts -; 139:11 about 1157, me -; 139:18 more 7235, number -;
    140:11 speaker 3956; 141:8 leave -; 141:9 snares 6341; 145:4 One -, another 1755; 145:6 terrible 3372, acts -`,
  PRO: `1:21 chief 7218, place -; 3:31 oppressor 2555; 4:7 getting get 7069; 4:16 except 518, unless 518; 5:8 Remove
    -; 5:15 running waters out 8432, of -; 6:28 Can -, one 376; 7:9 evening 6153; 8:26 highest 7218, part -; 8:30 Then
    -, by 681, him -; 9:3 upon -, highest 1610; 10:3 suffer -; 10:9 walketh 1980, walketh 3212; 10:20 little 4592,
    worth -; 11:13 talebearer 7400; 11:17 doeth 1580, good -; 13:5 lying 8267; 13:7 nothing 3605, yet -; 13:23 poor
    7326; 14:5 lie 3576, lies 3577; 14:15 looketh 995, well -; 16:4 all 3605, himself 4617; 16:30 bringeth 3615, pass
    -; 17:24 before 6440, understanding 995; 19:19 man -; 19:22 man 120, than -; 21:19 wilderness 4057; 21:29
    directeth 3559; 22:7 lender 3867; 22:20 thee -; 23:20 winebibbers 5433; 23:26 observe 5341; 23:30 tarry 309, long
    -; 23:35 yet 5750, again 3254; 24:30 slothful 6102; 24:32 considered 7896, well -; 25:11 fitly 655; 25:22 coals
    1513, fire -; 28:19 poverty 7389, enough 7646; 28:24 destroyer 7843; 29:3 keepeth 7462, company -; 29:12 lies
    8267; 30:8 lies 3577; 30:31 greyhound 2223; 30:32 thought 2161, evil -; 31:27 looketh 6822, well -`,
  ECC: `1:16 great 1431, estate -, gotten -, more 3254; 1:17 this -, also 1571; 2:1 Go 3212, now -; 2:2 What 4100, it
    2090; 2:15 Then -, then 227; 3:19 one 259, thing -; 3:21 man 120; 5:8 be higher than 5921, they -; 6:2 stranger
    5237; 6:5 than -, other 2088; 8:12 hundred 3967, times -; 8:17 because 7945, though 834; 9:4 For 3588, him 4310,
    is -, there is 3426; 10:1 stinking 887, savour -; 12:6 loosed 7368`,
  SNG: `1:7 for -, why 4100; 4:9 ravished 3823, heart -, ravished 3823, heart -; 4:16 north 6828, wind -; 5:1 yea
    drink 7937, abundantly -; 5:9 that thou -, so 3602; 5:12 set 4402`,
  ISA: `1:4 anger -; 1:7 presence 5048; 1:18 Come 3212, now -; 5:8 till 5704, no 657; 5:24 flame 3852; 6:1 also -;
    6:11 utterly 7582, desolate 8077; 6:12 removed -; 7:16 be -, of 6440; 8:21 hardly 7185, bestead -; 9:12 stretched
    5186, still 5750; 9:17 stretched 5186, still 5750; 9:21 stretched 5186, still 5750; 10:4 Without 1115, shall -,
    stretched 5186, still 5750; 10:6 tread 4823; 10:30 of -; 11:8 weaned 1580, child -; 13:18 men -; 13:21 owls 3284;
    14:21 cities 5892; 14:29 serpent -; 15:4 armed 2502, soldiers -; 17:12 make a rushing 7582, rushing 7588; 17:14
    eveningtide 6153; 18:5 pruning 4211, hooks -; 19:6 turn -; 21:14 to 7125, him -; 22:7 set 7896; 23:11 holds -;
    25:10 dunghill 4087; 27:2 sing 6030; 28:19 From 1767, time -; 28:28 threshing 1758; 29:13 removed -; 30:6 serpent
    -; 30:20 removed 3670, corner -; 30:21 turn 541, hand -; 30:29 kept -; 30:32 every 3605, place -; 34:13 owls 3284;
    35:10 obtain joy 8342, gladness 8057; 36:12 piss 7890; 41:19 shittah 7848, tree -; 43:20 owls 3284; 44:3 dry 3004,
    ground -; 44:12 smith 2796; 45:2 cut 1438, sunder -; 46:7 set 3240, place 8478; 47:8 none 657, else -; 47:10 none
    657, else -; 48:8 deal 898, very -; 49:19 desolate 8074, places -; 49:23 queens thy nursing 3243, mothers -; 53:3
    hid 4564, were -; 54:1 travail 2342, child -; 54:12 carbuncles 688; 56:12 more 1419, abundant 3499; 57:13 carry
    5375, all 3605; 60:19 give light 215, light 216; 62:2 name 8034, name 5344; 62:8 Surely 518, will -; 63:16
    ignorant 3045; 65:11 troop 1408; 66:1 footstool 1916; 66:3 cut -`,
  JER: `1:3 carrying -; 2:21 degenerate 5494, plant -; 3:19 from 310, me -; 5:6 thence 2007, shall -; 5:7 full 7646;
    5:17 wherein 2007, thou -; 5:28 cause 1779, cause 1779; 6:2 likened 1819; 6:11 full 4390, full 4392; 6:14 daughter
    -; 6:26 only 3173, son -; 7:16 prayer for 1157, them -; 7:32 till -, no 369; 8:6 spake 1696, aright -; 12:6 fair
    2896, words -; 12:10 foot -; 12:11 desolate 8077, desolate 8076; 15:11 remnant 8293; 15:15 longsuffering 750; 16:3
    begat 3205; 17:13 me -; 20:1 chief 5057, governor 6496; 20:10 halting 6761; 20:16 noontide 6672; 21:2 for 1157, us
    -; 22:20 passages 5682; 22:27 desire 5315; 22:28 cast 2904, cast 7993; 25:20 mingled 6154; 25:24 mingled 6154,
    people -; 25:35 no 6, flee -; 26:19 all 3605, Thus -, we 587; 27:3 Ammonites 5983; 27:11 remain 3240, still -;
    28:9 then -; 29:6 bear sons and daughters 1323; 30:7 so that -, none 369; 31:18 unaccustomed 3925; 32:16 Now -,
    when 310; 32:40 from 310, them -; 34:1 dominion 4475; 37:4 prison 3628; 37:16 dungeon 953; 37:18 prison 3608;
    37:19 Where 346, now -; 38:6 Hammelech 4429; 39:12 harm 7451; 40:4 look 7760, well -, seemeth 5869; 40:5 seemeth
    5869; 40:14 Ammonites 5983; 40:15 Jews 3063; 41:10 Ammonites 5983; 41:15 Ammonites 5983; 42:16 follow 1692, close
    -; 44:14 as shall escape 6412; 44:20 answer 6030; 46:19 captivity 1473; 46:23 innumerable 4557; 46:25 multitude
    528; 48:29 arrogancy 1347, pride 1346; 48:44 fleeth 5211; 49:1 Ammonites 5983; 49:2 saith 5002, Ammonites 5983,
    saith 559; 50:12 dry 6723, land -; 50:28 escape 6412; 50:37 mingled 6154, people -; 50:39 owls 3284; 51:23 yoke
    6776, oxen -; 51:36 thee -; 51:50 escaped 6412; 51:53 yet -; 52:5 So -; 52:27 land 776, land 127; 52:29 captive -;
    52:31 prison 3628; 52:34 all 3605`,
  LAM: '2:1 cloud -; 2:15 by 1870, thee -; 3:17 removed -; 5:3 fatherless 1; 5:4 sold 4242',
  EZK: `1:4 whirlwind 5591; 1:10 left 8040, side -; 1:19 by 681, them -; 3:20 Again -; 3:26 reprover 3198; 5:4 take
    3947, again -; 7:16 escape 6412, escape 6403; 7:24 holy 6942, places -; 10:16 by 681, them -, same 1992, also -;
    10:21 apiece -; 12:19 land 776, land 127; 13:7 spoken 559, spoken 1696; 13:18 save -; 13:19 save -; 13:22 wicked
    7563, wicked 7451; 14:7 from 310, me -; 14:11 from 310, me -; 14:14 were -, in 8432; 14:16 in 8432, it -; 14:18 in
    8432, it -; 14:20 in 8432, it -; 16:10 badgers' 8476, skin -; 16:26 Egyptians 4714; 16:28 Assyrians 804,
    unsatiable 7654, satisfied 7646; 17:20 trespass 4604, trespassed 4603; 18:24 trespass 4604, trespassed 4603; 18:27
    save -; 21:10 furbished 4803; 21:11 handled 8610, furbished 4803; 21:16 on -; 21:20 Ammonites 5983; 21:27 shall be
    -; 21:28 Ammonites 5983; 23:9 Assyrians 804; 23:12 Assyrians 804; 23:15 Babylonians 894; 23:17 Babylonians 894;
    23:23 Babylonians 894, Assyrians 804; 23:37 pass 5674, through -; 24:11 in 8432, it -; 24:17 tire 6287, head -;
    25:2 Ammonites 5983; 25:3 Ammonites 5983; 25:5 Ammonites 5983; 25:10 Ammonites 5983, Ammonites 5983; 26:14 upon -;
    28:6 heart 3824, heart 3820; 30:5 mingled 6154; 30:18 in her -, for her 1931; 32:1 year in the twelfth 8147; 33:30
    against -, by 681; 37:22 they shall be -, more 5750; 37:25 children for 5704, prince for -; 39:14 continual 8548,
    employment -; 40:10 eastward 6921; 40:39 and two 8147; 41:16 three 7969, stories -; 42:9 east 6921, side -; 42:11
    as broad 7341; 42:20 profane 2455, place -; 43:6 by 681, me -; 43:9 put -; 43:15 altar 2025; 44:7 strangers 5236;
    44:9 stranger 5236; 45:1 holy 6944, portion -; 45:9 saith 559, saith 5002; 45:17 prince's 5387, part -; 45:25
    seventh 7637, seven 7651; 47:2 without 2351, utter -; 47:22 country -`,
  DAN: `1:8 portion -; 1:13 portion -; 1:15 portion -; 1:20 ten 6235, times 3027, better -; 2:5 from 4481, me -; 2:9
    one 2298; 2:20 and ever 5957; 2:22 with 5974, him -; 2:25 man of 4481, captives 1547, of -; 2:30 but for 5922,
    that -; 2:31 sawest 2370, great 7690; 2:40 forasmuch 6903, and as -; 2:41 but -; 2:42 partly 7118; 2:43 mingle
    6151; 3:8 that -; 3:12 have -, regarded 7761; 3:17 and -; 3:19 seven 7655, times -; 3:28 in 5922, him -; 4:2 I
    6925, thought -; 4:6 Therefore -; 4:8 came 5954, in -; 4:10 saw 2370; 4:12 fed of 4481, it -; 4:13 saw 2370; 4:14
    under 8479, it -; 4:18 forasmuch 6903, as -; 4:29 walked 1981; 4:36 sought unto me -, established in 5922; 5:9 in
    5922, him -; 5:12 Forasmuch 6903, as -, named 8036; 5:14 heard of 5922, in thee -; 5:19 trembled 2112, before
    6925, him -, would 6634, slew 6992, would 6634, alive 2418, would 6634, set 7313, would 6634, put 8214; 6:1
    pleased 8232; 6:2 of 4481, whom -, that -, the 459; 6:4 sought 1156, nor -, in 5922, him -; 6:5 against -, against
    5922; 6:6 together to 5922, unto him -; 6:10 did 5648, aforetime 6928; 6:14 laboured 7712; 6:18 from 5922, him -;
    6:23 for 5922, him -; 6:24 accused 7170, mastery 7981; 6:26 tremble 2112, before 6925; 7:4 beheld 2370; 7:6 beheld
    2370; 7:7 saw 2370; 7:8 considered 7920; 7:9 beheld 2370; 7:11 beheld 2370, beheld 2370; 7:13 saw 2370; 7:20
    before 6925, of that 1797, that -, more -; 7:21 beheld 2370; 7:28 in 5922, me -; 8:5 he 6842, goat 5795; 8:8
    Therefore -, he 6842; 8:23 latter 319, time -; 9:23 beloved 2530; 10:3 pleasant 2530; 10:8 left 7604, alone -;
    10:11 beloved 2530; 10:19 beloved 2530; 11:2 all 3605; 11:14 robbers 6530; 11:18 turn 7725; 11:24 fattest 4924,
    places -; 11:38 pleasant 2530; 11:43 precious 2530`,
  HOS: `4:6 lack 1097; 5:8 cry 7321, aloud -; 5:9 surely 539, be -; 9:10 first 7225, time -; 11:3 go -; 13:4 me -,
    beside 1115, me -`,
  JOL: '2:8 shall -, one 376',
  AMO: `1:5 Eden 5729; 3:4 cry 6963; 3:9 midst 8432, midst 7130; 5:18 what 4100, end -; 5:26 Moloch 4432; 8:8 the
    flood 2975; 9:1 lintel 3730, door -; 9:8 sinful 2400`,
  JON: '1:6 shipmaster 2259; 4:10 night 3915, night 3915',
  MIC: `1:8 owls 3284; 2:2 take 1497, violence -; 5:2 everlasting 5769; 5:11 cities 5892; 5:14 cities 5892`,
  NAM: `1:2 furious 2534; 1:4 dry 3001, drieth 2717; 1:7 strong 4581, hold -; 1:10 drunken 5435, drunkards 5433; 1:13
    sunder -; 2:4 justle 8264, another -; 3:8 populous 528`,
  HAB: '1:12 mighty 6697, God -; 3:16 invade 1464, troops -',
  ZEP: `1:2 land 127; 1:5 Malcham 4445; 2:4 noon 6672, day -; 2:9 perpetual 5769; 2:15 none 657, beside -`,
  HAG: '2:9 saith 559, saith 5002',
  ZEC: `2:9 servants 5650; 4:7 headstone 7222; 5:9 they 2007, had -; 7:10 none 376, against -; 8:9 laid -; 8:23 Jew
    3064; 10:9 far 4801, countries -; 12:10 mourn 5594, mourneth 4553; 12:12 David apart 905, wives apart 905, Nathan
    apart 905, wives apart 905; 12:13 Levi apart 905, wives apart 905, Shimei apart 905, wives apart 905; 12:14 family
    apart 905, wives apart 905; 13:5 husbandman 5647`,
  MAL: '1:2 saith 559, saith 5002; 1:14 which -, hath 3426; 3:16 spake 1696, often -',
  MAT: `1:18 as -; 1:20 for 1063, that -; 1:22 that 2443, it -; 2:1 Now 1161; 2:7 diligently -; 2:11 saw 1492; 2:22
    room 473, of -; 3:3 of -, by 5259; 3:15 be -; 4:24 sick 2560, people -; 4:25 great 4183, multitudes -; 5:13
    trodden 2662, foot -; 5:40 And 2532, if -, any -, will 2309, law -, let 863, have -; 5:41 go -; 5:42 from -, of
    575; 6:1 no 3756; 6:2 sound 4537, trumpet -; 6:5 that they -; 6:7 repetitions -; 6:9 this -, manner 3779; 6:23 how
    4214, great -; 6:32 of -; 6:34 take thought for -, things 3588; 7:11 know 1492, how -, how 4214, much -; 7:12 even
    2532, so 3779; 7:29 he -; 8:10 not -; 8:27 manner 4217, man -; 8:29 do -, with 2532; 9:9 arose 450, and -; 9:10
    Jesus 2424, him 846; 9:14 do -, fast 3522; 9:17 men -, put 906; 9:18 and -; 9:19 arose 1453, and -; 9:24 scorn -;
    9:25 went 1525, and -; 9:31 fame -; 9:36 they -; 10:3 surname 1941, was -; 10:19 that -, same 1565; 10:23 this
    5026; 10:25 how 4214, much -; 11:2 Now 1161; 11:7 And 1161; 11:16 this 5026; 12:4 eat the -; 12:12 How 4214, much
    -; 12:32 whosoever 3739; 12:41 this 5026; 12:42 this 5026; 12:45 this 5026; 13:1 sea 2281, side -; 13:4 way 3598,
    side -; 13:5 stony 4075, places -; 13:6 was -, up 393; 13:19 way 3598, side -; 13:20 stony 4075, places -; 13:21
    for -, while 4340; 13:29 root 1610, also -; 13:31 mustard 4615, seed -; 13:53 these 5025; 14:6 them -; 14:7 she -;
    14:15 may -; 14:16 They -; 15:5 by -, whatsoever 3739; 15:15 this 5026; 15:32 nothing to -; 15:33 we 2254, have -;
    16:1 with -; 16:18 this 5026; 16:21 forth -; 17:18 he -; 17:20 mustard 4615, seed -, to -, yonder 1563; 17:27
    Notwithstanding 1161; 18:13 went -; 18:19 as -, touching 4012; 18:25 But 1161; 19:3 it -; 19:8 hearts -; 19:12
    which -, which -; 19:20 up -; 19:25 then 686; 19:27 therefore 686; 20:26 will 2309, be 1096, let -; 20:30 way
    3598, side -; 21:19 on -; 21:23 this 5026; 21:37 last 5305, all -; 21:44 powder -; 22:3 call 2564; 22:9 highways
    1327; 22:31 as -, touching 4012; 22:40 these 5025; 22:44 LORD 2962; 22:46 forth -; 23:13 But 1161; 23:20 Whoso -;
    23:23 undone -; 23:30 fathers we -; 23:36 this 5026; 24:21 such 3634, as -; 24:27 even 2193, unto -; 24:44 such -,
    think 1380; 24:45 then 686; 25:1 forth -, to 1519; 25:6 out -, to 1519; 25:15 to -, another 3739, to -, another
    3739; 25:20 And 2532, so -, behold 2396; 25:22 behold 2396; 25:25 lo 2396; 25:29 away -; 25:34 Come 1205, ye -;
    25:41 left 2176, hand -; 26:8 what 5101, purpose -; 26:10 ye -; 26:12 For 1063, that -, she 3778; 26:13 there
    shall -, that this 3778; 26:24 for -, that 846, he -; 26:31 this 5026; 26:33 because 1722, of -; 26:34 this 5026;
    26:35 yet -; 26:38 even 2193, unto -; 26:39 little 3397, further -; 26:44 third 5154, time -; 26:50 came 4334;
    26:55 laid -; 26:65 spoken 987, blasphemy -, behold 2396; 26:69 Now 1161; 27:15 unto -, a 1520; 27:19 Have -,
    nothing 3367, do -; 27:23 Why 1063, what 5101; 27:24 just 1342, person -; 27:38 were -, crucified 4717; 27:42 he
    -, cannot 1410; 27:44 teeth -; 27:49 Let 863, be -; 27:54 Now 1161; 27:64 him 846, away -; 28:14 come -`,
  MRK: `1:19 little 3641, further -, who -, were -; 1:22 he -; 1:24 what 5101, have -, we 2254, do -; 1:32 did -; 1:39
    he -; 1:40 canst 1410, make -; 1:42 soon -; 1:43 and -; 2:2 no 3371, room -, much 3366, as -; 2:13 sea 2281, side
    -; 2:16 How 5101, it -; 2:21 the new 2537, piece -; 2:24 Behold 2396; 3:3 man 444; 3:16 he -, surnamed 3686, Peter
    4074; 3:17 he -; 3:20 much 3383, as -; 3:24 cannot 1410; 3:25 cannot 1410; 3:26 he -, cannot 1410; 3:31 his -;
    3:34 Behold 2396; 4:1 sea 2281, side -; 4:4 way 3598, side -, devoured 2719, up -; 4:5 stony 4075, ground -; 4:6
    was -, up 393; 4:8 forth some 1520, thirty and some 1520, sixty and some 1520; 4:11 things -; 4:13 this 5026, how
    4459, then -; 4:15 way 3598, side -; 4:16 stony 4075, ground -; 4:17 so -, word's 3056, sake 1223; 4:20 such 3748,
    as -, fruit some 1520, thirtyfold some 1520, sixty and some 1520; 4:22 shall -, that 2443; 4:31 mustard 4615, seed
    -; 4:33 with -; 4:34 and 1161; 4:38 hinder 4403, ship -; 4:39 and -; 4:41 manner 686; 5:7 have -; 5:21 nigh 3844,
    unto -; 5:26 that 3588; 5:40 scorn -; 6:2 is this 3588, which -; 6:5 save 1487, that -, sick 732, folk -; 6:31
    apart 2398; 6:35 far 4183, spent -, far 4183, passed -; 6:41 divided 3307, among -; 7:2 with -; 7:11 by -,
    whatsoever 3739; 8:2 they have -; 8:12 unto this 5026; 8:14 neither 3756, than 1487; 8:26 it to -, any 5100; 8:34
    also -; 8:38 this 5026; 9:1 till 2193; 9:2 apart 2398, by -, themselves 3441; 9:9 as -, they 846, came 2597, down
    -; 9:10 questioning 4802, another -; 9:11 that 3754; 9:21 How 4214, long -; 9:22 canst 1410, do -; 9:26 said 3004;
    9:28 when -, he 846, come 1525, privately 2398; 9:33 What 5101, that -; 9:36 taken -; 9:40 us 2257, our 2257; 9:42
    better 2570; 9:43 And 2532, if 1437, thy 4675, hand 5495, offend 4624, thee 4571, cut 609, it 846, is 2076, better
    2570, thee 4671, enter 1525, into 1519, life 2222, maimed 2948, than 2228, having 2192, two 1417, hands 5495, go
    565, into 1519, hell 1067, into 1519, fire 4442, quenched 762; 10:2 him -; 10:5 heart -, this 5026; 10:17 came -;
    10:22 for he -; 10:37 left 2176, hand -; 10:39 baptized 907, withal -; 10:40 left 2176, hand -; 10:46 highway
    3598, side -; 10:48 great 4183, deal -; 10:51 that -; 11:21 behold 2396; 11:23 which he -, pass he 846; 11:24 What
    3956, soever -; 11:28 this 5026; 12:3 caught him 846, beat him -; 12:4 head -; 12:10 this 5026, is -; 12:11 was
    1096, doing 3844; 12:24 because -; 12:26 as -, touching 4012; 12:31 this 3778; 12:34 man -, after 3765; 12:36 LORD
    2962; 12:44 she 3778; 13:1 see 2396, and what 4217; 13:2 these 5025; 13:4 shall be -, shall 3195; 13:7 be -, needs
    be 1096; 13:11 you -, you 5209, not ye 5210, that -; 13:16 again -; 13:19 such 3634, as -; 13:29 in -; 14:8 She
    3778, to -, to 1519; 14:9 she 3778; 14:17 in -; 14:27 this 5026; 14:30 in this 5026; 14:31 more 3123, vehemently
    4053, with -, wise -, Likewise 5615; 14:32 which 3739, was -; 14:41 third 5154, time -; 14:55 to 1519, to -; 14:63
    any -; 14:67 thou 4771, also -; 14:72 thought 1911, thereon -; 15:3 but 1161, he 846, answered 611, nothing 3762;
    15:4 behold 2396; 15:14 Why 1063, what 5101; 15:36 full -; 15:47 where 4226; 16:5 garment -; 16:6 behold 2396;
    16:9 Now 1161; 16:10 she 1565, that 3588; 16:18 and they shall -`,
  LUK: `1:3 seemed 1380, good -; 1:7 because 2530, that -; 1:9 lot 2975, was -; 1:19 shew -; 1:21 tarried 5549, long
    -; 1:24 those 5025; 1:27 name 3686, was -; 1:35 born of 1537, thee 4675; 1:39 those 5025; 1:41 with the -, Ghost
    4151; 1:57 came -; 1:59 pass 1096, that -; 1:66 manner 686; 1:68 Israel 2474; 1:70 world 165, began -; 1:74 of -,
    of -, enemies 2190; 2:1 those 1565, that -; 2:4 And 1161, also 2532; 2:7 clothes -; 2:15 even 2193, unto -; 2:17
    abroad -; 2:18 things 3588, which -; 2:29 lettest -; 2:36 she 3778; 2:37 fourscore 3589, four 5064; 2:38 thanks
    437, likewise -; 2:42 years 2094, old -; 2:46 questions -; 2:49 is -, that 3754; 3:5 ways shall be made -; 3:14
    falsely -; 3:15 not -; 3:23 years 2094, age -; 4:6 this 5026; 4:16 custom 1486, was -; 4:23 this 5026; 4:27 Israel
    in -, time 1909; 4:29 headlong -; 4:34 we 2254, do -, with 2532; 4:40 Now 1161; 5:19 by 1223; 5:25 took up -,
    whereon 1909; 5:26 were -; 5:33 And 1161, Why 5101, do -; 5:35 and -, then 5119; 5:36 that -; 6:1 first -; 6:4
    shewbread 4286; 6:9 one -, thing 5101; 6:12 those 5025; 6:15 Zelotes 2208; 6:22 sake 1752; 6:29 him 3588, him
    3588; 6:38 men -, give 1325, with -, same 846, mete 3354, withal -; 6:41 And 1161, why 5101, beholdest 991, mote
    2595, that 3588, in 1722, thy 4675, brother's 80, eye 3788, but 1161, perceivest 2657, not 3756, beam 1385, that
    3588, in 1722, own 2398, eye 3788; 6:44 men -; 6:49 against -, beat 4366, vehemently -; 7:9 not -; 7:25 are -,
    courts 933; 7:31 this 5026; 7:36 sat 347, meat -; 7:39 spake 2036, saying 3004; 7:41 had -; 7:44 this 5026, she
    3778; 7:45 this 3778; 7:46 this 3778; 8:5 way 3598, side -; 8:6 because it -; 8:9 might -; 8:12 way 3598, side -;
    8:15 honest 2570, good 18; 8:25 manner 686, man -; 8:27 forth -, to 1909; 8:28 do -, with 2532; 8:37 about -; 8:38
    were -, be 1511; 8:40 pass 1096, that -; 8:42 years 2094, age -; 8:53 scorn -; 9:18 that -; 9:20 that -; 9:29 as
    1722; 9:36 no 3762; 9:37 pass 1096, that -; 9:39 that -; 9:42 And 1161; 9:57 pass 1096, that -; 9:61 let 2010, go
    -, bid -, them -, at 1519, home -; 10:7 as -; 10:9 that -, therein 1722; 10:11 very -; 10:19 by -, any 3361; 10:29
    he -; 10:30 man -, raiment -, leaving 863; 10:35 spendest 4325, more -, again I -; 11:1 pass 1096, that -; 11:4 we
    846, that -; 11:6 in 1537, his -; 11:11 If -; 11:13 know 1492, how -, how 4214, much -; 11:22 him -, from him -,
    all -, wherein 1909; 11:29 gathered 1865, thick -; 11:30 this 5026; 11:31 this 5026; 11:32 this 5026; 11:33 secret
    2927, place -; 11:39 inward 2081, part -; 11:41 such -, things 1751; 11:42 undone -; 11:50 this 5026; 11:51 this
    5026; 11:53 speak -; 12:1 first 4412, all -; 12:13 And 1161, said 2036; 12:15 things -; 12:20 this 5026, those -;
    12:24 how 4214, much -; 12:25 thought 3309; 12:27 that -; 12:28 how 4214, much -; 12:33 wax -; 12:37 sit 347, meat
    -; 12:41 this 5026; 12:42 then 686; 12:45 But 1161, and -; 12:46 sunder -; 12:47 according 4314, to -; 13:4 upon
    1909, in 1722; 13:6 this 5026; 13:7 this 5026, cumbereth it -; 13:14 which 3739, men -, them 5025; 13:16 this
    5026; 13:19 mustard 4615, seed -; 13:23 there -; 13:32 that 5026; 14:14 thou -, for thou 4671; 14:28 to -, to
    4314; 14:29 Lest 2443, haply 3379; 14:31 war against -; 14:32 desireth 2065, conditions -; 14:33 be -, of 1537;
    15:3 this 5026; 15:4 that 3588, which -; 15:7 just 1342, persons -; 15:15 to -, a 1520; 15:24 For 3754; 15:29 yet
    -; 15:30 soon 3753, as -; 15:31 I -, have 1699; 16:2 How 5101, it -, mayest 1410, be -; 16:5 How 4214, much -;
    16:7 how 4214, much -; 16:11 have -, trust -; 16:12 have -, that 3588, which -, that 3588, which -; 16:15 that
    3588, which -; 16:16 that -, time 5119; 16:24 this 5026; 17:6 mustard 4615, seed -, this 5026; 17:7 feeding 4165,
    cattle -, him -; 17:9 Doth -; 17:10 things 3588, which -, do 4160; 17:14 pass 1096, that -, they 846, they -;
    17:25 this 5026; 17:30 in -, when 3739; 17:34 that 5026; 17:36 Two 1417, be 2071, in 1722, field 68, one 1520,
    taken 3880, and 2532, other 2087, left 863; 18:2 city a 5100, which -; 18:5 this 5026; 18:7 shall -; 18:8 will -,
    shall -; 18:9 this 5026; 18:22 Now 1161; 18:25 than 2228, for -; 18:27 things 3588, which -; 18:30 manifold 4179,
    more -; 18:34 the things 3588, which -; 18:35 way 3598, side -; 19:8 taken -; 19:9 forsomuch 2530, as -; 19:10
    that 3588, which -; 19:11 And 1161, Jerusalem and 2532, because -; 19:15 that -, when 1722, how 5101, much -;
    19:23 my -, at -, my -, I 1473, mine -, own 846; 19:30 yet -; 19:32 sent 649, went -; 19:42 at -, least 1065, this
    5026; 19:44 lay -; 20:2 this 5026; 20:6 But 1161, and -, be 2076, was 1511; 20:9 this 5026; 20:11 shamefully -;
    20:18 powder -; 20:19 this 5026; 20:20 so 1519, unto -; 20:31 her 846, also and 2532; 20:40 And 1161, that -;
    20:42 LORD 2962; 21:4 have -, of 1537, she 3778; 21:7 there be -, shall 3195; 21:22 things 3588, which -; 21:26
    those -, things 3588; 21:30 your -, own 1438; 22:34 that 2228, that -; 22:39 Olives and 1161, also 2532; 22:45 his
    846; 22:49 shall -; 22:58 art 1488, also -; 22:67 Art 1488, If 1437, I -; 22:71 any -; 23:7 at that 5025; 23:15
    nor 3761, yet -; 23:18 Away 142, with -; 23:22 third 5154, time -, Why 1063, what 5101; 23:32 were -, led 71;
    23:36 to him -, offering him 846; 23:48 to that 5026, things 3588, which -; 23:51 for -; 23:56 the -; 24:12 that
    3588, which -; 24:13 that -; 24:14 things 3588, which -; 24:16 should -; 24:18 one 1520, them -, things 3588,
    which -, these 5025; 24:21 and 235, beside 4862; 24:22 our 2257, company -; 24:23 saying 3004, that -; 24:31 sight
    -; 24:36 And 1161; 24:42 an -, honeycomb 2781; 24:49 until ye -; 24:50 far 2193, as -`,
  JHN: `1:8 He 1565, that 3588; 1:29 Behold 2396; 1:35 after -; 1:36 Behold 2396; 1:39 where 4226; 1:46 any 5100,
    thing -; 1:47 Behold 2396; 2:4 have -; 2:11 This 5026; 2:20 it 846, up -; 3:2 do 4160; 3:25 and -; 3:26 behold
    2396; 4:1 that 3754; 4:21 shall -; 4:37 that -; 4:38 that -, whereon 3739; 4:39 of -, of 1537; 4:42 not -; 4:45
    all 3956, things -; 5:3 these 5025; 5:4 at 2596, certain -; 5:5 and 2532; 5:6 had 2192, been -; 5:14 Behold 2396;
    5:18 was -, his 2398; 6:9 a 1520, here -; 6:19 So 3767, when -, five 4002; 6:21 whither 3739, they -; 6:23 after
    -; 6:51 that 3739; 6:66 back 3694; 7:7 cannot 1410; 7:8 this 5026, this 5026, full 4137, come -; 7:9 these 5023,
    words -; 7:26 lo 2396, Do -; 7:31 do 4160; 7:34 cannot 1410; 7:36 cannot 1410; 7:41 Shall -; 7:47 also 2532; 8:21
    cannot 1410; 8:22 cannot 1410; 8:30 these 5023, words -; 8:38 ye do that -; 8:43 cannot 1410; 9:5 long 3752, as -;
    9:21 is 2192, of -; 9:22 he 846, was -; 9:24 again 1208; 9:25 one 1520, thing -; 9:31 worshipper 2318, of God -;
    9:32 world 165, began -; 9:40 these 5023, words -; 10:4 sheep he -, them 846; 10:6 This 5026; 10:10 and that -;
    10:12 whose 3739, not 3756; 10:16 this 5026; 10:18 This 5026; 10:27 hear 191, voice 5456; 11:3 behold 2396; 11:6
    still -, same -, place 5117, where 3739; 11:11 sleep -; 11:15 that 3754, intent 2443; 11:17 he -, that he 846;
    11:25 yet -; 11:33 also -, he -; 11:36 Behold 2396; 11:48 thus 3779, alone -; 11:50 and that -; 11:53 forth -;
    12:5 Why 5101, was -; 12:6 put 906, therein -; 12:13 forth -, to 1519; 12:19 prevail 5623, behold 2396; 12:27 this
    5026, unto this 5026; 12:29 people 3793, therefore 3767, that it -; 12:37 though -; 12:39 that -; 13:1 when -;
    13:10 save 2228; 13:15 do 4160; 13:22 one -, on 1519; 13:28 what 5101, intent -; 13:35 one -, to 1722; 13:37 thy
    4675, sake -; 14:9 yet -; 14:10 am -; 14:11 very 846, sake 1223; 15:2 he -; 15:4 no 3761, more -; 15:8 Herein
    5129, is -; 15:9 so 2504, have -; 15:13 this 5026; 15:22 they had -; 15:24 did 4160, had -; 16:12 them -; 16:21
    soon 3752, as -; 16:29 Lo 2396; 17:1 These 5023, words -; 17:2 give 1325, many as 3739, thou -; 17:8 given 1325;
    17:10 are -; 17:11 now -, am 1510, those 846, they -; 17:22 given 1325; 18:1 these 5023, words -; 18:11 I -; 18:14
    he 3588, which -; 18:17 that -, He 1565; 18:21 behold 2396; 18:28 hall 4232, judgment -; 18:31 is -, lawful 1832;
    18:39 unto -; 19:4 Behold 2396; 19:5 Behold 2396; 19:11 that 3588; 19:14 Behold 2396; 19:15 Away 142, with -, away
    142, with -; 19:20 was -, crucified 4717, was 2258; 19:41 there was -, wherein 3739, was -, never -, man 3762;
    20:1 The -; 20:10 own 1438, home -; 20:15 hence -; 20:20 had -; 21:9 laid 1945, thereon -; 21:11 fifty 4004, three
    5140; 21:14 third 5154, time -; 21:17 third 5154, time -, third 5154, time -; 21:25 things 3745, which -`,
  ACT: `1:2 after -; 1:3 of -, pertaining 4012, to -; 1:6 wilt -; 1:8 after -; 1:9 they 846, he -; 1:13 Zelotes 2208;
    1:15 those 5025; 1:16 this 5026; 1:17 this 5026; 1:22 same -, must -, ordained 1096; 1:24 prayed and -; 1:25 this
    5026; 2:1 they -, in 1909, place 846; 2:6 this 5026; 2:8 in -; 2:12 one 243; 2:25 my 3450, face -; 2:26 also 2532;
    2:29 this 5026; 2:30 that -, that -; 2:34 LORD 2962; 2:37 Now 1161; 2:39 are -; 2:40 this 5026; 2:42 continued
    4342, stedfastly -; 2:45 every -; 2:46 from 2596, to house -; 2:47 as -; 3:6 such 3739, as -; 3:7 and -; 3:10 at
    that 3588, which -; 3:11 man -; 3:12 though -; 3:16 is -, by 1223, this 5026; 3:21 world 165, began -; 3:22 like
    5613, unto -; 3:24 follow -, after 2517, these 5025; 4:5 that -; 4:9 what 5101, means -; 4:10 by him 5129, this
    3778, man -, stand 3936, here -; 4:12 Neither 3756, any 3762, none 3777; 4:18 and -; 4:21 because 1223, for 3754;
    4:22 years 2094, old -; 4:23 own 2398, company -; 4:24 is -; 4:27 of 1909, together -; 4:29 now 3569; 4:30 that -;
    4:32 and of one -; 4:35 distribution 1239, made -, according 2530, as -; 4:37 and -; 5:4 sold was it not -; 5:6
    out and -; 5:9 How 5101, it -; 5:10 in and -; 5:16 also 2532, sick 772, folks -; 5:20 this 5026; 5:21 him and -;
    5:22 and -; 5:24 whereunto 5101; 5:25 and -; 5:26 and -; 5:29 answered and -; 5:34 among -, little 1024, space -;
    5:38 now 3569; 5:39 fight 2314, God -; 5:40 apostles and -; 6:1 those 5025, number -; 6:2 and -; 6:3 among 1537,
    of -, this 5026; 6:9 and of -, of 575; 6:12 him and -; 7:1 Are -; 7:4 this 5026; 7:6 evil -; 7:14 and -, to -;
    7:16 money of 3844, of -, of -; 7:19 they -; 7:20 fair and -; 7:21 took -; 7:24 oppressed and -; 7:28 Wilt 2309,
    as thou -, diddest 337; 7:33 thy -; 7:36 Red 2063; 7:37 that -; 7:40 gods to -; 7:49 footstool 5286; 7:55 up -,
    stedfastly -, and -; 7:58 and -, name 2564, was -; 7:60 and -, this 5026, charge -; 8:4 went 1330, where -; 8:6
    with -, unto -; 8:7 and that were -; 8:9 But 1161, was -; 8:14 Now 1161; 8:17 Holy 40, Ghost 4151; 8:19 this 5026;
    8:20 that -, with 1223; 8:22 this 5026; 8:24 none 3367, these -; 8:35 same 5026; 9:6 have -; 9:8 hand -; 9:22
    strength -; 9:23 after 5613, that -; 9:36 woman -; 9:37 whom -; 9:38 forasmuch -, was 5607; 10:5 surname 1941, is
    -; 10:6 sea 2281, side -; 10:7 continually -; 10:8 things -; 10:9 On -, as -, they 1565; 10:21 wherefore ye -;
    10:28 how 5613, that -; 10:30 this 5026; 10:32 surname 1941, is -, sea 2281, side -; 10:38 doing 2109, good -;
    10:42 is he 3588, which -; 10:47 that -; 11:4 rehearsed -; 11:5 as 5613, been -, even 891, to -; 11:13 surname
    1941, is -; 11:16 how 5613, that -; 11:19 far 2193, as -; 11:22 far 2193, as -; 11:26 pass 1096, that -; 11:27
    these 5025; 11:29 according 2531, to -; 12:7 Arise up -; 12:10 passed 4281, through -; 12:12 surname 1941, was -;
    12:13 And 1161; 12:14 how -; 12:25 surname 1941, was -; 13:4 So 3767; 13:7 deputy 446, country -; 13:13 Now 1161;
    13:18 their 846, manners -; 13:19 lot -; 13:20 about 5613, of -; 13:22 to 1519, be -; 13:26 this 5026; 13:32
    declare -; 13:33 same 5026; 13:41 no 3756, wise -; 13:47 to 1519, be -; 14:1 both -, together 846; 14:5
    despitefully -; 14:14 when -; 14:17 Nevertheless 2544; 15:1 cannot 1410, be -; 15:3 brought 4311, way -; 15:7 good
    -; 15:11 that -; 15:13 held -; 15:14 of 1537, them -; 15:19 sentence 2919, is -, from 575, among -; 15:22 their
    846, company -; 15:24 Forasmuch 1894, as -; 15:25 seemed 1380, good -; 15:28 seemed 1380, good -, things -; 15:29
    Fare 4517, well -; 15:30 when -; 15:34 still -; 15:37 surname 2564, was -; 15:38 him 5126, them -; 15:39 between
    -, they 846, one -; 16:2 of -, by 5259; 16:5 And -, in -; 16:7 After -, to 2596; 16:12 in that 5026; 16:13 river
    4215, side -; 16:14 which -, whose 3739, things 3588, which -; 16:24 made -, fast 805; 16:26 every 3956, one's -;
    16:30 to 2443, be -; 16:35 when -, was 1096; 17:2 manner 1486, was -; 17:5 all -; 17:6 that 3588, upside -; 17:14
    still -; 17:16 when -; 17:17 devout 4576, persons -; 17:22 hill -, are -; 17:25 breath and 2532; 17:27 find him -;
    17:28 your 5209, own -, his 5120; 17:30 but -, now 3569; 18:3 because 1223, was 1511; 18:6 they 846, themselves -,
    your 5216, own -; 18:7 that -, whose 3739; 18:10 this 5026; 18:13 contrary 3844, to -; 18:14 a 5100, matter -,
    would 302; 18:21 bade -; 19:1 that -, while 1722; 19:2 Have -; 19:8 space 1909, of -; 19:10 space 1909, of -;
    19:25 like 5108, occupation -, this 5026; 19:26 throughout -, with 1223; 19:27 So 1161, that -, to -, at 1519,
    should be -, should 3195; 19:31 would -, adventure 1325; 19:32 cried 2896, thing 5100, and -, some -, another 243;
    19:34 with -, about 5613, space -; 19:39 other 2087, matters -; 19:40 cause 158, whereby 3739, of this 5026; 20:2
    given -, exhortation 3870; 20:3 when -, laid 1096, Syria he -; 20:7 And 1161, upon 1722; 20:9 as -, fell down
    2736, up -; 20:11 a -; 20:22 that -; 20:27 to -; 20:30 own 846, selves -; 20:32 now 3569, brethren 80, commend
    3908, you 5209, God 2316, and 2532, word 3056, his 846, grace 5485, able 1410, build 2026, up -, and 2532, give
    1325, you 5213, inheritance 2817, among 1722, which -, sanctified 37; 20:37 they -, wept 2805, sore 2425; 20:38
    most 3122, all -; 21:3 Cyprus we -, the left 2176, hand -; 21:4 disciples 3101, tarried 1961, there 847, seven
    2033, days 2250, who 3748, said 3004, Paul 3972, through 1223, Spirit 4151, should -, not 3361, go 305, up -, to
    1519, Jerusalem 2419; 21:6 home 2398, again -; 21:8 next -, day 1887, Paul's 3972, company -; 21:12 not to -, up
    to 1519; 21:15 those 5025; 21:21 ought -; 21:23 that 3739, which -; 21:24 walkest 4748, orderly -; 21:25 from -;
    21:26 offering 4376, be -, offered 4374; 21:30 city was -; 21:35 he -, that he 846; 21:36 Away 142, with -; 21:37
    Who 3588; 22:3 this 5026, perfect 195, manner -; 22:4 this 5026; 22:6 pass 1096, that -; 22:13 And -; 22:17 pass
    1096, that -; 22:21 far 3112, hence -; 22:22 Away 142, with -, such 5108, a -; 22:28 this 5026; 22:30 because -;
    23:1 this 5026; 23:7 when -, so 5124; 23:9 fight 2313, God -; 23:12 curse -; 23:13 this 5026; 23:15 as 5613,
    though -; 23:20 as 5613, though -, would 3195, more -; 23:21 oath -, that -; 23:23 he -; 23:30 how -, that -;
    23:32 On -; 24:2 Seeing -, by 1223, and 2532, that -; 24:4 unto -; 24:5 among -, all 3956; 24:10 that -, Forasmuch
    -, for 4012; 24:13 prove 3936, things -; 24:14 things 3588, which -; 24:18 Jews 2453, from 575, Asia 773; 24:21
    this 5026; 24:25 And 1161; 24:26 with -; 24:27 into -, Felix' 5344, room 1240, left 2641, bound 1210; 25:5 them -,
    accuse 2723, this 5129, man 435, wickedness 824, in 1722; 25:8 While -, he 846, himself -; 25:10 I -, done -;
    25:16 he 3588, which -; 25:17 without -, any 3367; 25:20 because -, these 5130, matters -; 25:23 at -; 26:2 all
    3956, things -; 26:3 customs 1485, questions 2213, are -, among 2596, Jews 2453, wherefore 1352, beseech 1189,
    thee 4675, patiently 3116; 26:10 Which 3739, thing -, gave -, against 2702; 26:13 At -; 26:18 and -, and -, that
    3588; 26:21 these 5130, causes -; 26:22 this 5026, than -; 26:23 Christ should -, and should 3195; 26:29 that -;
    26:32 might 1410, been -; 27:3 refresh 1958; 27:8 a 5100, which -, havens -; 27:12 thence 2547, also -; 27:16 much
    3433, work 2480; 27:18 lightened 1546, ship -; 27:21 after 5225, this 5026; 27:22 now 3569, exhort 3867, you 5209,
    cheer 2114, for 1063, be 2071, no 3762, loss 580, of -, life 5590, among 1537, you 5216, but 4133; 27:23 this
    5026; 27:24 must 1163, be -; 27:25 it -; 27:28 little 1024, further -; 27:29 for -; 27:30 colour as 5613, though
    -; 27:31 cannot 1410; 27:33 that -; 27:34 this 5124, is 5225, shall -; 27:38 eaten 5160, enough 2880; 27:41
    aground -; 27:43 from -, their 3588; 27:44 safe -; 28:2 barbarous 915, people -; 28:4 escaped the -; 28:7 of -;
    28:10 were -; 28:15 far 891, as -; 28:17 when -, they 846, were -; 28:18 would 1014, have -; 28:20 this 5026, this
    5026; 28:22 as -, this 5026; 28:25 when -; 28:29 these 5023, words -; 28:30 two -`,
  ROM: `1:2 promised 4279, afore -; 1:3 Jesus 2424, Christ 5547, our 2257, Lord 2962; 1:9 always 3842, in 1909, my
    3450, prayers 4335; 1:12 both 5037, and 2532; 1:14 both 5037, and 2532, both 5037, and 2532; 1:15 So 3779, much as
    -, in 2596, is -; 1:21 Because 1360, that -; 1:27 leaving 863, natural 5446, use 5540, woman 2338, burned 1572, in
    1722, their 846, lust 3715, toward 1519, another 240, men 730, with 1722, men 730, working 2716, unseemly 808, and
    2532, in 1722, themselves 1438, recompence 489, their 846, error 4106, which 3739, meet 1163; 1:28 gave -, over
    3860; 2:1 art -, whosoever 3956, art -; 2:27 shall -; 3:3 shall -; 3:9 both 5037, and 2532; 3:19 what 3745, soever
    -; 3:25 past through 1722, forbearance 463, God 2316; 4:11 which -, be -, though 1223, be -; 4:12 which -; 5:2
    this 5026; 5:6 in 2596, due -; 5:17 one 1520, man's -; 5:21 by 1223; 6:2 shall -; 6:12 that 1519, should -; 7:1
    long as -; 7:24 I 1473, am -; 8:7 can 1410, be -; 8:9 if 1512, that -; 8:17 Christ if 1512, that -; 8:34 again -;
    8:36 day 2250, long -; 9:6 as 3634, though -; 9:17 this -; 9:21 one 3739; 9:25 them -, her -; 9:28 short -; 9:32
    that -, stumblingstone 3037; 10:7 bring -, again 321; 10:19 jealousy -; 10:21 day 2250, long -; 11:4 answer 5538,
    God -; 11:6 then -, then -; 11:11 through -, jealousy -; 11:12 how 4214, much -; 11:23 still -; 11:24 contrary
    3844, to -, how 4214, much -, shall -; 11:25 that -; 11:30 through -; 12:2 that -, that -; 12:5 we -; 12:12
    continuing 4342, instant -; 13:2 Whosoever -; 13:6 this 5124, cause -; 13:8 no 3367; 14:2 For -, another 3588;
    14:5 One 3739, man -; 14:9 this 5124, end -; 14:13 brother's 80, way -; 15:5 one -, toward 1722; 15:9 this 5124,
    cause -; 15:17 things 3588, pertain -; 15:18 any 5100, those -, to 1519, make -; 15:23 these -; 15:24 brought
    4311, way -; 15:27 duty 3784, is -; 16:2 that -, and -; 16:5 is -, in 2596; 16:17 contrary 3844, to -; 16:19 on -,
    but 1161, yet -`,
  '1CO': `1:4 on -; 1:8 Who 3739, shall -; 1:21 after 1894, that -; 2:8 have -; 2:13 Which 3739, things -, but which
    -; 3:10 buildeth 2026, thereon -; 4:3 it -; 4:6 your 5209, sakes -; 4:7 as 5613, if -; 4:11 Even 891, unto -; 4:17
    this 5124, cause -; 4:18 as 5613, though -; 5:1 as 3748, is -; 5:3 already as 5613, though -, deed -; 5:5 such
    5108, one -; 5:11 such 5108, one -; 5:12 are -; 5:13 yourselves that 3588, wicked 4190, person -; 6:2 smallest
    1646, matters -; 6:10 shall -; 6:11 some 5100, you -; 6:13 it 5026; 6:16 he 3588, which -; 7:1 concerning 4012,
    things -; 7:7 his -, proper 2398, another after 3779, that -; 7:12 her 846, away -; 7:15 is -; 7:20 same 5026;
    7:21 it -; 7:29 time 2540, short 4958, remaineth 3063, that 2443, both 2532, have 2192, wives 1135, be 5600, as
    5613, though -, had 2192, none 3361; 7:30 as 5613, though -, as 5613, though -, as 5613, though -; 7:32 is -; 7:34
    between -; 7:36 that -, himself -, uncomely -, his 846, age -; 7:37 but -; 8:13 world 165, standeth -; 9:9 muzzle
    5392, mouth -; 9:10 our 2248, sakes -, our 2248, sakes -, and 2532, that -; 9:12 used this 5026, should -; 9:16
    not the gospel -; 9:23 thereof 846, with -; 9:25 striveth 75, mastery -; 10:1 not 3756, that -; 10:9 of -, of
    5259; 10:13 but 1487, such -, is -; 10:21 Ye -, ye -; 10:22 jealousy -; 10:25 question -; 10:27 question -; 10:28
    his 1565, that -; 11:5 all -, she -; 11:10 For 1223, this 5124, cause -; 11:14 Doth -, even -; 11:18 first 4412,
    all -, when -, it -; 11:30 this 5124, cause -; 12:2 carried 520, led 71; 12:7 to -, to 4314, profit 4851, withal
    -; 12:20 yet -; 12:30 do -, do -; 13:3 bestow -; 13:5 unseemly -; 14:9 to be -, understood -, ye shall 2071; 14:12
    forasmuch 1893, as -; 14:27 in -, be by 2596, that by 303; 14:29 Let -; 14:37 that 3754, things -, that 3739; 15:3
    first 4413, all -; 15:15 that 3754; 15:19 this 5026; 15:25 till he -; 15:27 did put all things -, under 5293;
    15:28 put 5293; 15:30 stand -; 15:31 your 5212; 15:37 that -; 15:46 Howbeit 235, that -, that 3588, which -, that
    3588, which -; 16:2 when -; 16:13 like -, men 407; 16:14 things -; 16:17 of 1909, on -, your 5216, part -; 16:19
    is -, in 2596`,
  '2CO': `1:4 are -, comfort 3874, wherewith 3739; 1:7 And 2532, our 2257, hope 1680, of 5228, you 5216, stedfast 949;
    1:11 our 2257, behalf -; 1:15 this 5026; 1:17 did -, the 3739, things -; 1:21 he 3588, which -; 2:2 the 3588,
    which -; 2:6 such 5108, man -; 2:7 lest 3381, perhaps -, such 5108, one -; 2:9 this 5124, end -; 2:10 your 5209,
    sakes -; 3:3 declared -; 3:10 that 3588, which -; 3:11 that 3588, which -, that 3588, which -; 3:13 of that 3588,
    which -; 3:15 even 2193, unto -; 4:1 seeing -, this 5026; 4:2 deceitfully -; 4:3 that are -; 4:8 every 3956, side
    -; 4:14 he 3588, which -; 4:15 your 5209, sakes -; 5:1 of -, of 1537; 5:4 not 3756, that -, would 2309, unclothed
    1562, but 235, clothed 1902, that 2443, mortality 2349, swallowed 2666, of 5259; 5:13 your 5213, cause -; 5:14
    because -, thus 5124; 5:19 Christ 5547; 5:20 as 5613, though -, Christ's 5547, stead -; 6:1 We -; 6:3 no 3367;
    6:13 as 5613, unto -; 7:1 these 5025; 7:5 when -, we 2257, but we -, every 3956, side -; 7:7 but by 1722; 7:9
    godly 2316, manner -; 7:11 godly 2316, sort -; 7:12 though 1487, our 2257, you 5216; 7:16 therefore 3767, that
    3754, confidence 2292, in 1722, in 1722, all 3956; 8:6 same 5026; 8:7 this 5026; 8:9 yet -, sakes 1223; 8:11 of
    that 3588, which -; 8:12 according 2526, that -, according 2526, to -; 8:14 But 235, by 1537, equality 2471, now
    3568, at 1722, time 2540, your 5216, abundance 4051, for 1519, their 1565, want 5303; 8:15 much had -, over 4121;
    8:17 forward 4707; 8:19 this 5026; 8:20 in this 5026; 8:24 on your 5216, behalf -; 9:2 your 5216, mind -; 9:4 Lest
    3381, haply -, same 5026; 9:5 same 5026; 9:10 your seed 4703, sown -; 9:12 this 5026; 9:13 this 5026; 9:15 unto -,
    for 1909; 10:2 as 5613, if -; 10:9 if -; 10:11 such 5108, one -, such 3634, as -; 10:13 measure -; 10:14 beyond -,
    as 5613, though -, far 891, as -; 10:15 measure -, to -; 10:16 line 2583, of 1519, things -, to -, hand -; 10:18
    he 1565, that 3588; 11:5 whit -, behind 5302; 11:7 Have -; 11:8 to 4314, do -; 11:17 this 5026; 11:18 Seeing 1893,
    that -; 11:22 so -, so -, so -; 11:32 garrison -; 11:33 by 1223; 12:2 years 2094, ago -, such 5108, one -; 12:5
    such 5108, one -; 12:12 mighty 1411, deeds -; 12:13 this 5026; 12:14 third 5154, time -; 12:17 Did -, gain of -,
    sent unto 4314; 12:18 Did -; 12:20 such 3634, as -, and -, such 3634, as -; 13:2 as 5613, if -; 13:4 though 1487,
    we 2249, also 2532, in 1722, him 846, but 235, live 2198, with 4862, him 846, by 1537, power 1411, God 2316,
    toward 1519; 13:7 do that 3588, which -; 13:8 can 1410, do -; 13:10 being -`,
  GAL: `1:14 traditions 3862, fathers 3967; 1:23 he 3588, which -; 2:4 And 1161, that -; 2:8 wrought 1754, effectually
    -; 2:10 I -, forward 4704; 2:14 uprightly -, according 4314, to -; 2:16 for 1360, by 1537, of -; 3:10 things 3588,
    which -; 3:11 sight 3844, of -; 3:15 addeth 1928, thereto -; 3:21 could 1410, have -; 3:23 should 3195, afterwards
    -; 4:1 though -; 4:5 To 2443, were -, adoption 5206, sons -; 4:8 knew 1492; 4:15 ye 5216, of -; 4:24 Which 3748,
    things -; 4:25 now is -; 4:27 desolate 2048, hath -, she 3588, which -; 4:28 Isaac 2464, was -; 5:2 Behold 2396;
    5:4 become -, of -; 6:1 such 5108, one -; 6:17 let -`,
  EPH: `1:5 adoption 5206, children -; 2:12 and without 112, God -; 2:15 for -; 3:3 few 3641, words -; 3:4 when -; 3:5
    revealed unto -; 3:7 by 2596; 3:20 abundantly 4053; 4:8 up -, on 1519, led -; 4:16 that 3588, which -; 4:17
    henceforth 3371, not -; 4:21 If 1489, that -; 4:28 thing 3588, which -; 4:29 which 5100, is -; 4:31 Let -, put -,
    away 142; 5:5 unclean 169, person -; 5:6 with -, for 1063, because 1223, of -; 5:12 speak of -, things 3588, which
    -, of 5259; 5:18 with -; 5:23 is -, Christ 5547, is -; 5:26 he -, it 846; 5:29 ever 4218, yet -; 5:31 this 5127,
    cause -; 6:4 wrath -; 6:9 ye -; 6:19 unto -; 6:22 same 5124, purpose -; 6:24 Amen 281`,
  PHP: `1:7 inasmuch -, as -, in 1722; 1:8 how 5613, greatly -; 1:12 happened 2596, unto -; 1:23 is -, far 4183; 1:27
    conversation 4176, be -, or 1535, else -; 2:2 be -, likeminded 5426; 2:3 each -; 2:5 Let -, mind 5426, be -, which
    3739, was -; 2:13 do 1754; 2:18 same 846, cause -; 2:21 things 3588, which -; 2:23 with 4012, me 1691; 2:26 because
    1360, that -; 3:4 might -, man -; 3:13 one 1520, thing -, things 3588, which -, things 3588, which -; 3:15 Let -;
    3:17 so 3779, as 2531, for -; 3:21 fashioned 4832, like -; 4:2 they 846, mind 5426; 4:12 how -, know 1492, how -,
    every 3956, where -; 4:13 can 2480, do -; 4:21 brethren 80, are -`,
  COL: `1:18 might -, have 1096; 2:18 reward -; 2:20 as 5613, though -; 2:23 things -, have 2192, shew 3056; 3:1
    things 3588, which -; 3:6 which 3739, things' -; 3:22 in 2596; 3:25 receive 2865, wrong -; 4:6 Let -; 4:9 things
    3588, which -; 4:15 is -, in 2596`,
  '1TH': `1:5 your 5209, sake -; 3:3 these 5025; 3:6 desiring 1971, greatly -; 3:10 exceedingly 4053; 4:4 know 1492,
    how -; 4:6 because 1360, that -; 4:9 taught 2312, God -; 4:11 own 2398, business -; 5:3 travail upon -; 5:8 let -;
    5:13 highly 4053`,
  '2TH': '1:11 count -; 3:7 disorderly -',
  '1TI': `1:3 doctrine -; 1:11 trust -; 1:12 I -; 1:16 this 5124, cause -, should 3195, hereafter -; 1:18 This 5026;
    2:1 that -; 3:5 how -; 3:15 tarry 1019, long -; 4:8 is -, now 3568, is -; 5:9 years 2094, old -; 5:13 things 3588,
    which -; 5:16 woman -; 5:20 may -; 5:21 preferring 4299, another -; 5:23 water -; 6:17 enjoy 619`,
  '2TI': `1:3 I -; 1:12 cause 156, suffer 3958; 2:5 strive 118, masteries -; 2:14 words -; 2:17 will -, as 5613, doth
    -; 2:19 this 5026; 2:21 use -; 3:2 lovers 5367, selves -; 3:16 inspiration 2315, God -; 4:11 and -; 4:16 their
    846, charge -`,
  TIT: `1:8 lover of hospitality a lover 5358, good -; 1:11 mouths -; 2:3 that -; 2:4 sober -; 2:8 contrary 1727, part
    -; 2:9 well -; 2:11 bringeth -; 3:4 after 3753, that -, toward -; 3:15 All 3956, are -`,
  PHM: `1:6 thing 3588, which -; 1:9 Yet -, such 5108, one -; 1:11 was -; 1:16 how 4214, much -; 1:19 besides -`,
  HEB: `1:1 God 2316, who -; 1:2 these 5130; 1:3 had -; 1:11 as 5613, doth -; 1:14 shall 3195, be -; 2:4 God 2316,
    also -; 2:7 madest -; 2:9 Jesus 2424, who -; 2:14 as -; 2:17 pertaining to -; 3:6 are we 2249, if we -; 3:18 that
    -; 4:2 well 2509, as -; 4:10 from his 846, own -, from his 2398; 4:13 we 2254, have -; 4:15 all 3956, points -;
    5:2 and on -, for 1893, that -; 5:3 hereof 5026; 5:8 yet -; 5:11 we 2254, have -; 5:12 one -; 6:6 afresh -; 6:18
    fled 2703, refuge -; 7:5 are -; 7:8 he -; 7:9 so 2031; 7:11 therefore 3767; 7:25 seeing -; 8:3 that -; 8:10 Lord I
    will -; 9:6 Now 1161; 9:8 holiest 39, all -; 9:9 that -; 9:11 this 5026; 9:14 How 4214, much -, shall -; 9:15 this
    5124, cause -; 9:23 than these 5025; 9:25 Nor 3761, yet -; 10:1 year -, by 2596; 10:8 when -; 10:29 how 4214, much
    -, trodden 2662, foot -; 11:2 it 5026; 11:4 more 4119, excellent -; 11:5 that -; 11:7 things -, is -, by 2596;
    11:8 should 3195, after -; 11:9 strange 245, country -; 11:11 delivered 5088, child -; 11:12 him -; 11:35 raised
    386, life -; 11:37 with 1722, and -; 11:40 thing -; 12:15 thereby 5026; 12:16 Lest 3361, there -, profane 952,
    person -; 12:17 carefully -; 12:19 intreated that -; 12:20 much 2579, as -; 12:21 I -; 12:25 that -; 12:26 more -;
    12:27 more -; 13:2 thereby 5026`,
  JAS: `1:9 Let -; 1:13 when -; 2:7 the 3588, which -; 2:10 and 1161, yet -; 2:11 thou commit -; 2:13 he -; 2:18
    without 5565; 3:4 governor 2116; 3:12 olive 1636, berries -; 4:2 desire 2206, have -; 4:5 Do -; 4:11 Speak -; 4:14
    little 3641, time -; 4:15 For 473, that -; 5:3 against -; 5:4 who 3588, have -; 5:9 judge 2923, before 4253, door
    2374; 5:11 count -; 5:12 into 5259, condemnation 2920; 5:13 sing 5567, psalms -; 5:17 we 2254, are -`,
  '1PE': `1:1 scattered 1290, throughout -; 1:2 Elect 1588; 1:6 need 1163, be 2076, are -; 1:11 or what 4169, of -;
    1:12 heaven which 3739, things -; 1:22 love 5360, brethren -; 2:12 may -; 2:13 whether 1535, be -; 2:21 even -;
    2:24 own 846, self -, we -; 3:8 compassion 4835, another -; 3:17 evil 2554, doing -; 4:4 with -; 4:6 this 5124,
    cause -; 4:10 one -; 4:12 concerning -, as 5613, though -; 4:13 inasmuch 2526, as -; 4:19 commit 3908, keeping -;
    5:5 yourselves -, subject 5293, another 240; 5:12 this 5026`,
  '2PE': `1:3 to 1223; 1:5 beside 846; 1:9 see 3467, afar -, hath -; 1:15 able 2192, have 4160; 1:18 this 5026; 1:19
    as 5613, unto -; 1:21 men of -, by 5259; 2:3 now -; 2:4 hell -; 2:6 ashes -; 2:8 to -; 2:9 knoweth 1492, how -;
    2:22 according -; 3:1 This 5026, by 1722, of -; 3:3 the 3588; 3:6 then 5119, was -; 3:8 one 1520, thing -; 3:9
    perish but 235, that -; 3:13 we -; 3:17 also -`,
  '1JN': `2:3 do -; 2:5 that we -, him 846; 2:6 himself 846, also 2532, so 3779, even -, as 2531, he 1565; 2:8 which
    3739, thing -; 2:11 whither 4226; 2:14 of -, in 1722; 2:15 of -, in 1722; 2:22 He 3778, that 3588; 2:24 that -;
    3:3 this 5026; 3:8 this 5124, purpose -; 4:17 our 2257; 4:21 this 5026`,
  '2JN': '1:3 you 5216; 1:5 that -; 1:10 this 5026',
  '3JN': '1:6 godly 2316, sort -; 1:7 Because 1063, that -',
  JUD: '1:5 though -; 1:6 first 746, estate -; 1:10 But 1161',
  REV: `1:5 first 4416, begotten -; 1:7 they -, because 1909, of -; 1:12 golden 5552; 1:15 as 5613, if -; 2:5 or -,
    else 1487; 2:18 like 5613, unto -; 2:23 unto -; 2:24 this 5026; 3:9 them -; 3:11 that -; 3:19 love I -; 4:1 things
    -; 5:11 was 2258, thousand 3461, times -; 5:13 such 3739, as -; 6:8 fourth 5067, part -; 6:11 were should 3195, be
    -; 6:15 men -; 7:9 man -; 7:13 What 5101, which 3588, whence 4159, they -; 8:5 with 1537, of -; 8:7 The -, third
    5154, part -; 8:8 third 5154, part -; 8:9 third 5154, part -, third 5154, part -; 8:10 upon the third 5154, part
    -; 8:11 waters 5204, wormwood 894, and 2532, many 4183, men 444, died 599, of 1537, waters 5204; 8:12 third 5154,
    part -, third 5154, part -, third 5154, part -, third 5154, part -, third 5154, part -; 8:13 through 1722, with -;
    9:11 Greek 1673, tongue -; 9:15 third 5154, part -; 9:18 third 5154, part -; 9:20 these 5025; 10:6 things that -,
    therein 846, are -, therein 846, are -, things 3588, which -; 10:9 make -, belly 2836, bitter 4087; 10:10 soon
    3753, as -; 11:1 and 2532, angel 32, stood 2476; 11:2 without 1855; 11:11 of -, from 1537; 11:13 tenth 1182, part
    -; 12:4 third 5154, part -, soon 3752, as -; 12:14 for -; 12:15 her 5026; 13:10 be -; 13:13 so -, that 2443; 13:15
    give 1325; 13:17 save 3361, he -, that 3588; 13:18 six -; 14:3 that 3588; 14:7 sea 2281, and 2532; 14:18 him -,
    that 3588, vine 288, earth 1093; 14:20 even 891, unto -, space 575, of -; 15:3 servant 1401, God 2316, and 2532,
    song 5603, Lamb 721, saying 3004, Great 3173, and 2532, marvellous 2298, thy 4675, works 2041, Lord 2962, God
    2316, Almighty 3841, just 1342, and 2532, true 228, thy 4675, ways 3598, King 935; 15:6 their -; 16:5 be -; 16:8
    power -; 16:9 these 5025; 16:14 go 1607, forth -, unto 1909, kings 935, earth 1093, and 2532, whole 3650, world
    3625, gather 4863, them 846, to 1519, battle 4171, that 1565, great 3173, day 2250, God 2316; 16:18 such 3634, as
    -; 17:4 was 2258; 17:7 which 3588; 17:8 beast 2342, that 3739, sawest 1492, was 2258, and 2532, is 2076, not 3756,
    and 2532, shall 3195, ascend 305, of 1537, pit 12, and 2532, go 5217, into 1519, perdition 684, and 2532, that -,
    dwell 2730, on 1909, earth 1093, wonder 2296, whose 3739, names 3686, were -, not 3756, written 1125, in 1909,
    book 975, life 2222, from 575, foundation 2602, world 2889, behold 991, beast 2342, that 3748, was 2258, and 2532,
    is 2076, not 3756, yet 2539, is 2076; 17:10 when he -, he 846, short 3641, space -; 17:18 city which -; 18:1
    another 243, angel 32, come 2597, down -, from 1537, heaven 3772, having 2192, great 3173, power 1849, and 2532,
    earth 1093, lightened 5461, with 1537, glory 1391; 18:2 with -; 18:19 that -, reason 1537, of -; 18:20 hath -;
    18:22 any -; 19:16 name 3686, written 1125, KING 935, AND 2532, LORD 2962; 19:18 them -, that 3588, free and 2532,
    bond 1401; 20:3 must 1163, be -; 21:12 written 1924, thereon -; 21:13 and 2532; 21:27 no 3756, wise -; 22:5 they
    -; 22:19 this 5026; 22:20 He 3588, which -`,
};

/** A verse's corrections by its name: 'ACT 20:7' has "And 1161, upon 1722". */
const byVerse = new Map(
  Object.entries(CORRECTIONS).flatMap(([book, verses]) =>
    verses.split(/;\s+/).map((verse): [string, string] => {
      // The table's strings wrap over many lines, so the gaps between words can be a line break
      // and an indent as well as a space. Splitting on any run of whitespace treats them alike.
      // The first piece is the chapter and verse, and the rest are the words and numbers, with
      // commas still attached: "2:19 name 8034, thereof -" gives "2:19", then "name", "8034,",
      // "thereof" and "-". A book's string has to start right after its opening quote, since
      // leading whitespace would make the name empty. The split gives at least one piece, so the
      // default '' is there for the type.
      const [name = '', ...changes] = verse.split(/\s+/);
      // Joining with single spaces is what lets correctTags cut the text with plain ', ' and ' '.
      // If a line break and indent stayed after a comma, the two changes around it would not come
      // apart, and the search would look for words that are in no verse. The key is the book's
      // code, a space, and the chapter and verse, as in "GEN 2:19", with the value "name 8034,
      // thereof -". A Map keeps the last value for a key, so a verse listed twice in a book would
      // keep just its later entry: put all of a verse's changes in one entry.
      return [`${book} ${name}`, changes.join(' ')];
    }),
  ),
);

/** Puts the right numbers into a verse's tags, and gives them back in reading order. */
export function correctTags(verse: string, tokens: string[], tags: Map<number, string>): Map<number, string> {
  // The lookup is by exact text, so the caller must name the verse just as the keys are built: the
  // book's code as it is spelled in the table, one space, then chapter and verse with a colon, as
  // in "1SA 9:10". Any other spelling finds nothing and looks the same as a verse that needs no
  // change. No error tells the two apart.
  const changes = byVerse.get(verse);
  // A verse without corrections gets its own map back, the same object in the order the caller
  // gave it, neither copied nor sorted. A corrected verse gets a new map from the last line, but
  // the one passed in has been edited on the way too. So a caller should go on with the returned
  // map, and should not count on the passed one keeping its old tags.
  if (!changes) return tags;
  // The table holds bare numbers, while a tag is a language letter followed by a number, so the
  // letter is borrowed from the verse's first tag: "G2532" gives "G". This takes it that one
  // verse's tags all share a letter. It has to be read before the loop, because the changes may
  // delete tags, even the last one left. If the verse has no tags at all, both lookups give
  // undefined and the letter falls back to "G", so an Old Testament verse that came without tags
  // would get that letter too.
  const language = [...tags.values()][0]?.[0] ?? 'G';
  // This lists the indexes of the tokens that hold at least one letter, in rising order, so that
  // the search can step from word to word over spaces, punctuation and bare digits. For the tokens
  // "that", ",", " ", "they" it is [0, 3], which makes "that" and "they" neighbours. Two kinds of
  // index are in use from here on: a position in this list, which at and next hold, and an index
  // into tokens, which place and the keys of tags hold. Mixing them up would tag the wrong word.
  // The u flag is needed for \p{L} to mean any letter.
  const wordPlaces = [...tokens.keys()].filter((place) => /\p{L}/u.test(tokens[place] ?? ''));
  // The position in wordPlaces from which the next change may match; everything before it has been
  // dealt with. It lets a verse list the same word twice: "prison 5470, prison 5470" in GEN 39:20
  // takes the first "prison" and then the following one, where a search from the start would hit
  // the first one both times. The price is that a verse's changes must stand in the table in
  // reading order.
  let next = 0;
  // Changes are applied one by one, from left to right, each starting where the one before it
  // ended. The comma and space are the separator, so the words of a change can't contain a comma
  // themselves, even where the verse has one between them: the words are simply written side by
  // side, since the search skips punctuation.
  for (const change of changes.split(', ')) {
    // A change is one or more words followed by its number or dash, parted by single spaces: "that
    // they 1992" becomes "that", "they", "1992". Words before the last one are there to pin down
    // which occurrence is meant.
    const words = change.split(' ');
    // Taking the number off also shortens words, which the search and the two length sums below
    // depend on. If it stayed in the list, it would be looked for as a word of the verse, and no
    // match would be found. It is kept as text, as it is either compared with the dash or put
    // straight after the language letter.
    const number = words.pop();
    // Finds the first run of neighbouring words, at or after next, that equals the whole phrase.
    // Take the words "they", "saw", "that", "they" with the changes "they -, that they 1992": the
    // first matches at 0 and sets next to 1, and the second matches at 2. The comparison is exact,
    // so "Behold" and "behold" differ, as do "LORD" and "Lord", and "word's" has to be one token.
    // Near the end, index + offset can run past the list; the -1 then reads no token, and
    // undefined equals no word, so a phrase cut short by the verse's end doesn't match.
    const at = wordPlaces.findIndex(
      (_, index) =>
        index >= next && words.every((word, offset) => tokens[wordPlaces[index + offset] ?? -1] === word),
    );
    // The number belongs to the last word of the phrase, and the words before it keep the tags
    // they have. With the match at 2 and two words, this reads wordPlaces[3], the second "they" of
    // "they saw that they". The lookup also turns the position among the words back into an index
    // into tokens, which is what tags is keyed by.
    const place = wordPlaces[at + words.length - 1];
    // Both tests are needed. When nothing matched, at is -1, and a phrase of two words gives -1 +
    // 2 - 1 = 0, a real place: without the first test the verse's first word would be changed
    // instead. The second test also narrows the type for the lines below. "There" in the message
    // means from next onwards, so the words may well stand earlier in the verse; look for changes
    // listed out of order, a different capital, or a text that splits its words differently.
    // Changes made before the error stay in the caller's map.
    if (at < 0 || place === undefined) throw new Error(`${verse} has no “${words.join(' ')}” there.`);
    // A dash means that the word should bear no number, and deleting a place that has no tag does
    // nothing. Otherwise the new tag replaces the word's old one or gives it a first one: 1161 in
    // a verse with the letter "G" is stored as "G1161". Replacing keeps the entry's position in
    // the Map, but a first tag goes to the end, whatever its place in the verse, which is why the
    // result is sorted at the end.
    if (number === '-') tags.delete(place);
    else tags.set(place, `${language}${number}`);
    // Moves past the whole phrase and not just its first word: a match at 2 with two words gives
    // 4. Later changes therefore can't reach back to a word that served as context in this one. If
    // such a word needs a number of its own, it has to be listed as a separate change first, and
    // the next change then starts after it, as in "from 310, them -" for 1SA 6:7.
    next = at + words.length;
  }
  // A Map gives its entries in the order they were added, so a word that has just got its first
  // tag would come after all the others: tags at 0 and 4 with a new one at 2 would read 0, 4, 2.
  // Sorting by token index restores 0, 2, 4 for callers that walk through the map. The comparison
  // must be by number, as a plain sort would compare the pairs as text and put 10 before 2. The
  // spread makes a new array, so the caller's map gets the changes but not the new order.
  return new Map([...tags].sort(([place], [other]) => place - other));
}
