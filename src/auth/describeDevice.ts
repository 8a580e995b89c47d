/**
 * Builds the device's label from its model, system and version, and falls back to fewer parts as
 * they are missing. A system that is not Apple's counts as Android.
 */
const DEVICE_LABEL_MAX_LENGTH = 200;

export interface DeviceFacts {
  isDevice: boolean;
  osName: string | null;
  osVersion: string | null;
  modelName: string | null;
}

/** "Pixel 8 (Android 15)", or as much of it as is known. */
export function describeDevice({ isDevice, osName, osVersion, modelName }: DeviceFacts): string | null {
  const system = osName?.trim() ?? '';
  const isApple = /^(ios|ipados)$/i.test(system);
  if (!isDevice) return isApple ? 'iOS Simulator' : 'Android Emulator';

  const platform = isApple ? (system === 'iPadOS' ? system : 'iOS') : 'Android';
  const model = (modelName ?? (isApple ? '' : 'Android')).trim();
  const version = osVersion?.trim() ?? '';
  const named = version && `${platform} ${version}`;
  const label = model && named ? `${model} (${named})` : model || named || (isApple ? platform : '');
  // Trimmed again, since the cut may fall right after a space.
  return label.slice(0, DEVICE_LABEL_MAX_LENGTH).trim() || null;
}
