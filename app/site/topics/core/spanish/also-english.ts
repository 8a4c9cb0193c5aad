/** Words of these tables that English has, too, or somebody who is spoken of in English. Alone, they make no text Spanish. */
export const ALSO_ENGLISH = new Set(
  `agar ala alas alcohol alma aloe amos ana angel animal arco arena ascension aser asia aurora ave balac
  bezaleel booz cafe cam cana cancer canto cantor carbon cargo casa casino cedron cesar cesarea cine coda cola
  constructor core corona cruel decision dina diversion doctor don dos dote eclipses elias enigma ester eva
  fiesta fin funeral galileo gay gedeon gentiles gloria grecia homosexual honda honor hora instagram inversion ir ira iran
  ire isabel isai jeremias jonas jose joses josias juan juda judas labrador lea leon lobo loco lucas luna luz
  madian maestro mal mama mana mar maria marta martian matrices mesa meta mil miles mono montana monte moral
  nave naves negro noe ouija paces pablo palestina pan papa parkinson pastel pastor patron pedro peniel perfumes
  pergamos persona pie planes prima primer primo provision rama reunion roboam roma romano rosa ruben saba sadoc sal
  santa santiago sara sermon silla silo sion sodoma sol sola soles solo sonar tarea tarot tiktok toro torres
  tres tribunal ultima urias valor van vas verse via victoria vid vision vivo zabulon zorobabel`.split(/\s+/),
);
