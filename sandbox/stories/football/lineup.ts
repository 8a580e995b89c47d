import type { Random } from '../../random';
import type { Team } from '../teams';

const FORMATIONS = ['4-3-3', '4-2-3-1', '4-4-2', '3-5-2'];
const STARTERS = 11;

/** Who plays for one side, and who has come on and gone off. */
export class Lineup {
  readonly formation: string;
  readonly onPitch: string[];
  private readonly bench: string[];

  constructor(
    private readonly team: Team,
    private readonly random: Random,
  ) {
    this.formation = random.pick(FORMATIONS);
    this.onPitch = team.players.slice(0, STARTERS);
    this.bench = team.players.slice(STARTERS);
  }

  /** Anybody on the pitch but the keeper. */
  pick = () => this.onPitch[this.random.whole(1, this.onPitch.length - 1)]!;

  substitute() {
    const player = this.bench.shift()!;
    const place = this.random.whole(1, this.onPitch.length - 1);
    const [playerOut = null] = this.onPitch.splice(place, 1, player);
    return { player, playerOut };
  }

  sendOff(player: string) {
    this.onPitch.splice(this.onPitch.indexOf(player), 1);
  }

  /** The team sheet, which does not change any more. */
  sheet() {
    const rows = this.formation.split('-').map(Number);
    // Everybody between the defence and the last row is a midfielder.
    const positions = rows.flatMap((count, row) => {
      const position = row === 0 ? 'D' : row === rows.length - 1 ? 'F' : 'M';
      return Array.from({ length: count }, () => position);
    });
    const person = (name: string, order: number) => ({
      name,
      order,
      shirtNumber: order + 1,
      position: order === 0 ? 'G' : (positions[order - 1] ?? ['G', 'D', 'M', 'M', 'F'][order - STARTERS]),
      imageUrl: `/pictures/face/${name.replaceAll(' ', '-')}.svg`,
      imageCredit: order % 4 === 0 ? `${this.team.name} team archive` : null,
    });
    const people = this.team.players.map(person);
    return {
      formation: this.formation,
      starters: people.slice(0, STARTERS),
      substitutes: people.slice(STARTERS),
    };
  }
}
