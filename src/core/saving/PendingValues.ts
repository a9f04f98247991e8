import { isAnswered, Refusal } from "../server/Refusal";
import { orgStarted, signedOut } from "../server/sessionEvents";
import { Visit } from "../server/Visit";
import { sameValue } from "../support/documents/recordChanges";
import { Store } from "../support/state/Store";
import { TabMap } from "../support/storage/TabMap";
import { listLag, untilListed } from "../support/timing/lateLists";
import { mergeAsking } from "./mergeAsking";

type Kind<Value, Ids> = {
  /** What a reload broke off is found again by it. */
  name: string;
  /** As the server has it now. Services are asked through the visit in which the change began. */
  read: (ids: Ids, visit: Visit) => Promise<Value>;
  /** Rejects what the server refuses. `now` is what it had last. */
  write: (ids: Ids, value: Value, now: Value, visit: Visit) => Promise<unknown>;
  /** A value in words, for the question whose stands. Of only two values, nobody else can have chosen a third. */
  say?: (value: Value, ids: Ids, visit: Visit) => string | Promise<string>;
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
  /** Its org and person, by which it is found after a reload. */
  place: string;
  /** What the person saw and chose so far: nobody asks them about that. */
  known: readonly Value[];
  /** It follows another change so closely that a reading can still lack that one. */
  isNext?: boolean;
};

type PendingValue<Value, Ids> = {
  place: string;
  ids: Ids;
  value: Value;
  isChanging: boolean;
  settledAt: number;
  /** What it was before: a reading can still have that a little later. */
  known: readonly Value[];
};

/** What holds after a change. */
type Outcome<Value> = { value: Value; failure?: { reason: unknown }; isTakenBack?: boolean };

/**
 * For so many milliseconds a server may go on with a request whose connection broke. Firefox breaks it a moment before it
 * leaves the page, which then goes on after the reload.
 */
const settleTime = 1000;

/** The same people and records can be in several orgs. */
const placeOf = ({ org, person }: Visit) => `${person}/${org}`;
const keyOf = (place: string, ids: readonly string[]) => [place, ...ids].join(" ");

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
    const pending = this.state.get(keyOf(placeOf(Visit.now()), ids));
    return pending && pending.settledAt > askedAt ? pending : undefined;
  }

  allSince(askedAt: number): PendingValue<Value, Ids>[] {
    const here = placeOf(Visit.now());
    return [...this.state.values()].filter(({ place, settledAt }) => place === here && settledAt > askedAt);
  }

  /** Shows the change at once. Takes it back, says so and answers false when the server refuses. */
  press(change: ValueChange<Value, Ids>): Promise<boolean> {
    const visit = Visit.now();
    return this.change(change).catch((failure) => {
      // Whoever has signed out meanwhile isn't there to hear it.
      if (visit.lasts) this.kind.tell(failure, change.title ?? "");
      return false;
    });
  }

  /** The same for whoever tells of a failure themselves. Answers false when the person takes it back. */
  async change(change: ValueChange<Value, Ids>, visit = Visit.now()): Promise<boolean> {
    const { ids } = change;
    const place = placeOf(visit);
    const key = keyOf(place, ids);
    const before = this.latest.get(key) ?? Promise.resolve({ value: change.from });
    const former = this.state.get(key);
    const isNext = former !== undefined && former.settledAt > performance.now();
    const known = [...(this.unsettled.get(key)?.known ?? (isNext ? former.known : [])), change.from];
    const unsettled = { ...change, place, known, isNext };
    const outcome = Promise.all([before, this.kind.isOneAtATime && this.last]).then(([{ value }]) =>
      this.send({ ...unsettled, from: value, known: [...known, value] }, visit),
    );
    this.last = outcome;
    this.latest.set(key, outcome);
    this.unsettled.set(key, unsettled);
    this.put({ place, ids, value: change.to, isChanging: true, settledAt: Number.POSITIVE_INFINITY, known });
    const { value, failure, isTakenBack } = await outcome;
    // A later change of the same value answers for itself.
    if (this.latest.get(key) === outcome) {
      this.latest.delete(key);
      this.unsettled.delete(key);
      this.settled += 1;
      this.put({ place, ids, value, isChanging: false, settledAt: performance.now() + listLag, known });
    }
    if (failure) throw failure.reason;
    return !isTakenBack;
  }

  /** Goes on with what a reload broke off. */
  private resume(): void {
    for (const [key, change] of this.unsettled) {
      if (change.place === placeOf(Visit.now()) && !this.latest.has(key)) void this.press(change);
    }
  }

  private put(value: PendingValue<Value, Ids>): void {
    this.set(new Map(this.state).set(keyOf(value.place, value.ids), value));
  }

  private async send(change: Unsettled<Value, Ids>, visit: Visit): Promise<Outcome<Value>> {
    const { ids, from, to, known, isNext } = change;
    const { write, say } = this.kind;
    const read = async () => {
      visit.check();
      return this.kind.read(ids, visit);
    };
    const isKnown = (value: Value) => known.some((earlier) => sameValue(earlier, value));
    let now = from;
    try {
      if (say) {
        now = await read();
        if (isNext && isKnown(now)) now = from;
        if (sameValue(now, to)) return { value: now };
        if (!isKnown(now)) return await this.ask(change, now, visit);
      }
      visit.check();
      await write(ids, to, now, visit);
      return { value: to };
    } catch (reason) {
      // The answer may be all that got lost, and a list can hold what was before a little longer. Or somebody else was
      // faster. What was so before says neither.
      const isNews = !sameValue(now, to);
      if (!(reason instanceof Refusal)) await new Promise((resolve) => setTimeout(resolve, settleTime));
      const hasArrived = (value: Value) => isNews && sameValue(value, to);
      const isSettled = (value: Value) => hasArrived(value) || !isKnown(value);
      const look = isNews && !isAnswered(reason) ? untilListed(read, isSettled) : read();
      const stored = await look.catch(() => now);
      return hasArrived(stored) ? { value: to } : { value: stored, failure: { reason } };
    }
  }

  /** Somebody else has chosen a third value. */
  private async ask(change: Unsettled<Value, Ids>, theirs: Value, visit: Visit): Promise<Outcome<Value>> {
    const { ids, from, to, title = "" } = change;
    const [start, mine, other] = await Promise.all(
      [from, to, theirs].map(async (value) => this.kind.say!(value, ids, visit)),
    );
    const part = { path: [title], from: start, mine, theirs: other };
    const answer = await mergeAsking((settle) => settle(part) === mine, { isFormless: true, visit });
    // More can have changed while the question was open.
    if (answer?.result) return this.send({ ...change, from: theirs, known: [theirs] }, visit);
    return { value: theirs, isTakenBack: !answer };
  }
}
