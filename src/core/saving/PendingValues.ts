import { AppContext } from "../server/AppContext";
import { Refusal } from "../server/Refusal";
import { orgStarted, signedOut } from "../server/sessionEvents";
import { sameValue } from "../support/documents/recordChanges";
import { Store } from "../support/state/Store";
import { TabMap } from "../support/storage/TabMap";
import { mergeAsking } from "./mergeAsking";

type Kind<Value, Ids> = {
  /** What a reload broke off is found again by it. */
  name: string;
  /** As the server has it now. */
  read: (ids: Ids) => Promise<Value>;
  /** Rejects what the server refuses. `now` is what it had last. */
  write: (ids: Ids, value: Value, now: Value) => Promise<unknown>;
  /** A value in words, for the question whose stands. Of only two values, nobody else can have chosen a third. */
  say?: (value: Value, ids: Ids) => string | Promise<string>;
  /** Also changes of different values wait for each other. */
  isOneAtATime?: boolean;
  /** Tells people of a change that the server didn't make. */
  tell: (failure: unknown, title: string) => void;
};

export type ValueChange<Value, Ids> = {
  ids: Ids;
  /** What the person saw. */
  from: Value;
  to: Value;
  /** Whose value it is, in words. */
  title?: string;
};

type Unsettled<Value, Ids> = ValueChange<Value, Ids> & {
  userId: string;
  orgId: string;
  /** What the person saw and chose so far: nobody asks them about that. */
  known: readonly Value[];
};

type PendingValue<Value, Ids> = { ids: Ids; value: Value; isChanging: boolean; settledAt: number };

/** What holds after a change. */
type Outcome<Value> = { value: Value; failure?: { reason: unknown }; isTakenBack?: boolean };

/** For so many milliseconds, the platform's lists can lag behind what was just stored. */
export const lag = 1000;

/**
 * For so many milliseconds a server may go on with a request whose connection broke. Firefox breaks it a moment before it
 * leaves the page, which then goes on after the reload.
 */
const settleTime = 1000;

const keyOf = (ids: readonly string[]) => ids.join(" ");

/**
 * Values of one kind that people change by a press or a drag, without a form. What is under way belongs to the value,
 * not to a screen: it is laid over every reading until one has it, and goes on after a reload. Changes of one value are
 * sent one after the other, or an earlier one could win. Its ids name a value, such as a person's and a group's.
 */
export class PendingValues<Value, Ids extends readonly string[]> extends Store<
  ReadonlyMap<string, PendingValue<Value, Ids>>
> {
  /** How many changes are done. Whoever shows a list of what belongs together reads it anew with each. */
  settled = 0;
  private readonly latest = new Map<string, Promise<Outcome<Value>>>();
  private last?: Promise<unknown>;
  private readonly unsettled: TabMap<Unsettled<Value, Ids>>;

  constructor(private readonly kind: Kind<Value, Ids>) {
    super(new Map());
    this.unsettled = new TabMap(`pending ${kind.name}`, 60_000);
    signedOut.listen(() => {
      this.latest.clear();
      this.unsettled.clear();
      this.set(new Map());
    });
    // Some values are known before the org, others with the page that shows them.
    orgStarted.listen(() => this.resume());
    this.resume();
  }

  /** What is newer than a reading that was asked for at `askedAt`, by `performance.now()`. */
  since(askedAt: number, ids: Ids): PendingValue<Value, Ids> | undefined {
    const pending = this.state.get(keyOf(ids));
    return pending && pending.settledAt > askedAt ? pending : undefined;
  }

  allSince(askedAt: number): PendingValue<Value, Ids>[] {
    return [...this.state.values()].filter(({ settledAt }) => settledAt > askedAt);
  }

  /** Shows the change at once. Takes it back, says so and answers false when the server refuses. */
  press(change: ValueChange<Value, Ids>): Promise<boolean> {
    const { userId } = AppContext;
    return this.change(change).catch((failure) => {
      // Whoever has signed out meanwhile isn't there to hear it.
      if (AppContext.userId === userId) this.kind.tell(failure, change.title ?? "");
      return false;
    });
  }

  /** The same for whoever tells of a failure themselves. Answers false when the person takes it back. */
  async change(change: ValueChange<Value, Ids>): Promise<boolean> {
    const { ids } = change;
    const key = keyOf(ids);
    const { userId, orgId } = AppContext;
    const before = this.latest.get(key) ?? Promise.resolve({ value: change.from });
    const known = [...(this.unsettled.get(key)?.known ?? []), change.from];
    const unsettled = { ...change, userId, orgId, known };
    const outcome = Promise.all([before, this.kind.isOneAtATime && this.last]).then(([{ value }]) =>
      this.send({ ...unsettled, from: value, known: [...known, value] }),
    );
    this.last = outcome;
    this.latest.set(key, outcome);
    this.unsettled.set(key, unsettled);
    this.put({ ids, value: change.to, isChanging: true, settledAt: Number.POSITIVE_INFINITY });
    const { value, failure, isTakenBack } = await outcome;
    // A later change of the same value answers for itself.
    if (this.latest.get(key) === outcome) {
      this.latest.delete(key);
      this.unsettled.delete(key);
      this.settled += 1;
      this.put({ ids, value, isChanging: false, settledAt: performance.now() + lag });
    }
    if (failure) throw failure.reason;
    return !isTakenBack;
  }

  /** Goes on with what a reload broke off. */
  private resume(): void {
    for (const [key, change] of this.unsettled) {
      const isOwn = change.userId === AppContext.userId && change.orgId === AppContext.orgId;
      if (isOwn && !this.latest.has(key)) void this.press(change);
    }
  }

  private put(value: PendingValue<Value, Ids>): void {
    this.set(new Map(this.state).set(keyOf(value.ids), value));
  }

  private async send(change: Unsettled<Value, Ids>): Promise<Outcome<Value>> {
    const { ids, from, to, known } = change;
    const { write, say } = this.kind;
    const read = async () => {
      stay(change);
      return this.kind.read(ids);
    };
    let now = from;
    try {
      if (say) {
        now = await read();
        if (sameValue(now, to)) return { value: now };
        if (!known.some((value) => sameValue(value, now))) return await this.ask(change, now);
      }
      stay(change);
      await write(ids, to, now);
      return { value: to };
    } catch (reason) {
      if (!(reason instanceof Refusal)) await new Promise((resolve) => setTimeout(resolve, settleTime));
      // The answer may be all that got lost, or somebody else was faster.
      const stored = await read().catch(() => now);
      return sameValue(stored, to) ? { value: to } : { value: stored, failure: { reason } };
    }
  }

  /** Somebody else has chosen a third value. */
  private async ask(change: Unsettled<Value, Ids>, theirs: Value): Promise<Outcome<Value>> {
    const { ids, from, to, title = "" } = change;
    const [start, mine, other] = await Promise.all(
      [from, to, theirs].map(async (value) => this.kind.say!(value, ids)),
    );
    const part = { path: [title], from: start, mine, theirs: other };
    const answer = await mergeAsking((settle) => settle(part) === mine, { isFormless: true });
    // More can have changed while the question was open.
    if (answer?.result) return this.send({ ...change, from: theirs, known: [theirs] });
    return { value: theirs, isTakenBack: !answer };
  }
}

/** Services ask for the current org, as the person who is signed in. */
function stay({ userId, orgId }: { userId: string; orgId: string }): void {
  if (AppContext.userId !== userId) throw new Error("Signed out");
  if (AppContext.orgId !== orgId) throw new Error("Another org was opened meanwhile");
}
