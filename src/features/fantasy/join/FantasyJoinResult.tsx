/*
 * Shows how a run of joins ended and offers the steps that fit. Icon, colours and title come from
 * a table by the reason the run stopped, the sentence from a function that the sheet also uses for
 * its toast. The component keeps no state: the buttons call back to the sheet, which decides where
 * they lead.
 */
import type { TFunction } from 'i18next';
import { useTranslation } from 'react-i18next';

import type { TextKey } from '@/i18n/types';
import type { ColorToken } from '@/theme/palette';
import { useRs } from '@/theme/theme';
import { Button } from '@/ui/buttons/Button';
import type { IconName } from '@/ui/iconGlyphs';
import { Box, Icon, Text } from '@/ui/primitives';

import { fantasyFailureMessage } from '../data/failures';
import type { JoinSummary } from './useFantasyJoinSheet';

interface Props {
  summary: JoinSummary;
  /**
   * Teams the run set out to join, paid or not. It shows only after a stop with more than one
   * team: 3 attempted and 1 paid gives the caption paid 1 and total 3.
   */
  total: number;
  /**
   * Read only for 'failed'; the other outcomes have fixed texts.
   */
  error: unknown;
  /**
   * Offered as soon as one team is paid, also when the run was stopped after that.
   */
  onViewContest: () => void;
  /** Null where no money can be added. */
  onAddMoney: (() => void) | null;
  /**
   * Offered for 'failed' alone. After a timeout the payment may still go through, so there is only
   * the way to the contest, if a team was paid, and the way out.
   */
  onRetry: () => void;
  onClose: () => void;
}

interface Look {
  icon: IconName;
  ink: ColorToken;
  fill: ColorToken;
  title: TextKey;
}

/**
 * The check with satisfies keeps the exact keys, so a new reason to stop that has no look here
 * fails to compile where the table is read.
 */
const LOOKS = {
  joined: { icon: 'check', ink: 'yes700', fill: 'yes50', title: 'fantasy.joinedTitle' },
  timeout: { icon: 'clock', ink: 'warning700', fill: 'warning50', title: 'fantasy.stillConfirming' },
  voided: { icon: 'close', ink: 'warning700', fill: 'warning50', title: 'common.cancelled' },
  rejected: { icon: 'close', ink: 'no700', fill: 'no50', title: 'fantasy.paymentDeclined' },
  failed: { icon: 'close', ink: 'no700', fill: 'no50', title: 'fantasy.loadError' },
} as const satisfies Record<string, Look>;

/** What became of the teams, in a sentence. */
export function joinResultText({ paid, stoppedBy }: JoinSummary, error: unknown, t: TFunction): string {
  if (stoppedBy === 'failed') return fantasyFailureMessage(error, t);
  if (stoppedBy === 'voided') return t('activity.reasonFantasyRefund');
  if (stoppedBy === 'rejected') return t('fantasy.paymentDeclinedBody');
  // A reason that is left at this point is the timeout. Without one the whole run went through,
  // and the count is of paid teams.
  return stoppedBy ? t('fantasy.stillConfirmingBody') : t('fantasy.joinedBody', { count: paid.length });
}

/** The same with what can be done about it. */
export function FantasyJoinResult({
  summary,
  total,
  error,
  onViewContest,
  onAddMoney,
  onRetry,
  onClose,
}: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  const { paid, stoppedBy } = summary;
  // No reason to stop means success, which has its look under 'joined'.
  const { icon, ink, fill, title } = LOOKS[stoppedBy ?? 'joined'];
  return (
    <Box alignItems="center" gap="space3" paddingVertical="space5" role="alert">
      <Box
        width={rs(56)}
        height={rs(56)}
        alignItems="center"
        justifyContent="center"
        borderRadius="full"
        backgroundColor={fill}
      >
        <Icon name={icon} size={rs(28)} stroke={2.25} color={ink} />
      </Box>
      <Text variant="h3" textAlign="center">
        {t(title)}
      </Text>
      <Text variant="body" color="textSecondary" textAlign="center">
        {joinResultText(summary, error, t)}
      </Text>
      {stoppedBy && total > 1 && (
        <Text variant="caption" textAlign="center">
          {t('fantasy.partialJoined', { paid: paid.length, total })}
        </Text>
      )}
      <Box alignSelf="stretch" gap="space2" paddingTop="space3">
        {paid.length > 0 && <Button size="lg" title={t('fantasy.viewContest')} onPress={onViewContest} />}
        {stoppedBy === 'rejected' && onAddMoney && (
          <Button size="lg" title={t('wallet.addMoney')} onPress={onAddMoney} />
        )}
        {stoppedBy === 'failed' && (
          <Button size="lg" variant="secondary" title={t('fantasy.retry')} onPress={onRetry} />
        )}
        <Button size="lg" variant="ghost" title={t('fantasy.done')} onPress={onClose} />
      </Box>
    </Box>
  );
}
