/**
 * The screens that people open next, from home or once they have signed in. A browser fetches their code as soon as the
 * start is over: where it is missing the screen opens white, and React holds back what follows for 300 ms.
 */
import { keepTrying } from './core/lateComponent';
import { afterStart } from './ui/frames/firstScreen';

const NEXT_SCREENS = [
  () => import('./routes/market/[id]'),
  () => import('./routes/event/[eventNo]'),
  () => import('./routes/(tabs)/profile'),
  () => import('./routes/(tabs)/portfolio'),
  () => import('./routes/search'),
  () => import('./routes/(tabs)/leaderboard'),
  () => import('./routes/profile/notifications'),
  () => import('./routes/(auth)/set-pin'),
];

/** One after the other, so that whatever the user asks for meanwhile has the line nearly to itself. */
async function fetchNextScreens() {
  const { connection } = navigator as { connection?: { saveData?: boolean } };
  if (connection?.saveData) return;
  // These two are in the page. Imported above, they would run before the first questions go out, and delay them.
  const { fetchSheets } = await import('./shell/LateSheetHosts');
  const { fetchLetters } = await import('./theme/useAppFonts.web');
  await fetchSheets(); // most first taps are trades
  for (const fetchCode of NEXT_SCREENS) await keepTrying(fetchCode);
  await fetchLetters();
}

// What doesn't come now is asked for when it is opened.
afterStart(() => void fetchNextScreens().catch(() => {}));
