import { nextCursor } from "../../core/server/nextCursor";
import { Visit } from "../../core/server/Visit";
import { Log } from "../../core/support/Log";
import { Store } from "../../core/support/state/Store";
import { listLag } from "../../core/support/timing/lateLists";
import { whenReachable } from "../../core/support/timing/whenReachable";
import { ProfileBatcher } from "./ProfileBatcher";
import { readAdminUsers } from "./readAdminUsers";
import { readUsers } from "./readUsers";
import type { UserRecord } from "./UserRecord";

export type PeopleQuery = {
  query: string;
  /** Reads what only admins may see. */
  admin?: boolean;
  /** Most people wanted; everybody when not given. */
  limit?: number;
};

type PeopleState = {
  /** Those who have arrived. */
  users: readonly UserRecord[];
  isComplete: boolean;
  isLoading: boolean;
  error?: unknown;
};

const furtherPage = 1000;
const freshFor = 10 * 60_000;
/** Who opens a list again after that time, or comes back to it, may look for somebody who has joined since. */
const seenFor = 60_000;

/** The people whom a query selects, for all screens that show them. It knows what is missing, and why. */
export class PeopleList extends Store<PeopleState> {
  /** The first ones are soon on screen. The others follow in pages that don't hold it up. */
  static readonly defaultLimit = 100;

  /** What the present reading has brought, and where it goes on, also after it broke off. */
  private read: { users: readonly UserRecord[]; cursor?: string } = { users: [] };
  /** A new list counts as fresh: components follow it only after they have drawn it. */
  private readAt = Date.now();
  private readonly visit = Visit.now();
  private latestRun?: object;
  private failures = 0;
  private stopWaiting = () => {};
  /** How many people are being taken out of it here. */
  private removals = 0;
  /** When who was taken out of it. */
  private readonly removedAt = new Map<string, number>();

  constructor(readonly question: PeopleQuery) {
    super({ users: [], isComplete: false, isLoading: false });
  }

  get isRemoving(): boolean {
    return this.removals > 0;
  }

  get isForgotten(): boolean {
    return !this.isFollowed && !this.isFresh;
  }

  subscribe = (listener: () => void): (() => void) => {
    const isOpened = !this.isFollowed;
    const leave = this.listen(listener);
    this.renew(isOpened ? seenFor : freshFor);
    return leave;
  };

  /** Reads it again if somebody follows it and it is that old. */
  renew(age = seenFor): void {
    const isOld = Date.now() - this.readAt >= age;
    if (this.isFollowed && !this.state.isLoading && (isOld || !this.state.isComplete)) void this.load();
  }

  /** Somebody doesn't want to wait until it goes on by itself. */
  retry = (): void => {
    if (this.state.isLoading) return;
    this.merge({ error: undefined });
    void this.load();
  };

  /** Somebody in it may have changed, come or gone. What is there stays until the new answer is complete. */
  expire = (): void => {
    this.readAt = 0;
    this.read = { users: [] };
    this.latestRun = undefined;
    if (this.isFollowed) void this.load();
    else this.merge({ isLoading: false });
  };

  /** Somebody leaves the list once `send` has removed them. Only after a failure it is read anew. */
  remove = async (id: string, send: () => unknown): Promise<void> => {
    this.removals += 1;
    try {
      await send();
    } catch (failure) {
      this.expire();
      throw failure;
    } finally {
      this.removals -= 1;
    }
    this.removedAt.set(id, Date.now());
    // What is on its way may still name them.
    if (this.state.isLoading) this.expire();
    this.merge({ users: this.state.users.filter((user) => user.id !== id) });
  };

  /** Takes over what was read of one person elsewhere. */
  update(user: UserRecord): void {
    const { users } = this.state;
    if (!users.some(({ id }) => id === user.id)) return;
    this.merge({ users: users.map((known) => (known.id === user.id ? { ...known, ...user } : known)) });
  }

  get isFresh(): boolean {
    return Date.now() - this.readAt < freshFor;
  }

  private async load(): Promise<void> {
    const { query, admin, limit } = this.question;
    if (!query) return;
    const run = {};
    this.latestRun = run;
    this.stopWaiting();
    this.merge({ isLoading: true });
    const readPage = admin ? readAdminUsers : readUsers;
    try {
      do {
        const { users, cursor } = this.read;
        const first = cursor ? furtherPage : (limit ?? PeopleList.defaultLimit);
        const askedAt = Date.now();
        const page = await readPage(query, first, cursor, this.visit);
        if (this.latestRun !== run) return;
        const isListed = ({ id }: UserRecord) => askedAt - (this.removedAt.get(id) ?? 0) >= listLag;
        const entries = (page?.entries ?? []).filter(isListed);
        ProfileBatcher.Instance.learn(entries);
        const next = limit ? undefined : nextCursor(page ?? {}, first, cursor);
        this.read = { users: [...users, ...entries], cursor: next };
        if (!this.state.isComplete) this.merge({ users: this.read.users });
      } while (this.read.cursor);
      this.readAt = Date.now();
      this.merge({ users: this.read.users, isComplete: true, isLoading: false, error: undefined });
      this.read = { users: [] };
      this.failures = 0;
    } catch (error) {
      if (this.latestRun !== run) return;
      Log.error(`People (${query}): ${Log.text(error)}`);
      this.failures += 1;
      this.stopWaiting = whenReachable(() => {
        if (this.isFollowed) void this.load();
      }, this.failures);
      this.merge({ isLoading: false, error });
    }
  }
}
