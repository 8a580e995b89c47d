/*
 * Turns the parameters of a shared link into a ticket card with a button to its market.
 * SharedTicketScreen parses the link into a claim; SharedTicket loads the market that the claim
 * names and joins the two for the card. A link that can't be parsed and a market that can't be
 * found both end in IncompleteLink, while other failures offer another try. Page frames all of
 * these outcomes alike.
 */
import { useLocalSearchParams, useRouter } from 'expo-router';
import { type ReactNode, useMemo } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useMarketDetail } from '@/api/marketDetailData';
import { readRecord } from '@/core/read';
import { mapMarketDetailPayload } from '@/market/mappers';
import { marketOrGameHref, START_HREF } from '@/navigation/links';
import { useNavigationGuard } from '@/navigation/useNavigationGuard';
import { useRs } from '@/theme/theme';
import { Button } from '@/ui/buttons/Button';
import { ScreenState } from '@/ui/feedback/ScreenState';
import { SkeletonBlock } from '@/ui/feedback/SkeletonBlock';
import { useTellDrawn } from '@/ui/frames/firstScreen';
import { Box, StatusBarChrome, Text } from '@/ui/primitives';
import { parseTicketParams, type TicketClaim, ticketOfMarket } from '@/ui/shareTicket/shareTicket';
import { ShareTicketCard } from '@/ui/shareTicket/ShareTicketCard';

/** Where the link of a shared ticket leads: the ticket, and the way to its market. */
export function SharedTicketScreen() {
  const params = useLocalSearchParams<Record<string, string | string[]>>();
  // A null claim means that SharedTicket isn't mounted, so no market is asked for.
  const claim = useMemo(() => parseTicketParams(params), [params]);
  return <Page>{claim ? <SharedTicket claim={claim} /> : <IncompleteLink />}</Page>;
}

/**
 * The frame stays mounted whatever is inside. Its content is centred when short and scrolls when
 * long, since flexGrow lets it fill the screen without limiting its height.
 */
function Page({ children }: { children: ReactNode }) {
  useTellDrawn();
  const rs = useRs();
  const { top, bottom } = useSafeAreaInsets();
  return (
    <Box flex={1} backgroundColor="surfacePage" style={{ paddingTop: top }}>
      <StatusBarChrome backgroundColor="surfacePage" />
      <ScrollView
        showsVerticalScrollIndicator={false}
        contentContainerStyle={{
          flexGrow: 1,
          justifyContent: 'center',
          alignSelf: 'center',
          width: '100%',
          maxWidth: rs(460),
          gap: rs(20),
          padding: rs(20),
          paddingBottom: bottom + rs(32),
        }}
      >
        {children}
      </ScrollView>
    </Box>
  );
}

function SharedTicket({ claim }: { claim: TicketClaim }) {
  const { t } = useTranslation();
  const rs = useRs();
  const router = useRouter();
  const { run } = useNavigationGuard();
  const { data: detail, loading, error, refetch } = useMarketDetail(claim.marketNo);
  // The hooks stand above this line because React needs them to run in the same order on every
  // render, also on those that return early.
  if (loading) return <SkeletonBlock height={rs(280)} borderRadius="xl" />;
  // No market without an error, or with a 404, means that the link leads nowhere, and trying again
  // wouldn't help. Any other error, such as a 500, falls through to the next line and its retry.
  if (!detail && (!error || readRecord(error).status === 404)) return <IncompleteLink />;
  if (!detail) return <ScreenState error={error} onRetry={() => void refetch()} />;

  // The detail is used in two forms: mapped for the card and the title, and as it came for the
  // event's metadata and type, which help to choose the link.
  const market = mapMarketDetailPayload(detail);
  // Also for a round that has ended: whoever sees a friend's win wants to play, not to read of it.
  const href = marketOrGameHref(claim.marketNo, detail.eventMetadata, market.title, detail.eventType);
  // Goes through the navigation guard's run rather than calling the router directly.
  const openMarket = () => run(() => router.replace(href)); // no way back to the ticket
  return (
    <>
      <ShareTicketCard ticket={ticketOfMarket(claim, market, { yes: t('common.yes'), no: t('common.no') })} />
      <Box style={{ gap: rs(10) }}>
        <Button title={t('portfolio.shareOpenMarket')} size="lg" onPress={openMarket} />
        <Text variant="caption" color="textSecondary" textAlign="center">
          {t('portfolio.shareDisclaimer')}
        </Text>
      </Box>
    </>
  );
}

/**
 * Shown for a link that can't be parsed as well as for a market that isn't there. It replaces the
 * screen, so that going back doesn't return to the dead link.
 */
function IncompleteLink() {
  const { t } = useTranslation();
  const router = useRouter();
  const rs = useRs();
  return (
    <Box alignItems="center" style={{ gap: rs(12) }}>
      <Text variant="h3" role="heading" textAlign="center">
        {t('portfolio.shareInvalidTitle')}
      </Text>
      <Text variant="body" color="textSecondary" textAlign="center">
        {t('portfolio.shareInvalidBody')}
      </Text>
      <Button
        title={t('portfolio.shareBrowse')}
        variant="secondary"
        onPress={() => router.replace(START_HREF)}
      />
    </Box>
  );
}
