/** People, and what moves them, by the English words. */
export const LIFE = `
// Family and people
mother in law: suegra
father in law: suegro
son in law: yerno
daughter in law: nuera
uncle: tio
aunt: tia
cousin: primo, prima
nephew: sobrino
niece: sobrina
grandparents: abuelos
grandchildren: nietos
twins: gemelo, mellizo
firstborn: primogenito
birthright: primogenitura
orphan: huerfano
widower: viudo
bride: novia
bridegroom: novio
bachelor: soltero, soltera, solteria
concubine: concubina
stepmother: madrastra
stepfather: padrastro
ancestors: antepasado, ancestro
genealogy: genealogia
descendants: descendencia, descendiente
people: gente, pueblo, persona
nation: nacion
stranger: extranjero, forastero, inmigrante, migrante
neighbour: vecina
guest: huesped, invitado
boy: muchacho, chico
girl: muchacha, chica
old: viejo, vieja
maiden: doncella
companion: compañero, compañera
lover: amante
homosexuality: homosexualidad, homosexual, gay, lesbiana, mismo sexo, matrimonio gay, matrimonio homosexual
brother in law: cuñado
sister in law: cuñada, concuñada
godparents: padrino, madrina
citizens: ciudadano
teenagers: adolescente, adolescencia
living together: union libre, vivir juntos, vivir en pareja, juntarse, concubinato
domestic violence: violencia domestica, violencia intrafamiliar, me pega, me golpea, me maltrata
cheated on me: me engaño, me fue infiel, me puso los cuernos, me es infiel
unbelievers: inconverso, no creyente, no cristiano

// Offices and trades
priest: sacerdote, cura
high priest: sumo sacerdote
priesthood: sacerdocio
levites: levita
apostle: apostol
evangelist: evangelista
missionary: misionero, misionera
missions: mision
bishop: obispo
deacon: diacono, diaconisa
elder: presbitero
pastors: pastores
preacher: predicador
prophetess: profetisa
false prophets: falso profeta, falsos profetas
false teachers: falso maestro, falsos maestros
teacher: maestro, maestra
scribes: escriba
pharisees: fariseo
sadducees: saduceo
publicans: publicano
tax collector: recaudador de impuestos, cobrador de impuestos
rabbi: rabino
judge: juez
governor: gobernador
government: gobierno, autoridad, autoridades
politics: politica, politico
president: presidente
prince: principe
princess: princesa
queen: reina
emperor: emperador
ruler: gobernante
ambassador: embajador
messenger: mensajero
soldier: soldado
army: ejercito
captain: capitan
guard: guardia
watchman: centinela, atalaya
spy: espia
physician: medico, doctor
medicine: medicina
nurse: enfermera, nodriza
lawyer: abogado
carpenter: carpintero
blacksmith: herrero
potter: alfarero
fisherman: pescador
farmer: agricultor, labrador, campesino
merchant: mercader, comerciante
builder: constructor
baker: panadero
cupbearer: copero
tentmaker: fabricante de tiendas
steward: mayordomo, administrador, mayordomia
master: amo, patron
employer: jefe, empleador
employee: empleado, obrero, trabajador
slave: esclavo, esclava
slavery: esclavitud
harlot: prostituta, ramera
prostitution: prostitucion
eunuch: eunuco
beggar: mendigo
hunter: cazador
singer: cantante, cantor
student: estudiante, alumno
king of kings: rey de reyes
traitor: traidor
murderer: asesino, homicida
criminal: criminales, delincuente
robber: asaltante, bandido
martyr: martir
martyrdom: martirio
gentiles: gentil
heathen: pagano
jews: judio, judios
sinner: pecador, pecadora
saints: santos, santa
atheist: ateo, atea, ateismo
antichrist: anticristo
comforter: consolador
mediator: mediador
redeemer: redentor
creator: creador
messiah: mesias
archangel: arcangel
cherubim: querubin, querubines
seraphim: serafin, serafines
holy ghost: santo espiritu
seer: vidente
counsellor: consejero, consejera
artisan: artesano
work: laburo, chamba, curro

// Feelings, virtues and vices
compassion: compasion
pity: lastima, piedad
desire: deseo
passion: pasiones
lust: lujuria, concupiscencia, lascivia
pleasure: placer
delight: deleite
discouragement: desanimo, desanimado, desaliento
despair: desesperacion, desesperado
tired: cansado, cansancio, agotado, agotamiento
shame: verguenza, avergonzado
pain: dolor
sorrow: tristezas, pena
remorse: remordimiento
bitterness: amargura, resentimiento, rencor
malice: malicia, malicias
anguish: congoja
tears: lagrima
laughter: risa
panic: panico
worry: preocuparse, preocupaciones
stress: agobio
boredom: aburrimiento
security: seguro
hypocrisy: hipocresia, hipocrita
selfishness: egoismo, egoista
unselfishness: altruismo
ambition: ambicion
vanity: vanidad
gluttony: gula, glotoneria, gloton
drunkenness: ebriedad, borrachos
cowardice: cobardia, cobarde
cruelty: crueldad, cruel
violence: violencia, violento
abuse: abuso, maltrato
rape: violacion
oppression: opresion
persecution: persecucion
injustice: injusticia
corruption: corrupcion
bribery: soborno
fraud: fraude, estafa
deceit: engaño, engañar
betrayal: traicion
slander: calumnia, difamacion
insult: insulto
flattery: adulacion, halago
blasphemy: blasfemia
swearing: maldecir, groserias, malas palabras
curse: maldicion
perjury: perjurio, falso testimonio
murder: asesinato, homicidio, asesinar
wickedness: maldad, malvado, impiedad
evil: mal, malo, mala
iniquity: iniquidad
transgression: transgresion
rebellion: rebelion, rebelde, rebeldia
disobedience: desobediencia, desobediente
stubbornness: terquedad, terco
foolishness: necedad, insensatez
fool: necio, tonto, insensato
ignorance: ignorancia
unbelief: incredulidad, incredulo
ingratitude: ingratitud, desagradecido
favoritism: favoritismo, acepcion de personas
discrimination: discriminacion
prejudice: prejuicio
judging others: juzgar a los demas, juzgar a otros, juzgar
complaint: queja, quejarse, murmuracion
contention: contienda, pleito, discusion
conflict: conflicto
division: divisiones
idleness: ociosidad, ocio
procrastination: procrastinacion
sluggard: vago
diligence: diligencia, diligente
zeal: celo, fervor
integrity: integridad
sincerity: sinceridad, sincero
loyalty: lealtad, leal
faithful: fiel, fieles
gentleness: gentileza, ternura
modesty: modestia, pudor
chastity: castidad
virginity: virginidad
celibacy: celibato
righteousness: rectitud, justo, justos
goodness: benignidad
virtue: virtud
charity: caridad, limosna
hospitality: hospitalidad
contentment: contentamiento, contento, satisfaccion
endurance: resistencia, aguante
prudence: prudencia, prudente
discernment: discernimiento
knowledge: conocimiento
understanding: entendimiento, inteligencia
counsel: consejo
advice: consejos
discipline: disciplina
correction: correccion
responsibility: responsabilidad
duty: deber
honour: honor, honra, honrar
respect: respeto, respetar
reverence: reverencia
power: poder
authority: potestad
glory: gloria
majesty: majestad
perfection: perfeccion, perfecto
beauty: belleza, hermosura, hermoso
freedom: libertad, libre
deliverance: liberacion, liberar
equality: igualdad
conscience: conciencia
character: caracter
mind: mente
thoughts: pensamiento
will: voluntad
memory: memoria, recuerdo
identity: identidad
purpose: proposito
plans: planes
calling: llamado, vocacion
meaning of life: sentido de la vida
success: exito
failure: fracaso
prosperity: prosperidad
opportunity: oportunidad
reward: recompensa, galardon
punishment: castigo
discouraged: desalentado
rejection: rechazo
trial: pruebas
trouble: aflicciones, apuro
crisis: crisis economica
burden: carga
rest for the weary: descanso para los cansados
mystery: misterio
secret: secreto
eternity: eternidad, eterno
immortality: inmortalidad
foreknowledge: presciencia
theft: hurto
incest: incesto
polygamy: poligamia
pornography: pornografia
masturbation: masturbacion
addiction: adiccion, adicciones, adicto, vicio
encouragement: animo, desanimado, palabras de aliento, palabras de animo, alentar, animar
strife: disputa, pleito, riña, bronca
falsehood: falsedad
stubbornness: obstinado, testarudo, cabeza dura
lukewarm: tibieza, tibio
reproof: reprension, reprender, regaño, regañar
self denial: abnegacion, negarse a si mismo
presumption: presuncion, presumido
murmuring: murmurar
discontentment: descontento, insatisfecho
slander: calumniar, difamar
suspicion: sospecha, sospechar
instability: inestabilidad, inestable
dishonesty: deshonestidad, deshonesto
stinginess: tacaño, mezquino, codo
greed: avaro
criticism: critica, criticar
excuses: excusa
insecurity: inseguridad, inseguro
empty: vacio
useless: inutil
nobody loves me: nadie me quiere, nadie me ama, nadie me entiende
i dont know what to do: no se que hacer
passions: pasion
morality: moral
condemned: condenado, condena
merit: merito
giving up: rendirse, darse por vencido, bajar los brazos, tirar la toalla
backsliding: apostata, recaer, recaida, alejarse de dios, apartarse de dios
overcoming: vencedor
swearing: malas palabras, palabrota, decir groserias

// Today's words
tattoo: tatuaje, tatuajes, tatuar
drugs: droga, drogas
smoking: fumar, cigarro, cigarrillo, tabaco
gambling: apuesta, apuestas, juegos de azar, loteria
witchcraft: brujeria, hechiceria
witch: bruja, brujo, hechicero
magic: magia
fortune telling: adivinacion, adivino, tarot
astrology: astrologia, horoscopo, horoscopos, zodiaco
halloween: noche de brujas
superstition: supersticion
ghosts: fantasma
reincarnation: reencarnacion
evolution: evolucion
science: ciencia
dinosaurs: dinosaurio
aliens: extraterrestre
environment: medio ambiente
climate: clima
technology: tecnologia
internet: redes sociales
television: peliculas
homework: tarea
university: universidad
retirement: jubilacion, jubilarse
bullying: acoso, acoso escolar
death penalty: pena de muerte
euthanasia: eutanasia
cremation: cremacion, incineracion
purgatory: purgatorio
infertility: infertilidad, esterilidad, esteril
miscarriage: aborto espontaneo
contraception: anticonceptivos
remarriage: volver a casarse
domestic violence: violencia domestica
single mother: madre soltera
cheating: hacer trampa, trampa
taxes: impuesto, impuestos
loan: prestamo
business: negocio
salary: sueldo, salario
savings: ahorro, ahorrar
investment: inversion
job: puesto de trabajo
vegetarian: vegetariano
obesity: obesidad
exercise: ejercicio
sport: deporte
tithing: diezmar
women pastors: mujeres pastoras, mujer pastora
self harm: autolesion
trauma: traumas
burnout: agotamiento laboral
refugees: refugiado
human trafficking: trata de personas
abortion: abortar
social media: redes sociales, tiktok, instagram
amusements: diversion, divertirse, entretenimiento
jesting: chiste, broma, bromear
gambling: apostar, casino, quiniela
drugs: marihuana, cocaina, drogadiccion, drogadicto
goals: meta
rent: alquiler, renta, alquilar
money: guita, no tengo plata, sin plata
patriotism: patria
contracts: contrato
cremation: cremar
piercing: perforacion

// The body, and what ails it
head: cabeza
hair: cabello, pelo
face: rostro, cara
eye: ojo
ear: oreja, oido
mouth: boca
tooth: diente
lips: labio
beard: barba
neck: cuello
arm: brazo
hand: mano
finger: dedo
feet: pies
knee: rodilla
leg: pierna
bone: hueso
flesh: carne
skin: piel
womb: vientre, matriz
breast: pecho
belly: estomago
kidney: riñon
liver: higado
breath: aliento, respiracion
voice: voz
sweat: sudor
blind: ciego
blindness: ceguera
deaf: sordo
deafness: sordera
dumb: mudo
lame: cojo
leprosy: lepra
leper: leproso
paralysis: paralisis, paralitico
fever: fiebre
wound: herida
pregnancy: embarazos
birth: nacimiento, parto
menstruation: menstruacion
insanity: locura, loco
disability: discapacidad, discapacitado
epilepsy: epilepsia
dead: muerto, muerta
surgery: cirugia, operarse, me van a operar
nightmares: pesadilla
`;
