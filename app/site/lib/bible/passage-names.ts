/** What people call the parables, and where each is told. */
export const PARABLES = `
good samaritan: Luke 10:30-37
prodigal son, lost son, father and two sons: Luke 15:11-32
lost sheep, hundred sheep, ninety nine sheep: Luke 15:3-7
lost coin, ten coins: Luke 15:8-10
sower, sower and the seed, four soils: Matthew 13:3-9
wheat and tares, wheat and weeds, tares, weeds: Matthew 13:24-30
mustard seed: Matthew 13:31-32
leaven, yeast: Matthew 13:33
hidden treasure, treasure in a field: Matthew 13:44
pearl of great price, pearl, costly pearl: Matthew 13:45-46
net, dragnet: Matthew 13:47-50
unforgiving servant, unmerciful servant, wicked servant: Matthew 18:23-35
workers in the vineyard, laborers in the vineyard, labourers in the vineyard: Matthew 20:1-16
two sons: Matthew 21:28-32
wicked tenants, tenants, wicked husbandmen: Matthew 21:33-44
wedding feast, wedding banquet, marriage feast: Matthew 22:1-14
ten virgins, wise and foolish virgins, ten bridesmaids: Matthew 25:1-13
talents, ten talents, five talents: Matthew 25:14-30
sheep and goats: Matthew 25:31-46
growing seed: Mark 4:26-29
two debtors: Luke 7:41-43
friend at midnight: Luke 11:5-8
rich fool: Luke 12:16-21
barren fig tree: Luke 13:6-9
great banquet, great supper: Luke 14:16-24
unjust steward, shrewd manager, dishonest manager: Luke 16:1-13
rich man and lazarus: Luke 16:19-31
unjust judge, persistent widow: Luke 18:1-8
pharisee and publican, pharisee and tax collector: Luke 18:9-14
ten pounds, ten minas, minas: Luke 19:11-27
wise and foolish builders, house on the rock, house on the sand: Matthew 7:24-27
new wine in old wineskins, new wine in old bottles: Matthew 9:16-17
`;

/** What they call other stories, the readings of the great feasts, and texts that have a name of their own. */
export const OTHERS = `
creation story, story of creation, seven days of creation, made the world, created the world, six days of creation: Genesis 1:1-2:3
adam and eve, forbidden fruit, fall of man: Genesis 3:1-24
garden of eden: Genesis 2:8-25
cain and abel: Genesis 4:1-16
built the ark, build the ark, building the ark: Genesis 6:13-22
noahs ark, noah and the ark, noah and the animals, noah and the flood, great flood: Genesis 6:9-8:22
tower of babel: Genesis 11:1-9
call of abraham, call of abram: Genesis 12:1-9
sodom and gomorrah: Genesis 19:1-29
lot's wife, pillar of salt: Genesis 19:15-26
hagar and ishmael: Genesis 21:8-21
abraham and isaac, sacrifice of isaac, binding of isaac, offering of isaac: Genesis 22:1-19
isaac and rebekah, isaac and rebecca: Genesis 24:1-67
jacob and esau: Genesis 25:19-34
esau's birthright, birthright for stew, bowl of stew: Genesis 25:29-34
stolen blessing, jacob deceives isaac: Genesis 27:1-40
jacobs ladder, jacobs dream: Genesis 28:10-22
jacob and rachel, jacob and leah, rachel and leah: Genesis 29:1-30
jacob wrestling, jacob wrestling with the angel, jacob wrestling with god: Genesis 32:22-32
joseph and his brothers, sold his brother, sold joseph, coat of many colours, josephs coat: Genesis 37:1-36
joseph and potiphars wife: Genesis 39:1-23
pharaohs dreams, pharaohs dream, seven lean cows: Genesis 41:1-40
joseph forgives his brothers: Genesis 45:1-15
baby moses, moses in the basket, baby in the basket, baby in a basket, moses in the bulrushes: Exodus 2:1-10
burning bush, moses and the burning bush: Exodus 3:1-15
ten plagues, plagues of egypt, ten plagues of egypt: Exodus 7:14-12:36
first passover, passover story: Exodus 12:1-28
crossing the red sea, parting the red sea, parted the sea, parted the red sea, parting of the red sea, moses parts the sea, moses parts the red sea, moses and the red sea: Exodus 14:1-31
manna from heaven, manna in the wilderness: Exodus 16:1-36
king's highway: Numbers 20:14-21
water from the rock: Exodus 17:1-7
ten commandments, decalogue: Exodus 20:1-17
first commandment: Exodus 20:2-3
second commandment: Exodus 20:4-6
third commandment: Exodus 20:7
fourth commandment: Exodus 20:8-11
fifth commandment: Exodus 20:12
sixth commandment: Exodus 20:13
seventh commandment: Exodus 20:14
eighth commandment: Exodus 20:15
ninth commandment: Exodus 20:16
tenth commandment: Exodus 20:17
great commandment, greatest commandment, two great commandments, two greatest commandments: Matthew 22:34-40
golden calf: Exodus 32:1-35
priestly blessing, aaronic blessing, aarons blessing: Numbers 6:22-27
twelve spies: Numbers 13:1-33
bronze serpent, brazen serpent, bronze snake: Numbers 21:4-9
balaams donkey, balaams ass, talking donkey: Numbers 22:21-35
shema: Deuteronomy 6:4-9
rahab and the spies: Joshua 2:1-24
crossing the jordan: Joshua 3:1-17
walls of jericho, battle of jericho, fall of jericho: Joshua 6:1-27
achans sin, sin of achan: Joshua 7:1-26
sun stood still: Joshua 10:12-14
deborah and barak: Judges 4:1-24
jael and sisera: Judges 4:17-22
gideons fleece: Judges 6:36-40
gideons army, gideons three hundred men, gideon and the midianites: Judges 7:1-25
jephthahs daughter, jephthahs vow: Judges 11:29-40
samson and the lion, samsons riddle: Judges 14:5-18
samsons hair: Judges 16:15-22
samson and delilah: Judges 16:4-31
ruth and naomi: Ruth 1:1-22
ruth and boaz: Ruth 2:1-23
hannahs prayer: 1 Samuel 1:1-20
call of samuel, samuel and eli: 1 Samuel 3:1-21
capture of the ark, ark of the covenant captured: 1 Samuel 4:1-11
anointing of david, david anointed king: 1 Samuel 16:1-13
david and goliath, david and the giant, fought a giant, killed a giant, killed the giant, david fights goliath, david kills goliath: 1 Samuel 17:1-58
david and jonathan: 1 Samuel 20:1-42
david spares saul: 1 Samuel 24:1-22
david and abigail, abigail and nabal: 1 Samuel 25:2-42
witch of endor, saul and the witch: 1 Samuel 28:3-25
david and mephibosheth: 2 Samuel 9:1-13
david and bathsheba: 2 Samuel 11:1-27
david and nathan, nathan and david: 2 Samuel 12:1-15
amnon and tamar: 2 Samuel 13:1-22
absaloms rebellion: 2 Samuel 15:1-14
judgment of solomon, solomon and the baby, two mothers: 1 Kings 3:16-28
building of the temple, solomons temple: 1 Kings 6:1-38
queen of sheba: 1 Kings 10:1-13
elijah and the ravens: 1 Kings 17:1-7
widow of zarephath, elijah and the widow: 1 Kings 17:8-24
elijah on mount carmel, prophets of baal: 1 Kings 18:20-40
still small voice: 1 Kings 19:9-18
naboths vineyard: 1 Kings 21:1-29
chariot of fire, elijah taken up: 2 Kings 2:1-12
elisha and the bears: 2 Kings 2:23-25
widows oil, elisha and the widow: 2 Kings 4:1-7
shunammite woman, shunammites son: 2 Kings 4:8-37
naaman the leper, naaman and elisha: 2 Kings 5:1-19
floating axe head, floating axe, elisha and the axe head: 2 Kings 6:1-7
hezekiahs illness: 2 Kings 20:1-11
esther and mordecai: Esther 4:1-17
esther and haman: Esther 7:1-10
jobs friends: Job 2:11-13
shepherd psalm: Psalms 23
proverbs 31 woman, virtuous woman, virtuous wife: Proverbs 31:10-31
call of isaiah: Isaiah 6:1-8
suffering servant: Isaiah 52:13-53:12
servant songs: Isaiah 42:1-4; 49:1-6; 50:4-9; 52:13-53:12
valley of dry bones, dry bones: Ezekiel 37:1-14
nebuchadnezzars dream: Daniel 2:1-49
fiery furnace, shadrach meshach and abednego: Daniel 3:1-30
writing on the wall, handwriting on the wall, belshazzars feast: Daniel 5:1-31
daniel in the lions den, lions den, thrown to the lions, daniel and the lions: Daniel 6:1-28
hosea and gomer: Hosea 1:2-9
jonah and the whale, jonah and the fish, jonah and the big fish, swallowed by a fish, swallowed by a whale: Jonah 1:1-2:10
annunciation, gabriel and mary, angel visits mary, mary and the angel, angel gabriel visits mary: Luke 1:26-38
mary and elizabeth, visitation: Luke 1:39-56
magnificat, marys song, song of mary: Luke 1:46-55
benedictus, song of zechariah, song of zacharias: Luke 1:68-79
christmas, christmas eve, christmas day, nativity, baby jesus, birth of jesus, birth of christ, jesus born, navidad: Luke 2:1-20
shepherds and angels, shepherds in the fields: Luke 2:8-20
nunc dimittis, song of simeon, candlemas, simeon and anna, simeon in the temple: Luke 2:22-40
epiphany, wise men, wise men and the star, three wise men, three kings, magi: Matthew 2:1-12
flight into egypt, flight to egypt: Matthew 2:13-23
slaughter of the innocents, massacre of the innocents: Matthew 2:16-18
jesus in the temple, boy jesus: Luke 2:41-52
baptism of jesus, baptism of christ: Matthew 3:13-17
via maris: Isaiah 9:1-2
temptation of jesus, temptation of christ, jesus in the wilderness, forty days in the wilderness, forty days in the desert: Matthew 4:1-11
miraculous catch, catch of fish: Luke 5:1-11
wedding at cana, wedding in cana, water into wine: John 2:1-11
cleansing of the temple, money changers: Matthew 21:12-17
jesus and nicodemus, nicodemus at night: John 3:1-21
woman at the well, samaritan woman: John 4:1-42
pool of bethesda: John 5:1-15
disciples of jesus, jesus disciples, names of the disciples, twelve disciples, twelve apostles: Matthew 10:1-4
beheading of john, john the baptist beheaded: Matthew 14:1-12
centurions servant, centurions faith: Matthew 8:5-13
widow of nain: Luke 7:11-17
beatitudes: Matthew 5:3-12
sermon on the mount: Matthew 5:1-7:29
lords prayer, our father, padre nuestro: Matthew 6:9-13
golden rule: Matthew 7:12
calming the storm, jesus calms the storm, stilling of the storm: Mark 4:35-41
gerasene demoniac, demons and pigs, demons into pigs, herd of pigs, herd of swine: Mark 5:1-20
issue of blood, woman with the issue of blood, touched his garment, hem of his garment: Mark 5:25-34
withered hand: Mark 3:1-6
canaanite woman, syrophoenician woman: Matthew 15:21-28
coin in the fishs mouth, fish with a coin: Matthew 17:24-27
jairus daughter: Mark 5:21-43
feeding of the five thousand, feeding five thousand, loaves and fishes, five loaves and two fish, boy who gave his lunch, boy with the loaves, boy with five loaves: Matthew 14:13-21
feeding of the four thousand: Matthew 15:32-39
walking on water, jesus walks on water, peter walks on water: Matthew 14:22-33
transfiguration: Matthew 17:1-8
good shepherd: John 10:11-18
jesus heals a blind man, healing of the blind man, man born blind: John 9:1-41
jesus heals a paralysed man, man through the roof, man lowered through the roof: Mark 2:1-12
jesus and the children, jesus loves the little children, jesus blesses the children: Mark 10:13-16
woman caught in adultery, woman taken in adultery: John 8:1-11
mary and martha, martha and mary: Luke 10:38-42
ten lepers: Luke 17:11-19
rich young ruler, rich young man: Matthew 19:16-26
blind bartimaeus: Mark 10:46-52
zacchaeus in the tree, zacchaeus the tax collector, man in the tree, climbed a tree, man up a tree, sycamore tree, climbed a sycamore tree: Luke 19:1-10
raising of lazarus, lazarus raised: John 11:1-44
widows mite, widows mites, widows offering: Mark 12:41-44
palm sunday, triumphal entry, jesus rides a donkey, jesus rides into jerusalem, riding on a donkey: Matthew 21:1-11
alabaster jar, alabaster box, anointing at bethany: Matthew 26:6-13
thirty pieces of silver, judas betrays: Matthew 26:14-16
maundy thursday, holy thursday, last supper, lords supper: Luke 22:7-23
washing the disciples feet, washing of feet, foot washing, washing feet: John 13:1-17
garden of gethsemane, gethsemane: Matthew 26:36-46
judas kiss, kiss of judas: Matthew 26:47-50
peters denial, peter denies, rooster crows, cock crows: Luke 22:54-62
jesus and pilate, trial of jesus: John 18:28-19:16
jesus and barabbas: Matthew 27:15-26
crown of thorns: Matthew 27:27-31
simon of cyrene: Mark 15:21
good friday, jesus on the cross: Luke 23:26-49
thief on the cross, two thieves: Luke 23:39-43
easter, easter day, easter sunday, empty tomb: John 20:1-18
road to emmaus, emmaus road, emmaus: Luke 24:13-35
doubting thomas: John 20:24-29
breakfast on the beach, breakfast by the sea: John 21:1-14
great commission: Matthew 28:16-20
ascension, ascension day: Acts 1:1-11
pentecost, pentecost sunday, whit sunday, whitsun, tongues of fire: Acts 2:1-21
beautiful gate: Acts 3:1-10
ananias and sapphira: Acts 5:1-11
stoning of stephen, death of stephen: Acts 7:54-60
philip and the ethiopian, philip and the eunuch, ethiopian eunuch: Acts 8:26-40
simon the sorcerer, simon magus: Acts 8:9-24
conversion of paul, conversion of saul, pauls conversion, road to damascus, damascus road: Acts 9:1-19
peter and dorcas, peter and tabitha: Acts 9:36-43
peter and cornelius, peters vision: Acts 10:1-48
peter in prison, peter freed from prison: Acts 12:1-17
paul and lydia: Acts 16:11-15
paul and silas in prison, paul and silas, philippian jailer: Acts 16:16-40
paul in athens, mars hill: Acts 17:16-34
paul and eutychus: Acts 20:7-12
pauls shipwreck, paul shipwrecked: Acts 27:13-44
paul and the snake, paul and the viper: Acts 28:1-6
gifts of the spirit, spiritual gifts: 1 Corinthians 12:1-11
romans road, romans road to salvation: Romans 3:23; 6:23; 5:8; 10:9-10; 10:13
love chapter: 1 Corinthians 13
fruit of the spirit: Galatians 5:22-23
armour of god, whole armour of god, full armour of god: Ephesians 6:10-18
heroes of faith, hall of faith, faith chapter: Hebrews 11
four horsemen: Revelation 6:1-8
new jerusalem: Revelation 21:1-27
first sunday of advent, advent sunday: Isaiah 9:2-7
new years day, new years eve, new year: Psalms 90:1-17
remembrance sunday, remembrance day: John 15:9-17
ash wednesday: Joel 2:12-17
harvest festival, harvest thanksgiving: Deuteronomy 26:1-11
all saints, all saints day: Revelation 7:9-17
trinity sunday: Matthew 28:16-20
`;

/** Who or what surpasses all others, or came first, as people ask for it: "who was the oldest man in the bible". */
export const SUPERLATIVES = `
oldest man, oldest person, oldest human, who lived longest, lived the longest: Genesis 5:25-27
strongest man, strongest person: Judges 16:3-6
wisest man, wisest person, wisest king: 1 Kings 4:29-34
richest man, richest person, richest king: 1 Kings 10:14-23
tallest man, tallest person, biggest man, biggest giant, tallest giant: 1 Samuel 17:4-7
shortest man, smallest man: Luke 19:1-4
humblest man, meekest man, most humble man: Numbers 12:3
youngest king: 2 Kings 11:21
fastest man, fastest runner: 2 Samuel 2:18
most patient man: Job 1:20-22
fattest man: Judges 3:17
first man: Genesis 2:7
first woman: Genesis 2:21-23
first people: Genesis 1:26-28
first sin: Genesis 3:1-7
first murder, first murderer, first person killed: Genesis 4:8
first king, first king of israel: 1 Samuel 10:1
first miracle, first miracle of jesus: John 2:1-11
first martyr, first christian martyr: Acts 7:54-60
first christians: Acts 11:26
first disciple, first disciples, first apostles: Matthew 4:18-22
first wedding, first marriage: Genesis 2:21-25
first rainbow: Genesis 9:12-17
first promise: Genesis 3:15
shortest verse: John 11:35
longest verse: Esther 8:9
first verse: Genesis 1:1
last verse, last words: Revelation 22:21
shortest psalm, shortest chapter: Psalms 117
longest psalm, longest chapter: Psalms 119
last words of jesus, jesus last words: Luke 23:46
`;

/** Where people's births are told. */
export const BIRTHS = `
cain and abel, cain, abel: Genesis 4:1-2
seth: Genesis 4:25-26
ishmael: Genesis 16:1-16
isaac: Genesis 21:1-7
jacob and esau, esau and jacob, jacob, esau: Genesis 25:21-26
joseph: Genesis 30:22-24
benjamin: Genesis 35:16-20
perez, perez and zerah: Genesis 38:27-30
moses: Exodus 2:1-10
samson: Judges 13:1-25
obed: Ruth 4:13-17
samuel: 1 Samuel 1:1-20
solomon, king solomon: 2 Samuel 12:24-25
john the baptist: Luke 1:57-66
`;

/** Where people's deaths are told. */
export const DEATHS = `
abel: Genesis 4:8
adam: Genesis 5:5
methuselah: Genesis 5:27
noah: Genesis 9:28-29
sarah: Genesis 23:1-20
abraham: Genesis 25:7-10
rachel: Genesis 35:16-20
isaac: Genesis 35:28-29
jacob: Genesis 49:29-33
joseph: Genesis 50:22-26
nadab and abihu, nadab, abihu: Leviticus 10:1-2
korah: Numbers 16:31-33
miriam: Numbers 20:1
aaron: Numbers 20:22-29
balaam: Numbers 31:8
moses: Deuteronomy 34:1-8
achan: Joshua 7:24-26
joshua: Joshua 24:29-30
eglon: Judges 3:20-22
sisera: Judges 4:17-22
samson: Judges 16:25-31
eli: 1 Samuel 4:12-18
goliath: 1 Samuel 17:48-51
samuel: 1 Samuel 25:1
saul, king saul, jonathan: 1 Samuel 31:1-13
abner: 2 Samuel 3:27
uzzah: 2 Samuel 6:6-7
uriah: 2 Samuel 11:14-17
amnon: 2 Samuel 13:28-29
absalom: 2 Samuel 18:9-17
david, king david: 1 Kings 2:10-11
solomon, king solomon: 1 Kings 11:41-43
ahab, king ahab: 1 Kings 22:34-38
jezebel: 2 Kings 9:30-37
elisha: 2 Kings 13:20-21
josiah, king josiah: 2 Kings 23:29-30
haman: Esther 7:9-10
john the baptist: Matthew 14:3-12
judas, judas iscariot: Matthew 27:3-5
peter: John 21:18-19
ananias and sapphira, ananias, sapphira: Acts 5:1-11
stephen: Acts 7:54-60
james: Acts 12:1-2
herod, king herod: Acts 12:21-23
paul: 2 Timothy 4:6-8
`;

/** Verses that people know in words of today, where those of the text are too far from them to be found by. */
export const SAYINGS = `
plans to prosper, hope and a future: Jeremiah 29:11
gods masterpiece, god's masterpiece, gods handiwork, god's handiwork: Ephesians 2:10
old has gone, old is gone, new has come: 2 Corinthians 5:17
more than you can handle, more than we can handle, more than i can handle, more than you can bear, beyond what you can bear: 1 Corinthians 10:13
transcends all understanding, surpasses all understanding: Philippians 4:7
worry about anything, anxious about anything, anxious for nothing, dont be anxious, don't be anxious, not be anxious: Philippians 4:6-7
clothe yourselves with compassion: Colossians 3:12
eyes on jesus: Hebrews 12:2
guard your heart: Proverbs 4:23
commit to the lord, commit your plans: Proverbs 16:3
consider it pure joy, consider it joy: James 1:2-4
quick to listen: James 1:19
children are a gift, children are a blessing: Psalms 127:3-5
kind and compassionate, kind to one another, kind to each other: Ephesians 4:32
must become greater, must become less: John 3:30
reflection as in a mirror, see dimly: 1 Corinthians 13:12
thanks in all circumstances, thanks in everything: 1 Thessalonians 5:18
do to others, do unto others, treat others: Matthew 7:12
close to the brokenhearted, near to the brokenhearted, near the brokenhearted: Psalms 34:18
sheep listen, sheep know my voice: John 10:27
cup overflows: Psalms 23:5
act justly: Micah 6:8
make your paths straight: Proverbs 3:5-6
renew your mind: Romans 12:2
cast your anxiety, cast all your anxiety, cast your worries, cast your cares, cast all your cares: 1 Peter 5:7
without complaining, without grumbling: Philippians 2:14
overlook an offense, overlook an offence: Proverbs 19:11
`;
