/*
 * Starts a headless Chromium and drives its page with DevTools protocol messages over one
 * WebSocket. Commands go through `send`, which numbers each one and keeps its resolver until the
 * reply with that number arrives; messages without a number are queued as events until
 * `takeEvents` empties the queue. `run` builds on `send` to evaluate a function in the page, and
 * `close` waits for the process to end.
 */
import { execSync, spawn } from 'node:child_process';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { WebSocket } from 'ws';

type Answer = Record<string, unknown>;

/**
 * A browser with one page, and no test runner listening to its network: with so many marks that would cost more than the
 * page itself.
 */
export async function openBrowser({ port, scoresPort }: Record<'port' | 'scoresPort', number>) {
  const profile = mkdtempSync(path.join(tmpdir(), 'bench-'));
  const program = process.env.CHROMIUM_PATH || execSync('command -v chromium', { encoding: 'utf8' }).trim();
  const browser = spawn(
    program,
    [
      '--headless=new',
      '--no-sandbox',
      '--remote-debugging-port=0',
      `--user-data-dir=${profile}`,
      '--disable-background-networking',
      '--window-size=393,852',
      `--host-resolver-rules=MAP localhost:8787 localhost:${port}, MAP localhost:8788 localhost:${scoresPort}`,
      'about:blank',
    ],
    { stdio: ['ignore', 'ignore', 'pipe'] },
  );
  // Port 0 lets the browser choose a free port, so its address is known only from what it prints
  // to stderr.
  const address = await new Promise<string>((resolve) => {
    let output = '';
    browser.stderr.on('data', (text) => {
      output += String(text);
      const found = /ws:\/\/\S+/.exec(output);
      if (found) resolve(found[0]);
    });
  });
  const socket = new WebSocket(address);
  await new Promise((resolve) => socket.once('open', resolve));

  const waiting = new Map<number, (answer: Answer) => void>();
  const events: { method: string; params: Answer }[] = [];
  socket.on('message', (raw: Buffer) => {
    const message = JSON.parse(raw.toString());
    // Numbers start at 1, so no reply is taken for an event. A reply without `result` resolves to
    // an empty object.
    if (message.id) waiting.get(message.id)?.(message.result ?? {});
    else events.push(message);
  });
  let sessionId: unknown;
  let sent = 0;
  const send = (method: string, params: object = {}) =>
    new Promise<Answer>((resolve) => {
      sent += 1;
      waiting.set(sent, resolve);
      // Until the page is attached `sessionId` is undefined and drops out of the JSON, which
      // addresses the browser itself; from then on the same `send` reaches the page.
      socket.send(JSON.stringify({ id: sent, method, params, sessionId }));
    });
  const { targetInfos } = (await send('Target.getTargets')) as { targetInfos: Answer[] };
  const { targetId } = targetInfos.find(({ type }) => type === 'page')!;
  ({ sessionId } = await send('Target.attachToTarget', { targetId, flatten: true }));

  return {
    send,
    /** What the browser has told since the last time. */
    takeEvents: () => events.splice(0),
    /** Runs the function in the page. */
    async run<Result>(inPage: (argument: number) => Result | Promise<Result>, argument = 0): Promise<Result> {
      // The function travels as source text, so it can use its argument and what the page defines,
      // but nothing from its own module.
      const expression = `globalThis.__name = (named) => named; (${inPage.toString()})(${argument})`;
      const { result } = await send('Runtime.evaluate', {
        expression,
        awaitPromise: true,
        returnByValue: true,
      });
      return (result as { value: Result }).value;
    },
    async close() {
      // Listens before asking, so that the exit can't be missed; the profile goes last because a
      // running browser still writes to it.
      const closed = new Promise((resolve) => browser.once('exit', resolve));
      void send('Browser.close');
      await closed;
      rmSync(profile, { recursive: true, force: true });
    },
  };
}

export type Page = Awaited<ReturnType<typeof openBrowser>>;

export const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));
