import type { World } from './World';

/** Balances, counts and the account: told late whenever they change. */
const FIGURES = [
  'users',
  'dataStates',
  'freePlays',
  'inventories',
  'wardrobes',
  'careers',
  'userPrizes',
  'prizeDraws',
] as const satisfies readonly (keyof World)[];

/** What a round brings: it only comes late. */
const NEWS = [
  'notifications',
  'roundResults',
  'matchSummaries',
  'continueOffers',
] as const satisfies readonly (keyof World)[];

const KINDS = [...FIGURES, ...NEWS];
type Kind = (typeof KINDS)[number];
type Late = Record<Kind, Record<string, unknown>>;
type Change = {
  kind: Kind;
  id: string;
  before: string | undefined;
  after: string | undefined;
  until: number;
};

/** Varied, so that a later change may be told before an earlier one, and the same in every run. */
const LAGS_MS = [1700, 1000, 2600, 1300, 3000, 2100];

/**
 * Questions are answered from copies that follow the truth by some seconds, as real backends do. What players
 * and rounds do runs in `change`; whatever else alters a record, such as a test, is seen at once.
 */
export class LateFigures {
  private changes: Change[] = [];
  private count = 0;

  constructor(
    private readonly backend: { world: World; pace: number; tokens: { holders: ReadonlySet<string> } },
  ) {}

  /** All records of players with a phone, since nobody else looks closely. */
  private copy() {
    const { world, tokens } = this.backend;
    const { holders } = tokens;
    const copies = new Map<string, { kind: Kind; id: string; json: string }>();
    for (const kind of KINDS) {
      for (const [id, record] of Object.entries(world[kind])) {
        const owner = 'userId' in record ? record.userId : (world.rounds[id]?.userId ?? id);
        if (kind !== 'prizeDraws' && !holders.has(owner ?? '')) continue;
        copies.set(`${kind}/${id}`, { kind, id, json: JSON.stringify(record) });
      }
    }
    return copies;
  }

  change<Result>(run: () => Result): Result {
    const before = this.copy();
    try {
      return run();
    } finally {
      const after = this.copy();
      const now = Date.now();
      this.changes = this.changes.filter(({ until }) => until > now);
      for (const [key, { kind, id }] of new Map([...before, ...after])) {
        const [old, current] = [before.get(key)?.json, after.get(key)?.json];
        if (old === current || (old !== undefined && NEWS.some((one) => one === kind))) continue;
        const lagMs = LAGS_MS[this.count++ % LAGS_MS.length] ?? 0;
        this.changes.push({ kind, id, before: old, after: current, until: now + lagMs * this.backend.pace });
      }
    }
  }

  /** The world as it is told now. */
  get told(): World {
    const { world } = this.backend;
    const late = Object.fromEntries(KINDS.map((kind) => [kind, { ...world[kind] }])) as Late;
    const now = Date.now();
    for (const { kind, id, before, after, until } of [...this.changes].reverse()) {
      if (until <= now || JSON.stringify(late[kind][id]) !== after) continue;
      if (before === undefined) delete late[kind][id];
      else late[kind][id] = JSON.parse(before);
    }
    return { ...world, ...late } as World;
  }

  reset() {
    this.changes = [];
    this.count = 0;
  }
}
