/*
 * Draws one copy subscription: the trader's name, a badge while it is enabled, and a line with the
 * terms. A press on the text part asks the UI store for the subscribe sheet, which
 * `CopySubscribeSheetHost` then shows. The button beneath lies outside that pressable part and
 * starts the stopping of this subscription alone.
 */
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import type { CopySubscription } from '@/api/copy';
import { useUiActions } from '@/core/store/ui';
import { formatMinorToRupees } from '@/market/money';
import { publicDisplayName } from '@/ui/badges/profileTexts';
import { Button } from '@/ui/buttons/Button';
import { Box, Card, LETTER_ROOM, Text } from '@/ui/primitives';

import { percentFromBps } from './copyRules';
import { useStopCopying } from './useStopCopying';

/** One trader whom the user copies: pressed, it shows the terms to change them. */
export function CopiedTraderCard({ subscription }: { subscription: CopySubscription }) {
  const { t } = useTranslation();
  // The card only leaves a request in the store. Its `commissionBps` of 0 is read by
  // `commissionOf` in the sheet as "not known" until the trader's profile has loaded, so no false
  // fee of 0 appears.
  const { requestCopySubscribe } = useUiActions();
  const { askToStop } = useStopCopying(subscription.id);
  // `enabled` decides only about the badge: a subscription that is switched off keeps its card,
  // its terms and its stop button.
  const { leaderUserNo, leaderUsername, mirrorBps, maxNotionalMinor, eventTypes, enabled } = subscription;
  const name = publicDisplayName({ username: leaderUsername, userNo: leaderUserNo });
  // With no event types the join gives an empty text, and the line says "all categories" instead.
  const terms = [
    `${percentFromBps(mirrorBps)}%`,
    `₹${formatMinorToRupees(maxNotionalMinor)}`,
    eventTypes.join(', ') || t('copy.categoriesAll'),
  ].join(' · ');

  return (
    <Card gap="space3">
      <Pressable
        role="button"
        // The sheet looks the commission up itself.
        onPress={() => requestCopySubscribe({ leaderUserNo, leaderName: name, commissionBps: 0 })}
      >
        <Box flexDirection="row" alignItems="center" justifyContent="space-between" gap="space3">
          <Text variant="bodyStrong" flex={1} {...LETTER_ROOM} numberOfLines={1}>
            {name}
          </Text>
          {enabled && (
            <Text variant="captionStrong" color="yes700">
              {t('copy.copyingBadge')}
            </Text>
          )}
        </Box>
        <Text variant="caption" fontVariant={['tabular-nums']} marginTop="space1">
          {terms}
        </Text>
      </Pressable>
      <Button
        size="sm"
        variant="secondary"
        title={t('copy.unsubscribe')}
        onPress={askToStop}
        style={{ alignSelf: 'flex-start' }}
      />
    </Card>
  );
}
