import type { SourceEntry } from './module';

/**
 * Citations that the module has wrong: in most of them a digit is missing, or another sign stands between the numbers. By
 * the entry: what is printed, and what is meant.
 */
const SLIPS = `
  ABIATHAR                     1Sa 22:9-12; 30:9-12     → 1Sa 23:9-12; 30:7,8
  ABLUTION                     36:18-21                 → 30:18-21
  ADULTERY                     Mal 2:5                  → Mal 3:5
  AFFLICTIONS AND ADVERSITIES  Ac 20:23; 24             → Ac 20:23,24
  AFFLICTIONS AND ADVERSITIES  Re 2:21; 22              → Re 2:21,22
  AI                           Jos 7:8                  → Jos 7; 8
  ALMOND                       Nu 11:8                  → Nu 17:8
  ALTAR                        Ge 8:2                   → Ge 8:20
  AMMINADAB                    Nu 1:7; 2:9              → Nu 1:7; 2:3
  AMRAM                        Ex 6:18; 20              → Ex 6:18,20
  ANATHOTH                     Jos 21:11                → Jos 21:18
  ARK                          2Sa 6:9; 15:12; 16:4     → 2Sa 6:9; 1Ch 15:12; 16:4
  ASHDOD                       Am 1:8; 9                → Am 1:8; 3:9
  ASSURANCE                    Ps 3:6; 8                → Ps 3:6,8
  BASHAN                       Eze 39:8                 → Eze 39:18
  BEARD                        Jer 11:5                 → Jer 41:5
  BENAIAH                      1Ki 1:2; 4:4             → 1Ki 1; 2; 4:4
  BENJAMIN                     De 32:12                 → De 33:12
  BERNICE                      Ac 2:5,13,23             → Ac 25:13,23
  BETHESDA                     Joh 5:24                 → Joh 5:2-4
  BIRDS                        Jer 5; 27                → Jer 5:27
  BOCHIM                       Jud 1:5                  → Jud 2:1,5
  CANAAN                       Nu 21:21; 35             → Nu 21:21-35
  CAPERNAUM                    17:24; 27                → 17:24,27
  CHEMARIM                     2Ki 23:15                → 2Ki 23:5
  CHEPHAR-HAAMMONAI            Jos 18:2,4               → Jos 18:24
  CHIDING                      Ge 9:10                  → Ge 20:9,10
  CONEY                        Ps 18                    → Ps 104:18
  CURSING                      Ro 12:4                  → Ro 12:14
  DEED                         32:12,14; 44             → 32:12,14,44
  DROUGHT                      1Ki 17:18                → 1Ki 17; 18
  DUST                         3:19; 23                 → 3:19,23
  EZER                         Ne 3:1,9                 → Ne 3:19
  FASTING                      with 20:29               → with 21:20-29
  FEAR OF GOD                  Isa 3:5                  → Ho 3:5
  FLAGON                       So 2:15                  → So 2:5
  FROGS                        Ps 45                    → Ps 78:45
  GAIUS                        3Jo 1:14                 → 3Jo 1:1-4
  GEDERAH                      Jos 15:3,6               → Jos 15:36
  GESHUR                       2Sa 1:3                  → 2Sa 13:37,38
  GNASHING OF TEETH            Ps 35:1,6                → Ps 35:16
  HAMMOLEKETH                  7:17; 18                 → 7:17,18
  HAPPINESS                    37:3,4,7                 → 73:3,4,7
  HELL                         1Ki 2:6; 9               → 1Ki 2:6,9
  HOLY SPIRIT                  Lu 2:10; 12:10           → Lu 12:10
  INCENSE                      1Ki 12:23                → 1Ki 12:33
  IRON                         Job 19; 24               → Job 19:24
  JEBUSITES                    Ex 33:9                  → Ex 33:2
  JEHOSHAPHAT                  1Ch 21:2,3               → 2Ch 21:2,3
  JESUS, THE CHRIST            Mr 1:14; 15; Lu 4:14; 15 → Mr 1:14,15; Lu 4:14,15
  JESUS, THE CHRIST            7:21; 22                 → 7:21,22
  KENAZ                        1Ch 4; 15                → 1Ch 4:15
  KING                         David 2Ch 20:21          → Jehoshaphat 2Ch 20:21
  LAMB OF GOD                  19:17                    → 19:7,9
  LANDMARKS                    Job 24:9                 → Job 24:2
  LION                         Da 6:16-24; 7:12         → Da 6:7,12,16-24
  METEOROLOGY AND CELESTIAL PHENOMENA  Ge 7:8           → Ge 7; 8
  MOON                         Jos 10:12; 13            → Jos 10:12,13
  MUSIC                        1Sa 6:15,16              → 1Sa 16:15,16
  NAME                         , for his people Na 1    →
  NOB                          2Sa 22:19                → 1Sa 22:19
  OFFERINGS                    Nu 15:1; 16              → Nu 15:1-16
  OIL                          105:15                   → 104:15
  OZEM                         1Ch 2; 15                → 1Ch 2:15
  PARENTS                      Eze 16:44; 45            → Eze 16:44,45
  PENNY                        Mt 18; 28                → Mt 18:28
  POWER                        1Ch 16:9                 → 2Ch 16:9
  SHEBA                        1Ki 10:1; 13             → 1Ki 10:1-13
  SHIELD                       1Ki 10:16; 17            → 1Ki 10:16,17
  SHIMEI                       19:16; 23                → 19:16-23
  SHIP                         Ge 6:1,4                 → Ge 6:14
  SORCERY                      Ac 8:9; 11               → Ac 8:9,11
  STUMBLING                    1Pe 1:8                  → 1Pe 2:8
  TOB                          2Sa 16:6,8               → 2Sa 10:6,8
  TRANSLATION                  Ge 5:2,4                 → Ge 5:24
  ULAM                         1Ch 7:16; 17             → 1Ch 7:16,17
  VISION                       1:3,12-14; 23            → 1:3,12-14,23
  VISION                       Re 6:12; 14              → Re 6:12-14
  WAY                          Mt 7:1,4                 → Mt 7:14
  WINE                         Jer 40:1,12              → Jer 40:10,12
  WOMEN                        15:20; 21; 38:8          → 15:20,21; 38:8
  ZABDI                        Jos 7:1; 17:18           → Jos 7:1,17,18
  ZEPHATHAH                    2Ch 14:1                 → 2Ch 14:10`;

const BY_ENTRY = new Map<string, { printed: string; meant: string }[]>();
for (const [, name = '', printed = '', meant = ''] of SLIPS.matchAll(/^ {2}(\S.*?) {2,}(.*?) *→ ?(.*)$/gm)) {
  BY_ENTRY.set(name, [...(BY_ENTRY.get(name) ?? []), { printed, meant }]);
}

/** The entry as it should have been printed. */
export function withoutSlips({ name, markup }: SourceEntry): SourceEntry {
  let corrected = markup;
  for (const { printed, meant } of BY_ENTRY.get(name) ?? []) {
    // Each number of a citation stands in a tag of its own, and lines break anywhere.
    const pattern = new RegExp(
      [...printed.replaceAll(' ', '\n')].join('(?:<[^>]*>)*').replaceAll('\n', '\\s+'),
    );
    if (!pattern.test(corrected)) throw new Error(`This edition has no “${printed}” under ${name}.`);
    corrected = corrected.replace(pattern, meant);
  }
  return { name, markup: corrected };
}
