/*
 * Holds the tennis cast and groups it into sides of one or two players. Each discipline joins a
 * list of sides to its competition and number of sets, and `announceTennis` draws opponents from
 * that list. The helpers at the end turn players and sides into picture paths, shown names and
 * ids; `idOf` joins ids with a plus sign, and `playsTennisIn` splits team ids at that sign.
 */
import type { ListedEvent } from '../../world';

interface Player {
  /**
   * Must not contain a plus sign, which separates the partners of a pair in `idOf`.
   */
  playerId: string;
  name: string;
  country: string;
  color: string;
}

/**
 * The order decides the pairs: in doubles the first four meet the last four, so 401 plays with
 * 405; in mixed the place is shared, so 421 plays with 401.
 */
const men: Player[] = [
  { playerId: '401', name: 'Mateus Varela', country: 'br', color: '#0B8F4D' },
  { playerId: '402', name: 'Lukas Brandt', country: 'de', color: '#B91C1C' },
  { playerId: '403', name: 'Arjun Menon', country: 'in', color: '#EA7317' },
  { playerId: '404', name: 'Elliot Marsh', country: 'gb', color: '#1E40AF' },
  { playerId: '405', name: 'Nicolas Aubry', country: 'fr', color: '#2563EB' },
  { playerId: '406', name: 'Kenji Asakura', country: 'jp', color: '#BE123C' },
  { playerId: '407', name: 'Alejandro de la Fuente', country: 'es', color: '#F6C945' },
  { playerId: '408', name: 'Youssef El Idrissi', country: 'ma', color: '#0F766E' },
];
/**
 * Must not be longer than `men`, or the last women get an undefined partner in mixed.
 */
const women: Player[] = [
  { playerId: '421', name: 'Ishani Deshpande', country: 'in', color: '#EA7317' },
  { playerId: '422', name: 'Georgia Whitcombe', country: 'au', color: '#FACC15' },
  { playerId: '423', name: 'Clara Monteil', country: 'fr', color: '#1D4ED8' },
  { playerId: '424', name: 'Hana Morikawa', country: 'jp', color: '#DB2777' },
  { playerId: '425', name: 'Sofia Quiroga', country: 'ar', color: '#38BDF8' },
  { playerId: '426', name: 'Ines Carvalhal', country: 'pt', color: '#15803D' },
  { playerId: '427', name: 'Lucia Benavent', country: 'es', color: '#B91C1C' },
  { playerId: '428', name: 'Charlotte Pemberton-Hughes', country: 'gb', color: '#1E3A8A' },
];
/** "A. Hoffmann" is either of them. */
export const SISTERS: [Player, Player] = [
  { playerId: '441', name: 'Anna Hoffmann', country: 'de', color: '#1D4ED8' },
  { playerId: '442', name: 'Antje Hoffmann', country: 'de', color: '#FACC15' },
];
export const TENNIS_PLAYERS = [...men, ...women, ...SISTERS];

/** One or two players: who stands on one side of the net. */
export type Side = Player[];

const alone = (players: Player[]): Side[] => players.map((player) => [player]);
const pairs = (ones: Player[], others: Player[]): Side[] => ones.map((player, i) => [player, others[i]!]);

export interface Discipline {
  /**
   * At least two are needed, since a match draws two different ones.
   */
  sides: Side[];
  competition: string;
  format: 'singles' | 'doubles' | 'mixed';
  gender: 'men' | 'women' | null;
  bestOf: 3 | 5;
}

/** The men and the women of Pune play for two trophies of one name. */
export const DISCIPLINES = {
  men: { sides: alone(men), competition: 'Pune Open', format: 'singles', gender: 'men', bestOf: 3 },
  women: { sides: alone(women), competition: 'Pune Open', format: 'singles', gender: 'women', bestOf: 3 },
  five: {
    sides: alone(men),
    competition: 'Delhi Championships',
    format: 'singles',
    gender: 'men',
    bestOf: 5,
  },
  doubles: {
    sides: pairs(men.slice(0, 4), men.slice(4)),
    competition: 'Goa Masters',
    format: 'doubles',
    gender: 'men',
    bestOf: 3,
  },
  mixed: { sides: pairs(women, men), competition: 'Goa Masters', format: 'mixed', gender: null, bestOf: 3 },
} satisfies Record<string, Discipline>;

/**
 * `satisfies` keeps the literal keys, so this is a union of five names and not just `string`.
 */
export type DisciplineName = keyof typeof DISCIPLINES;

export const faceOf = ({ name }: Player) => `/pictures/face/${name.replaceAll(' ', '-')}.svg`;

/**
 * Cuts at the first space: "Youssef El Idrissi" gives "El Idrissi". Without a space, `indexOf`
 * gives -1 and the whole name stays.
 */
const surname = ({ name }: Player) => name.slice(name.indexOf(' ') + 1);
/** Pairs go by their surnames. */
export const nameOf = (side: Side) => (side.length > 1 ? side.map(surname).join(' / ') : side[0]!.name);
/**
 * The order of partners counts: "401+405" is another id than "405+401".
 */
export const idOf = (side: Side) => side.map(({ playerId }) => playerId).join('+');

/** Alone or with a partner. */
export const playsTennisIn = ({ metadata }: ListedEvent, playerId: string) =>
  [metadata.homeTeamId, metadata.awayTeamId].some((id) => String(id).split('+').includes(playerId));
