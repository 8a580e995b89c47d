import type { Locator, Page, Request } from '@playwright/test';
import type { Servers } from '../../sandbox/servers';
import { pause } from './browser';

const STEP_MS = 500;
/** Fewer frames than on a phone: an hour of them would take an hour. */
const FRAME_MS = 100;
const LONGEST_WAIT_MS = 20_000;

/** A user whose time is the page's and the servers' alike: it stands still unless the hand waits. */
export class Hand {
  /** Addresses that the page has asked for. */
  readonly asked: string[] = [];
  /** Answers that go on, as live scores do. */
  readonly streams = new Set<Request>();
  private readonly unanswered = new Set<Request>();

  constructor(
    readonly page: Page,
    readonly servers: Servers,
  ) {
    page.on('request', (request) => {
      this.unanswered.add(request);
      this.asked.push(request.url());
    });
    page.on('response', (response) => {
      if (!response.headers()['content-type']?.startsWith('text/event-stream')) return;
      this.unanswered.delete(response.request());
      this.streams.add(response.request());
    });
    const onOver = (request: Request) => {
      this.unanswered.delete(request);
      this.streams.delete(request);
    };
    page.on('requestfinished', onOver);
    page.on('requestfailed', onOver);
  }

  /** Moves both clocks on, a step at a time; each step waits for the answers to what the page has asked. */
  async wait(ms: number, frameMs = FRAME_MS) {
    const stepMs = Math.max(STEP_MS, frameMs);
    for (let gone = 0; gone < ms; gone += stepMs) {
      this.servers.advance(stepMs);
      for (let at = 0; at < stepMs; at += frameMs) await this.page.clock.fastForward(frameMs);
      while (this.unanswered.size > 0) await pause(2);
    }
  }

  async see(shown: Locator) {
    for (let gone = 0; !(await shown.isVisible()); gone += STEP_MS) {
      if (gone >= LONGEST_WAIT_MS) throw new Error(`Not seen at ${this.page.url()}: ${String(shown)}`);
      await this.wait(STEP_MS);
    }
  }

  button = (name: string | RegExp) =>
    this.page.getByRole('button', { name, exact: typeof name === 'string' }).first();

  /** Opens the trade sheet, as long as the market takes orders. */
  priceButton = () => this.page.getByRole('button', { name: /, Will /, disabled: false }).first();

  async tap(target: string | RegExp | Locator) {
    const button = typeof target === 'string' || target instanceof RegExp ? this.button(target) : target;
    await this.see(button);
    // What lies over it may still be on its way out.
    for (let gone = 0; ; gone += STEP_MS) {
      try {
        await button.click({ timeout: 2000 });
        break;
      } catch (error) {
        if (gone >= LONGEST_WAIT_MS) throw error;
        await this.wait(STEP_MS);
      }
    }
    await this.wait(1000);
  }

  async type(into: Locator, text: string) {
    await this.see(into);
    await into.fill(text);
    await this.wait(1000);
  }

  async scroll(px: number) {
    await this.page.mouse.move(200, 500);
    await this.page.mouse.wheel(0, px);
    await this.wait(500);
  }

  async back() {
    await this.page.evaluate(() => history.back());
    await this.wait(1000);
  }
}
