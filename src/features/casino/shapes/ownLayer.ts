import { Platform, type ViewStyle } from 'react-native';

/** For what moves as it is. A browser would draw it anew in every frame; phones move the picture in any case. */
export const OWN_LAYER = Platform.OS === 'web' ? ({ willChange: 'transform' } as ViewStyle) : null;
