/** Who plays. Players are made up; teams are called as the app knows them. */
export interface Team {
  /**
   * Digits kept as a string. The tables here keep to blocks that do not overlap: clubs 101 to 108,
   * national cricket sides 201 to 204, football 301 to 308, and the tennis players go on at 401
   * under playerId.
   */
  teamId: string;
  name: string;
  short: string;
  /**
   * A hash and six hex digits. The hash matters to crest in teams.ts, which drops the first
   * character unseen: '#004BA0' with MI becomes /pictures/badge/MI-004BA0.svg, and a colour
   * without the hash would lose a digit.
   */
  color: string;
  /**
   * Keeps the order of the source string. For football the index has a meaning: 0 is the keeper, 0
   * to 10 start, and 11 to 15 sit on the bench.
   */
  players: string[];
}

/**
 * Splits the names at a comma followed by one space, and trims nothing. 'A, B' gives two players,
 * 'A,B' stays a single one, and a second space would end up at the front of a name.
 */
const team = (teamId: string, name: string, short: string, color: string, players: string): Team => ({
  teamId,
  name,
  short,
  color,
  players: players.split(', '),
});

export const CRICKET_TEAMS = [
  team('101', 'Mumbai Indians', 'MI', '#004BA0', 'Rohan Khanolkar, Devang Pandit, Aryan Sawant, Kabir Naik'),
  team(
    '102',
    'Chennai Super Kings',
    'CSK',
    '#FACC15',
    'Arvind Subbu, Karthik Raman, Naveen Selvan, Dhruv Iyer',
  ),
  team('103', 'Royal Challengers', 'RCB', '#EC1C24', 'Nikhil Gowda, Varun Hegde, Samarth Rao, Yash Kulkarni'),
  team('104', 'Kolkata Knight Riders', 'KKR', '#3A0CA3', 'Arnab Sen, Ritwik Ghosh, Sourav Pal, Ishan Dutta'),
  team('105', 'Delhi Capitals', 'DC', '#0078BC', 'Kunal Sehrawat, Aman Rathi, Parth Malhotra, Lakshay Dagar'),
  team('106', 'Punjab Kings', 'PBKS', '#DD1F2E', 'Gurnoor Sidhu, Harman Gill, Jaspreet Brar, Tanveer Sandhu'),
  team('107', 'Sunrisers Hyderabad', 'SRH', '#FF822A', 'Tejas Reddy, Rahul Varma, Vamsi Naidu, Akhil Rao'),
  team('108', 'Gujarat Titans', 'GT', '#1C1C1C', 'Harsh Patel, Jay Solanki, Mihir Desai, Dhaval Shah'),
];

/**
 * India's four players also stand first in the club squads 101, 102, 103 and 106. A player's name
 * is therefore no key to one team; it needs the teamId beside it.
 */
export const CRICKET_NATIONS = [
  team('201', 'India', 'IND', '#1D4ED8', 'Rohan Khanolkar, Arvind Subbu, Nikhil Gowda, Gurnoor Sidhu'),
  team('202', 'Australia', 'AUS', '#D4A017', 'Jack Merrow, Tom Halloran, Liam Prentice, Noah Whitcombe'),
  team('203', 'England', 'ENG', '#1E3A8A', 'Harry Coldwell, Ben Ashdown, Will Thackray, Sam Ridley'),
  team('204', 'New Zealand', 'NZ', '#111827', 'Finn Marlow, Caleb Tait, Josh Rangi, Luke Harwood'),
];

/** Eleven who start, the keeper first, and five on the bench. */
export const FOOTBALL_TEAMS = [
  team(
    '301',
    'Brazil',
    'BRA',
    '#F7DF1E',
    'Caio Marques, Davi Rezende, Rafa Brandao, Igor Lacerda, Murilo Teles, Breno Sarmento, Juninho Prado, Otavio Fontes, Luan Siqueira, Thales Moura, Vitor Camargo, Edson Pires, Yago Nunes, Kauan Dias, Heitor Braga, Samuel Rocha',
  ),
  team(
    '302',
    'Argentina',
    'ARG',
    '#75AADB',
    'Mateo Quiroga, Thiago Ledesma, Bruno Salvat, Nico Ferrada, Facundo Iriarte, Lautaro Peralta, Tomas Ocampo, Joaquin Bustos, Franco Medrano, Ramiro Toledo, Ezequiel Luna, Santino Vera, Agustin Paz, Gaspar Rios, Ulises Correa, Benjamin Soto',
  ),
  team(
    '303',
    'France',
    'FRA',
    '#1D4ED8',
    'Hugo Lemaire, Enzo Caradec, Theo Vasseur, Malik Doumbe, Loic Perrin, Yanis Belaid, Mathis Corbel, Adrien Faure, Sami Kone, Noe Garnier, Clement Astier, Ibrahim Sow, Robin Lacaze, Maxence Oudin, Jules Tessier, Karim Haddad',
  ),
  team(
    '304',
    'Spain',
    'ESP',
    '#C60B1E',
    'Iker Montalvo, Pau Serrat, Unai Lizarra, Adri Cobos, Marc Vidal, Hector Arana, Nil Ferrer, Oriol Casals, Javi Baena, Dani Porras, Gorka Etxea, Aleix Roura, Samu Prieto, Lucas Tormo, Xabi Urrutia, Alvaro Mena',
  ),
  team(
    '305',
    'Germany',
    'GER',
    '#1F2937',
    'Jonas Reuter, Lukas Hartung, Finn Albers, Emre Aksoy, Moritz Kessler, Tim Brandner, Jannik Voss, Leon Haas, Felix Ahrens, Paul Dietz, Can Yildirim, Ole Petersen, Niklas Baum, Max Kuhnert, Ben Steiger, Julian Roth',
  ),
  team(
    '306',
    'Portugal',
    'POR',
    '#006600',
    'Tiago Sequeira, Duarte Nabais, Rui Valadas, Joao Serpa, Goncalo Matias, Afonso Leal, Martim Cunha, Vasco Teixeira, Diogo Abrantes, Simao Reis, Henrique Barros, Salvador Melo, Tomas Faria, Nuno Caldeira, Miguel Torres, Andre Quintas',
  ),
  team(
    '307',
    'Japan',
    'JPN',
    '#BC002D',
    'Haruto Kisaragi, Ren Morinaga, Sota Hayakawa, Yuma Onishi, Riku Tachibana, Kaito Murase, Daiki Hoshino, Takumi Ueda, Shun Nagai, Yuto Kuroda, Hinata Okabe, Asahi Minami, Itsuki Sawada, Koki Hirano, Ryo Tanabe, Sho Iwase',
  ),
  team(
    '308',
    'Morocco',
    'MAR',
    '#0B6B3A',
    'Yassin Belkadi, Anas Zerhouni, Ilyas Tazi, Reda Amghar, Hamza Lahlou, Soufiane Drissi, Omar Benjelloun, Mehdi Kabbaj, Bilal Sefrioui, Zakaria Naciri, Ayoub Chraibi, Taha Mansouri, Walid Ouazzani, Imad Rami, Nabil Fassi, Karim Alaoui',
  ),
];

/**
 * The country is a two-letter code in lower case, so India is 'in' here and 'IND' as the short of
 * its team. The rows have no declared type: a field left out of one row turns optional in the
 * inferred type instead of failing here.
 */
export const TENNIS_PLAYERS = [
  { playerId: '401', name: 'Mateus Varela', country: 'br', color: '#0B8F4D' },
  { playerId: '402', name: 'Lukas Brandt', country: 'de', color: '#B91C1C' },
  { playerId: '403', name: 'Arjun Menon', country: 'in', color: '#EA7317' },
  { playerId: '404', name: 'Elliot Marsh', country: 'gb', color: '#1E40AF' },
  { playerId: '405', name: 'Nicolas Aubry', country: 'fr', color: '#2563EB' },
  { playerId: '406', name: 'Kenji Asakura', country: 'jp', color: '#BE123C' },
];

/**
 * utcHours is a fixed offset that may be broken or negative: 5.5 is 5 hours 30 minutes, or
 * 19,800,000 ms, ahead of UTC, and -5 is behind it. Being one number, it knows no summer time;
 * London's 0 and New York's -5 are their winter offsets. rain is a fraction between 0 and 1, not a
 * percentage.
 */
export const CITIES = [
  { cityId: 'mumbai', name: 'Mumbai', country: 'India', utcHours: 5.5, high: 32, rain: 0.08 },
  { cityId: 'delhi', name: 'Delhi', country: 'India', utcHours: 5.5, high: 21, rain: 0.15 },
  { cityId: 'bengaluru', name: 'Bengaluru', country: 'India', utcHours: 5.5, high: 28, rain: 0.12 },
  { cityId: 'chennai', name: 'Chennai', country: 'India', utcHours: 5.5, high: 30, rain: 0.35 },
  { cityId: 'kolkata', name: 'Kolkata', country: 'India', utcHours: 5.5, high: 25, rain: 0.1 },
  { cityId: 'dubai', name: 'Dubai', country: 'United Arab Emirates', utcHours: 4, high: 26, rain: 0.05 },
  { cityId: 'london', name: 'London', country: 'United Kingdom', utcHours: 0, high: 9, rain: 0.55 },
  { cityId: 'new-york', name: 'New York', country: 'United States', utcHours: -5, high: 3, rain: 0.4 },
  { cityId: 'nairobi', name: 'Nairobi', country: 'Kenya', utcHours: 3, high: 26, rain: 0.3 },
];

export const CHANNELS = [
  {
    channelId: 'UCstreetpan',
    name: 'Street Pan',
    handle: '@streetpan',
    category: 'entertainment',
    subscribers: 11_840_000,
  },
  {
    channelId: 'UCgullylab',
    name: 'Gully Lab',
    handle: '@gullylab',
    category: 'science-technology',
    subscribers: 4_930_000,
  },
  {
    channelId: 'UCnoonshow',
    name: 'Noon Show Music',
    handle: '@noonshow',
    category: 'music',
    subscribers: 27_650_000,
  },
];

/**
 * Bare subjects without the word Bill, fit to be set into a sentence that adds it, as
 * openParliament does with its own list: 'Seed Quality' becomes 'Will the Seed Quality Bill pass
 * this session?'.
 */
export const BILLS = [
  'Clean Rivers',
  'Digital Postal Services',
  'Gig Workers Insurance',
  'Coastal Shipping',
  'National Libraries',
  'Seed Quality',
  'Urban Trees',
  'Rail Safety Board',
  'Public Toilets',
  'Solar Rooftops',
  'Handloom Mark',
  'Open Government Data',
  'Rural Broadband',
  'Blood Banks',
  'Heritage Towns',
  'Electric Buses',
  'School Meals',
  'Village Courts',
  'Consumer Repair',
  'Weather Warnings',
  'Groundwater',
  'Night Shift Safety',
  'Museums',
  'Cycle Lanes',
  'Sports Academies',
];
