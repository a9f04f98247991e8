import { instanceOf } from "../../core/server/instanceOf";
import { throttle } from "../../core/support/debounce";
import { Util } from "../../core/support/Util";
import type { UserProfile } from "./UserProfile";
import { UserService } from "./UserService";

type Waiter = {
  resolve: (profile: UserProfile) => void;
  reject: (reason: Error) => void;
  askedAt: number;
};

const longestWait = 2 * 60_000;

/**
 * Names and pictures are drawn by the dozen, each for itself. Their questions for short profiles travel
 * together, and each answer is held.
 */
export class ProfileBatcher {
  private readonly users = new UserService();
  private readonly userDirectory = new Map<string, UserProfile>();
  private readonly promiseMap = new Map<string, Waiter[]>();
  private queue: string[] = [];
  private readonly trigger = throttle(() => void this.sendRequest(), 500);

  static get Instance(): ProfileBatcher {
    return instanceOf(ProfileBatcher);
  }

  getIfLocal(id: string): UserProfile | undefined {
    return this.userDirectory.get(id);
  }

  requestProfile(id: string): Promise<UserProfile> {
    // A profile at hand travels with the next request as well, which renews it.
    if (Util.isUuid(id)) this.queue.push(id);
    else console.error(`Bad uuid request ${id}`);

    const held = this.userDirectory.get(id);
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
    this.queue = [];
    this.userDirectory.clear();
    this.rejectWaiters(() => true);
  }

  private async sendRequest(): Promise<void> {
    const asked = this.queue;
    this.queue = [];
    if (asked.length > 0) {
      try {
        const { data } = await this.users.searchById(asked);
        for (const profile of data?.findUserById ?? []) {
          if (profile.id) this.userDirectory.set(profile.id, { ...profile, id: profile.id });
        }
      } catch {
        this.cleanup();
        return;
      }
    }
    this.resolveWaiting();
  }

  private resolveWaiting(): void {
    for (const [id, waiters] of [...this.promiseMap]) {
      const profile = this.userDirectory.get(id);
      if (!profile) continue;
      this.promiseMap.delete(id);
      for (const waiter of waiters) waiter.resolve(profile);
    }
    this.cleanup();
  }

  /** A failed request is asked again with the next one; whoever has waited too long by then gets a no. */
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
