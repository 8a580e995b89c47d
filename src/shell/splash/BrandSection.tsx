/*
 * Draws the splash screen's logo badge, brand texts and footer words. The blocks are placed
 * absolutely by a `top` that goes through the layout's `px`, so they keep their distances whatever
 * size `px` gives them. Each block has its own entrance, and the delays of 200, 350 and 1100 bring
 * them in from the logo down to the footer. The footer is exported apart from the brand section
 * and needs the same layout to line up with it.
 */
import { Fragment } from 'react';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import Animated from 'react-native-reanimated';

import { BUILD_BRANDING } from '@/theme/branding';
import { colorWithAlpha } from '@/theme/colorWithAlpha';
import { useTheme } from '@/theme/theme';
import { VelunMark } from '@/ui/badges/VelunMark';
import { Box, Text } from '@/ui/primitives';

import { useSplashEntrance } from './useSplashEntrance';
import { SPLASH_REF_WIDTH, type SplashLayout } from './useSplashLayout';

interface Props {
  layout: SplashLayout;
}

/**
 * With left and right both at 0 a block spans its parent, so its content is centred without a
 * known width. The users add their own `top`.
 */
const ACROSS = { position: 'absolute', left: 0, right: 0, alignItems: 'center' } as const;

/** The logo with the app's name and what it is about. */
export function BrandSection({ layout }: Props) {
  return (
    <>
      <LogoBadge layout={layout} />
      <BrandTexts layout={layout} />
    </>
  );
}

/**
 * The badge reaches from 368 to 368 + 168 = 536, which leaves 20 units before the texts at 556; a
 * larger badge needs those moved as well. Both the shadow values and `elevation` are given,
 * because Android draws its shadow from the latter.
 */
function LogoBadge({ layout: { px } }: Props) {
  const { colors } = useTheme();
  const entrance = useSplashEntrance({ delay: 200, duration: 500, scaleFrom: 0.92 });
  return (
    <Animated.View style={[ACROSS, { top: px(368) }, entrance]}>
      <View
        style={{
          alignItems: 'center',
          justifyContent: 'center',
          width: px(168),
          height: px(168),
          borderRadius: px(40),
          borderWidth: 1,
          borderColor: colors.splashSurfaceBorder,
          backgroundColor: colors.splashSurface,
          shadowColor: colors.splashGlow,
          shadowOffset: { width: 0, height: px(10) },
          shadowOpacity: 0.45,
          shadowRadius: px(30),
          elevation: 10,
        }}
      >
        <VelunMark size={px(104)} variant="light" />
      </View>
    </Animated.View>
  );
}

/**
 * The texts flow downwards from one `top`, so a changed line height or margin moves everything
 * below it. System font scaling is off, as enlarged text would break these fixed distances. The
 * translated name is used when the build's name is null or undefined, but not when it is empty.
 */
function BrandTexts({ layout: { px } }: Props) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  // Starts while the badge is still coming in: that one runs from 200 to 700, this one from 350 to
  // 900.
  const entrance = useSplashEntrance({ delay: 350, duration: 550, translateY: px(14) });
  return (
    <Animated.View style={[ACROSS, { top: px(556) }, entrance]}>
      <Text
        variant="display"
        role="heading"
        fontSize={px(108)}
        lineHeight={px(118)}
        letterSpacing={px(-1.5)}
        allowFontScaling={false}
        adjustsFontSizeToFit // a build may bring a longer name
        numberOfLines={1}
        style={{ maxWidth: px(SPLASH_REF_WIDTH - 80) }}
      >
        {BUILD_BRANDING.appName ?? t('auth.brandName')}
      </Text>
      <Text
        variant="sectionOverline"
        color="brand500"
        fontSize={px(36)}
        lineHeight={px(44)}
        letterSpacing={px(14)}
        allowFontScaling={false}
        style={{ marginTop: px(-4), marginLeft: px(7) }} // the last letter has its spacing too
      >
        {t('auth.splashLockup')}
      </Text>
      <View
        style={{
          width: px(78),
          height: px(3),
          marginTop: px(30),
          borderRadius: px(3),
          backgroundColor: colors.brand500,
          shadowColor: colors.splashGlow,
          shadowOffset: { width: 0, height: 0 },
          shadowOpacity: 0.9,
          shadowRadius: px(10),
          elevation: 6,
        }}
      />
      <Text
        variant="body"
        textAlign="center"
        fontSize={px(30)}
        lineHeight={px(43)}
        allowFontScaling={false}
        style={{ marginTop: px(31), color: colorWithAlpha(colors.textPrimary, 0.88) }}
      >
        {t('auth.splashTagline')}
      </Text>
    </Animated.View>
  );
}

/**
 * Shown in this order. The entries are also the React keys, so they have to differ.
 */
const WORDS = ['auth.splashPredict', 'auth.splashTrade', 'auth.splashProfit'] as const;

/**
 * As a row, the block needs `justifyContent` to centre across, since `alignItems` now works
 * vertically. A dot precedes each word but the first: three words, two dots. Letter spacing leaves
 * 12 after a word, so there are 26 + 12 = 38 units before a dot and 26 + 6 = 32 after it.
 */
export function SplashFooter({ layout: { px } }: Props) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  // Both brand entrances are over by 900 if all mount together, so the footer comes in alone.
  const entrance = useSplashEntrance({ delay: 1100, duration: 500 });
  return (
    <Animated.View
      style={[ACROSS, { top: px(1726), flexDirection: 'row', justifyContent: 'center' }, entrance]}
    >
      {WORDS.map((word, index) => (
        <Fragment key={word}>
          {index > 0 && (
            <Box
              borderRadius="full"
              backgroundColor="brand500"
              style={{ width: px(10), height: px(10), marginHorizontal: px(26) }}
            />
          )}
          <Text
            variant="sectionOverline"
            fontSize={px(26)}
            lineHeight={px(34)}
            letterSpacing={px(12)}
            allowFontScaling={false}
            style={{ marginLeft: px(6), color: colorWithAlpha(colors.textPrimary, 0.82) }}
          >
            {t(word)}
          </Text>
        </Fragment>
      ))}
    </Animated.View>
  );
}
