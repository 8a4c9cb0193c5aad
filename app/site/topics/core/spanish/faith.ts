/** Worship, the church and its teaching, by the English words. Plurals and accents needn't stand here. */
export const FAITH = `
// Worship, feasts and the church
offering: ofrenda
burnt offering: holocausto
sacrifice: sacrificio
altar: altares
temple: templo
tabernacle: tabernaculo
synagogue: sinagoga
sanctuary: santuario
holy of holies: lugar santisimo
ark of the covenant: arca del pacto, arca de la alianza, arca del testamento
covenant: pacto, alianza
new covenant: nuevo pacto
old testament: antiguo testamento
new testament: nuevo testamento
testament: testamento
incense: incienso
candlestick: candelabro, candelero
anointing: uncion, ungido, ungir
laying on of hands: imposicion de manos
feast: fiesta, banquete
feast of tabernacles: fiesta de los tabernaculos, fiesta de las cabañas
pentecost: pentecostes
passover: pascua judia
unleavened bread: panes sin levadura, pan sin levadura
leaven: levadura
day of atonement: dia de la expiacion
atonement: expiacion
year of jubilee: año del jubileo, jubileo
communion: comunion, eucaristia
fellowship: compañerismo, confraternidad
circumcision: circuncision
confession: confesion
preaching: predicacion, sermon
evangelism: evangelismo, evangelizacion, evangelizar
great commission: gran comision
discipleship: discipulado
ministry: ministerio
congregation: congregacion, asamblea
denominations: denominacion, denominaciones
religion: religiones
doctrine: doctrina
tradition: tradicion
theology: teologia
heresy: herejia, hereje
sect: secta
apostasy: apostasia
hymn: himno, coro
song: cancion, canto, cantico
dancing: danza, baile, bailar
parable: parabola
beatitudes: bienaventuranza, bienaventuranzas
golden rule: regla de oro
great commandment: gran mandamiento, mayor mandamiento
vow: voto
oath: juramento
intercession: intercesion, interceder
fast: ayunos
sunday: domingo
ash wednesday: miercoles de ceniza
palm sunday: domingo de ramos
good friday: viernes santo
lent: cuaresma
advent: adviento
rapture: rapto, arrebatamiento
tribulation: tribulacion
millennium: milenio
armageddon: armagedon
transfiguration: transfiguracion
incarnation: encarnacion
redemption: redencion
justification: justificacion
sanctification: santificacion
predestination: predestinacion
adoption: adopcion
regeneration: regeneracion
reconciliation: reconciliacion
conversion: conversiones
revival: avivamiento
revelation: revelacion
inspiration: inspiracion
scripture: escritura
speaking in tongues: hablar en lenguas, don de lenguas, lenguas
spiritual gifts: dones espirituales, dones del espiritu
spiritual warfare: guerra espiritual
gifts: don
image of god: imagen de dios
fear of god: temor de dios
lamb of god: cordero de dios
son of god: hijo de dios
son of man: hijo del hombre
children of god: hijos de dios
people of god: pueblo de dios
house of god: casa de dios
good shepherd: buen pastor
bread of life: pan de vida, pan de la vida
light of the world: luz del mundo
salt of the earth: sal de la tierra
crown of thorns: corona de espinas
tree of life: arbol de la vida
garden of eden: jardin del eden, huerto del eden
tower of babel: torre de babel
burning bush: zarza ardiente
golden calf: becerro de oro
red sea: mar rojo
dead sea: mar muerto
sea of galilee: mar de galilea
mount of olives: monte de los olivos
promised land: tierra prometida
twelve tribes: doce tribus
ten plagues: diez plagas
plague: plaga, peste, pandemia
twelve apostles: doce apostoles
twelve disciples: doce discipulos
three wise men: reyes magos, magos de oriente, tres reyes magos
lost sheep: oveja perdida
lions den: foso de los leones
lost coin: moneda perdida
mustard seed: grano de mostaza, semilla de mostaza
parable of the sower: parabola del sembrador
sower: sembrador
parable of the talents: parabola de los talentos
ten virgins: diez virgenes
seven deadly sins: siete pecados capitales, pecados capitales
unpardonable sin: pecado imperdonable
original sin: pecado original
last judgment: juicio final
lake of fire: lago de fuego
new jerusalem: nueva jerusalen
new heaven and new earth: cielo nuevo y tierra nueva, cielos nuevos y tierra nueva
four horsemen: cuatro jinetes
day of the lord: dia del señor
walking on water: caminar sobre el agua, camino sobre el agua, anduvo sobre el agua
feeding of the five thousand: multiplicacion de los panes
washing of feet: lavatorio de pies, lavar los pies
wedding at cana: bodas de cana, boda de cana
free will: libre albedrio
guardian angel: angel de la guarda, angel guardian
rich young ruler: joven rico
woman at the well: mujer samaritana, samaritana
peace of god: paz de dios
love of god: amor de dios
will of god: la voluntad de dios
worship service: culto
going to church: congregarse, ir a misa, ir a la iglesia
collection: colecta
rosary: rosario
crucifix: crucifijo
relics: reliquia
apocrypha: apocrifo
testimony: testificar, dar testimonio

// Faith and its words
repetition: repeticion
consolation: consolacion
singing: cantos
steadfastness: firmeza, constancia
godliness: vida piadosa
intercessor: intercesor
devotion: devocion, devocional
doxology: doxologia
sovereignty: soberania
omnipotence: omnipotencia, omnipotente, todopoderoso
omniscience: omnisciencia, omnisciente
omnipresence: omnipresencia, omnipresente
propitiation: propiciacion
election: eleccion divina
assurance: seguridad de la salvacion, certeza
purification: purificacion
excommunication: excomunion
sanhedrin: sanedrin
decalogue: decalogo
hallelujah: aleluya
hosanna: hosana
amen: asi sea
pharisaism: legalismo
asceticism: ascetismo
polytheism: politeismo
gods: dioses
idolatry: adorar imagenes, culto a las imagenes
philosophy: filosofia
necromancy: hablar con los muertos, espiritismo, espiritista
phylactery: filacteria
teraphim: terafines
embalming: embalsamar
mourning: llanto, lamento
funerals: funeral, velorio
tomb: sepultura de jesus
witness: testigo
testimony: testimonio
example: ejemplo
influence: influencia
guidance: direccion, guia de dios
submission: sumision, someterse, sumisa
guilt: culpabilidad
accountability: rendir cuentas
restitution: restituir
liberality: dadivoso, generoso, generosa
hatred: aborrecer
wrath: furor
retaliation: represalia, ojo por ojo
mocking: burla, burlarse
boasting: jactancia, jactarse, presumir
arrogance: altivez, arrogante
stubborn: testarudo
rashness: imprudencia
hasty: prisa, apresurado
impatience: impaciencia, impaciente
cleanliness: limpieza, limpio
manners: modales
courtesy: cortesia
sympathy: simpatia, empatia
curiosity: curiosidad
imagination: imaginacion
indecision: indeciso
extortion: extorsion
usury: usura
crime: crimen, delito
ransom: rescate
massacre: masacre de los inocentes, matanza de los inocentes
stoning: lapidacion
scourging: flagelacion, azotes
gallows: horca
court: tribunal
school: estudios, colegio
games: juego, jugar, videojuegos
transgender: transgenero, transexual
feminism: feminismo
sexism: machismo
fashion: moda
laziness: holgazan, holgazaneria
hobby: pasatiempo
vacation: vacaciones
moving: mudanza, mudarse
pets: mascotas
works: obra
ascension: ascension
refuge: refugio
teaching: enseñanza
watchfulness: vigilia, velar
spiritual: espiritual
acts: hechos
new: nuevo, nueva
godhead: deidad
followers: seguidor
worldliness: mundanalidad, mundano
licentiousness: libertinaje
rosary: rosario
heirs: heredero
bondage: atadura, ataduras
converts: convertido
offense: ofensa
stumbling: tropiezo, tropezar
admonition: amonestacion, amonestar
witchcraft: ouija, hechizo, santeria, vudu, macumba
`;
