/*
 * Shows the role limits of a team in a dialog, once as a sentence with the maxima and once as a
 * table of minima and maxima. Both take their figures from `limitOf`, so they cannot disagree. The
 * dialog holds no state: the backdrop, the button and the platform's close request all call
 * `onClose`, and the parent then has to turn `visible` off.
 */
import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet, useWindowDimensions } from 'react-native';

import { NO_FIGURE } from '@/market/money';
import { useReducedMotion } from '@/theme/motion';
import { useRs } from '@/theme/theme';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';
import { Dialog } from '@/ui/sheets/Dialog';

import { FANTASY_ROLES, type FantasyRole, type FantasyTeamRules, type RoleBand } from '../data/players';
import { pressedStyle } from '../kit/pressedStyle';

interface Props {
  visible: boolean;
  onClose: () => void;
  /**
   * Null is allowed: the dialog then shows the `USUAL` band for each role.
   */
  rules: FantasyTeamRules | null;
}

/**
 * Stands in for a role without a band of its own, so a table without rules reads 1 and 8 in its
 * columns.
 */
const USUAL: RoleBand = { min: 1, max: 8 };
/**
 * A limit that is infinite or NaN is shown as `NO_FIGURE`, because `String` would print the word
 * "Infinity" or "NaN" in the cell.
 */
const shown = (limit: number) => (Number.isFinite(limit) ? String(limit) : NO_FIGURE);

/** How many players of each role a team may have. */
export function FantasySelectionRulesModal({ visible, onClose, rules }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  const still = useReducedMotion();
  const { width } = useWindowDimensions();
  // The fallback replaces a whole band, not one end of it. A role with min 2 and max 5 gives "2"
  // and "5"; a role that is missing gives "1" and "8".
  const limitOf = (role: FantasyRole, end: keyof RoleBand) => shown((rules?.roles[role] ?? USUAL)[end]);
  const title = t('fantasy.selectionRulesTitle');
  return (
    <Dialog
      visible={visible}
      transparent
      statusBarTranslucent
      animationType={still ? 'none' : 'fade'}
      onRequestClose={onClose}
      aria-label={title}
    >
      <Box flex={1} alignItems="center" justifyContent="center" tabIndex={-1} style={styles.backdrop}>
        <Pressable
          role="button"
          aria-label="Close selection rules"
          style={StyleSheet.absoluteFill}
          onPress={onClose}
          tabIndex={-1}
        />
        <Box
          width={Math.min(width - 40, rs(360))}
          gap="space3"
          padding="space5"
          borderRadius="xl"
          backgroundColor="surfaceCard"
        >
          <Text variant="h2" {...LETTER_ROOM}>
            {title}
          </Text>
          <Text variant="bodySm">
            {t('fantasy.selectionRulesDesc', {
              wk: limitOf('WK', 'max'),
              bat: limitOf('BAT', 'max'),
              ar: limitOf('AR', 'max'),
              bowl: limitOf('BOWL', 'max'),
            })}
          </Text>
          <Box borderWidth={1} borderColor="borderDefault" borderRadius="md" overflow="hidden">
            <Row cells={['', ...FANTASY_ROLES]} isHead />
            <Row
              cells={[t('fantasy.selectionRulesMin'), ...FANTASY_ROLES.map((role) => limitOf(role, 'min'))]}
            />
            <Row
              cells={[t('fantasy.selectionRulesMax'), ...FANTASY_ROLES.map((role) => limitOf(role, 'max'))]}
            />
          </Box>
          <Pressable
            role="button"
            aria-label={t('fantasy.gotIt')}
            onPress={onClose}
            style={(state) => [{ alignSelf: 'flex-end' }, pressedStyle(state)]}
          >
            <Box
              minHeight={rs(44)}
              justifyContent="center"
              paddingHorizontal="space5"
              borderRadius="lg"
              backgroundColor="no500"
            >
              <Text variant="labelBold" color="textOnMedia" {...LETTER_ROOM}>
                {t('fantasy.gotIt')}
              </Text>
            </Box>
          </Pressable>
        </Box>
      </Box>
    </Dialog>
  );
}

/**
 * The first cell is the row's label and the rest are figures. Widths are fixed by column, 24% and
 * then 19% each, so the separate rows line up as a table: a label and four roles make 24 + 4 × 19
 * = 100%. A further role would overflow the row unless these shares change.
 */
function Row({ cells, isHead = false }: { cells: readonly string[]; isHead?: boolean }) {
  return (
    <Box
      flexDirection="row"
      borderTopWidth={isHead ? 0 : 1}
      borderColor="borderDefault"
      backgroundColor={isHead ? 'surfaceInput' : 'surfaceCard'}
    >
      {cells.map((cell, column) => (
        <Box key={column} width={column === 0 ? '24%' : '19%'} paddingVertical="space2">
          <Text
            variant={isHead || column === 0 ? 'captionStrong' : 'labelStrong'}
            color={isHead || column === 0 ? 'textSecondary' : 'textPrimary'}
            {...LETTER_ROOM}
            textAlign="center"
            numberOfLines={1}
            fontVariant={['tabular-nums']}
          >
            {cell}
          </Text>
        </Box>
      ))}
    </Box>
  );
}

/**
 * The backdrop box can take focus from code through its `tabIndex` of -1; an outline of width 0
 * keeps a browser from drawing a ring around the whole screen.
 */
const styles = StyleSheet.create({
  backdrop: { backgroundColor: 'rgba(0, 0, 0, 0.55)', outlineStyle: 'solid', outlineWidth: 0 },
});
