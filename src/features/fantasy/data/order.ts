export type Order<Item> = (a: Item, b: Item) => number;

/** Sorts by the first of these orders that tells two items apart. */
export const inTurn =
  <Item>(...orders: Order<Item>[]): Order<Item> =>
  (a, b) => {
    for (const order of orders) {
      const result = order(a, b);
      if (result !== 0) return result;
    }
    return 0;
  };
