/** Who plays. Players are made up; teams are called as the app knows them. */
export interface Team {
  teamId: string;
  name: string;
  short: string;
  color: string;
  players: string[];
}

export const team = (teamId: string, name: string, short: string, color: string, players: string): Team => ({
  teamId,
  name,
  short,
  color,
  players: players.split(', '),
});

export const crest = ({ short, color }: Team) => `/pictures/badge/${short}-${color.slice(1)}.svg`;

/** The two teams of a match, as its event names them. */
export function sides(home: Team, away: Team) {
  return {
    homeTeamId: home.teamId,
    homeTeamName: home.name,
    homeTeamShortName: home.short,
    homeTeamImageUrl: crest(home),
    awayTeamId: away.teamId,
    awayTeamName: away.name,
    awayTeamShortName: away.short,
    awayTeamImageUrl: crest(away),
  };
}
