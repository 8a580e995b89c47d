/*
 * Maps the player roles to translation keys for three uses: names, hints and the headings on the
 * pitch.
 */
import type { TextKey } from '@/i18n/types';

import type { FantasyRole } from '../data/players';

/**
 * With satisfies, a role left out or a key that isn't a TextKey fails to compile, while as const
 * keeps the exact keys as types.
 */
type RoleTexts = Record<FantasyRole, TextKey>;

export const ROLE_KEY = {
  WK: 'fantasy.wk',
  BAT: 'fantasy.bat',
  AR: 'fantasy.ar',
  BOWL: 'fantasy.bowl',
} as const satisfies RoleTexts;

export const ROLE_HINT = {
  WK: 'fantasy.roleWk',
  BAT: 'fantasy.roleBat',
  AR: 'fantasy.roleAr',
  BOWL: 'fantasy.roleBowl',
} as const satisfies RoleTexts;

/** Above a row of the pitch. */
export const PITCH_KEY = {
  WK: 'fantasy.pitchWk',
  BAT: 'fantasy.pitchBat',
  AR: 'fantasy.pitchAr',
  BOWL: 'fantasy.pitchBowl',
} as const satisfies RoleTexts;
