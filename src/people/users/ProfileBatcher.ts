import { AppContext } from "../../core/server/AppContext";
import { instanceOf } from "../../core/server/instanceOf";
import { isAnswered } from "../../core/server/Refusal";
import { isUuid } from "../../core/support/records/ids";
import { throttle } from "../../core/support/timing/debounce";
import type { UserProfile } from "./UserProfile";
import { UserService } from "./UserService";

type Waiter = {
  resolve: (profile: UserProfile) => void;
  reject: (reason: Error) => void;
  askedAt: number;
};

const longestWait = 2 * 60_000;
const retryStep = 3000;
const longestPause = 30_000;
/** Somebody may have scrolled past thousands. */
const mostRenewed = 100;
/** Enough to find one person among a hundred of whom the server refuses to tell. */
const mostParts = 16;

/**
 * Names and pictures are drawn by the dozen, each for itself. Their questions for short profiles travel
 * together, and each answer is held.
 */
export class ProfileBatcher {
  private readonly users = new UserService();
  private readonly userDirectory = new Map<string, UserProfile>();
  private readonly promiseMap = new Map<string, Waiter[]>();
  private readonly queue = new Set<string>();
  private failures = 0;
  /** The server answered last, if only that it refuses. */
  private hasLine = true;
  private retry?: ReturnType<typeof setTimeout>;
  private readonly trigger = throttle(() => void this.sendRequest(), 500);

  static get Instance(): ProfileBatcher {
    return instanceOf(ProfileBatcher);
  }

  getIfLocal(id: string): UserProfile | undefined {
    return this.userDirectory.get(id);
  }

  /** Takes over those who came with a list. */
  learn(users: readonly (Partial<UserProfile> & { id: string })[]): void {
    for (const { id, email = null, name = null, timezone = null, first = null, last = null } of users) {
      this.userDirectory.set(id, { id, email, name, timezone, first, last });
    }
  }

  /** With `isChanged`, the profile at hand is an old one. */
  requestProfile(id: string, isChanged = false): Promise<UserProfile> {
    const { profile } = AppContext;
    if (isChanged) this.userDirectory.delete(id);
    // The session knows whose it is, also without a line.
    else if (id === profile.id && !this.userDirectory.has(id)) this.learn([{ ...profile, id }]);
    const held = this.userDirectory.get(id);
    // A profile at hand travels with the next request as well, which renews it.
    if (!isUuid(id)) console.error(`Bad uuid request ${id}`);
    else if (!held || this.queue.size < mostRenewed) this.queue.add(id);
    if (held) return Promise.resolve(held);
    const answer = new Promise<UserProfile>((resolve, reject) => {
      const waiters = this.promiseMap.get(id) ?? [];
      this.promiseMap.set(id, [...waiters, { resolve, reject, askedAt: Date.now() }]);
    });
    this.trigger();
    return answer;
  }

  /** For the end of a session: the next person on the device may know other people. */
  clear(): void {
    this.trigger.cancel();
    clearTimeout(this.retry);
    this.queue.clear();
    this.userDirectory.clear();
    this.rejectWaiters(() => true);
  }

  private async sendRequest(): Promise<void> {
    const asked = [...this.queue];
    this.queue.clear();
    const unanswered = asked.length > 0 ? await this.ask(asked) : [];
    this.resolveWaiting();
    // Without a line, nobody is given up.
    if (this.hasLine) this.cleanup();
    if (unanswered.length < asked.length) this.failures = 0;
    if (unanswered.length > 0) this.askAgain(unanswered);
  }

  /** Answers with those who have to be asked for again. One whom the server refuses doesn't cost the others their names. */
  private async ask(ids: readonly string[], parts = { left: mostParts }): Promise<readonly string[]> {
    parts.left -= 1;
    try {
      const { data } = await this.users.searchById([...ids]);
      for (const profile of data?.findUserById ?? []) {
        if (profile?.id) this.userDirectory.set(profile.id, { ...profile, id: profile.id });
      }
      this.hasLine = true;
      return [];
    } catch (failure) {
      this.hasLine = isAnswered(failure);
      if (ids.length === 1 || parts.left <= 0 || !this.hasLine) return ids;
      const middle = Math.ceil(ids.length / 2);
      const first = await this.ask(ids.slice(0, middle), parts);
      return [...first, ...(await this.ask(ids.slice(middle), parts))];
    }
  }

  /** Nobody stays without a name because of one lost request. */
  private askAgain(ids: readonly string[]): void {
    for (const id of ids) if (this.promiseMap.has(id)) this.queue.add(id);
    if (this.queue.size === 0) return;
    this.failures += 1;
    clearTimeout(this.retry);
    this.retry = setTimeout(() => this.trigger(), Math.min(retryStep * this.failures, longestPause));
  }

  private resolveWaiting(): void {
    for (const [id, waiters] of [...this.promiseMap]) {
      const profile = this.userDirectory.get(id);
      if (!profile) continue;
      this.promiseMap.delete(id);
      for (const waiter of waiters) waiter.resolve(profile);
    }
  }

  /** Whom the server doesn't know is waited for no longer. */
  private cleanup(): void {
    const oldest = Date.now() - longestWait;
    this.rejectWaiters((waiters) => waiters[0]!.askedAt < oldest);
  }

  private rejectWaiters(hasToGo: (waiters: Waiter[]) => boolean): void {
    for (const [id, waiters] of [...this.promiseMap]) {
      if (!hasToGo(waiters)) continue;
      this.promiseMap.delete(id);
      console.error(`No profile for ${id}`);
      for (const waiter of waiters) waiter.reject(new Error("No profile"));
    }
  }
}
