/** What is done, by the English word. Where a noun is written alike, a small word behind it tells the deed: "reino sobre". */
export const DEEDS = `
// What somebody did
born: nacio, nacido, nacer
baptized: bautizo
betrayed: traiciono, entrego
wrote: escribieron
killed: asesino a, mataron, asesinaron
built: edifico, construyeron, construido
founded: fundo
denied: nego
crucified: crucifico, crucificaron, crucificado
buried: enterro, enterraron, sepultado, enterrado
risen: resucito, resucitado
raised: levanto
ascended: ascendio
healed: sano, curo, sanado
created: creo, creado, hizo
married: caso
begat: engendro
sold: vendio, vendieron
bought: compro
stole: robado
lied: mintio
sinned: peco, pecaron
wept: lloro
prayed: oro por
fasted: ayuno por
preached: predico
taught: enseño
spoke: hablo
called: llamo
chose: eligio, escogio, elegido, escogido
anointed: ungio
sent: envio, enviado
went: fue a, fueron
came: vino a, vinieron, llego
fled: huyo, huir
lived: vivio, vivieron
reigned: reino sobre
ruled: goberno
defeated: derroto, vencio
fought: peleo, lucho
conquered: conquisto
destroyed: destruyo, destruyeron, destruido
burned: quemo
divided: dividio, separo, abrio
crossed: cruzo
walked: camino sobre
fell: cayo, cayeron
swallowed: trago, tragado
thrown: echado, arrojado
ate: comio, comieron
drank: bebio
gave: dio, dieron
received: recibio
found: encontro, hallo
lost: perdio
saw: vio, vieron
heard: oyo, escucho
dreamed: soño
interpreted: interpreto
promised: prometio
forgave: perdono
saved: salvo
loved: amo a
hated: odio a
feared: temio
doubted: dudo
believed: creyo, creyeron
obeyed: obedecio
disobeyed: desobedecio
tempted: tento
deceived: engaño a
cursed: maldijo
blessed: bendijo
judged: juzgo
punished: castigo a
condemned: condeno
stoned: apedrearon, apedreado
beheaded: decapito, decapitado, decapitaron
hanged: ahorco
imprisoned: encarcelo, encarcelado
washed: lavo
touched: toco
cut: corto
multiplied: multiplico
turned: convirtio
calmed: calmo
carried: cargo
followed: siguio, siguieron
served: sirvio
visited: visito
wrestled: lucho con
happened: paso, sucedio, ocurrio
said: hablaron
died: murieron, muerto en
appeared: aparecio
returned: regreso, volvio
sacrificed: sacrifico
means: significa, significado

// What people do, or want to
born again: renacer
kill: asesinar a
baptize: bautizar a
betray: traicionar
deny: negar
heal: curar, sanarse
live: vivir, vivo, vive, viven
die: muere, mueren, muero, moriremos
eat: comer, comemos
who are: quienes son, quien son
which are: cuales son
what are: que son
drinking: tomar alcohol, beber alcohol
speak: hablar, habla
listen: escuchar, oir
hear: escucha
see: ver
seek: buscar, busca
find: encontrar, hallar
read: leer, lectura
write: escribir
teach: enseñar
learn: aprender
learning: aprendizaje
preach: predicar
sing: cantar
laugh: reir
walk: caminar, andar
run: correr
flee: escapar
follow: seguir
come: venir
go: ir
wait: esperar, espera
waiting: espera en dios
sow: sembrar
reap: cosechar, segar
buy: comprar
sell: vender
pay: pagar
lend: prestar
borrow: pedir prestado
share: compartir
giving: ofrendar, donar
receive: recibir
save: salvar
lose: perder
win: ganar
overcome: vencer, superar
fight: pelear, luchar
resist: resistir
obey: obedece
disobey: desobedecer
honor: honra a
judge: juzga, juzgueis, juzguen
punish: castigar
deceive: engaña
tempt: tentar
curse: maldice
promise: prometer
keep: guardar
protect: proteger, protege
guide: guiar, guia
choose: elegir, escoger
decide: decidir
think: pensar
know: saber, conocer
understand: entender, comprender
remember: recordar, recordarse
forget: olvidar
ask: pedir, preguntar
answer: responder
call: llamar
send: enviar
create: crear
destroy: destruir
repent: arrepentirme
confess: confesar
meditate: meditar
meditation: meditacion
worry: preocuparme
trust in god: confiar en dios, confianza en dios
love your enemies: amar a los enemigos, amen a sus enemigos, amad a vuestros enemigos
judge not: no juzgueis, no juzguen, no juzgues
comes: viene, vienen, vendra
goes: va, van, voy, vamos, ire, iremos, iran
loves: ama a
returns: regresa, vuelve, volvera
exists: existe, existen
began: empezo, comenzo
ends: termina, acaba
marry: casarse con
hide: esconder, esconderse
hid: escondio, escondieron
opened: abrieron
open: abrir
close: cerrar
enter: entrar
entered: entro, entraron
leave: salir, dejar, abandonar
left: dejo, salio, abandono, salieron, abandonado
climbed: subio, trepo
caught: atrapo
sit: sentarse
stand: estar de pie
fall: caer
rise: levantarse, resucitar
break: romper
broke: rompio
burn: quemar, arder
plant: plantar
planted: planto
water: regar
cook: cocinar
drive: conducir
sleeping: duerme, dormido
dream: soñar
cure: cura para
visit: visitar
bury: enterrar
trust: confio en
thank: dar gracias
worship: adora, adoramos
praise: alabad, alaben
rejoice: regocijarse, alegrarse, regocijaos
suffer: sufre, sufren
offend: ofender
offended: ofendido, ofendio
hurt: lastimar, herir, lastimo, hirio
hit: golpear, golpea, golpeo, pegar
insult: insultar
lying: miente, mienten
cheats: infiel
abandoned: desamparado
argue: discutir, pelea, peleas
breathe: respirar
hunting: caza, cazar
travel: viajar
return: volver, regresar
adoption: adoptar
abuse: abusar
advise: aconsejar
treat: tratar
`;
