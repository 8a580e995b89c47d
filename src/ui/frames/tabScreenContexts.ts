/** What a tab screen's frame tells the parts that a screen hands it. */
import { createContext, use } from 'react';
import { makeMutable, type SharedValue } from 'react-native-reanimated';

/** How far the screen is scrolled. Without a frame it stands still at the top. */
export const TabScreenScrollContext = createContext<SharedValue<number>>(makeMutable(0));
export const useTabScreenScrollY = () => use(TabScreenScrollContext);

/** Heights of a screen's own header, which lies over the content. */
export const TabScreenOverlayHeightContext = createContext({ collapsed: 0, expanded: 0 });
export const useTabScreenOverlayHeights = () => use(TabScreenOverlayHeightContext);

/** For what sticks below the header: from 0 at the top to 1 once it may be small. */
export const TabScreenStickyScrollContext = createContext<SharedValue<number> | null>(null);
export const useTabScreenStickyCompactProgress = () => use(TabScreenStickyScrollContext);
