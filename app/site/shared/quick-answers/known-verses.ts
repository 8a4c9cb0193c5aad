/**
 * How people tell of the verses that they know, in the words of today: "god has a plan for my life", "how many times should
 * i forgive". Each line has a reference, and what it is asked for by.
 */
export const KNOWN_VERSES = `
Genesis 1:1: god made everything, god created the universe, how did the world begin, where did everything come from, who created the earth
Genesis 1:3: god said let there be light, god made light
Genesis 1:26-27: made in gods image, humans made in the image of god, god made men and women, created equal, we look like god
Genesis 1:28: have lots of children, fill the earth, humans rule over animals, take care of the earth
Genesis 1:31: god saw everything was good, creation was very good
Genesis 2:2-3: god rested on the seventh day, day of rest after creation
Genesis 2:7: god made man out of dust, god breathed life into adam, man made from dirt
Genesis 2:15: put adam in the garden to work, work before the fall, look after creation, caring for the environment
Genesis 2:18: not good to be alone, adam needed a helper, man shouldnt be alone
Genesis 2:21-22: eve made from adams rib, woman made from a rib
Genesis 2:24: leave your parents and get married, two become one, leave and cleave, husband and wife become one
Genesis 3:1: talking snake, snake tempted eve, serpent in the garden
Genesis 3:4-5: the devils first lie, snake lied to eve
Genesis 3:6: eve ate the apple, ate the forbidden fruit, adam and eve eat the apple
Genesis 3:8-9: adam and eve hid from god, hiding from god, adam where are you
Genesis 3:15: crush the snakes head, crush satans head, seed of the woman
Genesis 3:16: pain in childbirth, why does childbirth hurt
Genesis 3:19: dust to dust, ashes to ashes, sweat of your brow, you will return to dust
Genesis 3:23-24: kicked out of eden, thrown out of the garden, angel guarding the garden
Genesis 4:9: my brothers keeper, am i responsible for my brother
Genesis 5:24: enoch walked with god, enoch never died, man who never died
Genesis 6:4: giants in the bible, nephilim, giants on the earth
Genesis 6:14: how big was the ark, what wood was the ark made of
Genesis 7:2: how many animals on the ark, two of every animal, animals two by two
Genesis 7:12: rained forty days and forty nights, how long did it rain
Genesis 8:11: dove brought an olive branch, dove and the olive leaf
Genesis 9:13: rainbow in the sky, god put a rainbow, rainbow promise, why is there a rainbow
Genesis 11:9: why are there different languages, where did languages come from, god mixed up the languages
Genesis 12:1-3: god tells abraham to leave home, god promised abraham, bless those who bless you, bless israel
Genesis 15:6: abraham believed god, abraham was counted righteous
Genesis 16:13: the god who sees me, god sees me, hagar in the desert
Genesis 18:12: sarah laughed, laughed at having a baby, too old to have a baby
Genesis 18:14: is anything too hard for god, nothing is too difficult for god
Genesis 19:26: lots wife turned into salt, turned into a pillar of salt, woman who looked back, looked back and became salt
Genesis 21:2: sarah had a baby when she was old, baby at ninety
Genesis 22:2: god told abraham to kill his son, sacrifice your only son
Genesis 22:14: god will provide, the lord provides, ram in the bushes
Genesis 25:33-34: sold his birthright, sold his birthright for soup, bowl of stew
Genesis 27:22: jacob tricked his father, pretended to be esau, hairy arms
Genesis 28:12: stairway to heaven, ladder to heaven, angels going up and down
Genesis 29:20: worked seven years for rachel, seven years for a wife
Genesis 31:49: may god watch between us while we are apart, the lord watch between me and you
Genesis 32:28: name changed to israel, jacob wrestled god
Genesis 37:3: coat of many colors, fathers favourite son, favorite child
Genesis 39:12: ran away from temptation, potiphars wife, left his coat and ran
Genesis 41:29-30: seven good years and seven bad years, seven fat cows, seven skinny cows
Genesis 45:4-5: joseph forgives his brothers, joseph tells his brothers who he is
Genesis 50:20: you meant it for evil but god meant it for good, god turns bad into good, what they meant for harm
Exodus 1:17: midwives saved the babies, midwives disobeyed pharaoh
Exodus 2:3: baby in the river, basket in the river
Exodus 3:5: take off your shoes, take off your sandals, holy ground
Exodus 3:14: i am who i am, what is gods name, god says his name
Exodus 4:10: moses couldnt speak well, moses stuttered, slow of speech, not good at speaking
Exodus 5:1: let my people go, moses told pharaoh to let them go
Exodus 12:13: blood on the doorposts, angel of death passed over, blood on the door
Exodus 13:21: cloud by day and fire by night, pillar of fire, pillar of cloud
Exodus 14:14: god will fight for you, let god fight your battles, the battle belongs to god, just be still and god will fight
Exodus 15:26: god who heals, i am the lord your healer
Exodus 16:4: bread from heaven, food from the sky
Exodus 17:6: water from the rock, moses hit the rock
Exodus 17:12: held up moses arms, holding up his hands
Exodus 18:21: choose honest leaders, delegate work, sharing the workload
Exodus 20:3: no other gods, put god first
Exodus 20:4: dont make idols, no idols, graven images
Exodus 20:7: dont use gods name in vain, taking the lords name in vain, saying oh my god
Exodus 20:8: keep the sabbath, remember the sabbath day, take a day off, working on sunday
Exodus 20:12: respect your parents, honor your mother and father, obey mum and dad, honour mum and dad
Exodus 20:13: dont kill, dont murder, thou shalt not kill
Exodus 20:14: dont cheat on your wife, dont commit adultery
Exodus 20:15: dont steal, is stealing wrong
Exodus 20:16: dont lie about your neighbor, false witness
Exodus 20:17: dont be jealous of what others have, dont want your neighbors stuff, dont covet
Exodus 21:24: eye for an eye, tooth for a tooth
Exodus 33:11: talked with god face to face, moses spoke to god like a friend
Exodus 33:14: my presence will go with you, i will give you rest
Exodus 34:6-7: god is slow to anger, god is patient and loving, compassionate and gracious god
Leviticus 11:7-8: can i eat pork, eating pork, eating bacon, pigs are unclean
Leviticus 16:21-22: scapegoat, goat sent into the desert
Leviticus 17:11: life is in the blood
Leviticus 19:18: dont hold a grudge, dont take revenge, love your neighbor as yourself in the old testament
Leviticus 19:28: is it ok to have tattoos, tattoos in the bible, is a tattoo a sin
Leviticus 19:32: stand up for the elderly, respect old people, respect the elderly
Leviticus 19:33-34: be kind to immigrants, treat foreigners well, love the foreigner, how to treat refugees, welcome strangers
Leviticus 20:7: be holy because i am holy
Leviticus 25:10: year of jubilee, proclaim liberty
Numbers 6:24-26: the lord bless you and keep you, may god bless you and keep you, make his face shine on you
Numbers 12:3: moses was humble, most humble person
Numbers 13:33: we looked like grasshoppers, giants in the land
Numbers 14:33-34: forty years in the desert, why did israel wander for forty years
Numbers 20:11: moses hit the rock twice, why couldnt moses enter the promised land
Numbers 22:28: donkey that talked, donkey speaks
Numbers 23:19: god doesnt lie, god cannot lie, god doesnt change his mind
Numbers 32:23: your sin will find you out, sins catch up with you
Deuteronomy 4:29: look for god with all your heart, you will find god if you look
Deuteronomy 6:4-5: love god with all your heart, love god with everything, the lord is one
Deuteronomy 6:6-7: teach your kids about god, talk about god at home, teach your children the commandments
Deuteronomy 7:9: god keeps his promises, god is faithful
Deuteronomy 8:3: people dont live on bread alone, more than food
Deuteronomy 8:18: god gives you the ability to make money, power to get wealth
Deuteronomy 18:10-12: fortune tellers, is it wrong to see a psychic, talking to the dead, witchcraft and mediums, horoscopes, ouija board, astrology
Deuteronomy 22:5: men wearing womens clothes, cross dressing, women wearing trousers
Deuteronomy 28:13: the head and not the tail
Deuteronomy 29:29: secret things belong to god, things we cant understand
Deuteronomy 30:19: choose life, life and death blessings and curses
Deuteronomy 31:6: be strong and dont be afraid, god will never leave you, he wont leave you or forsake you
Deuteronomy 31:8: god goes before you, the lord goes ahead of you, dont be discouraged
Deuteronomy 33:27: everlasting arms, underneath are gods arms
Joshua 1:8: think about the bible day and night, meditate on gods word
Joshua 1:9: be strong and brave, be brave god is with you, have courage, god is with me wherever i go, dont be scared
Joshua 2:1: rahab hid the spies, prostitute who hid the spies
Joshua 6:20: walls fell down, marched round the city, walked around the city seven times
Joshua 10:13: sun stood still, day the sun stopped
Joshua 24:15: me and my house will serve the lord, my family will serve god, choose who you will serve
Judges 4:4: woman judge, female judge, woman leader in the old testament
Judges 4:21: tent peg through his head, hammered a tent peg, woman killed a man with a tent peg
Judges 6:12: mighty warrior, god called gideon
Judges 7:7: gideons three hundred men, three hundred soldiers
Judges 15:15: killed a thousand men with a jawbone, donkeys jawbone
Judges 16:17: secret of samsons strength, samsons long hair
Judges 16:19: cut samsons hair, cut off his hair
Judges 21:25: everyone did what they wanted, no king in israel, everybody did what was right in their own eyes
Ruth 1:16: where you go i will go, your people will be my people, your god will be my god
Ruth 4:13: ruth marries boaz, ruth and boaz had a baby
1 Samuel 1:10-11: woman praying for a baby, praying for a child, hannah couldnt have children, praying to get pregnant
1 Samuel 1:27: i prayed for this child, god answered my prayer for a baby
1 Samuel 2:30: those who honour me i will honour
1 Samuel 3:10: speak lord im listening, speak your servant is listening, god called samuel at night
1 Samuel 8:5: give us a king, israel wanted a king
1 Samuel 15:22: obeying is better than sacrifice, god wants obedience
1 Samuel 16:7: god looks at the heart, dont judge by looks, people look at the outside, looks dont matter, appearance doesnt matter
1 Samuel 16:23: david played the harp for saul, music calms the soul
1 Samuel 17:45: i come in the name of the lord, facing giants
1 Samuel 17:49: killed goliath with a stone, killed with a sling, stone in the forehead
1 Samuel 18:1: best friends in the bible, david and jonathans friendship
2 Samuel 6:14: david danced, dancing before the lord, is dancing ok
2 Samuel 11:2: david saw a woman bathing, saw bathsheba from the roof
2 Samuel 12:7: you are the man, nathan tells david off
2 Samuel 12:23: will i see my baby in heaven, david lost his baby, babies who die, miscarriage
2 Samuel 22:31: gods way is perfect
1 Kings 3:9: solomon asked for wisdom, what did solomon ask for, asks god for wisdom
1 Kings 3:25: cut the baby in half, cut the baby in two
1 Kings 11:3: how many wives did solomon have, seven hundred wives, man with the most wives
1 Kings 17:6: fed by ravens, birds fed a prophet
1 Kings 17:14: jar of flour didnt run out, oil never ran out
1 Kings 18:21: stop sitting on the fence, how long will you waver, make up your mind about god
1 Kings 18:38: fire from heaven, fire came down on the altar
1 Kings 19:4: elijah wanted to die, elijah was depressed, prophet who wanted to die
1 Kings 19:12: god in a whisper, gentle whisper, quiet voice of god
2 Kings 2:11: taken to heaven in a whirlwind, taken up in a chariot
2 Kings 2:23-24: bears attacked children, bald prophet, bears killed the kids
2 Kings 4:6: widow and the oil, jars of oil
2 Kings 5:14: washed seven times in the river, dipped in the jordan seven times
2 Kings 6:6: floating axe, iron floats
2 Kings 6:16: there are more with us than with them, open his eyes so he can see
2 Kings 9:33: jezebel thrown out of the window, eaten by dogs
2 Kings 20:5: fifteen more years to live, i have heard your prayer and seen your tears
1 Chronicles 4:10: prayer of jabez, enlarge my territory
1 Chronicles 16:11: seek his face always, look to god for strength
1 Chronicles 16:34: give thanks to god for he is good
1 Chronicles 29:11: everything belongs to god, yours is the kingdom and the power
2 Chronicles 7:14: heal our land, if my people pray, praying for our country, pray for the nation
2 Chronicles 16:9: the eyes of the lord search the earth
2 Chronicles 20:12: we dont know what to do but our eyes are on you, i dont know what to do
2 Chronicles 20:15: the battle isnt yours its gods, the battle is the lords
Nehemiah 2:17: rebuild the wall, rebuilding jerusalem
Nehemiah 8:10: joy of the lord is my strength, joy gives you strength
Esther 4:14: for such a time as this, born for this moment, right place at the right time
Job 1:21: the lord gives and takes away, naked i came and naked i will leave, god gives and takes
Job 2:9: curse god and die, jobs wife
Job 2:13: friends sat with him in silence, how to comfort someone grieving, sat in silence for seven days
Job 13:15: even if god kills me i will trust him, though he slay me
Job 14:1: life is short and full of trouble
Job 19:25: i know my redeemer lives, my redeemer is alive
Job 23:10: come out like gold, tested like gold
Job 26:7: earth hangs on nothing, earth floating in space
Job 28:28: fear of god is wisdom
Job 38:4: where were you when i made the earth, god answers job, god questions job
Job 40:15: dinosaurs in the bible, behemoth, dinosaurs
Job 42:2: nothing can stop gods plans, god can do anything
Job 42:10: job got everything back, twice as much as before
Psalms 1:1: dont hang out with bad people, avoid bad company, dont follow wicked advice
Psalms 1:3: like a tree planted by water, tree by the river
Psalms 3:3: god lifts my head, lifter of my head, god is my shield
Psalms 4:8: sleep in peace, i cant sleep, verse for sleeping, trouble sleeping, bedtime verse, help me sleep, insomnia
Psalms 5:3: pray in the morning, morning prayer
Psalms 6:6: i cry all night, crying myself to sleep, pillow wet with tears, crying in bed
Psalms 8:3-4: why does god care about us, looking at the stars, who am i that you think of me
Psalms 9:9: god helps people who are oppressed, safe place in hard times
Psalms 10:1: why is god far away, why does god hide, god feels far away
Psalms 13:1: how long will you forget me, has god forgotten me, feels like god forgot me
Psalms 14:1: only fools say there is no god, fool says there is no god, atheists
Psalms 16:8: i keep my eyes on god, i wont be shaken
Psalms 16:11: joy in gods presence, path of life
Psalms 18:2: god is my rock, my rock and my fortress
Psalms 19:1: nature shows gods glory, heavens tell about god, the sky shows god
Psalms 19:14: may my words please you, words of my mouth and thoughts of my heart
Psalms 20:4: may god give you what your heart wants, make all your plans succeed
Psalms 20:7: some trust in chariots, trust in god not weapons
Psalms 22:1: why have you abandoned me, my god why have you left me
Psalms 23:1: god is my shepherd, i have everything i need, i lack nothing
Psalms 23:2: green pastures and quiet waters, peaceful streams
Psalms 23:4: valley of the shadow of death, walk through the dark valley, i wont be afraid because you are with me, darkest valley
Psalms 23:6: goodness and mercy follow me, live in gods house forever
Psalms 24:1: the earth belongs to god, everything in the world is gods
Psalms 25:4-5: show me the way lord, teach me your paths, show me what to do
Psalms 27:1: whom shall i fear, god is my light, why should i be afraid
Psalms 27:10: my parents abandoned me, if my mother and father leave me, rejected by parents
Psalms 27:14: wait for the lord, be patient and wait for god, waiting on god
Psalms 30:5: joy comes in the morning, crying lasts for the night, tears at night joy in the morning
Psalms 30:11: turned my sadness into dancing, mourning into dancing
Psalms 31:24: be strong and take heart all who hope in god
Psalms 32:5: i confessed my sins and you forgave me, admit my sin to god
Psalms 32:8: god will guide you, i will teach you the way to go, god will show me the way
Psalms 34:4: i asked god and he took away my fears, delivered me from my fears
Psalms 34:8: taste and see that god is good
Psalms 34:18: god is close to people with a broken heart, broken hearted, god helps the crushed in spirit, god is near when im sad
Psalms 34:19: good people have many troubles, righteous people suffer
Psalms 37:4: god gives you what your heart wants, desires of your heart, god will give me what i want
Psalms 37:5: commit your way to god, trust god and he will act
Psalms 37:7: be still and wait patiently
Psalms 37:25: never seen god abandon good people, never seen the righteous begging bread
Psalms 40:1-2: god pulled me out of the pit, out of the mud, feet on a rock
Psalms 42:1: like a deer thirsty for water, deer panting for water
Psalms 42:5: why are you so sad my soul, why am i so sad, why am i depressed
Psalms 46:1: god is our safe place, help in trouble, very present help, god is our refuge and strength
Psalms 46:10: be still and know, stop fighting and know i am god, be quiet and know god
Psalms 50:15: call on god when youre in trouble, call me in the day of trouble
Psalms 51:5: born a sinner, born in sin, are babies born sinful
Psalms 51:10: clean heart, create in me a clean heart, make my heart clean, pure heart prayer
Psalms 51:17: god accepts a broken spirit, broken and humble heart
Psalms 55:22: give your burdens to god, give your worries to the lord, throw your burden on god
Psalms 56:3: when im afraid i will trust in you, when i am scared i trust god, what to do when im scared
Psalms 56:8: god keeps my tears in a bottle, god counts my tears, tears in a bottle
Psalms 62:1: my soul finds rest in god alone, rest in god
Psalms 63:1: i thirst for you in a dry land, my soul thirsts for god
Psalms 66:1: shout with joy to god
Psalms 68:5: father to the fatherless, god looks after orphans and widows, i have no father, growing up without a dad
Psalms 68:6: god puts lonely people in families, god gives lonely people a home
Psalms 71:18: when im old and gray dont leave me, old age and gray hair
Psalms 73:26: my body may fail but god is my strength, my health is failing
Psalms 84:10: one day with god is better than a thousand, better a day in your house
Psalms 86:5: god is good and forgiving
Psalms 90:2: god always existed, god has no beginning, from everlasting to everlasting
Psalms 90:4: a thousand years is like a day
Psalms 90:10: how long do people live, seventy years or eighty, threescore and ten
Psalms 90:12: teach us to count our days, make the most of our days, life is short be wise
Psalms 91:1: shelter of the most high, shadow of the almighty
Psalms 91:4: under gods wings, cover you with his feathers, hide under his wings
Psalms 91:7: a thousand may fall at your side, it wont come near you
Psalms 91:11: angels watch over you, guardian angels, angels protect you, guardian angel
Psalms 94:19: when i was worried you comforted me, when i have too many worries
Psalms 95:1: lets sing to the lord
Psalms 96:1: sing a new song
Psalms 100:1-2: make a joyful noise, serve god with gladness
Psalms 100:4: enter with thanksgiving, come into his gates with thanks
Psalms 103:2: dont forget what god has done for you, forget not his benefits
Psalms 103:12: as far as the east is from the west, god removes our sins, how far does god take our sins away, god forgets our sins
Psalms 103:13: god is like a loving father, like a father has compassion on his children
Psalms 107:1: gods love lasts forever, his love endures forever
Psalms 107:29: calmed the storm to a whisper
Psalms 115:1: not to us but to you be the glory
Psalms 116:15: god cares when his people die, precious is the death of his saints
Psalms 118:6: god is with me what can people do to me, god is on my side
Psalms 118:22: the stone the builders rejected
Psalms 118:24: todays the day god made, be happy today, be glad today, rejoice today
Psalms 119:9: how can young people stay pure, how can a young man stay pure
Psalms 119:11: hide gods word in my heart, memorize scripture so i dont sin, why memorise bible verses
Psalms 119:105: your word is a lamp, light for my path, the bible is a light, lamp to my feet
Psalms 121:1-2: where does my help come from, i look up to the hills, i look to the mountains
Psalms 121:4: god never sleeps, god doesnt sleep
Psalms 121:8: god watches you coming and going, safe travels, prayer for a journey, travel mercies, protection while travelling
Psalms 126:5: cry now and laugh later, sow in tears and reap with joy
Psalms 127:1: unless god builds the house, work without god is useless
Psalms 127:3: kids are a gift from god, children are a reward, babies are a blessing
Psalms 133:1: living together in peace, brothers living in unity, family getting along
Psalms 136:1: his love never ends, love endures forever
Psalms 138:8: god will finish what he started with me, god will work out his plans for my life
Psalms 139:1: god knows everything about me, god knows me
Psalms 139:7-8: cant run away from god, cant hide from god, god is everywhere, where can i go to get away from you
Psalms 139:13: knit me in my mothers womb, god made me in the womb, unborn babies, formed in the womb, life begins at conception
Psalms 139:14: fearfully and wonderfully made, god made me special, i am wonderfully made, am i beautiful, god made me beautiful, self image, self esteem, i hate my body
Psalms 139:16: god planned my days before i was born, every day of my life was written
Psalms 139:23-24: search my heart god, search me and know my heart, test my thoughts
Psalms 141:3: help me watch my mouth, guard my lips, set a guard over my mouth
Psalms 143:8: show me the way i should go, let me hear of your love in the morning
Psalms 145:18: god is close to everyone who prays, god is near when we call
Psalms 146:3: dont put your trust in politicians, dont trust in leaders
Psalms 147:3: god heals broken hearts, god heals the brokenhearted, bandages their wounds, healing a broken heart
Psalms 147:4: god counts the stars, god knows the stars by name
Psalms 150:6: everything that breathes praise god, let everything that has breath praise the lord
Proverbs 1:7: fear of the lord is the start of knowledge
Proverbs 3:5-6: trust god with all your heart, dont rely on your own understanding, dont lean on your own understanding, god will direct your path, trust god when you dont understand
Proverbs 3:9: give god the first part, give god your best
Proverbs 3:11-12: god corrects those he loves, dont be upset when god disciplines you
Proverbs 3:27: help people when you can, dont hold back good when you can do it
Proverbs 4:7: wisdom is the most important thing, get wisdom
Proverbs 4:23: protect your heart, be careful what you think, guard your thoughts
Proverbs 6:6: learn from the ants, lazy person look at the ant, dont be lazy
Proverbs 6:16-19: seven things god hates, things god hates, six things god hates
Proverbs 6:27: playing with fire, carry fire without getting burned
Proverbs 10:12: love covers wrongs, hatred stirs up trouble
Proverbs 10:19: talking too much leads to sin, people who talk too much
Proverbs 11:2: pride brings shame, humble people are wise
Proverbs 11:14: get good advice, many advisers, safety in many counselors
Proverbs 11:25: generous people prosper, those who refresh others will be refreshed
Proverbs 12:10: be kind to animals, treat animals well, cruelty to animals, caring for pets
Proverbs 12:15: fools think they are right, listen to advice
Proverbs 12:18: words can hurt like a sword, words that hurt, careless words stab
Proverbs 12:22: god hates lying, god hates liars, is lying a sin
Proverbs 12:25: worry weighs you down, kind word cheers you up, anxiety weighs down the heart
Proverbs 13:12: hope deferred makes the heart sick, disappointed hopes
Proverbs 13:20: walk with wise people, choose your friends carefully, bad friends get you in trouble, choosing friends
Proverbs 13:24: spare the rod spoil the child, smacking children, spanking kids, is it ok to spank
Proverbs 14:12: seems right but leads to death, a way that seems right
Proverbs 14:23: hard work pays off, just talking leads to poverty
Proverbs 14:29: having a quick temper, patient people are wise
Proverbs 15:1: soft answer turns away anger, gentle answer, how to calm an angry person, answer gently
Proverbs 15:13: happy heart happy face, smile
Proverbs 15:22: plans fail without advice
Proverbs 16:3: give your plans to god, commit what you do to god
Proverbs 16:9: we make plans but god decides, people plan god directs, man plans god laughs
Proverbs 16:18: pride comes before a fall, pride goes before destruction
Proverbs 16:24: kind words are like honey, sweet words
Proverbs 16:31: gray hair is a crown, grey hair
Proverbs 17:17: a friend loves at all times, true friends, friend in hard times, a brother is born for hard times
Proverbs 17:22: laughter is the best medicine, laughter is good medicine, happy heart is good medicine, cheerful heart, sense of humour
Proverbs 17:28: keep quiet and look wise, even a fool seems wise when silent
Proverbs 18:10: the name of the lord is a strong tower, run to god and be safe
Proverbs 18:13: listen before you answer, answering before listening
Proverbs 18:21: power of words, tongue has power of life and death, words can kill
Proverbs 18:22: find a good wife, finding a wife, who finds a wife finds a good thing
Proverbs 18:24: friend who sticks closer than a brother, closer than a brother
Proverbs 19:17: giving to the poor is lending to god, help the poor
Proverbs 19:21: many plans but gods purpose wins, gods plan will happen
Proverbs 20:1: is drinking alcohol a sin, wine makes fun of people, getting drunk is foolish
Proverbs 20:19: stay away from gossips, gossip tells secrets
Proverbs 21:9: nagging wife, living with a nagging wife, better to live on the roof
Proverbs 21:23: watch your mouth and stay out of trouble, keep your mouth shut
Proverbs 22:1: good name is better than riches, good reputation, reputation matters
Proverbs 22:6: raise a child in the right way, bring up children right, teach kids the right way, train your kids
Proverbs 22:7: borrowing money, in debt, borrower is slave to the lender, getting out of debt
Proverbs 23:4: dont wear yourself out to get rich, working too hard to be rich
Proverbs 23:20-21: overeating, eating too much, gluttony and drunkenness
Proverbs 24:16: fall seven times and get up, get back up when you fall, good people fall and get up again
Proverbs 25:11: the right word at the right time, apples of gold
Proverbs 25:21-22: feed your enemy, if your enemy is hungry, heaping coals on his head
Proverbs 25:28: no self control, city without walls, lack of self control
Proverbs 26:11: dog returns to its vomit, fools repeat their mistakes
Proverbs 26:20: gossip keeps fights going, without wood a fire goes out
Proverbs 27:1: dont brag about tomorrow, you dont know what tomorrow brings
Proverbs 27:2: dont praise yourself, let others praise you, boasting about yourself
Proverbs 27:6: wounds from a friend, a good friend tells you the truth
Proverbs 27:17: friends sharpen each other, people sharpen each other
Proverbs 28:13: admit your sins and get mercy, hiding your sins doesnt work
Proverbs 29:11: fools lose their temper, control your anger, wise people stay calm
Proverbs 29:18: without vision people perish, no vision
Proverbs 29:25: fear of people is a trap, being afraid of what people think, caring what others think, people pleasing
Proverbs 30:8: neither poor nor rich, give me just enough
Proverbs 31:8-9: speak up for people who cant, stand up for the poor, speak for those with no voice
Proverbs 31:10: a good wife is worth more than rubies, good wife hard to find
Proverbs 31:25: strong and dignified woman, laughs at the future, strong woman
Proverbs 31:30: beauty fades, beauty doesnt last, charm is deceptive, looks fade
Ecclesiastes 1:2: everything is meaningless, life is meaningless, whats the point of life
Ecclesiastes 1:9: nothing new under the sun, history repeats itself
Ecclesiastes 3:1: time for everything, right time for everything, there is a season
Ecclesiastes 3:4: time to cry and time to laugh, time to dance
Ecclesiastes 3:11: god makes everything beautiful in its time, eternity in our hearts
Ecclesiastes 4:9-10: two are better than one, help each other up
Ecclesiastes 4:12: cord of three strands, threefold cord, three strands
Ecclesiastes 5:10: money never satisfies, never have enough money, people who love money never have enough
Ecclesiastes 7:9: dont get angry quickly, anger sits in the lap of fools
Ecclesiastes 9:5: do the dead know anything, dead people know nothing
Ecclesiastes 9:10: work with all your might, do your best at everything
Ecclesiastes 11:1: cast your bread on the water
Ecclesiastes 12:1: remember god while youre young, remember your creator when youre young
Ecclesiastes 12:13: whole duty of man, fear god and keep his commandments, the meaning of life
Song of Solomon 2:4: his banner over me is love
Song of Solomon 2:10: come away with me my love
Song of Solomon 3:4: i found the one i love, found my soulmate, soul mate
Song of Solomon 6:3: i belong to my beloved, i am my beloveds and he is mine
Song of Solomon 8:6-7: love is as strong as death, water cant put out love, strong love
Isaiah 1:18: sins red as scarlet white as snow, sins as white as snow, lets reason together
Isaiah 2:4: swords into plowshares, end of war, no more war, beat swords into ploughs
Isaiah 6:8: here i am send me, who will i send
Isaiah 7:14: virgin will have a baby, prophecy about a virgin birth, virgin birth foretold
Isaiah 9:6: wonderful counselor mighty god, prince of peace, for to us a child is born
Isaiah 11:6: wolf and lamb together, lion lies down with the lamb, lion and the lamb
Isaiah 14:12: how did satan fall from heaven, lucifer fell, fall of lucifer
Isaiah 26:3: perfect peace if you keep your mind on god, keep your mind on god and have peace
Isaiah 30:21: this is the way walk in it, a voice behind you telling you the way
Isaiah 40:8: grass dies but gods word lasts, flowers fade gods word stays
Isaiah 40:11: carries the lambs in his arms, god carries us like a shepherd
Isaiah 40:28: god never gets tired
Isaiah 40:29: god gives strength to the tired, power to the weak, strength when im weak, im so tired
Isaiah 40:31: wings like eagles, soar like eagles, run and not get tired, soar on wings, renew my strength
Isaiah 41:10: dont be afraid i am with you, fear not i am with you, i will help you and hold you up, god will strengthen me
Isaiah 41:13: god holds my hand, hold your right hand
Isaiah 43:1: i have called you by name, god knows my name, you are mine
Isaiah 43:2: when you go through deep water, walk through fire and not be burned, pass through the waters
Isaiah 43:4: you are precious to god, precious in my eyes
Isaiah 43:18-19: forget the past, god is doing a new thing, dont live in the past, new beginnings, fresh start
Isaiah 43:25: god forgets your sins, i wont remember your sins
Isaiah 46:4: god carries you when youre old, carry you in old age, god looks after old people
Isaiah 49:15-16: can a mother forget her baby, written on the palms of my hands, god wont forget me, god never forgets me
Isaiah 53:3: man of sorrows, jesus was rejected, despised and rejected
Isaiah 53:5: by his stripes we are healed, by his wounds we are healed, jesus took our pain, healed by jesus wounds
Isaiah 53:6: we are like lost sheep, everyone has gone astray
Isaiah 54:10: mountains may move but my love wont
Isaiah 54:17: no weapon formed against me, no weapon will succeed
Isaiah 55:1: come all who are thirsty, free water and food, come buy without money
Isaiah 55:6: look for god while you can find him
Isaiah 55:8-9: gods thoughts are higher than ours, gods ways are not our ways, why dont we understand god, god doesnt think like us
Isaiah 55:11: gods word does what he wants, my word wont come back empty
Isaiah 58:6-7: what kind of fasting god wants, feed hungry people, share your food with the hungry
Isaiah 59:2: sins separate you from god, sin separates us from god
Isaiah 60:1: arise and shine, get up and shine
Isaiah 61:1: good news to the poor, bind up the brokenhearted, freedom for prisoners
Isaiah 61:3: beauty for ashes, beauty instead of ashes
Isaiah 64:6: our good deeds are like filthy rags, good deeds like dirty rags
Isaiah 64:8: we are the clay you are the potter, god is the potter
Isaiah 65:17: new heaven and a new earth
Isaiah 65:24: before they call i will answer, god answers before we ask
Jeremiah 1:5: before i formed you i knew you, god knew me before i was born, knew you before birth
Jeremiah 1:7: dont say im too young, too young to serve god
Jeremiah 6:16: ask for the old paths, ancient paths
Jeremiah 15:16: i ate your words, your words were my joy
Jeremiah 17:7-8: blessed is the one who trusts in god, tree with roots by the stream
Jeremiah 17:9: the heart is deceitful, dont follow your heart, dont trust your heart, follow your heart
Jeremiah 18:6: clay in the potters hands, potter and clay
Jeremiah 29:7: pray for your city, seek the peace of the city
Jeremiah 29:11: god has good plans for me, god has a plan for my life, gods plan for my future, plans to give you hope, god has plans for us, a good future
Jeremiah 29:13: you will find me when you look with all your heart, seek god and find him
Jeremiah 31:3: i love you with everlasting love, god has always loved me
Jeremiah 31:34: i will forgive and forget, god forgives and forgets
Jeremiah 32:27: is anything too hard for me, nothing too hard for god
Jeremiah 33:3: call to me and i will answer, call me and i will tell you great things
Lamentations 3:22-23: new every morning, great is thy faithfulness, gods mercies are new each day, his mercy is new every day
Lamentations 3:25: god is good to those who wait for him
Ezekiel 18:20: children not punished for their parents sins, am i punished for my fathers sins, generational curses
Ezekiel 22:30: stand in the gap
Ezekiel 34:16: god looks for lost sheep
Ezekiel 36:26: new heart, heart of stone, god will give you a new heart
Ezekiel 37:4: dry bones come alive
Daniel 1:8: daniel wouldnt eat the kings food, daniels diet, daniel fast, only vegetables
Daniel 2:44: kingdom that will never end, kingdom never destroyed
Daniel 3:17-18: god can save us from the fire but even if he doesnt, even if he doesnt save us, refused to bow down to the statue
Daniel 3:25: fourth man in the fire, four men in the fire
Daniel 6:10: daniel prayed three times a day, how often did daniel pray
Daniel 6:22: god shut the lions mouths, lions didnt eat him
Daniel 12:3: shine like the stars forever
Hosea 4:6: people destroyed for lack of knowledge
Hosea 6:6: god wants mercy not sacrifice
Hosea 8:7: sow the wind and reap the whirlwind
Joel 2:25: years the locusts have eaten, god gives back lost years
Joel 2:28: old men dream dreams, young men see visions, pour out my spirit
Amos 3:3: can two walk together unless they agree
Amos 5:24: let justice roll like a river, justice like a river
Jonah 1:3: ran away from god, jonah ran away
Jonah 1:17: jonah swallowed, jonah in the belly of the fish, man inside a fish, eaten by a whale, swallowed by a whale, eaten by a fish, three days in a fish, who was in the whale
Jonah 3:10: city that repented, nineveh repented
Micah 5:2: born in bethlehem prophecy, prophecy about bethlehem
Micah 6:8: what does god want from me, be fair and kind and humble, do justice love mercy, walk humbly with god
Micah 7:7: i will wait for god my saviour
Micah 7:19: sins thrown into the sea, throws our sins into the sea
Nahum 1:7: god is good and a safe place in trouble
Habakkuk 2:3: though it takes time wait for it, wait for the vision
Habakkuk 2:4: the righteous will live by faith
Habakkuk 3:17-18: even if there is no harvest i will praise god, though the fig tree doesnt blossom, praise god when everything goes wrong
Zephaniah 3:17: god sings over you, god sings over me, mighty to save
Haggai 1:6: never have enough, purse with holes
Zechariah 4:6: not by might but by my spirit, not by power
Zechariah 4:10: dont despise small beginnings, small beginnings, day of small things
Malachi 2:16: god hates divorce
Malachi 3:6: i am god and i dont change, god never changes
Malachi 3:10: test god with your tithe, bring the whole tithe, windows of heaven, giving ten percent, do i have to tithe
Malachi 4:2: sun of righteousness with healing in its wings
Matthew 1:21: name him jesus because he will save his people, why was he called jesus
Matthew 1:23: god with us, emmanuel, what does immanuel mean
Matthew 2:11: gold frankincense and myrrh, presents for baby jesus, gifts of the wise men
Matthew 3:4: ate locusts and honey, man who ate locusts, who ate bugs
Matthew 3:17: this is my son im pleased with him, this is my beloved son
Matthew 4:4: man doesnt live on bread alone
Matthew 4:19: follow me and ill make you fishers of men, fish for people
Matthew 5:4: blessed are people who are sad, god comforts those who mourn, comfort for grieving people
Matthew 5:5: the meek will inherit the earth
Matthew 5:8: pure in heart will see god
Matthew 5:9: blessed are the peacemakers
Matthew 5:10: blessed are those who are persecuted
Matthew 5:13: salt of the earth, you are the salt
Matthew 5:14-16: light of the world city on a hill, let your light shine, dont hide your light, light under a bushel
Matthew 5:24: make up with your brother before church, make peace first then give your gift
Matthew 5:28: looking at a woman with lust, lusting is adultery, is looking at porn a sin, pornography
Matthew 5:29: cut off your hand, gouge out your eye
Matthew 5:37: let your yes be yes, say yes or no and mean it, keep your word
Matthew 5:39: turn the other cheek, dont hit back, if someone slaps you, if someone hits you
Matthew 5:41: go the extra mile, second mile
Matthew 5:44: love your enemies, pray for people who hurt you, pray for people who hate you, love people who hate you
Matthew 5:45: rain falls on good and bad people, sun shines on the evil and the good
Matthew 6:3: dont let your left hand know, give in secret
Matthew 6:6: pray in private, pray in your room with the door closed, pray alone
Matthew 6:9-13: how should i pray, jesus teaches us how to pray, how did jesus tell us to pray
Matthew 6:14-15: if you dont forgive god wont forgive you, forgive others so god forgives you
Matthew 6:19-20: treasure in heaven, dont store up treasures on earth, you cant take it with you, moths and rust
Matthew 6:24: cant serve god and money, two masters, serve two bosses
Matthew 6:25: dont worry about food or clothes, dont worry about your life
Matthew 6:26: look at the birds, god feeds the birds, worth more than birds
Matthew 6:27: worrying doesnt add a day to your life, can worrying help you live longer
Matthew 6:28-29: flowers of the field, lilies dont work, look at the flowers
Matthew 6:33: put god first and everything else will follow, seek gods kingdom first
Matthew 6:34: dont worry about tomorrow, one day at a time, tomorrow will worry about itself, take each day as it comes
Matthew 7:1: dont judge others, only god can judge me, judging people
Matthew 7:3: speck in your brothers eye, plank in your own eye, log in your eye
Matthew 7:6: pearls before swine, dont throw pearls to pigs
Matthew 7:7: ask and you will receive, knock and the door will open, ask seek knock
Matthew 7:12: treat people the way you want to be treated, treat others how you want to be treated
Matthew 7:13-14: narrow gate, narrow road, wide road to destruction, few people get to heaven
Matthew 7:15: false prophets, wolves in sheeps clothing, wolf in sheeps clothing
Matthew 7:16: know them by their fruit, judge a tree by its fruit
Matthew 7:21: not everyone who says lord lord, not everyone goes to heaven
Matthew 8:20: jesus had nowhere to sleep, foxes have holes, jesus was homeless
Matthew 8:26: jesus calmed the storm, jesus stopped the storm, told the waves to be quiet
Matthew 9:12: healthy people dont need a doctor, sick people need a doctor
Matthew 9:37-38: the harvest is big but the workers are few, not enough workers
Matthew 10:16: wise as snakes innocent as doves, sheep among wolves
Matthew 10:28: dont be afraid of people who kill the body
Matthew 10:30: god counts the hairs on your head, god knows how many hairs i have
Matthew 10:39: lose your life to find it
Matthew 11:28: come to me if youre tired, come to me all who are weary, ill give you rest, im exhausted, tired and burdened
Matthew 11:29-30: my yoke is easy, take my yoke
Matthew 12:31: unforgivable sin, sin that cant be forgiven, what is the unpardonable sin, blaspheming the holy spirit
Matthew 12:36: give an account for every careless word, careless words judgment
Matthew 13:57: prophet not accepted in his home town
Matthew 14:29: peter walked on the water, who walked on water, peter gets out of the boat
Matthew 14:30: peter started to sink, peter sank
Matthew 16:18: on this rock i will build my church, gates of hell wont win
Matthew 16:24: take up your cross, deny yourself and follow me, carry your cross
Matthew 16:26: gain the whole world and lose your soul, what good is it to win the world
Matthew 17:20: faith like a mustard seed, faith can move mountains, faith the size of a mustard seed, little faith
Matthew 18:3: become like little children, be like a child to enter heaven
Matthew 18:6: millstone round his neck, people who hurt children, hurting children
Matthew 18:15: what to do when someone sins against you, talk to the person who hurt you
Matthew 18:20: two or three gathered, where two or three people meet jesus is there, praying together
Matthew 18:21-22: how many times should i forgive, how often should i forgive, seventy times seven, keep forgiving the same person, forgive again and again
Matthew 19:6: what god joined together, dont split up what god joined, let no one separate them
Matthew 19:9: is it ok to get divorced, divorce and remarriage, when is divorce allowed, can i remarry
Matthew 19:14: let the children come to me, let the little children come
Matthew 19:24: camel through the eye of a needle, can rich people go to heaven, hard for rich people to get into heaven
Matthew 19:26: with god all things are possible, everything is possible with god
Matthew 20:16: last will be first and first will be last
Matthew 20:28: jesus came to serve not to be served, gave his life as a ransom
Matthew 21:12: jesus turned over the tables, jesus got angry in the temple, when jesus got mad, jesus flipped tables
Matthew 21:22: believe and you will get what you pray for
Matthew 22:14: many are called but few are chosen
Matthew 22:21: give to caesar what is caesars, pay your taxes, do christians have to pay taxes, paying taxes
Matthew 22:30: are we married in heaven, no marriage in heaven
Matthew 22:37-39: love god and love your neighbor, most important commandment, which commandment is the greatest
Matthew 23:12: whoever humbles himself will be lifted up
Matthew 24:6: wars and rumors of wars, signs of the end times, end of the world signs
Matthew 24:36: no one knows the day or hour, when will the world end, when is jesus coming back, nobody knows when jesus returns
Matthew 25:21: well done good and faithful servant
Matthew 25:35-36: i was hungry and you fed me, i was a stranger and you welcomed me, visited me in prison
Matthew 25:40: whatever you did for the least of these, helping the least important people
Matthew 26:15: thirty pieces of silver, how much was judas paid, sold jesus for silver
Matthew 26:26-28: this is my body, communion words, bread and wine
Matthew 26:39: let this cup pass from me, not my will but yours, jesus prayed not to die
Matthew 26:41: the spirit is willing but the flesh is weak, stay awake and pray
Matthew 26:48-49: judas kissed jesus, betrayed with a kiss
Matthew 26:52: live by the sword die by the sword, put away your sword
Matthew 26:75: rooster crowed, peter cried bitterly, before the cock crows
Matthew 27:24: washed his hands of jesus, pilate washed his hands
Matthew 27:29: crown of thorns
Matthew 27:46: my god my god why have you forsaken me, why did god leave jesus
Matthew 27:51: curtain torn in two, temple curtain ripped, earthquake when jesus died
Matthew 28:6: he is not here he is risen, jesus is alive, he has risen
Matthew 28:19: go and make disciples, go into all nations, baptize in the name of the father son and holy spirit
Matthew 28:20: i am with you always, jesus is always with me, jesus will be with us to the end
Mark 1:35: jesus got up early to pray, jesus prayed early in the morning
Mark 2:27: sabbath was made for man
Mark 5:34: woman touched jesus clothes, touched his robe and was healed, woman who bled for twelve years
Mark 6:31: come away and rest, jesus told the disciples to rest, get some rest
Mark 8:36: win the whole world but lose yourself
Mark 9:24: i believe help my unbelief, help me believe, doubting my faith, struggling to believe
Mark 9:35: want to be first be last, be everyones servant
Mark 10:45: jesus came to serve
Mark 11:24: believe you have received it when you pray
Mark 11:25: when you pray forgive others
Mark 12:30: love god with heart soul mind and strength
Mark 16:15: go into all the world, preach the gospel to everybody, tell everyone the good news
Luke 1:37: nothing is impossible for god, nothing is impossible with god, god can do the impossible
Luke 1:38: mary said yes to god, let it be to me as you said
Luke 2:7: no room at the inn, baby in a manger, where was jesus born, wrapped in cloths
Luke 2:10-11: good news of great joy, angel told the shepherds, born today a saviour
Luke 2:14: glory to god in the highest, peace on earth, what the angels sang
Luke 2:19: mary treasured these things in her heart
Luke 2:46: jesus lost in jerusalem, jesus got lost as a boy, jesus parents lost him
Luke 2:52: jesus grew in wisdom, jesus growing up
Luke 4:18: the spirit of the lord is on me
Luke 6:31: do to others as you want them to do to you
Luke 6:37: forgive and you will be forgiven, dont judge and you wont be judged
Luke 6:38: give and it will be given to you, generous givers get back
Luke 6:45: the mouth speaks what the heart is full of, what you say comes from your heart
Luke 7:38: washed his feet with tears, wiped his feet with her hair, woman with perfume
Luke 9:23: carry your cross every day
Luke 9:62: hand to the plough and looking back, dont look back
Luke 10:19: power over snakes and scorpions, authority over the enemy
Luke 10:27: love your neighbour as yourself, who is my neighbor
Luke 10:41-42: martha was too busy, martha you worry about many things, too busy for god
Luke 11:9: keep asking and it will be given
Luke 12:15: life isnt about stuff, watch out for greed, possessions dont matter
Luke 12:48: much is expected from those who have much, to whom much is given
Luke 14:28: count the cost
Luke 15:7: joy in heaven when one person repents, heaven celebrates when someone repents
Luke 15:20: father ran to his son, the father hugged him, son who came home
Luke 16:10: faithful in little things, trusted with small things
Luke 17:3: rebuke your brother and forgive him
Luke 18:1: always pray and dont give up, keep praying
Luke 18:13: god be merciful to me a sinner, sinners prayer
Luke 19:10: jesus came to find lost people, seek and save the lost
Luke 21:1-4: poor widow gave two coins, gave all she had
Luke 22:19: do this in remembrance of me, why do we take communion
Luke 22:42: not what i want but what you want, not my will
Luke 22:44: sweated blood, sweat like drops of blood
Luke 23:34: father forgive them they dont know what theyre doing, jesus forgave the people who killed him
Luke 23:43: today youll be with me in paradise, where do we go when we die, thief went to heaven
Luke 23:46: into your hands i give my spirit
Luke 24:6: why look for the living among the dead
John 1:1: in the beginning was the word, is jesus god, the word was god
John 1:12: become children of god, how do i become a child of god
John 1:14: the word became flesh, god became a man, god became human
John 1:29: lamb of god who takes away sin
John 3:3: you must be born again, what does born again mean, how to be born again
John 3:16: god loved the world so much, god gave his only son, who believes in him wont die
John 3:17: god didnt send jesus to condemn, jesus didnt come to judge the world
John 4:14: living water, never be thirsty again
John 4:24: god is a spirit, worship in spirit and truth
John 5:24: pass from death to life, whoever hears my word has eternal life
John 6:35: i am the bread of life, never be hungry
John 6:37: jesus wont turn anyone away, whoever comes to me i wont reject
John 8:7: let him without sin throw the first stone, cast the first stone, throw the first stone
John 8:12: i am the light of the world
John 8:32: truth sets you free
John 8:36: who the son sets free is free indeed
John 8:44: the devil is a liar, father of lies
John 9:25: i was blind and now i see, once blind but now i see
John 10:10: life to the full, abundant life, thief comes to steal kill and destroy
John 10:11: jesus is the good shepherd, shepherd dies for his sheep
John 10:28: no one can take me out of gods hand, can i lose my salvation, once saved always saved
John 10:30: i and the father are one
John 11:25: i am the resurrection and the life, whoever believes in me will live even if he dies
John 11:35: jesus cried, jesus cries, jesus crying, why did jesus cry, when did jesus cry, did jesus ever cry
John 12:24: seed must die to grow, grain of wheat dies
John 13:34-35: love one another as i loved you, new commandment, known by our love, how will people know were christians
John 14:1: dont let your heart be troubled, dont be worried or upset
John 14:2-3: many rooms in my fathers house, jesus is preparing a place for us, room in heaven, mansions in heaven
John 14:6: jesus is the only way to god, i am the way the truth and the life, only way to heaven, is jesus the only way
John 14:13-14: ask anything in my name, ask in jesus name
John 14:15: if you love me obey me, if you love me keep my commands
John 14:26: the holy spirit will teach you, holy spirit reminds us, the helper
John 14:27: my peace i give you, i leave you peace, peace not like the world gives
John 15:5: i am the vine you are the branches, without jesus we can do nothing, cant do anything without me
John 15:13: greatest love is dying for your friends, lay down your life for a friend, no greater love
John 15:16: you didnt choose me i chose you, god chose me
John 15:18: if the world hates you it hated me first, people hate me because im a christian
John 16:33: in this world you will have trouble, i have overcome the world, cheer up i beat the world
John 17:17: your word is truth, the bible is true
John 17:21: that they may all be one, christian unity
John 18:38: what is truth, pilate asked what is truth
John 19:26-27: jesus looked after his mother, jesus asked john to look after mary
John 19:30: it is finished, jesus last words on the cross
John 20:25: thomas didnt believe, wanted to see the nail holes
John 20:27: put your finger here, stop doubting and believe
John 20:29: blessed are people who believe without seeing, believe without seeing
John 21:17: do you love me feed my sheep, peter do you love me
Acts 1:8: be my witnesses, power when the holy spirit comes, to the ends of the earth
Acts 1:11: jesus will come back the same way, jesus went up to heaven in a cloud
Acts 2:38: repent and be baptized, what must i do to be forgiven
Acts 2:42: what did the first christians do, they broke bread and prayed
Acts 2:44-45: early christians shared everything, sold their things to help the poor
Acts 3:6: silver and gold i dont have, get up and walk
Acts 4:12: no other name can save us, salvation in no one else
Acts 5:29: obey god not people, disobey the government, when is it right to break the law
Acts 9:4: why are you persecuting me, saul saw a bright light
Acts 10:34: god has no favorites, god doesnt have favourites, god treats everyone the same, is god racist
Acts 12:7: angel let peter out of prison, peter escaped from prison
Acts 16:25: singing in prison, sang hymns in jail
Acts 16:31: what must i do to be saved, believe in jesus and you will be saved, how do i get saved, how can i be saved
Acts 17:11: check the scriptures every day, bereans
Acts 17:28: in him we live and move
Acts 20:9: fell asleep during the sermon, fell out of the window, man who fell asleep in church
Acts 20:35: better to give than to receive, its better to give than get
Acts 27:41: pauls shipwreck, paul got shipwrecked, where was paul shipwrecked, ship ran aground
Acts 28:3: snake bit paul, bitten by a snake, paul bitten by a snake
Romans 1:16: not ashamed of the gospel, dont be ashamed of jesus
Romans 1:20: you can see god in nature, no excuse for not believing in god, proof god exists, does god exist
Romans 1:26-27: is being gay a sin, gay people, homosexuality, same sex
Romans 3:10: no one is good, nobody is righteous, nobody is perfect
Romans 3:23: everyone has sinned, we all sin, all fall short, weve all done wrong
Romans 5:3-4: suffering makes you stronger, troubles teach patience, suffering produces endurance
Romans 5:8: christ died for us when we were sinners, god loved us while we were still sinners, jesus died for sinners
Romans 6:23: wages of sin, gift of god is eternal life, payment for sin is death
Romans 7:15: i do what i dont want to do, i do the things i hate, why do i keep sinning, keep doing the same sin
Romans 8:1: no condemnation, god doesnt condemn me, god wont hold it against me, i feel guilty, guilt and shame
Romans 8:18: suffering now is nothing compared with glory
Romans 8:26: the spirit helps us pray, i dont know what to pray, what if i dont know how to pray
Romans 8:28: everything happens for a reason, everything works out for good, god works everything for good, all things work together for good, things happen for a reason, it will all work out
Romans 8:31: if god is on our side who can be against us
Romans 8:37: more than conquerors, we are more than winners
Romans 8:38-39: nothing can separate us from gods love, nothing can stop god loving me
Romans 10:9: say jesus is lord and be saved, confess with your mouth, believe in your heart god raised him
Romans 10:13: everyone who calls on the lord will be saved
Romans 10:17: faith comes from hearing
Romans 12:1: living sacrifice, give your body to god
Romans 12:2: dont copy the world, dont conform to the world, change your way of thinking, be transformed
Romans 12:12: be patient in trouble, keep praying and be joyful in hope
Romans 12:15: be happy with happy people, cry with people who cry, weep with those who weep
Romans 12:18: live at peace with everyone, get along with everybody
Romans 12:19: revenge is mine, leave revenge to god, dont take revenge, getting even, payback
Romans 12:21: beat evil with good, overcome evil with good
Romans 13:1: obey the government, respect the government, submit to authorities
Romans 13:8: dont owe anybody anything, owe nothing but love
Romans 14:10: why do you judge your brother, we will all stand before god
Romans 15:13: god of hope fill you with joy and peace
1 Corinthians 1:18: message of the cross is foolish
1 Corinthians 1:27: god chose the foolish things, god uses weak people
1 Corinthians 2:9: no eye has seen what god has prepared, nobody can imagine heaven, whats heaven like
1 Corinthians 3:6: i planted apollos watered god made it grow
1 Corinthians 6:9-10: who wont inherit the kingdom of god
1 Corinthians 6:18: run away from sexual sin, sex before marriage, is sex before marriage a sin, sleeping with my boyfriend, living together before marriage
1 Corinthians 6:19-20: your body is a temple, body is gods temple, look after your body, is smoking a sin, smoking, taking drugs
1 Corinthians 7:8: is it ok to be single, staying single, being single
1 Corinthians 9:24: run to win the prize, run the race to win, sports verse
1 Corinthians 10:13: god wont give you more than you can cope with, god gives a way out of temptation, way out when tempted
1 Corinthians 10:31: do everything for gods glory, whatever you eat or drink
1 Corinthians 11:14: long hair on men, can men have long hair
1 Corinthians 12:12: one body many parts, we are the body of christ
1 Corinthians 13:4-7: love is patient love is kind, what is love, real love, wedding reading about love, love doesnt keep score
1 Corinthians 13:11: when i was a child i talked like a child, put away childish things, grow up
1 Corinthians 13:13: faith hope and love, the greatest is love
1 Corinthians 14:34-35: can women preach, women speaking in church, women should be silent in church, can women be pastors, women quiet in church
1 Corinthians 15:3-4: christ died for our sins and rose again, what is the gospel
1 Corinthians 15:33: bad company ruins good character, bad friends ruin good habits
1 Corinthians 15:52: in the blink of an eye, last trumpet, twinkling of an eye
1 Corinthians 15:55: death where is your sting
1 Corinthians 15:58: your work for god isnt wasted, stand firm
1 Corinthians 16:13: stand firm in the faith, be brave and strong, act like men
2 Corinthians 1:3-4: god comforts us so we can comfort others, god of all comfort
2 Corinthians 3:17: where gods spirit is there is freedom
2 Corinthians 4:7: treasure in clay jars
2 Corinthians 4:8-9: knocked down but not destroyed, hard pressed but not crushed
2 Corinthians 4:16: getting old on the outside but new inside, dont lose heart
2 Corinthians 4:18: look at what cant be seen, whats unseen lasts forever
2 Corinthians 5:7: walk by faith not sight, live by faith not by sight
2 Corinthians 5:8: away from the body at home with the lord, what happens when you die, what happens after death
2 Corinthians 5:10: judged for what we did, judgment seat of christ
2 Corinthians 5:17: new person in christ, new creation, jesus makes you a new person, can people change
2 Corinthians 6:14: marrying a non christian, dating an unbeliever, can i marry a non believer, unequally yoked, marry an unbeliever
2 Corinthians 9:7: god loves a cheerful giver, give happily, give what youve decided
2 Corinthians 10:5: take every thought captive, controlling your thoughts, control my thoughts
2 Corinthians 11:14: satan pretends to be an angel, angel of light
2 Corinthians 11:25: shipwrecked three times, paul was beaten and shipwrecked
2 Corinthians 12:7: thorn in the flesh, pauls thorn
2 Corinthians 12:9: my grace is enough for you, power in weakness, when im weak im strong, my grace is sufficient
Galatians 2:20: crucified with christ, christ lives in me
Galatians 3:28: no jew or greek no male or female, all equal in christ, men and women are equal, racism, all races are equal
Galatians 5:1: christ set us free, free from slavery
Galatians 5:16: walk by the spirit
Galatians 5:22-23: love joy peace patience kindness, fruits of the spirit
Galatians 6:2: carry each others burdens, help each other with problems, bear one anothers burdens
Galatians 6:7: you reap what you sow, what goes around comes around, karma, god isnt mocked
Galatians 6:9: dont get tired of doing good, dont give up doing good
Ephesians 1:7: forgiven through his blood
Ephesians 2:8-9: saved by grace not by works, saved by grace through faith, good works dont save you, being good enough for heaven
Ephesians 2:10: god made me for good works, created to do good
Ephesians 3:20: god can do more than we ask or imagine, more than we can imagine
Ephesians 4:2: be humble and gentle, put up with each other, be patient with each other
Ephesians 4:15: speak the truth in love
Ephesians 4:25: stop lying, tell the truth to your neighbor
Ephesians 4:26: dont go to bed angry, dont let the sun go down on your anger, be angry but dont sin, going to bed angry
Ephesians 4:29: dont swear, is swearing a sin, cussing, bad language, watch your language, cursing, no dirty talk
Ephesians 4:32: be kind and forgive, forgive like god forgave you
Ephesians 5:1: copy god, be imitators of god
Ephesians 5:18: dont get drunk, getting drunk, be filled with the spirit, drunk on wine
Ephesians 5:22: wives obey your husbands, wives submit
Ephesians 5:25: husbands love your wives, how should a husband treat his wife, how to treat my wife
Ephesians 6:1: children obey your parents, kids obey mum and dad
Ephesians 6:4: dads dont make your kids angry, fathers dont provoke your children, parents dont be too hard
Ephesians 6:11: put on the armor of god, stand against the devil
Ephesians 6:12: were not fighting people, not fighting flesh and blood, spiritual warfare
Philippians 1:6: god will finish the work he started in you, he who began a good work
Philippians 1:21: to live is christ to die is gain
Philippians 2:3: think of others as better than yourself, dont be selfish, put others first
Philippians 2:5: have the same attitude as jesus, same mind as christ
Philippians 2:10-11: every knee will bow, every tongue confess
Philippians 2:14: do everything without grumbling, dont complain, stop complaining, moaning
Philippians 3:13-14: forget whats behind and press on, press on toward the goal, run for the prize
Philippians 3:20: our home is in heaven, citizens of heaven
Philippians 4:4: rejoice always, be happy in the lord always
Philippians 4:6: dont worry pray about everything, pray instead of worrying, dont worry about anything
Philippians 4:7: peace that passes understanding, peace beyond understanding, peace you cant understand
Philippians 4:8: think about good things, whatever is true and pure, positive thinking, think positive
Philippians 4:11: be content whatever happens, happy with what i have, content in every situation
Philippians 4:13: i can do anything through christ, jesus gives me strength, christ gives me strength
Philippians 4:19: god will give you everything you need, god supplies all my needs, god meets all our needs
Colossians 1:15: jesus is the image of the invisible god
Colossians 3:2: think about things above, set your mind on heaven
Colossians 3:13: forgive as the lord forgave you, put up with one another, forgive whoever hurts you
Colossians 3:20: children obey your parents in everything
Colossians 3:23: work as if youre working for god, work hard for god not people, do your best at work, i hate my boss
Colossians 4:6: let your words be gracious, seasoned with salt
1 Thessalonians 4:13: dont grieve without hope, grieve like people with no hope
1 Thessalonians 4:16-17: the rapture, caught up in the clouds, dead in christ rise first, taken up to meet jesus
1 Thessalonians 5:2: like a thief in the night
1 Thessalonians 5:11: encourage each other, build each other up
1 Thessalonians 5:16-18: always be joyful, give thanks whatever happens, be thankful in everything
1 Thessalonians 5:17: pray all the time, pray without stopping, pray continually, never stop praying
1 Thessalonians 5:21: test everything and keep whats good
2 Thessalonians 3:3: god will protect you from the evil one
2 Thessalonians 3:10: if you dont work you dont eat, no work no food, people who wont work
1 Timothy 2:1-2: pray for leaders, pray for the president, pray for the king, praying for the government
1 Timothy 2:5: one mediator between god and people
1 Timothy 2:12: women teaching men, women shouldnt teach
1 Timothy 3:1-2: what makes a good pastor, requirements for elders, qualifications of a bishop
1 Timothy 4:8: is exercise good, going to the gym, working out, physical exercise
1 Timothy 4:12: dont let people look down on you because youre young, youre not too young, example to others
1 Timothy 5:8: take care of your family, provide for your family, look after your own family
1 Timothy 5:23: drink a little wine for your stomach, is it ok to drink wine
1 Timothy 6:6: godliness with contentment is great gain
1 Timothy 6:7: you cant take money with you when you die, we brought nothing into the world
1 Timothy 6:10: money is the root of all evil, love of money, loving money
1 Timothy 6:12: fight the good fight
2 Timothy 1:7: god didnt give us a spirit of fear, power love and a sound mind, dont be timid
2 Timothy 2:15: study the bible, work hard to show god youre approved
2 Timothy 2:22: run from youthful lusts, flee youthful passions
2 Timothy 3:1-2: what will people be like in the last days, people will love themselves
2 Timothy 3:16: the whole bible is from god, all scripture is inspired, who wrote the bible, is the bible from god
2 Timothy 4:3: people want to hear what they like, itching ears
2 Timothy 4:7: finished the race, fought the good fight and kept the faith
Titus 3:5: not because of good things we did, saved because of his mercy
Hebrews 4:12: the word of god is alive, sharper than a sword, double edged sword
Hebrews 4:15: jesus was tempted like us, jesus knows how we feel, jesus understands me
Hebrews 4:16: come boldly to gods throne, go to god with confidence
Hebrews 9:22: no forgiveness without blood
Hebrews 9:27: you only die once, after death comes judgment, reincarnation, people die once
Hebrews 10:24-25: dont stop going to church, do i have to go to church, why go to church, keep meeting together
Hebrews 11:1: what is faith, being sure of what we hope for
Hebrews 11:6: cant please god without faith
Hebrews 12:1: run the race with endurance, cloud of witnesses
Hebrews 12:6: god disciplines people he loves
Hebrews 13:2: you might meet angels without knowing it, entertained angels, be nice to strangers
Hebrews 13:4: keep marriage pure, marriage should be honored, marriage bed
Hebrews 13:5: i will never leave you, be happy with what you have
Hebrews 13:8: jesus never changes, same yesterday today and forever
James 1:2-3: be happy when you have problems, be glad when life is hard, joy in trials
James 1:5: ask god for wisdom, need wisdom ask god, if you lack wisdom
James 1:12: blessed is the one who keeps going under trial, crown of life
James 1:13: god doesnt tempt anyone, does god tempt us
James 1:17: every good gift comes from god, good gifts from above
James 1:19: slow to speak slow to anger, listen more than you talk
James 1:22: dont just listen to the word do it, do what it says
James 1:27: look after orphans and widows, true religion, pure religion
James 2:17: faith without works is dead, faith without action
James 2:19: even demons believe, even the devil believes
James 3:5-6: tongue is a fire, little spark starts a forest fire
James 3:8: nobody can tame the tongue
James 4:3: why doesnt god answer my prayers, why doesnt god give me what i ask, you ask with wrong motives
James 4:6: god opposes proud people, god gives grace to the humble
James 4:7: resist the devil, stand up to the devil and he will run
James 4:8: come near to god and he will come near to you, draw near to god
James 4:14: life is like a mist, life is short like a vapor
James 4:17: knowing the right thing and not doing it, sin of omission
James 5:14: pray for sick people, anoint with oil, ask the elders to pray
James 5:16: confess your sins to each other, prayer of a good person is powerful
1 Peter 1:7: faith tested like gold
1 Peter 2:9: chosen people, royal priesthood, chosen generation
1 Peter 2:24: healed by his wounds, he carried our sins on the cross
1 Peter 3:3-4: inner beauty, beauty comes from inside, clothes and jewelry dont matter, wearing makeup
1 Peter 3:7: husbands be considerate to your wives
1 Peter 3:15: be ready to explain why you believe, give a reason for your hope, how to answer people about my faith
1 Peter 4:8: love covers a multitude of sins, love covers many sins
1 Peter 4:10: use your gift to help others, use your talents to serve
1 Peter 5:7: give god your worries because he cares, he cares for you, god cares about me
1 Peter 5:8: the devil is like a roaring lion, devil looking for someone to eat
2 Peter 1:21: prophecy didnt come from people
2 Peter 3:8: one day is like a thousand years
2 Peter 3:9: god doesnt want anyone to perish, god is patient with us, god wants everyone saved
1 John 1:7: walk in the light, jesus blood cleans us
1 John 1:8: if we say we have no sin, people who say they dont sin
1 John 1:9: if i confess my sins god forgives me, will god forgive me, does god forgive everything, can god forgive me
1 John 2:15: dont love the world
1 John 3:1: we are gods children, how much god loves us
1 John 3:18: love with actions not just words, show love by what you do
1 John 4:1: test the spirits
1 John 4:4: greater is he that is in me, the one in you is greater
1 John 4:7: love each other because love comes from god
1 John 4:18: perfect love casts out fear, no fear in love
1 John 4:19: we love because god loved us first, he loved us first
1 John 4:20: cant love god and hate your brother, say you love god but hate people
1 John 5:13: how can i know im saved, am i going to heaven, know you have eternal life, how do i know im going to heaven
1 John 5:14: god hears us when we ask according to his will, does god hear my prayers
Jude 1:24: able to keep you from falling
Revelation 1:8: alpha and omega, beginning and the end
Revelation 2:10: be faithful until death
Revelation 3:16: lukewarm christians, spit you out of my mouth, neither hot nor cold
Revelation 3:20: i stand at the door and knock, jesus knocking at the door
Revelation 4:11: worthy is the lord
Revelation 12:7-9: war in heaven, satan thrown out of heaven, michael fights the dragon
Revelation 12:11: overcame by the blood of the lamb
Revelation 13:16-18: mark of the beast, number of the beast, six six six
Revelation 16:16: battle of armageddon, armageddon
Revelation 20:10: devil thrown in the lake of fire, what happens to satan
Revelation 20:12: book of life, judged at the end, judgment day
Revelation 21:1: new heaven and new earth
Revelation 21:4: no more tears, no more crying, no more pain, no more death, no pain in heaven, god will wipe away our tears
Revelation 21:5: i am making everything new
Revelation 21:21: streets of gold, pearly gates
Revelation 22:13: the first and the last
Revelation 22:18-19: dont add to the bible, adding to the bible, taking words away from the bible
Revelation 22:20: come lord jesus, im coming soon
Genesis 1:9-13: what did god create on the third day, when did god make plants, god made the sea and land
Genesis 1:6-8: what did god create on the second day, god made the sky
Genesis 1:14-19: what did god create on the fourth day, god made the sun and moon and stars
Genesis 1:20-23: what did god create on the fifth day, god made fish and birds
Genesis 1:24-31: what did god create on the sixth day, god made animals, when did god make people
Genesis 2:16-17: tree of the knowledge of good and evil, what were adam and eve told not to eat
Genesis 2:19-20: adam named the animals, who named the animals
Genesis 3:7: they sewed fig leaves, first clothes
Genesis 4:1-2: children of adam and eve, sons of adam and eve, adam and eves first child
Genesis 4:17: who was cains wife, who did cain marry
Genesis 5:27: how old was methuselah, who lived 969 years
Genesis 6:5-7: why did god flood the earth, why did god send the flood, god was sorry he made people
Genesis 7:6: how old was noah when the flood came, noahs age
Genesis 8:4: where did the ark land, where did noahs ark stop, mount ararat
Genesis 9:20-21: noah got drunk, who got drunk after the flood
Genesis 14:18: priest who blessed abraham, who was melchizedek
Genesis 16:15: who was ishmaels mother, abrahams first son, who was ishmael
Genesis 17:5: abram became abraham, why was abrams name changed
Genesis 17:10-11: why were boys circumcised, sign of the covenant
Genesis 19:24: fire and sulphur from heaven, why was sodom destroyed
Genesis 21:5: how old was abraham when isaac was born
Genesis 24:15: how did isaac meet rebekah, girl at the well with a water jar
Genesis 25:26: twins in the bible, born holding his brothers heel
Genesis 29:25: tricked into marrying leah, married the wrong sister
Genesis 35:22-26: twelve sons of jacob, jacobs twelve sons, names of the twelve tribes, twelve tribes of israel
Genesis 37:28: sold as a slave for twenty pieces of silver, how much was joseph sold for
Genesis 40:5: the butler and the baker, dreams in prison
Genesis 41:14-15: who explained pharaohs dreams
Genesis 46:27: how many of jacobs family went to egypt
Exodus 1:22: throw baby boys into the river, pharaoh killed the babies
Exodus 2:12: moses killed an egyptian, who did moses kill
Exodus 2:21: who did moses marry, moses wife
Exodus 4:3: staff turned into a snake, stick became a snake
Exodus 7:7: how old was moses when he talked to pharaoh
Exodus 10:4: plague of locusts
Exodus 12:29: death of the firstborn, last plague of egypt, tenth plague
Exodus 12:40: how long were the israelites in egypt, slaves for four hundred years
Exodus 15:20-21: miriam played the tambourine, moses sister danced
Exodus 16:14-15: what did the israelites eat in the desert, what did manna look like
Exodus 19:20: moses went up the mountain, mountain where moses met god
Exodus 25:10-22: what was the ark of the covenant, what did the ark of the covenant look like
Exodus 31:18: god wrote on stone, stone tablets, written by gods finger
Exodus 32:4: who made the golden calf
Exodus 32:19: moses broke the tablets, smashed the ten commandments
Exodus 34:29: moses face was shining, shining face
Leviticus 23:27-28: day of atonement, yom kippur
Numbers 12:10: miriam got leprosy, punished with leprosy
Numbers 14:6-8: two good spies, caleb and joshua believed
Numbers 17:8: staff that grew flowers, aarons rod budded
Deuteronomy 34:5-6: who buried moses, god buried moses, where was moses buried
Joshua 7:20-21: who stole from jericho, achans sin
Judges 3:21: left handed man who killed a king, left handed judge
Judges 9:53: killed by a woman with a millstone
Judges 11:30-31: vow about his daughter, jephthahs daughter
Judges 14:6: killed a lion with his hands, tore a lion apart
Judges 16:18: who betrayed samson, woman who betrayed samson, who told samsons secret
Judges 16:21: samsons eyes, samson was blinded
Judges 16:30: pulled down the temple, samson pushed the pillars
1 Samuel 1:20: parents of samuel, who were samuels parents
1 Samuel 5:4: idol fell on its face, dagon fell over
1 Samuel 10:23: tall king, head and shoulders above everybody
1 Samuel 16:11-13: shepherd boy chosen as king, youngest son chosen as king, who anointed david
1 Samuel 17:4: how tall was goliath, goliaths height
1 Samuel 19:9-10: saul threw a spear at david
1 Samuel 24:4: cut off a piece of sauls robe, david spared saul in the cave
1 Samuel 28:7: witch of endor, saul talked to a medium
2 Samuel 4:4: boy who was lame in both feet, mephibosheth
2 Samuel 5:4: how old was david when he became king, how long was david king
2 Samuel 6:6-7: man who died because he touched the ark, touched the ark and died
2 Samuel 12:24: who was solomons mother, son of david and bathsheba
2 Samuel 13:14: who raped tamar, tamar and amnon
2 Samuel 18:9: hair caught in a tree, hanging from a tree by his hair
1 Kings 6:1: when was the temple built, who built the first temple
1 Kings 6:38: how long did it take to build the temple, seven years to build the temple
1 Kings 12:16: why did israel split, kingdom divided in two
1 Kings 17:1: no rain for three years, prophet who stopped the rain
1 Kings 17:21-22: elijah raised a boy from the dead, brought a dead boy back to life
1 Kings 19:19: who came after elijah, elijahs cloak
1 Kings 21:1-3: naboths vineyard, king who wanted a vineyard
2 Kings 4:34-35: boy who sneezed seven times, elisha raised a boy
2 Kings 11:1-3: boy hidden in the temple, queen athaliah
2 Kings 17:6: when was israel taken away, ten lost tribes
2 Kings 20:11: shadow went backwards, sundial went back
2 Kings 22:1: boy king, eight year old king
2 Kings 22:8: found the book of the law, lost book found in the temple
2 Kings 25:9-11: when was jerusalem destroyed, babylon destroyed jerusalem, temple burned down
Ezra 1:2-3: king who let the jews go home, cyrus let them return
Esther 2:17: queen who saved her people, how did esther become queen
Esther 3:8-9: who wanted to kill all the jews, hamans plan
Job 1:3: how rich was job, greatest man in the east
Job 2:7: sores from head to foot, why did job suffer, satan tested job
Psalms 119:1: longest chapter about the law
Isaiah 20:2-3: prophet who walked naked
Jeremiah 38:6: thrown into a well, prophet thrown into a muddy pit
Ezekiel 1:5-6: creatures with four faces, wheels in the sky
Daniel 2:31-32: statue with a gold head, dream about a statue
Daniel 3:19-20: three men thrown into the fire, who was thrown into the furnace
Daniel 4:33: king who ate grass, ate grass like an ox
Daniel 5:5: hand writing on the wall, fingers wrote on the wall
Hosea 1:2-3: prophet who married a prostitute
Jonah 1:15: who was thrown off the boat, thrown overboard
Jonah 4:6-7: plant that gave shade, worm ate the plant
Matthew 1:16: who was jesus grandfather, josephs father, family tree of jesus
Matthew 2:16: who killed the babies, herod killed the baby boys, killing babies in bethlehem
Matthew 2:1-2: followed a star, star of bethlehem, wise men saw a star
Matthew 3:13-16: who baptised jesus, who baptized jesus, where was jesus baptized
Matthew 4:2: how long did jesus fast, jesus fasted forty days
Matthew 4:18-20: what was peters job, fishermen who followed jesus
Matthew 8:5-8: soldiers servant healed, just say the word
Matthew 8:14-15: peters mother in law, was peter married
Matthew 9:9: tax collector who followed jesus, what was matthews job
Matthew 13:55-56: did jesus have brothers, did jesus have brothers and sisters, names of jesus brothers, did jesus have siblings, jesus family, mary had other children
Matthew 14:8: head on a plate, head on a platter, who asked for john the baptists head
Matthew 14:17: five loaves and two fish, how many loaves and fish
Matthew 16:16: you are the christ the son of the living god, who do you say i am
Matthew 17:3: moses and elijah appeared with jesus
Matthew 17:27: coin in a fishs mouth, money in a fish
Matthew 20:20-21: mother who asked for seats beside jesus
Matthew 26:69-74: who denied jesus, who denied jesus three times, peter said he didnt know jesus
Matthew 27:5: what did judas do with the money, judas hanged himself
Matthew 27:16-17: criminal set free instead of jesus, barabbas
Matthew 27:32: who carried jesus cross, man who helped carry the cross
Matthew 27:33: where was jesus crucified, place of the skull
Matthew 27:35: soldiers gambled for jesus clothes, cast lots for his clothes
Matthew 27:37: sign on the cross, king of the jews sign
Matthew 27:54: surely he was the son of god, soldier at the cross
Matthew 27:57-60: who buried jesus, whose tomb was jesus in, rich man who gave his tomb
Matthew 28:2: who rolled away the stone, angel moved the stone
Mark 1:6: what did john the baptist wear, what did john the baptist eat
Mark 3:17: sons of thunder
Mark 5:9: man with many demons, my name is legion
Mark 5:13: pigs ran into the sea, pigs drowned
Mark 5:41: little girl get up, girl raised from the dead
Mark 6:3: what was jesus job, was jesus a carpenter, jesus the carpenter
Mark 7:33: healed a deaf man, jesus spat and touched his tongue
Mark 10:46: blind beggar
Mark 11:13-14: jesus cursed a fig tree
Mark 14:51-52: young man who ran away naked
Mark 15:25: what time was jesus crucified
Luke 1:13: angel told zechariah about a son, who was john the baptists father
Luke 1:20: man who couldnt speak until his son was born, struck dumb
Luke 1:41: baby jumped in the womb, baby leaped in her womb
Luke 2:1-5: why did mary and joseph go to bethlehem, census
Luke 2:8-9: shepherds in the fields
Luke 2:21: when was jesus circumcised
Luke 2:36-37: old widow in the temple, anna the prophetess
Luke 3:23: how old was jesus when he started, how old was jesus when he began to preach
Luke 5:18-19: let down through the roof, lowered through the ceiling, friends made a hole in the roof
Luke 7:12-15: widows son raised, dead man at a funeral
Luke 8:2-3: women who followed jesus, mary magdalene seven demons
Luke 13:11-13: woman who was bent over
Luke 19:4: short man who climbed a tree
Luke 22:50-51: jesus healed an ear, healed the servants ear
Luke 23:7-8: jesus before herod
Luke 24:42-43: jesus ate fish after he rose
Luke 24:51: jesus went up to heaven
John 1:46: can anything good come from nazareth
John 2:15: made a whip, jesus made a whip
John 3:1-2: man who came to jesus at night, came at night
John 4:18: woman with five husbands, had five husbands
John 5:8: pick up your bed and walk, take up your mat
John 6:9: boy with five loaves
John 8:6: jesus wrote on the ground, jesus wrote in the dust, wrote in the sand
John 9:6: mud on his eyes, jesus spat on the ground
John 11:39: he already smells, dead for four days
John 11:43-44: lazarus come out, who was raised from the dead after four days
John 12:3: expensive perfume on jesus feet, poured perfume on jesus
John 13:5: who washed the disciples feet, jesus washed their feet
John 18:10: who cut off the ear, who cut off the soldiers ear, cut off the servants ear, name of the servant whose ear was cut off, peter cut off an ear
John 19:23: seamless robe, jesus clothes divided
John 19:25: who was at the cross, women at the cross
John 19:34: spear in his side, blood and water
John 20:1: who found the empty tomb, first person to see jesus alive
John 20:15: thought he was the gardener
John 21:6: big catch of fish, fish on the other side of the boat
John 21:11: how many fish did they catch, 153 fish
Acts 1:26: who replaced judas, chosen instead of judas, new disciple
Acts 2:41: three thousand baptized in one day
Acts 5:1-5: couple who lied and died, lied about money and died
Acts 6:5: first deacons, seven deacons
Acts 7:58: who was stoned to death, killed with stones
Acts 8:9: magician in the bible, simon the sorcerer
Acts 9:17-18: who healed pauls eyes, how did paul get his sight back
Acts 9:25: escaped in a basket, let down the wall in a basket
Acts 9:36: woman who made clothes for the poor, dorcas, tabitha
Acts 10:1-2: first gentile christian, roman soldier who believed
Acts 10:11-12: sheet full of animals, vision of animals in a sheet
Acts 12:23: king eaten by worms, eaten by worms
Acts 13:9: why was saul called paul, saul changed his name
Acts 16:14: seller of purple, businesswoman who became a christian, lydia
Acts 18:3: what was pauls job, paul made tents, tentmaker
Acts 19:19: burned their magic books
Acts 21:9: four daughters who prophesied
Acts 28:30: paul under house arrest, paul in rome
Romans 16:1: woman deacon, phoebe
Philippians 3:5: was paul a pharisee, what tribe was paul from
Colossians 4:14: was luke a doctor, luke the doctor
2 Timothy 1:5: timothys mother and grandmother, who was timothys grandmother, timothys mum
Philemon 1:10: runaway slave, onesimus
Hebrews 11:5: who went to heaven without dying, didnt die but was taken, people who never died
Hebrews 11:31: prostitute with faith
James 5:11: patience of job
1 Peter 3:20: how many people were on the ark, eight people saved
Jude 1:9: michael argued with the devil, argued about the body of moses
Revelation 1:9: where did john write revelation, island of patmos, who wrote revelation
Revelation 1:11: seven churches, seven churches of revelation
Revelation 5:1: scroll with seven seals, seven seals
Revelation 7:4: one hundred and forty four thousand, 144000
Revelation 8:2: seven trumpets, seven angels with trumpets
Revelation 17:5: whore of babylon, babylon the great
Revelation 19:11: rider on a white horse
Revelation 20:4: thousand year reign, reign for a thousand years
Isaiah 43:10: who made god, who created god, where did god come from
Romans 8:32: god gave us his son so he will give us everything
Luke 17:3-4: forgive someone who isnt sorry, should i forgive someone who wont say sorry, forgive if he repents
Romans 8:21: do animals go to heaven, will i see my dog in heaven, pets in heaven, are there animals in heaven
1 Peter 2:19-20: being treated unfairly, unfair boss
Romans 8:35: god never gives up on me
Hebrews 9:28: why did jesus have to die, why did jesus die, why did jesus die for us
Psalms 101:3: careful what you watch on tv, watching bad films, what should i watch
2 Timothy 2:13: god stays faithful when we arent, god never gives up on us
Genesis 2:22: how did god make eve, how was eve made
Genesis 6:15: size of noahs ark, how long was the ark
Joshua 2:1: woman who hid the spies, hid the spies on the roof, spies on her roof, who hid the spies on her roof, rahab and the spies
Joshua 2:18: scarlet cord in the window, red rope in the window
Mark 12:42: widow who gave two coins, gave her last two coins, gave her last two pennies, two pennies in the offering, two small coins
John 12:3: woman who washed jesus feet with her hair, wiped jesus feet with her hair, dried his feet with her hair
Luke 7:37-38: sinful woman who washed jesus feet, cried on jesus feet, woman who kissed jesus feet
Genesis 19:26: woman turned into salt, woman turned to salt, lots wife looked back, lots wife
Acts 16:14: lady who sold purple cloth, sold purple cloth, woman who sold purple cloth
Mark 5:27-28: woman who touched jesus cloak, touched jesus cloak, touched jesus coat, touched the hem of his garment, woman who touched jesus
Luke 2:36-38: old lady in the temple, old woman who saw baby jesus
Luke 2:25-28: old man who held baby jesus, simeon held baby jesus, old simeon in the temple
John 6:9: boy who gave his lunch, boy who shared his food, boy with bread and fish
Mark 2:4: man let down through the roof, friends let him down through the roof, paralysed man and his friends
John 11:35: jesus cried when his friend died, jesus cried when lazarus died, did jesus cry when lazarus died
Proverbs 17:6: grandchildren, grandchild, grandkids, childrens children, being a grandparent, blessing of grandchildren
Psalms 128:6: live to see your grandchildren
Psalms 121:1: i lift up my eyes to the hills, i look up to the mountains
Ecclesiastes 4:12: cord of three strands is not easily broken
Psalms 71:9: dont throw me away when im old, dont leave me when im old
Psalms 71:18: when im old and grey dont leave me lord, even when i am old and grey
Genesis 4:8: who killed his own brother, who killed his brother, brother killed his brother, first person to kill somebody
Ezekiel 16:49: why did god destroy sodom, what was the sin of sodom, sodom was proud and didnt help the poor
John 20:16: mary magdalene saw jesus, mary magdalene, mary magdalene at the tomb
John 20:11-13: mary crying at the tomb, mary magdalene crying
Ruth 1:3-5: naomis husband died, widow who lost two sons
Genesis 24:64-65: rebekah saw isaac, got off her camel
Exodus 2:5: princess who found moses, who found moses in the river, pharaohs daughter found moses
Exodus 2:7-8: moses sister watched him, who watched baby moses
Judges 4:21: woman who killed a man with a tent peg, woman who killed a general
Judges 13:24: who was samsons mother, samsons birth
1 Samuel 25:3: wise woman with a foolish husband, abigail, nabals wife
1 Samuel 17:40: five smooth stones, how many stones did david have
2 Samuel 9:7: david was kind to a lame man, ate at the kings table
2 Samuel 11:15: put him in the front line, how did david kill uriah, who did david have killed
1 Kings 17:12: widow with her last flour, widows last meal
1 Kings 10:1: queen who came to see solomon, queen who visited solomon
1 Kings 21:25: most evil king, wickedest king, worst king of israel
2 Kings 5:3: slave girl who helped naaman, little maid
2 Kings 5:27: greedy servant who got leprosy, gehazi
2 Kings 18:5: best king of judah, good king hezekiah
2 Kings 22:14: prophetess huldah, woman prophet
Esther 1:12: queen who said no to the king, queen vashti
Esther 7:10: who was hanged on his own gallows, hanged on the gallows he built
Job 2:11: jobs three friends, friends of job
Daniel 1:7: daniels three friends, friends of daniel
Hosea 3:1: love your unfaithful wife
Jonah 2:1: prayed inside a fish
Matthew 1:18-19: joseph wanted to divorce mary quietly, engaged to a pregnant woman
Matthew 2:13: jesus was a refugee, fled to egypt, where did jesus parents take him to be safe
Matthew 3:1-2: man who baptized people in the desert, who baptised people in the river
Matthew 8:28: man who lived in the graveyard, lived among the tombs
Matthew 9:20: bleeding woman, woman who bled for twelve years
Matthew 14:3-4: why was john the baptist put in prison
Matthew 14:6-8: girl who danced for the king, dancing girl who asked for a head, salome danced
Matthew 15:22-27: dogs eat the crumbs, woman who said even the dogs eat the crumbs
Matthew 19:21: sell everything and give to the poor, rich man told to sell everything
Matthew 20:30: two blind men
Matthew 26:7: alabaster jar of perfume, expensive perfume on his head
Matthew 27:19: pilates wife had a dream, who had a dream about jesus
Matthew 27:22-24: who sentenced jesus to death, who ordered jesus killed, pontius pilate
Mark 6:17-18: married his brothers wife
Mark 10:51: what do you want me to do for you
Luke 1:5-7: old couple who had a baby, elizabeth and zechariah, john the baptists parents
Luke 1:26-28: angel told mary she would have a baby, which angel came to mary, who told mary she was pregnant
Luke 1:39-40: mary visited her cousin, marys cousin elizabeth
Luke 10:33: foreigner who helped a wounded man, man beaten by robbers
Luke 10:38-40: sister who did all the work, sister who sat at jesus feet
Luke 12:19-20: man who built bigger barns, bigger barns
Luke 15:13: son who wasted all his money, spent all his money on wild living
Luke 15:16: ate with the pigs, fed pigs
Luke 16:20-21: dogs licked his sores, poor man at the rich mans gate
Luke 17:15-16: one leper said thank you, only one came back to say thank you
Luke 19:8: tax collector who gave half his money away, pay back four times
Luke 22:61: jesus looked at peter
Luke 24:13-16: two men walking with jesus who didnt recognise him, walking with jesus without knowing
John 3:1: pharisee who visited jesus at night
John 4:7: woman who met jesus at the well, jesus asked a woman for a drink
John 5:5: man who was sick for thirty eight years, ill for 38 years
John 9:1-3: born blind whose fault was it, who sinned this man or his parents
John 11:1: sisters of lazarus, lazarus sisters, brother of mary and martha
John 12:6: disciple who stole money, who looked after the money bag, treasurer of the disciples
John 13:23: disciple jesus loved, jesus best friend
John 19:38-40: who took jesus body down, who buried jesus with spices
John 20:24-25: disciple who doubted, who didnt believe jesus was alive
Acts 3:2: man who couldnt walk at the temple gate, beggar at the beautiful gate
Acts 8:27: african man reading in a chariot, first african christian
Acts 9:1-2: who persecuted christians, man who hated christians
Acts 9:10-11: who was sent to saul, ananias went to paul
Acts 9:40: peter raised a woman from the dead, raised tabitha
Acts 12:13-14: girl who left peter at the door, rhoda
Acts 13:13: who left paul and barnabas, john mark went home
Acts 15:39: paul and barnabas argued, friends who fell out
Acts 16:16: girl who told fortunes, slave girl fortune teller
Acts 16:27-28: jailer who nearly killed himself, jailer wanted to kill himself
Acts 18:2: paul stayed with tentmakers, priscilla and aquila
Acts 18:26: couple who taught apollos
Acts 20:9-10: young man who fell out of a window, fell asleep and fell out of a window
Acts 23:16: pauls nephew, who saved paul from a plot
Acts 24:25: governor who was afraid, felix
Acts 26:28: you almost persuade me to be a christian, nearly became a christian
Genesis 18:2: three visitors to abraham, abraham and the three strangers
Genesis 21:14: sent away with water and bread, hagar and ishmael sent away
Genesis 29:17: sister with weak eyes, leah and rachel
Genesis 30:1: wife who couldnt have children and was jealous, give me children or ill die
Genesis 34:2: who was dinah, dinah was raped
Genesis 38:14: dressed as a prostitute, tamar and judah
Genesis 41:40: slave who became ruler of egypt, prisoner who became a ruler
Genesis 48:14: jacob crossed his hands
Numbers 16:32: earth swallowed them, ground opened and swallowed people
Numbers 21:6: poisonous snakes in the desert, snakes bit the people
Numbers 25:7-8: man who killed with a spear
Numbers 27:1-4: daughters who asked for land, daughters inherit
Joshua 10:11: hailstones from heaven, killed by hailstones
Joshua 14:10-11: old man as strong as ever, eighty five and still strong
Judges 6:11: hiding in a winepress
Judges 11:1: son of a prostitute who became a leader
Judges 14:14: samsons riddle, something sweet out of the strong
1 Timothy 2:11-12: women in church, women in ministry, women leaders in church, role of women in the church
Genesis 6:15-16: dimensions of the ark, measurements of the ark, how big was noahs ark, length of the ark
1 Kings 6:2: dimensions of the temple, how big was the temple, size of solomons temple
Exodus 25:10: dimensions of the ark of the covenant, size of the ark of the covenant
Joshua 6:3-4: how many times did they march round jericho, how many days did they march round jericho, marched around jericho
2 Kings 5:10: how many times did naaman wash, how many times did naaman dip in the river
Genesis 5:27: how old was methuselah when he died, methuselahs age
Genesis 25:7: how old was abraham when he died
Genesis 50:26: how old was joseph when he died
Deuteronomy 34:7: how old was moses when he died
Joshua 24:29: how old was joshua when he died
Matthew 25:32: separate the sheep from the goats, jesus separates sheep from goats
Philippians 4:13: i have the strength to face all conditions, i can do everything through him who gives me strength
Luke 15:4: leaves the 99 to find the one, leaves the ninety nine, 99 sheep, left the 99
Matthew 18:22: 70 times 7, forgive 70 times 7
Revelation 13:18: 666, number 666, what does 666 mean
Job 7:11: is it ok to be angry with god, angry at god, being angry with god, mad at god, why me god
Psalms 13:1-2: can i complain to god, shouting at god
1 Thessalonians 4:13-14: will i see my mum again in heaven, will i see my mum again, will i see my dad again, see my loved ones again in heaven, will i see my husband again
Romans 8:26: how do i pray when i have no words, no words to pray, pray when i cant find words
Revelation 21:4: no more tears no more pain, no more tears no more crying
Isaiah 40:31: soar, soar like an eagle, soaring on wings
Mark 4:38: jesus slept in a boat, jesus asleep in the storm, jesus sleeping, jesus took a nap, jesus was tired
Luke 10:21: jesus laughed, jesus was happy, jesus rejoiced, jesus smiled, jesus had fun, jesus had a sense of humor
Matthew 26:37-39: jesus was afraid, jesus was scared, jesus was sad before he died, jesus prayed in the garden, jesus was stressed, jesus worried
Luke 2:42-46: jesus as a child, jesus as a boy, twelve year old jesus, how old was jesus when he was lost, mary and joseph lost jesus, jesus lost in the temple, jesus parents couldnt find him, jesus as a teenager
Judges 16:4: samsons girlfriend, samsons lover, woman samson loved, samson fell in love, delilah
Mark 14:33-34: jesus felt sad, jesus was depressed, jesus felt alone
Hebrews 4:15: jesus never sinned, was jesus ever naughty, did jesus ever sin, jesus was tempted
Isaiah 53:2: what did jesus look like, was jesus handsome, was jesus black or white, color of jesus skin
John 1:18: nobody has seen god, can anyone see god, what does god look like, god is invisible
Isaiah 66:1: where is god, gods house, heaven is gods throne
Psalms 139:11-12: god sees in the dark, can god see me, hide from god in the dark, darkness is light to god
Hebrews 4:13: god sees everything, nothing is hidden from god, god sees everything i do, is god watching me
Psalms 90:2: where did god come from, how old is god, does god have a birthday, was god born
Isaiah 6:2: six wings, what do angels look like, seraphim
Isaiah 11:6-9: are there animals in heaven, do animals go to heaven, do pets go to heaven, will my pet be in heaven, lion and lamb together
Psalms 36:6: god saves people and animals, does god care about animals
Psalms 56:3: afraid of the dark, when i am scared, scared at night, panic attack, monsters under the bed
Proverbs 3:24: nightmares, scared to sleep, sleep without fear
Psalms 91:5: terror by night, afraid at night, night terrors
Matthew 6:34: worried about the future, one day at a time, each day has enough trouble
Psalms 134:1: night shift, night workers, awake at night, working nights, servants who stand by night
Galatians 6:9: compassion fatigue, tired of helping, tired of caring, weary in doing good, burnout in ministry
1 Kings 19:4-8: burnt out elijah, elijah was depressed, elijah under the tree, angel fed elijah, prophet who wanted to die, elijah ran away
Isaiah 49:15: god wont forget me, dementia, alzheimers, forgetting people, can a mother forget her baby
2 Corinthians 4:16-18: failing body, chronic pain, weak body, arthritis, rheumatism, getting frail, outward man perishes
2 Corinthians 12:7-9: why doesnt god heal me, why does god not heal everyone, unanswered healing, thorn in the flesh, god didnt heal paul
Psalms 23:4: dying patient, verse for a dying person, palliative care, hospice, hospital visit, sitting with the dying, valley of the shadow of death, fear of dying, end of life
Hebrews 2:14-15: freed from the fear of death, scared of dying, afraid to die
John 14:1-3: funeral reading, many mansions, rooms in my fathers house, reading for a burial
Psalms 90:1-12: psalm for a funeral, psalm for a burial, teach us to number our days
1 Corinthians 13:12: will we know each other in heaven, will we recognise each other in heaven, know our loved ones in heaven, see face to face
2 Samuel 12:22-23: babies who die, death of a baby, davids baby died, i will go to him
Luke 2:36-38: anna the prophetess, widow in the temple
Psalms 147:3: heals the broken hearted, missing my wife, missing someone who died
Psalms 13:1-6: lament, angry with god, complaining to god, how long o lord
Psalms 88:1-18: darkest psalm, saddest psalm, psalm of despair
2 Corinthians 1:8-9: despaired of life, more than we can bear, too much to bear, desperate
1 Corinthians 10:13: god never gives you more than you can carry, more than you can handle, too much to carry
Psalms 27:10: my parents left me, father and mother forsake me, abandoned by parents, children of divorce, absent father
Psalms 68:5: father to the fatherless, single mothers, growing up without a father
1 Corinthians 7:15: husband left, wife left, unbelieving husband leaves, abandoned by husband
1 Corinthians 7:39: second marriage, remarry after death, can a widow marry again, widow remarry
Romans 7:2-3: free to marry again, law of marriage until death
Matthew 19:3-9: can a divorced person marry again, remarriage after divorce, is divorce allowed, reasons for divorce
Malachi 2:16: violent husband, god hates divorce
Colossians 3:19: husband beats wife, domestic abuse, abusive husband, husbands dont be harsh
Proverbs 31:8-9: speak up for the weak, speak up for the abused, reporting abuse, child abuse, defend the poor, voice for the voiceless
Proverbs 6:1-5: cosign a loan, guarantee a loan, sign for a debt, surety for a friend, guarantor
Exodus 22:25: charging interest, interest on loans, lending to the poor, loan sharks
Deuteronomy 15:1-2: debts cancelled, release from debt, bankruptcy, debt forgiveness
Leviticus 25:8-13: year of jubilee, land given back
Isaiah 5:8: greedy landlords, buying up houses, housing crisis, land grabbing
Micah 2:1-2: taking land and houses, losing your land, evicted
Amos 5:23-24: justice and worship, god hates noisy songs, let justice roll
James 5:4: unpaid wages, underpaid workers, exploiting workers
Proverbs 24:16: relapse, started drinking again, fell again, fall seven times and get up, back to old habits
Galatians 6:1-2: restore a person gently, how to help an addict, confront a brother, caught in a sin
Matthew 18:15-17: church discipline, confront someone who sinned, how to confront someone, brother who sins against you, resolve conflict in church
Romans 7:15-20: evil i dont want to do, why do i do what i hate
Genesis 50:15-21: forgive and forget, joseph forgave his brothers
Jeremiah 31:34: forgive and forget, god forgets our sins
Job 42:10-12: starting again after losing everything, job got everything back, god restored job
Joel 2:25: wasted years, lost years, restore the years
2 Corinthians 7:10: godly sorrow, good guilt
Genesis 3:7-10: naked and ashamed, shame in the garden, adam was ashamed, where does shame come from
Psalms 32:3-5: guilt, guilty conscience, hiding my sin, relief after confessing
Psalms 51:7-10: feeling dirty, wash me clean, whiter than snow
Ephesians 4:22-24: put off the old self, leaving my old life
Proverbs 25:28: self control, no self control, city without walls
1 Timothy 5:13: idle gossip, busybodies
2 Timothy 2:23-24: stupid arguments, foolish arguments, quarrels on social media, internet trolls
James 1:19-20: arguing, heated argument, listen before you answer
Ephesians 4:1-6: unity after a church fight, church split, keep the unity, one lord one faith one baptism
Philippians 4:2-3: two women who quarrelled, euodia and syntyche, church members arguing
1 Corinthians 1:10-13: divisions in the church, i follow paul i follow apollos
Exodus 18:13-27: delegate, jethros advice, moses father in law gives advice, sharing the work, doing too much, overworked leader
Luke 14:28-30: budget, church budget, count the cost, building project, planning ahead
Mark 6:31: come away and rest, pastor day off, retreat, rest for busy people
Mark 5:25-34: woman with the issue of blood, woman bleeding for twelve years, touched his clothes, touched the hem of his garment
1 Timothy 3:1-7: how to choose a pastor, qualifications of elders, overseer, husband of one wife, polygamy, polygamist, can a divorced man be a pastor
1 Timothy 3:8-13: qualifications of deacons, how to choose deacons
Titus 1:5-9: appoint elders, how many elders, elders in every town
Acts 14:23: appointed elders in every church
Romans 16:1-2: phoebe, woman deacon, female deacon
Romans 16:7: junia, female apostle, woman apostle
Psalms 95:1-7: call to worship, opening a service, come let us worship, start of a service
Psalms 100: call to worship, make a joyful noise, psalm for thanksgiving
Numbers 6:24-26: closing blessing, benediction, end of a service, final blessing
1 Corinthians 11:23-26: words of institution, paul on the lords supper, do this in remembrance
2 Timothy 4:1-5: ordination, charge to a pastor, preach the word, in season and out of season
Acts 20:28: charge to elders, watch over the flock
Ezekiel 34:1-10: bad pastors, bad leaders, shepherds who feed themselves
Acts 2:14-41: pentecost sermon, peters sermon, first sermon
Acts 16:31-34: household baptism, jailer baptized, whole family baptized, you and your household
Acts 16:15: lydia baptized with her household
Ephesians 1:15-23: pauls prayers, paul prays for the church, prayer for wisdom and revelation
Ephesians 3:14-21: pauls prayer for his churches, how wide and long and high and deep
Colossians 3:12-17: wedding reading, clothe yourselves with love, reading for a wedding
Ruth 1:16-17: wedding reading, where you go i will go, your people will be my people
Song of Solomon 8:6-7: love as strong as death, wedding reading, seal on your heart
Isaiah 9:2-7: advent reading, carol service reading, people walking in darkness, unto us a child is born
Isaiah 40:1-5: comfort my people, advent reading, prepare the way of the lord, handels messiah
Psalms 65:9-13: harvest festival, harvest psalm, crown the year with goodness
1 Timothy 4:4-5: grace before meals, saying grace, thank god for food, blessing the food
Deuteronomy 8:10: eat and be full and thank god, grace after meals
1 Timothy 2:1-2: pray for the queen, pray for leaders, prayers for the government
1 Peter 3:15: talk about jesus at work, share my faith at work, answer questions about faith
Colossians 4:5-6: how to talk to non christians, speaking to outsiders
Mark 2:27: working on sunday, working weekends, sabbath made for man, sunday shifts
2 Corinthians 1:20: amen, what does amen mean, yes and amen
Psalms 3:2: selah
John 1:1: logos, the word, in the beginning was the word, prologue of john
1 Thessalonians 4:15: parousia, coming of the lord
Philippians 2:5-11: kenosis, emptied himself, christ hymn, hymn about christ, jesus humbled himself, took the form of a servant
Romans 3:25: hilasterion, propitiation, mercy seat, sacrifice of atonement
Romans 1:17: righteousness of god, dikaiosune, the just shall live by faith
Ephesians 1:10: recapitulation, all things summed up in christ
John 21:15-17: agape and phileo, do you love me, peter do you love me, feed my sheep
1 Corinthians 13:1: charity, agape, charity in corinthians
Matthew 16:18: ekklesia, church built on rock
Genesis 1:26-27: imago dei
Deuteronomy 6:4: shema, hear o israel
Mark 12:29-30: jesus quotes the shema, most important commandment
Acts 6:1: hellenists, greek speaking jews, widows neglected, food for widows
Job 38:1-7: theodicy, god answers job, where were you when i made the world
Habakkuk 1:2-4: why does god allow injustice, theodicy, how long must i cry for help, violence everywhere
Psalms 73:2-3: why do bad people do well, wicked people prosper
Psalms 82:1: divine council, god judges the gods, you are gods
Mark 1:44: messianic secret, tell nobody, jesus told him not to tell anyone
Isaiah 42:1: servant songs, here is my servant
Acts 15:1-29: council of jerusalem, circumcision controversy, do gentiles have to be circumcised
Galatians 2:11-14: paul and peter argued, paul opposed peter, eating with gentiles
Ephesians 2:14-18: dividing wall, jew and gentile made one, tribalism, peace between peoples
1 Corinthians 15:3-5: earliest creed, creed in the bible, what paul received
John 20:30-31: why was john written, purpose of johns gospel, why the gospels were written, which book should i read first
Luke 1:1-4: why did luke write, why are there four gospels, eyewitnesses
Hebrews 8:8-12: new covenant, old and new covenant
Jeremiah 31:31-34: new covenant, law written on their hearts
Isaiah 7:14: virgin or young woman, almah, virgin shall conceive, immanuel
Matthew 1:1-17: genealogy of jesus, family tree of jesus, ancestors of jesus
Luke 3:23-38: genealogy in luke, jesus family tree in luke
Luke 6:17-26: sermon on the plain
John 2:13-17: jesus cleans the temple, cleansing of the temple in john
Proverbs 8:22-31: wisdom at creation, lady wisdom
Hebrews 9:4: what was in the ark of the covenant, inside the ark, contents of the ark
Genesis 13:5-9: quarrel between herdsmen, abraham and lot separate, disputes over land
Genesis 26:17-22: quarrel over wells, isaacs wells
Genesis 34:12: bride price, bridewealth, dowry
Genesis 29:18: lobola, bride price, work for a wife
Deuteronomy 18:10-12: talking to the dead, consulting the dead, ancestor worship, ancestral spirits, mediums, ouija board
Ruth 4:1-11: elders at the gate, boaz at the gate
Jeremiah 38:7-13: ebed melech, jeremiah pulled out of the well, ropes and rags, african who saved jeremiah
Numbers 12:1: moses african wife, moses black wife, interracial marriage
Acts 8:27: ethiopian official, african in the bible
Psalms 68:31: ethiopia stretches out her hands, africa in the bible
Mark 15:21: simon of cyrene, african who carried the cross
Psalms 42:1: sons of korah
Mark 16:9-20: long ending of mark, end of mark, snake handling
Acts 8:37: missing verse, verse missing in my bible, verse left out of the niv
Ecclesiastes 3:1-8: turn turn turn, a time for everything, time to be born and a time to die, song by the byrds
Psalms 137:1: rivers of babylon, song by boney m
2 Samuel 11:2-4: woman bathing on the roof, saw her bathing, leonard cohen hallelujah, david saw bathsheba
Psalms 103:1: bless the lord o my soul, ten thousand reasons
Isaiah 43:16-19: way maker, way in the wilderness, god makes a way, streams in the desert
John 9:25: amazing grace, was blind but now i see
Ezekiel 25:17: pulp fiction, great vengeance
2 Samuel 6:14-22: david danced, king who danced half naked, dancing before the lord
Genesis 37:3: technicolour dreamcoat, technicolor coat, colourful coat, coat of many colours
Galatians 6:17: stigmata, marks of jesus
Luke 22:44: sweat like blood, jesus sweated blood, sweated drops of blood
Exodus 1:15-21: midwives, nurses, nurses in the bible, midwives who lied
Luke 10:34: bandaged his wounds, caring for the wounded, first aid
Luke 5:31: healthy people dont need a doctor, sick people need a doctor
Luke 17:11-19: lepers, ten lepers, one came back to say thank you
Mark 8:22-25: blind man healed in two steps
Mark 10:46-52: jesus heals the blind
Matthew 4:1-11: satan tempted jesus, jesus and the devil
John 12:12-15: palm sunday crowd, hosanna
Matthew 27:20-25: crowd shouted crucify him, crucify him, why did the crowd turn against jesus
Matthew 28:1-10: women at the tomb
Matthew 2:9-10: star over bethlehem
Exodus 16:13-16: bread from heaven, manna
1 Samuel 3:1-10: god calls a boy, boy who heard god at night, samuel heard a voice, here i am you called me
2 Kings 5:2-3: servant girl who helped naaman, little girl in the bible
2 Kings 22:1-2: josiah, child king, boy who became king, good king
1 Kings 16:30-33: bad kings, worst king, ahab, wicked king
2 Kings 21:1-9: manasseh, evil king
Genesis 2:16-17: forbidden tree, tree in the middle of the garden
Genesis 7:13-16: who was on the ark, animals on noahs boat, noahs boat, noahs family on the boat
Romans 5:8: why did jesus have to die, why did jesus die for me
1 Peter 3:18: the righteous for the unrighteous, jesus died though he was good
1 John 3:4: what is sin, sin is breaking the law
James 4:17: what counts as a sin, explain sin to a child
Luke 3:11: sharing, if you have two coats share
Hebrews 13:16: share with others, dont forget to share, sharing
Luke 6:27-31: how to treat bullies, bullies, be good to people who are mean, love your enemies, being bullied
Psalms 133:1: get along with your brother, fighting with my brother, brothers living together, siblings fighting
Luke 15:18-21: sorry to my father, i have sinned father
Genesis 37:4: brothers who hated joseph
Genesis 17:17: how old was sarah, ninety year old mother
Genesis 11:30: women who couldnt have children, sarah was barren
Isaiah 46:4: grey hair, when my hair is white, even when you are old i will carry you
2 Timothy 4:1: quick and the dead, judge the living and the dead
Psalms 24:3-4: cleanliness is next to godliness, clean hands
Matthew 6:28: raiment, clothes, why worry about clothes
Mark 10:14: suffer little children, let the children come
2 Timothy 1:5: faith of a grandmother, grandmothers faith, lois and eunice
Psalms 78:4-7: tell the next generation, faith for my grandchildren, pass on the faith
John 8:36: set free, free indeed, freedom in christ
Psalms 107:14: broke their chains
Proverbs 11:14: many advisers, ask for advice
Nehemiah 4:6: nehemiahs wall, nehemiah built the wall, rebuilding the wall
1 Peter 2:2: new to the bible, new christian, milk for new christians
Genesis 5:4: where did cain get his wife, did cain marry his sister, adam had other children
John 2:1-11: did jesus drink wine, was it real wine, jesus made wine
Luke 22:36: buy a sword, jesus and swords
Mark 7:18-19: can christians eat pork, food laws, all food is clean, eating bacon
Romans 14:14: unclean food, eating meat, vegetarians and meat eaters
2 Kings 9:20: jehu, reckless driver, drives like a madman, furious chariot driver
Exodus 9:12: god hardened pharaohs heart, why did god harden his heart, pharaoh was stubborn
Matthew 1:25: did mary stay a virgin, mary had more children
John 20:28: is jesus god, my lord and my god, thomas called jesus god
Colossians 2:9: is jesus god, fullness of god in christ
Luke 16:24: rich man in hell, drop of water on his tongue, poor lazarus at the gate
Matthew 20:1-16: same pay for everyone, worked one hour and got the same pay, workers hired late
Proverbs 26:4-5: answer a fool, dont answer a fool, arguing with fools
Romans 5:6: god helps those who help themselves, helpless sinners
2 Corinthians 11:25: how many times was paul shipwrecked, paul was shipwrecked
Numbers 35:22-25: killed somebody by accident, accidental death, cities of refuge, manslaughter
Proverbs 11:1: false weights, cheating customers, fair prices
Leviticus 19:13: pay workers on time, withheld wages
Mark 9:43: fire that never goes out
Psalms 121:7-8: safe journey, travelling mercies
1 John 2:18: antichrist, many antichrists
2 Thessalonians 2:3-4: antichrist, man of sin, man of lawlessness
Proverbs 20:3: fist fights, avoid a fight
Matthew 5:28: looking at other women, lustful looks
Psalms 147:16-17: frost and hail
Proverbs 20:7: good father, godly father
Psalms 103:13: good father, father has compassion on his children
Colossians 3:9: telling lies, exaggerating, dont lie to each other
Hebrews 13:4: being faithful to my wife, faithful husband
Deuteronomy 24:5: husband never home, newly married man stays home, time with my wife
Jeremiah 12:1: why do crooks get rich, why do the wicked prosper, why do dishonest people succeed
2 Kings 25:1-10: last king of judah, zedekiah, fall of jerusalem, babylonians burnt jerusalem, exile to babylon
John 4:9: jews and samaritans, why did jews hate samaritans, samaritans
1 Samuel 16:11-13: prophet picks the youngest brother, samuel anoints david, david was minding sheep
Isaiah 44:28: isaiah mentions cyrus, prophecy about cyrus, cyrus by name
Daniel 5:5: belshazzars banquet, mysterious hand, writing on the wall explained
Mark 5:41: aramaic, what language did jesus speak, talitha cumi
Deuteronomy 34:1-6: mount nebo, moses saw the promised land, mountain where moses died, moses didnt enter the promised land
Romans 16:22: tertius, pauls scribe, pauls secretary, who wrote down romans
Acts 15:36-41: pauls second journey, paul and barnabas separate
Acts 13:1-3: pauls first journey, first missionary journey, paul and barnabas sent out
Acts 18:23: pauls third journey, third missionary journey
Acts 23:6-8: pharisees and sadducees, difference between pharisees and sadducees, sadducees dont believe in resurrection
Joshua 13:3: cities of the philistines, five philistine cities, gaza ashdod ashkelon gath ekron
2 Kings 20:20: hezekiahs tunnel, hezekiah brought water into the city
1 Kings 11:1-4: solomons wives, how many wives did solomon have
Joshua 2:18: red cord in the window, rahabs red cord, scarlet thread
Judges 3:15-22: ehud, fat king killed with a dagger
1 Kings 18:27: elijah made fun of the prophets, shout louder, maybe your god is asleep
2 Kings 6:17: chariots of fire around elisha, open his eyes, invisible army
Nehemiah 6:15: how long did it take to rebuild the wall
Esther 1:12: queen who refused the king, vashti
Job 42:7: jobs friends were wrong, god was angry with jobs friends
Daniel 1:12: daniel diet, daniel ate vegetables, vegetables and water
Jonah 4:1: jonah was angry with god, jonah sulked
Matthew 26:6-7: woman poured perfume on jesus head, alabaster jar
Luke 8:41-42: jairus, ruler whose daughter was dying
Luke 7:6-7: centurion, roman officer with great faith
John 3:30: he must increase, john the baptist steps back, less of me more of him
Acts 17:22-23: unknown god, paul in athens, mars hill
Acts 19:24-28: riot in ephesus, silversmiths, diana of the ephesians
Acts 23:16: pauls nephew, pauls family
Philemon 1:10-16: runaway slave, onesimus
`;
