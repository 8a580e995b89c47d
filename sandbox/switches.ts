import { Refusal } from './refusal';

/** An answer that a test spoils: the requests whose path begins with `path` are late, or fail. */
export interface SpoiledAnswer {
  path: string;
  method?: string;
  delayMs?: number;
  status?: number;
  message?: string;
  /** For so many requests; without it until it is taken back. */
  times?: number;
}

/** What tests and developers can turn on and off while the servers run. */
export class Switches {
  maintenance: { message: string | null; eta: string | null } | null = null;
  /** Account ids that may use the app in spite of maintenance. */
  readonly testers = new Set<number>();
  spoiled: SpoiledAnswer[] = [];
  crowd = true;
  /** Switches of single areas, by name: `flags.get('football_stream') === false`. */
  readonly flags = new Map<string, unknown>();

  /** Waits or refuses when this request's answer is to be spoiled. */
  async spoil(method: string, path: string) {
    const rule = this.spoiled.find(
      (one) => path.startsWith(one.path) && (!one.method || one.method === method),
    );
    if (!rule) return;
    if (rule.times !== undefined) {
      rule.times -= 1;
      if (rule.times <= 0) this.spoiled = this.spoiled.filter((one) => one !== rule);
    }
    const { delayMs } = rule;
    if (delayMs !== undefined) await new Promise((resolve) => setTimeout(resolve, delayMs));
    if (rule.status !== undefined)
      throw new Refusal(rule.status, rule.message ?? 'Something broke on our side.');
  }
}
