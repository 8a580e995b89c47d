/*
 * Shows the affiliate's code and lets the link behind it be copied or shared. Code and link may
 * each be missing: without a code a placeholder is drawn, without a link both actions are
 * disabled. Copying and sharing report back through the same toast. While the account still allows
 * a change, an edit button opens the code sheet, which is mounted on that same condition.
 */
import { useRef } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import type { AffiliateAccount } from '@/api/affiliate';
import { useToast } from '@/core/show';
import { NO_FIGURE } from '@/market/money';
import { IconTile } from '@/ui/badges/IconTile';
import { Button } from '@/ui/buttons/Button';
import { Box, Card, Icon, Text } from '@/ui/primitives';
import type { SheetHandle } from '@/ui/sheets/VelunBottomSheetModal';
import { copyText, shareText } from '@/ui/shareText';

import { AffiliateCodeSheet } from './AffiliateCodeSheet';

/** The affiliate's own code, with the link that friends open. */
export function AffiliateReferralLinkCard({ mine }: { mine: AffiliateAccount }) {
  const { t } = useTranslation();
  const toast = useToast();
  // Stays null while canChangeCode is false, because the sheet isn't mounted then; the button that
  // uses it is hidden by the same flag.
  const codeSheet = useRef<SheetHandle>(null);
  const { referralCode, referralLink, canChangeCode } = mine;

  // What is copied is the whole link, although the row shows the code.
  async function copy() {
    // The row is already disabled without a link; the check also narrows the type to a string for
    // copyText.
    if (!referralLink) return;
    try {
      // Awaited so that the success toast appears only after the copy has gone through; a
      // rejection goes to the error toast instead.
      await copyText(referralLink);
      toast.show(t('profile.affiliateLinkCopied'), 'success');
    } catch {
      toast.show(t('common.somethingWentWrong'), 'error');
    }
  }
  async function share() {
    if (!referralLink) return;
    // A rejected share becomes null, so it ends quietly, and the caller, which discards the
    // promise, gets no unhandled rejection.
    const told = await shareText(t('profile.affiliateShareMessage', { link: referralLink })).catch(
      () => null,
    );
    // Only the outcome "copied" gets a toast, the same one as for a direct copy. Any other outcome
    // passes without a word.
    if (told === 'copied') toast.show(t('profile.affiliateLinkCopied'), 'success');
  }

  return (
    <Card gap="space3">
      <Box flexDirection="row" alignItems="center" gap="space2">
        <IconTile icon="link" color="brand600" ground="brand50" size={32} iconSize={16} />
        <Text variant="label" flex={1}>
          {t('profile.affiliateCode')}
        </Text>
        {canChangeCode && (
          <Pressable
            role="button"
            aria-label={t('profile.affiliateEditCode')}
            hitSlop={14}
            onPress={() => codeSheet.current?.present()}
          >
            <Box flexDirection="row" alignItems="center" gap="space1">
              <Icon name="edit" size={14} color="brand600" />
              <Text variant="label" color="brand600">
                {t('common.edit')}
              </Text>
            </Box>
          </Pressable>
        )}
      </Box>
      <Pressable
        role="button"
        aria-label={[referralCode, t('profile.affiliateCopy')].filter(Boolean).join(', ')}
        disabled={!referralLink}
        onPress={() => void copy()}
      >
        <Box
          flexDirection="row"
          alignItems="center"
          gap="space2"
          minHeight={44}
          paddingHorizontal="space3"
          borderRadius="md"
          backgroundColor="surfaceInput"
        >
          <Text variant="bodyStrong" flex={1} numberOfLines={1} selectable>
            {referralCode || NO_FIGURE}
          </Text>
          <Icon name="copy" size={18} color="textSecondary" />
        </Box>
      </Pressable>
      <Button
        title={t('profile.affiliateShare')}
        icon="share"
        variant="secondary"
        disabled={!referralLink}
        onPress={() => void share()}
      />
      {referralCode && (
        <Text variant="caption">
          {t(canChangeCode ? 'profile.affiliateCodeOnceInfo' : 'profile.affiliateCodeChangedInfo')}
        </Text>
      )}
      {canChangeCode && <AffiliateCodeSheet ref={codeSheet} currentCode={referralCode ?? ''} />}
    </Card>
  );
}
