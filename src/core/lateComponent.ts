import { type ComponentType, createElement, lazy, useState } from 'react';

const RETRY_MS = 2000;

async function keepTrying<Result>(load: () => Promise<Result>): Promise<Result> {
  for (;;) {
    try {
      return await load();
    } catch {
      await new Promise((resolve) => setTimeout(resolve, RETRY_MS)); // the line is down
    }
  }
}

/**
 * A component whose code isn't part of the start. It suspends until the code is there, which `fetchCode` may ask for
 * beforehand. Unlike `lazy` it doesn't give up, and draws at once when the code has come before it.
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
