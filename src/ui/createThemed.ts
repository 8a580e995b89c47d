import { type createRestyleComponent, useRestyle } from '@shopify/restyle';
import { createElement } from 'react';
import { StyleSheet, View } from 'react-native';

type Container = { property: string; func: (props: object, options: object) => object };

/** A hook that turns properties with token names into a style. */
export function createThemedProps(containers: readonly (Container | Container[])[]) {
  const styleOf: Record<string, Container['func']> = {};
  for (const { property, func } of containers.flat()) styleOf[property] ??= func;

  const composed = {
    properties: Object.keys(styleOf),
    propertiesMap: styleOf,
    buildStyle(props: object, options: object) {
      const styles = Object.keys(props).map((name) => styleOf[name]?.(props, options));
      return StyleSheet.create({ styles: Object.assign({}, ...styles) }).styles;
    },
  };
  return (props: object) => useRestyle(composed as never, props);
}

/**
 * Draws a view whose properties are token names. The library's own `createRestyleComponent` copies all that it has
 * so far for each of a box's hundred properties, and does so before the first screen for each kind of box.
 */
export const createThemed = ((containers: readonly (Container | Container[])[]) => {
  const useThemedProps = createThemedProps(containers);
  return (props: object) => createElement(View, useThemedProps(props));
}) as unknown as typeof createRestyleComponent;
