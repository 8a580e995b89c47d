import { type ComponentType, createElement, lazy, useState } from 'react';

import { fetchInTime } from './fetchInTime';

const RETRY_MS = 2000;
/** A line that swallows the question must not keep the code from being asked for again. */
const ASK_HOST_MS = 5000;

/**
 * Code that the browser fetches on demand. Many hosts answer with the page itself where a file is gone with an older
 * version: then nothing fails until the code is looked for.
 */
export const isCodeMissing = (error: unknown): error is Error & { request?: string } =>
  error instanceof Error &&
  (error.name === 'AsyncRequireError' || error.message.startsWith('Requiring unknown module'));

/** Whether only a fresh page can help. A browser doesn't say why a file hasn't come, so its host is asked. */
async function isGone(error: unknown): Promise<boolean> {
  if (!isCodeMissing(error)) return false;
  if (!error.request) return true;
  return fetchInTime(fetch, error.request, { method: 'HEAD' }, ASK_HOST_MS).then(
    ({ status }) => status === 404,
    () => false,
  );
}

/** Loads code as soon as the line carries it. Fails when a new version has taken its place. */
export async function keepTrying<Result>(load: () => Promise<Result>): Promise<Result> {
  for (;;) {
    try {
      return await load();
    } catch (error) {
      if (await isGone(error)) throw error;
      await new Promise((resolve) => setTimeout(resolve, RETRY_MS)); // the line is down
    }
  }
}

/**
 * A component whose code isn't part of the start. It suspends until the code is there, which `fetchCode` may ask for
 * beforehand. Unlike `lazy` it doesn't give up while the code can still come, and draws at once when it has come before.
 */
export function lateComponent<Props extends object>(load: () => Promise<ComponentType<Props>>) {
  let fetched: ComponentType<Props> | undefined;
  let fetching: Promise<{ default: ComponentType<Props> }> | undefined;
  const fetchCode = () =>
    (fetching ??= keepTrying(load).then((component) => {
      fetched = component;
      return { default: component };
    }));
  const Lazy = lazy(fetchCode);

  function Late(props: Props) {
    const [component] = useState(() => fetched ?? (Lazy as unknown as ComponentType<Props>));
    return createElement(component, props);
  }
  return Object.assign(Late, { fetchCode });
}
