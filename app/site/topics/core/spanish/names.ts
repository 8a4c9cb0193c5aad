/** People, places and books whose Spanish names differ, by the English ones. */
export const NAMES = `
// People
abimelech: abimelec
absalom: absalon
ahab: acab
ahasuerus: asuero
ahaz: acaz
andrew: andres
apollos: apolos
aquila and priscilla: aquila y priscila
artaxerxes: artajerjes
bartholomew: bartolome
bartimaeus: bartimeo
barnabas: bernabe
baruch: baruc
bathsheba: betsabe
belshazzar: belsasar, baltasar
boaz: booz
caiaphas: caifas
cain and abel: cain y abel
cornelius: cornelio
cyrus: ciro
darius: dario
deborah: debora
elizabeth: elisabet, isabel
enoch: enoc
ephraim: efrain
epaphroditus: epafrodito
ezra: esdras
gabriel: arcangel gabriel
gideon: gedeon
habakkuk: habacuc
hagar: agar
haggai: hageo
hannah: ana la madre de samuel
herod: herodes
hezekiah: ezequias
hosea: oseas
ishmael: ismael
issachar: isacar
jairus: jairo
japheth: jafet
jehoshaphat: josafat
jephthah: jefte
jeremiah: jeremias
jesse: isai
jethro: jetro
jezebel: jezabel
john the baptist: juan el bautista, juan bautista, el bautista
jonah: jonas
jonathan: jonatan
josiah: josias
judas iscariot: judas iscariote
korah: core
leah: lea
lot's wife: mujer de lot, esposa de lot
luke: lucas
lydia: lidia
malachi: malaquias
mark: marcos
mary magdalene: maria magdalena, magdalena
methuselah: matusalen
melchizedek: melquisedec
mephibosheth: mefiboset, mefi boset
mordecai: mardoqueo
micah: miqueas
michael: arcangel miguel
naomi: noemi
naphtali: neftali
nathan: natan
nathanael: natanael
nebuchadnezzar: nabucodonosor
nehemiah: nehemias
nicodemus: nicodemo
obadiah: abdias
onesimus: onesimo
philemon: filemon
philip: felipe
phinehas: finees
phoebe: febe
pontius pilate: poncio pilato, poncio pilatos, pilatos
potiphar: potifar
priscilla: priscila
rachel: raquel
rebekah: rebeca
rehoboam: roboam
reuben: ruben
ruth: rut
sarah: sara
seth: set el hijo de adan
shem: sem el hijo de noe
simon the sorcerer: simon el mago
stephen: esteban
tabitha: tabita
thomas: tomas
timothy: timoteo
titus: tito
uriah: urias
uzziah: uzias
vashti: vasti
zacchaeus: zaqueo
zebedee: zebedeo
zebulun: zabulon
zechariah: zacarias
zedekiah: sedequias
zephaniah: sofonias
zerubbabel: zorobabel
athaliah: atalia
jehoiakim: joacim
ahithophel: ahitofel
mary: virgen maria
shadrach meshach and abednego: sadrac mesac y abednego
philistines: filisteo
canaanites: cananeo
egyptians: egipcio
israelites: israelita
samaritans: samaritanos
romans: romano, romanos
greeks: griego
hebrews: hebreo, hebreos
babylonians: babilonio, caldeo
amalekites: amalecita
ammonites: amonita
moabites: moabita
midianites: madianita
edomites: edomita
hittites: hitita, heteo
amorites: amorreo
jebusites: jebuseo
nazarite: nazareo
lucifer: lucero de la mañana
beelzebub: belcebu, beelzebu
ashtoreth: astarte, astoret
molech: moloc

// Places
antioch: antioquia
ararat: monte ararat
assyria: asiria
athens: atenas
babylon: babilonia
bethany: betania
bethel: betel
bethesda: betesda
bethsaida: betsaida
caesarea: cesarea
calvary: calvario
cana: cana de galilea
capernaum: cafarnaun, cafarnaum
carmel: carmelo
colossae: colosas
corinth: corinto
crete: creta
cyprus: chipre
damascus: damasco
emmaus: emaus
ephesus: efeso
ethiopia: etiopia
euphrates: eufrates
galatia: galacia
galilee: galilea
gethsemane: getsemani
gilead: galaad
golgotha: golgota
gomorrah: gomorra
greece: grecia
haran: harran
jericho: jerico
joppa: jope
judah: juda
lebanon: libano
malta: isla de malta
midian: madian
nile: nilo
nineveh: ninive
patmos: isla de patmos
pergamos: pergamo
philadelphia: filadelfia
philippi: filipos
rome: roma
shiloh: silo
sinai: monte sinai
siloam: siloe
smyrna: esmirna
sodom: sodoma
sodom and gomorrah: sodoma y gomorra
spain: españa
syria: siria
tarshish: tarsis
tarsus: tarso
thessalonica: tesalonica
thyatira: tiatira
tyre: tiro
zion: sion
palestine: palestina
tigris: rio tigris
red sea: el mar rojo

// Books
exodus: libro de exodo
leviticus: levitico
numbers: libro de numeros
deuteronomy: deuteronomio
judges: jueces
kings: reyes
chronicles: cronicas
psalms: libro de los salmos
proverbs: proverbios, proverbio
ecclesiastes: eclesiastes
song of solomon: cantares, cantar de los cantares
lamentations: lamentaciones
acts: hechos de los apostoles, libro de hechos
corinthians: corintios
galatians: galatas
ephesians: efesios
philippians: filipenses
colossians: colosenses
thessalonians: tesalonicenses
revelation: apocalipsis

// Further people, peoples and places
christian: cristiano, cristiana
christianity: cristianismo
judaism: judaismo
islam: musulman, musulmanes
catholic: catolico, catolica
protestant: protestante, evangelico
simon of cyrene: simon de cirene, simon cireneo, cireneo
joseph of arimathea: jose de arimatea, arimatea
sapphira: safira
achan: acan
jochebed: jocabed
zipporah: sefora, zipora
dinah: dina
penninah: penina
elkanah: elcana
eli: sacerdote eli
zilpah: zilpa
bilhah: bilha
keturah: cetura
ham: cam
manasseh: manases
asher: aser
gad: tribu de gad
zelophehad: zelofehad
bezalel: bezaleel
nadab and abihu: nadab y abiu
abihu: abiu
dathan: datan
balak: balac
othniel: otoniel
ehud: aod
barak: barac
sisera: sisara
manoah: manoa
micaiah: micaias
michal: mical
abishai: abisai
abiathar: abiatar
zadok: sadoc
adonijah: adonias
araunah: arauna
queen of sheba: reina de saba, saba
shishak: sisac
asa: rey asa
joash: joas
amaziah: amasias
jotham: jotam
gehazi: giezi
sennacherib: senaquerib
hilkiah: hilcias
huldah: hulda
gedaliah: gedalias
haman: aman
sanballat: sanbalat
tobiah: tobias
eliphaz: elifaz
zophar: zofar
elihu: eliu
gomer: esposa de oseas
annas: anas
anna: ana
alphaeus: alfeo
thaddaeus: tadeo
matthias: matias
barabbas: barrabas
cleopas: cleofas
susanna: susana
malchus: malco
joanna: juana
agrippa: agripa
felix: gobernador felix
festus: festo
lysias: lisias
bernice: berenice
elymas: elimas
eutychus: eutico
tychicus: tiquico
trophimus: trofimo
silas: silvano
epaphras: epafras
lois: loida
onesiphorus: onesiforo
alexander: alejandro
augustus: augusto
caesar: cesar
quirinius: cirenio
nephilim: nefilim
levites: levitas
galileans: galileo
chaldeans: caldea
medes: medo
persians: persa
kohathites: coatita
gibeon: gabaon
gibeonites: gabaonita
gaza: franja de gaza
shechem: siquem
beersheba: beerseba
mizpah: mizpa
ramah: rama de benjamin
penuel: peniel
succoth: sucot
mamre: encinar de mamre
machpelah: macpela
goshen: gosen
marah: aguas de mara
kadesh: cades
nebo: monte nebo
gerizim: monte gerizim
ebal: monte ebal
tabor: monte tabor
hermon: monte hermon
seir: monte seir
ophir: ofir
chaldea: ur de los caldeos
endor: adivina de endor
kidron: cedron
hinnom: valle de hinom, gehena
achaia: acaya
cappadocia: capadocia
pamphylia: panfilia
lystra: listra
iconium: iconio
alexandria: alejandria
cyrene: cirene
miletus: mileto
israel: pueblo de israel
magog: gog y magog
`;
