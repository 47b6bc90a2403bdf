import { isRecord, number, text } from './input';
import { Problem, Reply } from './router';

/** With its type named, a text is sent as it is; broken JSON still claims to be JSON. */
const JSON_TYPE = { 'Content-Type': 'application/json' };

type Rule = {
  id: string;
  method: string;
  path: RegExp;
  timesLeft: number;
  delayMs: number;
  abort: boolean;
  hold: boolean;
  keepEffect: boolean;
  reply?: Reply;
};

/** Made-up replies for chosen requests. */
export class Rules {
  private rules: Rule[] = [];
  private held: { id: string; letGo: () => void }[] = [];
  private count = 0;

  add(body: unknown) {
    if (!isRecord(body) || !text(body.method) || !text(body.path)) {
      throw new Problem(400, 'A rule needs a method and a path');
    }
    let path: RegExp;
    try {
      path = new RegExp(text(body.path));
    } catch (error) {
      throw new Problem(400, error instanceof Error ? error.message : 'The path is no regular expression');
    }
    const hasReply = body.status !== undefined || body.body !== undefined;
    const status = body.status ?? 200;
    if (typeof status !== 'number' || !Number.isInteger(status) || status < 200 || status > 599) {
      throw new Problem(400, 'The status must be a number from 200 to 599');
    }
    const rule: Rule = {
      id: text(body.id) || `rule-${++this.count}`,
      method: text(body.method).toUpperCase(),
      path,
      timesLeft: number(body.times, Infinity),
      delayMs: number(body.delayMs),
      abort: body.abort === true,
      hold: body.hold === true,
      keepEffect: body.keepEffect === true,
      reply: hasReply ? new Reply(status, body.body, JSON_TYPE) : undefined,
    };
    this.rules.unshift(rule);
    return { id: rule.id };
  }

  /** The rule that counts for this request, used up once. */
  take(method: string, pathWithQuery: string) {
    const rule = this.rules.find(
      (one) => one.timesLeft > 0 && one.method === method && one.path.test(pathWithQuery),
    );
    if (rule) rule.timesLeft -= 1;
    return rule;
  }

  hold(rule: Rule) {
    return new Promise<void>((letGo) => this.held.push({ id: rule.id, letGo }));
  }

  release(id: string) {
    const going = this.held.filter((reply) => reply.id === id);
    this.held = this.held.filter((reply) => reply.id !== id);
    for (const reply of going) reply.letGo();
    return { released: going.length };
  }

  clear() {
    this.rules = [];
    for (const reply of this.held.splice(0)) reply.letGo();
  }
}
