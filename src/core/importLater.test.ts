/**
 * Checks the order in which a later module and the shared files it needs are fetched and run. The
 * bundler's import, the file loader and the document are replaced by mocks on `globalThis` or in
 * Jest's registry, and each test loads the code under test afresh after they are set.
 */
const mockImport = jest.fn((id: number) => Promise.resolve(`module ${id}`));
// Jest lifts this call above the imports, and lets its factory use an outside name only when it
// starts with `mock`.
jest.mock('expo/internal/async-require-module', () => mockImport);

const [SHARED, OF_AREA] = ['/shared.js', '/area.js'];
const [OF_START, LATER, IN_AREA] = [1, 2, 3];

describe('code that comes later', () => {
  const fetchFile = jest.fn<Promise<void>, [string]>();
  const hints: string[] = [];
  let importLater: (id: number, paths: Record<number, string>) => Promise<string>;

  beforeEach(() => {
    // The loader remembers fetched files in its module. Without a reset, a file from one test
    // would count as present in the next.
    jest.resetModules();
    jest.clearAllMocks();
    hints.length = 0;
    Object.assign(globalThis, {
      sharedCode: [
        { file: SHARED, users: [LATER, IN_AREA] },
        { file: OF_AREA, users: [IN_AREA] },
      ],
      __loadBundleAsync: fetchFile,
      document: {
        querySelector: () => null,
        createElement: () => ({}),
        head: { append: ({ href }: { href: string }) => hints.push(href) },
      },
    });
    importLater = require('./importLater');
  });
  afterEach(() => {
    Object.assign(globalThis, { sharedCode: undefined, __loadBundleAsync: undefined, document: undefined });
  });

  it('runs only after what the later screens share, and is on its way beside it', async () => {
    let arrive = () => {};
    fetchFile.mockReturnValue(new Promise((resolve) => (arrive = resolve)));
    const screen = importLater(LATER, { [LATER]: '/screen.js' });
    // No shared file lists this id, so it needn't wait for the pending one.
    await expect(importLater(OF_START, {})).resolves.toBe('module 1');

    expect(hints).toEqual([SHARED, '/screen.js']);
    expect(mockImport).not.toHaveBeenCalledWith(LATER, expect.anything(), undefined);
    arrive();
    await expect(screen).resolves.toBe('module 2');
    await importLater(LATER, {});
    expect(fetchFile).toHaveBeenCalledTimes(1);
    // This id uses both files, but the first is there already, so only the second is fetched.
    await importLater(IN_AREA, {});
    expect(fetchFile.mock.calls).toEqual([[SHARED], [OF_AREA]]);
  });

  it('can be asked for again after the line was down', async () => {
    // A failed fetch isn't remembered as done, so the second call fetches again.
    fetchFile.mockRejectedValueOnce(new Error('offline')).mockResolvedValue();
    await expect(importLater(LATER, {})).rejects.toThrow('offline');
    expect(mockImport).not.toHaveBeenCalled();
    await expect(importLater(LATER, {})).resolves.toBe('module 2');
  });
});
