/*
 * Composes the animated splash scene and signals the system's launch screen to go once the root
 * has its first layout. A single layout, computed from the window, is handed to the layers, cards
 * and brand parts, so they share one scale and origin. Each layer fades in by its own delay and
 * duration, measured on the common splash clock.
 */
import { StatusBar } from 'expo-status-bar';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import Svg from 'react-native-svg';

import { useIsDarkAppearance } from '@/theme/theme';
import { Box } from '@/ui/primitives';

import { BrandSection, SplashFooter } from './BrandSection';
import { FuturisticPlatform } from './FuturisticPlatform';
import { LeftMarketChart, RightMarketChart } from './MarketCharts';
import { CentralMarketOrb, MarketRings } from './MarketOrb';
import { handOffToAppSplash } from './nativeSplash';
import { PREDICTION_CARDS, PredictionCard, type SplashCard } from './PredictionCard';
import { SplashBackdrop } from './SplashBackdrop';
import { useSplashEntrance } from './useSplashEntrance';
import { SPLASH_REF_HEIGHT, SPLASH_REF_WIDTH, type SplashLayout, useSplashLayout } from './useSplashLayout';

const VIEW_BOX = `0 0 ${SPLASH_REF_WIDTH} ${SPLASH_REF_HEIGHT}`;

/** The first thing the app draws; it takes over from the system's launch screen. */
export function VelunSplashScreen() {
  const layout = useSplashLayout();
  const { offsetX, offsetY, canvasWidth, canvasHeight } = layout;
  // Later siblings lie on top, whatever their delays: the platform starts at 900 ms, after the orb
  // at 700, yet stays beneath it. The longest timing here ends at 900 + 700 = 1600 ms, within the
  // splash's least time of 1800. onLayout may fire again, but the handler acts on its first call
  // alone.
  return (
    <Box flex={1} overflow="hidden" backgroundColor="splashBackdrop" onLayout={handOffToAppSplash}>
      <StatusBar style={useIsDarkAppearance() ? 'light' : 'dark'} />
      <BackdropLayer />
      <View
        style={{
          position: 'absolute',
          left: offsetX,
          top: offsetY,
          width: canvasWidth,
          height: canvasHeight,
        }}
      >
        <SceneLayer layout={layout} delay={150} duration={600}>
          <LeftMarketChart />
          <RightMarketChart />
        </SceneLayer>
        <SceneLayer layout={layout} delay={900} duration={700}>
          <FuturisticPlatform />
        </SceneLayer>
        <SceneLayer layout={layout} delay={700} duration={700} scaleFrom={0.94}>
          <MarketRings />
          <CentralMarketOrb />
        </SceneLayer>
        {PREDICTION_CARDS.map((card, index) => (
          <AnimatedCard key={card.id} card={card} layout={layout} index={index} />
        ))}
        <BrandSection layout={layout} />
        <SplashFooter layout={layout} />
      </View>
    </Box>
  );
}

/** Covers the whole window, whatever its shape; the rest of the scene keeps to the canvas. */
function BackdropLayer() {
  // "slice" scales the drawing until it covers the window and crops the excess, where the default
  // would leave bare strips.
  const entrance = useSplashEntrance({ delay: 0, duration: 400 });
  return (
    <Animated.View style={[StyleSheet.absoluteFill, styles.scenery, entrance]}>
      <Svg width="100%" height="100%" viewBox={VIEW_BOX} preserveAspectRatio="xMidYMid slice">
        <SplashBackdrop />
      </Svg>
    </Animated.View>
  );
}

interface SceneLayerProps {
  layout: SplashLayout;
  delay: number;
  duration: number;
  scaleFrom?: number;
  children: ReactNode;
}

/**
 * The rest of the props goes to the entrance as it is; without scaleFrom the layer just fades.
 */
function SceneLayer({ layout: { canvasWidth, canvasHeight }, children, ...timing }: SceneLayerProps) {
  const entrance = useSplashEntrance(timing);
  return (
    <Animated.View style={[styles.layer, styles.scenery, entrance]}>
      <Svg width={canvasWidth} height={canvasHeight} viewBox={VIEW_BOX}>
        {children}
      </Svg>
    </Animated.View>
  );
}

/**
 * With four cards the delays are 500, 580, 660 and 740 ms. The card's turn sits on the view
 * inside, because the entrance writes this view's transform and would replace it.
 */
function AnimatedCard({ card, layout, index }: { card: SplashCard; layout: SplashLayout; index: number }) {
  const { px } = layout;
  const entrance = useSplashEntrance({ delay: 500 + 80 * index, duration: 600, translateY: px(28) });
  return (
    <Animated.View style={[{ position: 'absolute', left: px(card.left), top: px(card.top) }, entrance]}>
      <PredictionCard card={card} layout={layout} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  layer: { position: 'absolute', left: 0, top: 0 },
  scenery: { pointerEvents: 'none' },
});
