import { useTranslation } from 'react-i18next';

import { formatFantasyCredits, formatFantasyPoints } from '../data/format';
import type { FantasyPlayer, FantasyTeamRules } from '../data/players';
import { displayPoints, fantasyCredit, type FantasyLineup } from '../data/teamRules';
import type { FantasyDisplayMode } from '../kit/TeamPieces';

/** What stands under the names on the ground: what a player costs, or brings to this team. */
export function usePitchDetail(
  mode: FantasyDisplayMode,
  team: FantasyLineup | null,
  rules: FantasyTeamRules | null,
) {
  const { t } = useTranslation();
  return ({ pid, credit, points }: FantasyPlayer): string => {
    if (mode === 'credits' || !team || !rules) return formatFantasyCredits(fantasyCredit(credit));
    const counted = displayPoints(points, pid, team.captainPid, team.viceCaptainPid, rules);
    return t('fantasy.points', { points: formatFantasyPoints(counted) });
  };
}
