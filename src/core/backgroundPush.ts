/**
 * The handler of push messages that arrive while nobody looks at the app. It has nothing to do, since the phone shows
 * them by itself. It stands here and not in a host, because for some of them the phone starts the app without a screen.
 */
import { requireNativeModule } from 'expo';

import { isPreviewClient } from './runningBuild';

const TASK = 'velun-background-push';

interface BackgroundMessages {
  registerTaskAsync: (taskName: string) => Promise<unknown>;
}

async function registerHandler(): Promise<void> {
  const { defineTask } = require('expo-task-manager') as typeof import('expo-task-manager');
  defineTask(TASK, async () => {});
  // Not through the notification kit: loading it would hold up the first screen.
  await requireNativeModule<BackgroundMessages>('ExpoBackgroundNotificationTasksModule').registerTaskAsync(
    TASK,
  );
}

// A phone without push services refuses, and the app must start all the same.
if (!isPreviewClient()) registerHandler().catch(() => {});
