/**
 * Gives browsers of 2021 what the app and its libraries use and they lack. It runs when it is imported, before all else.
 * Newer syntax can't be helped so: a file that holds a piece of it doesn't run at all.
 */
const add = (target: object, missing: Record<string, unknown>) => {
  for (const [name, value] of Object.entries(missing)) {
    if (!(name in target)) Object.defineProperty(target, name, { value, configurable: true, writable: true });
  }
};

type Test = (item: unknown, index: number, all: unknown[]) => unknown;

function findLastIndex(this: unknown[], isWanted: Test, self?: unknown): number {
  let index = this.length - 1;
  while (index >= 0 && !isWanted.call(self, this[index], index, this)) index -= 1;
  return index;
}

function at<Item>(this: ArrayLike<Item>, index: number): Item | undefined {
  return this[index < 0 ? this.length + index : index];
}

add(Array.prototype, {
  at,
  findLastIndex,
  findLast(this: unknown[], isWanted: Test, self?: unknown) {
    return this[findLastIndex.call(this, isWanted, self)];
  },
});
add(String.prototype, { at });
add(Object, { hasOwn: (target: object, name: string) => Object.prototype.hasOwnProperty.call(target, name) });
add(crypto, {
  randomUUID: () => {
    const bytes = crypto.getRandomValues(new Uint8Array(16));
    bytes[6] = (bytes[6]! & 0x0f) | 0x40;
    bytes[8] = (bytes[8]! & 0x3f) | 0x80;
    const digits = Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('');
    return digits.replace(/^(.{8})(.{4})(.{4})(.{4})/, '$1-$2-$3-$4-');
  },
});
add(globalThis, {
  // Of plain data, which is all that the animations copy.
  structuredClone: (value: unknown) => JSON.parse(JSON.stringify(value)) as unknown,
  // The balance tells of a payment too, only later.
  BroadcastChannel: class {
    postMessage() {}
    close() {}
  },
});
