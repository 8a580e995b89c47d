/*
 * Puts together the top of a cricket event from one board, which a hook makes out of the event's
 * score line and the match stream. The board goes to the score card, its balls to the strip below,
 * and its team codes to the title. One mode, chosen in the header, decides both what the card
 * shows and whether the strip shows the over. Focus steers the status bar and the highlight of new
 * balls.
 */
import { StatusBar } from 'expo-status-bar';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { matchFormatLabel } from '@/features/feed/eventMarketList';
import { MAY_BE_DRAWN } from '@/features/sports/cricket/cricketResults';
import { resolveCricketBattingSide, isEmptyCricketScoreboard } from '@/features/sports/cricket/scoreboard';
import { useOptionalIsFocused } from '@/navigation/useOptionalIsFocused';
import { cricketHero } from '@/theme/mediaColors';
import { useRs } from '@/theme/theme';
import { Tag } from '@/ui/badges/Tag';
import { fitFontSize } from '@/ui/fitFontSize';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

import { DarkPart } from '../DarkPart';
import { CricketOverStrip } from './CricketOverStrip';
import { type CricketMode, CricketScoreCard, CricketScoreCardSkeleton } from './CricketScoreCard';
import { LiveChip, ModeToggle } from './ModeToggle';
import type { CricketFeaturedMarket } from './teamChances';
import { useCricketBallHighlight } from './useCricketBallHighlight';
import { type CricketMatchSource, useCricketBoard } from './useCricketBoard';

interface Props extends CricketMatchSource {
  /** The market whose chances are shown; without one there is only the live side. */
  featuredMarket: CricketFeaturedMarket | null;
  onBack: () => void;
  /** Told where the score card ends, from the hero's top. */
  onScoreCardBottom?: (y: number) => void;
  /** As the event has it. */
  matchFormat: string | null;
}

/** The top of a cricket event: the score with the chances, or with the last balls. */
export function CricketEventHero({
  featuredMarket,
  onBack,
  onScoreCardBottom,
  matchFormat,
  ...source
}: Props) {
  // What is left of the props after the named ones is the match source, handed to the board hook
  // as a whole. A new prop that isn't part of that source has to be named above, or it goes along
  // with it.
  const { view, externalFixtureId } = source;
  const rs = useRs();
  const { top } = useSafeAreaInsets();
  const isFocused = useOptionalIsFocused();
  // Holds the user's choice and not what is shown: if the market goes away the live side appears,
  // and once it is back so is the choice.
  const [chosenMode, setChosenMode] = useState<CricketMode>('prediction');
  const { board, snapshot, note, isOver, isLive } = useCricketBoard(source);
  // Tied to focus, so that a hero lying under another screen doesn't answer new balls with a buzz.
  const highlight = useCricketBallHighlight(snapshot, externalFixtureId, {
    active: isFocused,
    haptics: true,
  });

  // The card and the search for the batting side get the same flag, so both read the board in the
  // same way.
  const fromLiveSnapshot = snapshot !== null;
  // The format told by the stream goes before the event's own. It also decides below whether the
  // card may offer a draw.
  const format = matchFormatLabel(snapshot?.matchInfo.formatStr) ?? matchFormat;
  // Without a board there is nothing to switch yet, and without a market there are no chances to
  // switch to.
  const hasSwitch = board !== null && featuredMarket !== null;
  const mode = hasSwitch ? chosenMode : 'live';
  const isPlayed = board !== null && !isEmptyCricketScoreboard(board);
  // The side completes the name of the field, so "A" reads `board.teamA`. Before any play nobody
  // bats, and the strip gets null for the overs.
  const batting = isPlayed ? board[`team${resolveCricketBattingSide(board, { fromLiveSnapshot })}`] : null;

  // The layout of the score card is measured from its parent, which starts at the top of the hero
  // and includes the status bar. A card at 100 with a height of 200 is therefore reported as
  // ending at 300, and again whenever its layout changes.
  return (
    <>
      {isFocused && <StatusBar style="light" />}
      <DarkPart>
        <Box
          paddingHorizontal="pageGutter"
          style={{
            backgroundColor: cricketHero.bg,
            paddingTop: top + rs(8),
            paddingBottom: rs(16),
            gap: rs(12),
          }}
        >
          <Header
            title={board ? `${board.teamA.code} vs ${board.teamB.code}` : view.title}
            format={format}
            isLive={isLive}
            mode={hasSwitch ? mode : null}
            onChooseMode={setChosenMode}
            onBack={onBack}
          />
          <Box onLayout={({ nativeEvent: { layout } }) => onScoreCardBottom?.(layout.y + layout.height)}>
            {board ? (
              <CricketScoreCard
                {...{ board, fromLiveSnapshot, mode, featuredMarket }}
                statusNote={note}
                isOver={isOver}
                canDraw={MAY_BE_DRAWN.test(format ?? '')}
              />
            ) : (
              <CricketScoreCardSkeleton />
            )}
          </Box>
        </Box>
      </DarkPart>
      <CricketOverStrip
        balls={board?.currentOverBalls ?? []}
        battingOvers={batting?.overs ?? null}
        highlightKey={highlight?.eventId ?? null}
        showOver={mode === 'live'}
      />
    </>
  );
}

interface HeaderProps {
  title: string;
  format: string | null;
  isLive: boolean;
  /** Null where there is nothing to switch. */
  mode: CricketMode | null;
  onChooseMode: (mode: CricketMode) => void;
  onBack: () => void;
}

/**
 * Without a mode the toggle makes way for a plain chip, and that only while the match is live. The
 * back icon is the right arrow turned by half a circle.
 */
function Header({ title, format, isLive, mode, onChooseMode, onBack }: HeaderProps) {
  const { t } = useTranslation();
  const rs = useRs();
  return (
    <Box flexDirection="row" alignItems="center" gap="space2" style={{ minHeight: rs(32) }}>
      <Pressable role="button" aria-label={t('common.goBack')} hitSlop={8} onPress={onBack}>
        <Box style={{ transform: [{ rotate: '180deg' }] }}>
          <Icon name="arrowRight" size={rs(24)} stroke={2} color="textPrimary" />
        </Box>
      </Pressable>
      <Title>{title}</Title>
      {format && (
        <Box flexShrink={0}>
          <Tag>{format}</Tag>
        </Box>
      )}
      {mode ? (
        <ModeToggle
          value={mode}
          onChange={onChooseMode}
          isLive={isLive}
          liveLabel={t('event.tabLive')}
          predictionLabel={t('event.tabPrediction')}
        />
      ) : (
        isLive && <LiveChip label={t('event.tabLive')} />
      )}
    </Box>
  );
}

/**
 * The width is known only after the first layout, so the size is worked out again then. The box
 * takes its width from the row and not from its text, so a new font size doesn't set off another
 * measurement.
 */
function Title({ children }: { children: string }) {
  const rs = useRs();
  const [width, setWidth] = useState(0);
  // The width of the text is estimated, not measured: "IND vs AUS" has 10 characters, so at size
  // 20 it counts as 10 × 0.68 × 20 = 136 wide.
  const fontSize = fitFontSize({
    chars: children.length,
    width,
    maxSize: rs(20),
    minSize: rs(12),
    charWidthEm: 0.68,
  });
  return (
    <Box flex={1} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
      <Text
        role="heading"
        fontFamily="PlusJakartaSans_700Bold"
        fontSize={fontSize}
        lineHeight={fontSize * 1.3}
        color="textPrimary"
        numberOfLines={width > 0 ? 2 : 1} // before, the size isn't the one that fits
        {...LETTER_ROOM}
      >
        {children}
      </Text>
    </Box>
  );
}
