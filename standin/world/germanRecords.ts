/** What records say to players, by their English words. Courses, holes and people keep their names. */
const WORDS: Record<string, string> = {
  // Places
  'United States': 'Vereinigte Staaten',
  Canada: 'Kanada',
  'United Kingdom': 'Vereinigtes Königreich',
  Germany: 'Deutschland',
  Australia: 'Australien',
  Featured: 'Empfohlen',
  Tournaments: 'Turniere',
  Practice: 'Übung',

  // Leagues and what helps there
  Silver: 'Silber',
  Diamond: 'Diamant',
  'The top of the game.': 'Höher geht es nicht.',
  'Match Play': 'Match',
  Trophies: 'Pokale',
  'Double Trophies': 'Doppelte Pokale',
  'Trophy Shield': 'Pokalschutz',
  'Trophy Rush': 'Pokalrausch',
  'Golden Hour': 'Goldene Stunde',

  // What players wear
  'Early Bird': 'Frühaufsteher',
  'Ace Maker': 'Ass am Grün',
  'Crowd Favourite': 'Publikumsliebling',
  'Night Owl': 'Nachteule',
  'Shimmer Gold': 'Goldschimmer',
  'Pulse Cyan': 'Türkiser Puls',
  'Green Gradient': 'Grüner Verlauf',
  'Border Gradient Volcanic': 'Vulkanrand',
  'Purple Gradient': 'Lila Verlauf',
  'Pink Gradient': 'Rosa Verlauf',
  Fox: 'Fuchs',
  Owl: 'Eule',
  Hedgehog: 'Igel',

  // Prizes, tickets and draws
  'Golf Cap': 'Golfkappe',
  'Classic Putter': 'Klassischer Putter',
  'Wireless Headphones': 'Funkkopfhörer',
  'Golden Prize Box': 'Goldene Preisbox',
  'Free Play': 'Freispiel',
  'Green Ticket': 'Grün-Ticket',
  'Gold Ticket': 'Gold-Ticket',
  'Golf Shop Voucher': 'Gutschein für den Golfladen',
  'For balls, gloves and everything else that a round away from the screen asks for.':
    'Für Bälle, Handschuhe und alles andere, was eine Runde abseits des Bildschirms verlangt.',
  'Lose a match, keep your trophies.': 'Verlier ein Match und behalte deine Pokale.',
  'Weekend Draw': 'Wochenend-Verlosung',
  'Cap Draw': 'Kappen-Verlosung',
  'Open Draw': 'Offene Verlosung',
  'Coffee Break Draw': 'Kaffeepause',
  'Gift Card Draw': 'Karten-Verlosung',
  'Team Draw': 'Team-Verlosung',

  // The shop and what is new
  'Weekend Bundle': 'Wochenendpaket',
  'Daily Gift': 'Tagesgeschenk',
  'Summer Of Putts': 'Sommer der Putts',
  'All greens are open, and every putt counts. See you on the course!':
    'Alle Grüns sind offen, und jeder Putt zählt. Wir sehen uns auf dem Kurs!',

  // Courses and replays
  'A gentle green to start the day on. Straight lines, soft slopes and plenty of chances for an ace.':
    'Ein sanftes Grün für den Start in den Tag. Gerade Linien, wenig Gefälle und viele Chancen auf ein Ass.',
  'Sea air and a green that leans towards the water. Aim against the tide.':
    'Seeluft und ein Grün, das sich zum Wasser neigt. Ziel gegen die Flut.',
  'Small, calm and exact. Every degree counts here.': 'Klein, still und genau. Hier zählt jedes Grad.',
  'After sunset the green glows. A live host keeps the crowd awake.':
    'Nach Sonnenuntergang leuchtet das Grün. Ein Live-Host hält alle wach.',
  'The longest putts of all greens. The best score of the week takes the headline prize.':
    'Die längsten Putts von allen. Wer in der Woche am meisten Punkte holt, bekommt den Hauptpreis.',
  'Three holes between hay bales. Rounds are short, nerves are long.':
    'Drei Löcher zwischen Heuballen. Kurze Runden für lange Nerven.',
  'A fast green under winter light. Less force than you think.':
    'Ein schnelles Grün im Winterlicht. Es braucht weniger Kraft, als du denkst.',
  'Opens soon. Bring water.': 'Öffnet bald. Bring Wasser mit.',
  'Free to play, nothing to lose. Try every force from soft to silly.':
    'Kostet nichts, also nichts zu verlieren. Probier jede Kraft von sanft bis albern.',
  'Craters left and right of the line. The ball does not float, sadly.':
    'Krater links und rechts der Linie. Der Ball schwebt leider nicht.',
  'Holes that pay in prize-draw tickets.': 'Hier gewinnst du Tickets für Verlosungen.',
  'Closed for repairs: the robot needs a new wheel.': 'In Reparatur: Der Roboter braucht ein neues Rad.',
  'Hole in one': 'Hole-in-one',
  'Missed putt': 'Vorbei',
  // The lines of a putt's result
  'Close!': 'knapp!',
  'Out Of': 'Im',
  'Bounds!': 'Aus!',

  // The crowd
  Applause: 'Applaus',
  'Lucky Cap': 'Glückskappe',
  'Golden Ball': 'Goldener Ball',
  'High Notes': 'Hohe Töne',
  'Token Rain': 'Tokenregen',
  Fireworks: 'Feuerwerk',
  Sparkler: 'Wunderkerze',
  'Drops a golden ball beside the green': 'Lässt einen goldenen Ball neben das Grün fallen',
  'Lights up the sky': 'Lässt den Himmel leuchten',
  'A small firework of your own': 'Dein eigenes kleines Feuerwerk',
  'Nice putt!': 'Schöner Putt!',
  'So close!': 'So knapp!',
  'Go for it!': 'Trau dich!',
  'What a green!': 'Was für ein Grün!',
  'Good luck!': 'Viel Glück!',

  // Refusals
  'You do not have enough tokens.': 'Du hast nicht genug Tokens.',
  'You do not have enough points.': 'Du hast nicht genug Punkte.',
  'You have no free plays left.': 'Du hast keine Freispiele mehr.',
  'You do not have enough tickets.': 'Du hast nicht genug Tickets.',
  'This ticket is for other draws.': 'Dieses Ticket gilt für andere Verlosungen.',
  'You cannot enter that often.': 'So oft kannst du nicht mitmachen.',
  'This prize draw has ended.': 'Diese Verlosung ist zu Ende.',
  'You can not have this prize again.': 'Diesen Preis bekommst du nicht nochmal.',
  'This name does not fit.': 'Dieser Name passt nicht.',
  'This name is already taken.': 'Dieser Name ist schon vergeben.',
  'This code is not valid.': 'Dieser Code ist ungültig.',
  'This is no e-mail address.': 'Das ist keine E-Mail-Adresse.',
  'There is no account with this e-mail address.': 'Zu dieser E-Mail-Adresse gibt es kein Konto.',
  'This e-mail address is already in use.': 'Diese E-Mail-Adresse wird schon benutzt.',
  'You are already playing a round.': 'Du spielst schon eine Runde.',
  'This course is closed right now.': 'Dieser Kurs ist gerade geschlossen.',
  'Please choose a kinder name.': 'Bitte wähle einen netteren Namen.',
};

/** Around a number or another of the texts. */
const PHRASES: [RegExp, string][] = [
  [/^(\d+) Points$/, '{1} Punkte'],
  [/^\$(\d+) Gift Card$/, '{1}-$-Geschenkkarte'],
  [/^\$(\d+) Golf Shop Voucher$/, 'Golfladen-Gutschein: {1} $'],
  [/^1 (.+) or (.+)$/, '1 {1} oder {2}'],
  [/^1 (Free Play|.+ Ticket)$/, '1 {1}'],
  [/^Play (\d+) rounds\.$/, 'Spiel {1} Runden.'],
  [/^Sink (\d+) putts at the first try\.$/, 'Loch {1} Putts beim ersten Versuch ein.'],
  [/^Win (\d+) matches\.$/, 'Gewinne {1} Matches.'],
  [/^Play on (\d+) days in a row\.$/, 'Spiel an {1} Tagen in Folge.'],
  [/^Finish among the first 3 to reach the (.+) League\.$/, 'Die ersten 3 steigen auf: nächste Liga {1}.'],
  [/^(.+), won on a real green\.$/, '{1}, gewonnen auf einem echten Grün.'],
  [/^One lucky player takes home: (.+)\.$/, 'Einer hat Glück und gewinnt: {1}.'],
  [/^(\d+) lucky players take home: (.+)\.$/, '{1} haben Glück und gewinnen: {2}.'],
  [/^Hole (\d+) of (.+)\. Sink the ball to score\.$/, 'Loch {1} von {2}. Wer einlocht, bekommt Punkte.'],
  [/^(.+) made a hole in one!$/, 'Hole-in-one von {1}!'],
  [/^Reach level (\d+) to play this course\.$/, 'Ab Level {1} kannst du diesen Kurs spielen.'],
];

export function inGerman(text: string): string {
  for (const [english, german] of PHRASES) {
    const parts = english.exec(text);
    if (parts) return german.replace(/\{(\d)\}/g, (_mark, at) => inGerman(parts[at] ?? ''));
  }
  return WORDS[text] ?? text;
}

/** The members of records that players read. */
const READ = new Set([
  ...['name', 'displayName', 'description', 'title', 'message', 'informationText', 'obtainmentGuide'],
  ...['countryName', 'leagueName', 'courseName', 'giftName', 'actionDisplayDescription', 'CurrentLeague'],
  ...['ticketDisplayString', 'coursePricingDisplayText', 'playCostDisplayText', 'pricingDisplayText'],
  ...['resultMessageArray', 'rawMessage'],
]);

function recordsInGerman(value: unknown, member = ''): unknown {
  if (typeof value === 'string') {
    // What a notification tells is a record in itself.
    if (member === 'content' && value.startsWith('{'))
      return JSON.stringify(recordsInGerman(JSON.parse(value)));
    return READ.has(member) ? inGerman(value) : value;
  }
  if (Array.isArray(value)) return value.map((one) => recordsInGerman(one, member));
  if (typeof value !== 'object' || value === null) return value;
  return Object.fromEntries(
    Object.entries(value).map(([name, one]) =>
      // The app makes plurals of it with an s; without it, it takes the name.
      name === 'relatedName' ? [name, null] : [name, recordsInGerman(one, name)],
    ),
  );
}

/** Records as a player reads them: in English, unless German was chosen. */
export const recordsIn = (languageCode: string | null | undefined, value: unknown) =>
  languageCode === 'de' ? recordsInGerman(value) : value;
