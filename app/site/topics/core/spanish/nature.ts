/** Animals, plants and the weather, by the English words. */
export const NATURE = `
// Animals
animals: animal, mascota
beast: bestia, fiera
dog: perro
cat: gato
horse: caballo
donkey: burro, asno, burra
mule: mula
camel: camello
cow: vaca
ox: buey, bueyes
bull: toro
calf: becerro, ternero
goat: cabra, cabrito, macho cabrio
scapegoat: chivo expiatorio
ram: carnero
pig: cerdo, puerco
swine: cerdos
wolf: lobo
bear: oso
fox: zorro, zorra
deer: ciervo, venado
gazelle: gacela
monkey: mono
mouse: raton
bird: pajaro, ave
dove: paloma
eagle: aguila
raven: cuervo
sparrow: gorrion
owl: buho, lechuza
rooster: gallo
hen: gallina
quail: codorniz
serpent: serpiente, culebra, vibora
frog: rana
lizard: lagarto
crocodile: cocodrilo
dragon: dragones
insects: insecto
ant: hormiga
bee: abeja, colmena
fly: mosca
lice: piojo
locust: langosta, saltamontes
spider: araña
scorpion: escorpion, alacran
worm: gusano
moth: polilla
unicorn: unicornio
leopard: leopardo
elephant: elefante
leviathan: leviatan
flock: rebaño
cattle: ganado

// Plants and food
plants: planta
seed: semilla
root: raiz
branch: rama
leaf: hoja
fruit: fruto, fruta
grass: hierba, pasto
wheat: trigo
barley: cebada
corn: maiz
harvest: cosecha, siega
vine: vid
vineyard: viña, viñedo
grape: uva
fig: higo
fig tree: higuera
olive: oliva, aceituna
olive tree: olivo
palm tree: palmera, palma
cedar: cedro
oak: roble, encina
apple: manzana
pomegranate: granada
almond: almendra, almendro
lily: lirio
rose: rosa
thorn: espina
thistle: cardo
tares: cizaña
mustard: mostaza
hyssop: hisopo
myrrh: mirra
frankincense: olibano
balm: balsamo
spices: especia
wood: madera
forest: bosque
desert: desierto
garden: jardin, huerto
field: campo
milk: leche
honey: miel
meat: carnes
egg: huevo
cheese: queso
butter: mantequilla
oil: aceite
olive oil: aceite de oliva
flour: harina
vinegar: vinagre
lentils: lenteja
garlic: ajo
onion: cebolla
cucumber: pepino
manna: mana
hunger: hambre, hambriento
famine: hambruna, escasez
thirst: sed, sediento
drink: bebida, beber
supper: cena
breakfast: desayuno
agriculture: agricultura
shellfish: mariscos, camaron
coffee: cafe

// Nature and time
mountain: montaña, monte
hill: colina
valley: valle
rock: roca
stone: piedra
sand: arena
dust: polvo
ashes: ceniza
clay: barro, arcilla
cave: cueva
island: isla
lake: lago
well: pozo
spring: manantial
rain: lluvia
rainbow: arcoiris, arco iris
cloud: nube
wind: viento
snow: nieve
hail: granizo
lightning: relampago, rayo
thunder: trueno
earthquake: terremoto, temblor
drought: sequia
darkness: oscuridad, tinieblas
shadow: sombra
dawn: amanecer, aurora
morning: mañana
evening: atardecer
summer: verano
winter: invierno
autumn: otoño
time: tiempo
hour: hora
week: semana
month: mes, meses
year: año
birthday: cumpleaños
beginning: principio, comienzo
end: fin
universe: universo
nature: naturaleza
eclipse: eclipses
abyss: abismo
`;
