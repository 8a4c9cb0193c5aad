/** What people make, and what happens, by the English words. */
export const THINGS = `
// Things made
city: ciudad
village: aldea
wall: muro, muralla, pared
gate: porton
door: puerta
window: ventana
roof: techo
road: carretera
street: calle
bridge: puente
palace: palacio
castle: castillo
prison: carcel, prision
prisoner: preso, prisionero
grave: sepulcro, tumba
cemetery: cementerio
tent: tienda de campaña
ship: barco, nave
boat: barca, bote
anchor: ancla
net: red de pescar
chariot: carro de guerra, carroza
wheel: rueda
sword: espada
shield: escudo
helmet: yelmo, casco
breastplate: coraza
armour: armadura
weapons: arma, armas
bow: arco
arrow: flecha, saeta
spear: lanza
sling: honda
knife: cuchillo
rod: vara
staff: baculo, cayado
yoke: yugo
plow: arado
nail: clavo
hammer: martillo
rope: cuerda
chains: cadena
key: llave
lamp: lampara
candle: vela
mirror: espejo
table: mesa
chair: silla
bed: cama
cup: copa, caliz
basket: canasta, cesta
bottle: botella
jar: tinaja, cantaro
oven: horno
clothes: ropa, vestido, vestimenta
coat: tunica, abrigo
cloak: manto
veil: velo
shoe: zapato, sandalia
hat: sombrero
belt: cinturon, cinto
ring: anillo
crown: corona
jewels: joya, joyas
makeup: maquillaje
perfume: perfumes
linen: lino
wool: lana
silk: seda
purple: purpura
gold: oro
silver: plata
bronze: bronce
copper: cobre
iron: hierro
lead: plomo
pearl: perla
precious stones: piedras preciosas
ivory: marfil
coin: moneda
treasure: tesoro
inheritance: herencia
property: propiedad
trumpet: trompeta
harp: arpa
drum: tambor
flute: flauta
cymbal: cimbalo, platillos
book: libro
scroll: rollo
letter: carta
word: palabra
language: idioma, lenguaje
poetry: poesia
proverb: refran
story: historia
riddle: acertijo, enigma
sign: señal, señales
seal: sello
mark: marca
idols: idolos
image: imagen, imagenes, estatua
number: numero
measure: medida
census: censo
white: blanco
black: negro
red: rojo
blue: azul
green: verde

// Trades and things
mercenaries: mercenario
cavalry: caballeria, jinete
sailors: marinero
mason: albañil
butler: sirviente
weaving: tejer, tejedor
embroidery: bordado
leather: cuero
brick: ladrillo
marble: marmol
glass: vidrio, cristal
brass: laton
metal: metales
diamond: diamante
emerald: esmeralda
sapphire: zafiro
barn: granero
mill: molino, piedra de molino
threshing: trillar, era de trillar
sickle: hoz
ax: hacha
furnace: horno de fuego
fountain: fuente
cistern: cisterna
stream: arroyo
pool: estanque
bath: baño, bañarse
basin: lavacro
horn: cuerno
organ: organo
bell: campana
tambourine: pandero, pandereta
lyre: lira
scepter: cetro
banner: bandera, estandarte
tapestry: tapiz
curtains: cortina
pillow: almohada
bracelet: brazalete, pulsera
earring: arete, pendiente
sackcloth: cilicio
garment: vestidura
money bag: bolsa de dinero
wages: paga del pecado, paga
debtor: deudor
creditor: acreedor
weights: pesas
balances: balanza
pillar: columna
tower: torres
brimstone: azufre
coal: carbon
flint: pedernal
volcano: volcan
whirlwind: torbellino, remolino
dew: rocio
mist: neblina
planet: planetas
comet: cometa
seasons: estacion, estaciones
sunset: puesta del sol
dominion: dominio
council: concilio
treaty: tratado
ambush: emboscada
invention: invento
viper: viboras
caterpillar: oruga
flea: pulga
snail: caracol
ostriches: avestruz
stork: cigueña
peacock: pavo real
vulture: buitre
hawk: halcon
bat: murcielago
pigeon: palomino
whale: gran pez, pez grande
turtle: tortuga
hare: liebre, conejo
hedge: cerco
bush: zarza, arbusto
flax: lino fino
reed: caña
wormwood: ajenjo
cinnamon: canela
aloes: aloe
spikenard: nardo
mandrakes: mandragora
melon: sandia
nuts: nuez, nueces
beans: frijol, haba
cake: pastel, torta
dough: masa
stew: guiso
palsy: parkinson
tumor: tumores
hemorrhoids: hemorroides
scab: sarna
ulcer: ulcera, llaga
cough: tos
headache: dolor de cabeza
thumb: pulgar
teeth: dientes
crying of teeth: crujir de dientes
forehead: frente
shoulder: hombro
back: espalda
bowels: entrañas
tail: cola
wings: ala, alas

// What happens
war: guerras
battle: batalla
victory: victoria
defeat: derrota
siege: asedio
captivity: cautiverio, cautividad
exodus: exodo
slaughter: matanza, masacre
conspiracy: conspiracion
kingdom: reino
tribe: tribu
journey: viaje
shipwreck: naufragio
accident: accidente
danger: peligro
emergency: emergencia
disaster: desastre, catastrofe
visions: vision, visiones
dreams: sueños
prophesying: profetizar
exorcism: exorcismo
possessed: endemoniado, poseido
transformation: transformacion
restoration: restauracion
invitation: invitacion
meeting: reunion
engagement: compromiso matrimonial
honeymoon: luna de miel
dowry: dote
separation: separacion
farewell: despedida
greeting: saludo
kiss: beso, besar
hug: abrazo
question: pregunta
answer: respuesta
permission: permiso
trade: comercio
sale: venta
fire: incendio
escape: fuga

// Numbers
two: dos
three: tres
four: cuatro
five: cinco
six: seis
seven: siete
eight: ocho
nine: nueve
ten: diez
twelve: doce
twenty: veinte
thirty: treinta
forty: cuarenta
seventy: setenta
hundred: cien, ciento
thousand: mil
first: primer, primero, primera
second: segundo
third: tercero, tercer
last: ultimo, ultima, ultimos

// What is beyond all others
greatest: mas grande, mas importante
strongest: mas fuerte
wisest: mas sabio, mas sabia
richest: mas rico, mas rica
oldest: mas viejo, mas vieja, mas anciano, mas antiguo, mas antigua
youngest: mas joven
tallest: mas alto, mas alta
longest: mas largo, mas larga
shortest: mas corto, mas corta
smallest: mas pequeño, mas pequeña
most humble: mas humilde
most patient: mas paciente
most beautiful: mas hermosa, mas bella, mas bonita

// Others
gossip: chismear, cotilleo
sow: siembra
unequally yoked: yugo desigual
forgive my enemies: perdonar a los enemigos, perdonar a mis enemigos, perdonar al enemigo
help: ayudame, auxilio
needle: aguja
dry: seco
computer: computadora, ordenador
butterfly: mariposa
purse: bolsa, cartera
courage: valor
anger: ira
bread: pan
salt: sal
sea: mar
light: luz
foot: pie
sun: sol
shepherd: pastor
elijah: elias
joseph: jose
noah: noe
home: hogar
raising kids: crianza, criar
adulterer: adultero, adultera
chance: azar, suerte
fate: destino
past: pasado
marriage: pareja
day: dia
affection: cariño
commitment: compromiso
movies: cine, pelicula
phone: celular, telefono
vaccine: vacuna
therapy: terapia
psychologist: psicologo
diet: dieta
baldness: calvicie, calvo
price: precio
talent: talento
art: arte, pintura
growth: crecer, crecimiento
maturity: madurar, madurez
growing old: envejecer
prosper: prosperar
by their fruits: por sus frutos los conocereis
why: por que
names: se llama, se llaman, se llamaba, se llamaban
what happens: que pasa, que sucede, que ocurre
`;
