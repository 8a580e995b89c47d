import { useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, ScrollView, StyleSheet, type View } from 'react-native';

import { useMeProfile } from '@/api/useMeProfile';
import { getErrorMessage } from '@/core/errors';
import { colorWithAlpha } from '@/theme/colorWithAlpha';
import { WEB_APP_MAX_WIDTH } from '@/theme/layout';
import { useReducedMotion } from '@/theme/motion';
import { useLayoutDimensions, useRs, useTheme } from '@/theme/theme';
import { Dialog } from '@/ui/sheets/Dialog';

import { Button } from '../buttons/Button';
import { useFormFailure } from '../inputs/useFormFailure';
import { Box, Text } from '../primitives';
import { SheetHeader } from '../sheets/SheetHeader';
import { loadNativeShare, SHARE_UNAVAILABLE } from './nativeShare';
import { type ShareTicket, ticketShareUrl } from './shareTicket';
import { ShareTicketCard } from './ShareTicketCard';

interface Props {
  /** Null while there is nothing to share. */
  ticket: ShareTicket | null;
  onClose: () => void;
}

/** Shows a ticket and sends it: as a picture, with a link to its market. */
export function ShareTicketSheet({ ticket, onClose }: Props) {
  return ticket && <OpenSheet ticket={ticket} onClose={onClose} />;
}

/** The card of whoever is signed in, whatever name the ticket came with. */
function useOwnTicket(ticket: ShareTicket): ShareTicket {
  const { profile } = useMeProfile();
  const own = { ...ticket, handle: profile?.username?.trim() || null };
  return { ...own, url: ticketShareUrl(own) };
}

function OpenSheet({ ticket: given, onClose }: { ticket: ShareTicket; onClose: () => void }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const rs = useRs();
  const still = useReducedMotion();
  const { width } = useLayoutDimensions();
  const ticket = useOwnTicket(given);
  const card = useRef<View>(null);
  const { disabled, failure, share } = useShare(
    card,
    t('portfolio.shareMessage', { title: ticket.title, url: ticket.url }),
  );

  return (
    <Dialog
      visible
      transparent
      statusBarTranslucent
      animationType={still ? 'none' : 'fade'}
      onRequestClose={onClose}
      aria-label={t('portfolio.shareTitle')}
      tabIndex={-1} // takes the focus at first, which a browser would give to the backdrop
    >
      <Box
        flex={1}
        alignItems="center"
        justifyContent="center"
        paddingVertical="space6"
        style={{ backgroundColor: colorWithAlpha(colors.shadowBase, 0.8) }}
      >
        {/* Behind the panel and not around it, so that a press on the panel does not reach it. */}
        <Pressable
          role="button"
          aria-label={t('common.closeSheet')}
          style={StyleSheet.absoluteFill}
          onPress={onClose}
          tabIndex={-1}
        />
        <Box
          width="100%"
          maxWidth={Math.min(width, WEB_APP_MAX_WIDTH) - rs(40)}
          maxHeight="100%"
          padding="space4"
          gap="space4"
          borderRadius="xl"
          backgroundColor="surfaceCard"
        >
          <SheetHeader title={t('portfolio.shareTitle')} onClose={onClose} />
          <ScrollView style={styles.card} showsVerticalScrollIndicator={false}>
            <ShareTicketCard ref={card} ticket={ticket} />
          </ScrollView>
          {failure && (
            <Text variant="bodySm" color="no500" role="alert" accessibilityLiveRegion="polite">
              {failure}
            </Text>
          )}
          <Button
            title={t('portfolio.shareCta')}
            icon="share"
            size="lg"
            loading={disabled}
            onPress={() => void share()}
          />
        </Box>
      </Box>
    </Dialog>
  );
}

function useShare(card: { current: View | null }, message: string) {
  const { t } = useTranslation();
  const { failure, setFailure, tellFailure, isHere } = useFormFailure(t('portfolio.shareTitle'));
  const [native] = useState(loadNativeShare);
  const [disabled, setDisabled] = useState(false);
  const sharing = useRef(false); // told at once, so that a second tap in the same moment finds it

  const share = async () => {
    if (sharing.current || !card.current) return;
    if (!native) {
      setFailure(t(SHARE_UNAVAILABLE));
      return;
    }
    sharing.current = true;
    setDisabled(true);
    setFailure(null);
    try {
      const picture = await native.captureRef(card.current);
      if (isHere()) await native.open(picture, message);
    } catch (error) {
      tellFailure(getErrorMessage(error));
    }
    sharing.current = false;
    setDisabled(false);
  };
  return { disabled, failure, share };
}

const styles = StyleSheet.create({ card: { flexGrow: 0, flexShrink: 1 } });
