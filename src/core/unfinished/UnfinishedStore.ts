import { instanceOf } from "../server/instanceOf";
import { signedOut } from "../server/sessionEvents";
import { safeParse } from "../support/documents/safeParse";
import { Listeners } from "../support/events/Listeners";
import { LocalStore } from "../support/storage/LocalStore";
import { StorageKeys } from "../support/storage/StorageKeys";
import { debounce } from "../support/timing/debounce";

/** What somebody began to write, choose or do. */
export type Unfinished<Content = unknown> = {
  /** Plain data. */
  readonly content: Content;
  /** By what its author knows it again, before it is lost. */
  readonly name?: string;
  /** Milliseconds since 1970. */
  readonly writtenAt: number;
};

/** Milliseconds without a change: a long document takes a while to store, which would be felt between two letters. */
const pause = 250;
/** Milliseconds that are lost at most when the client stops without warning. */
const longestPause = 3000;

/** Who begins that many things of a kind and ends none misses the oldest least. */
const mostOfKind = 50;

const beginning = `${StorageKeys.unfinished}:`;

const storedEmail = () => LocalStore.Instance.getGlobalItem(StorageKeys.emailKey);

/** The unfinished work on this device. Others reach it by `useUnfinished` or an `UnfinishedWork`. */
export class UnfinishedStore extends Listeners {
  /** Read once, and the same object until it changes. */
  private readonly known = new Map<string, Unfinished | undefined>();
  private readonly unwritten = new Set<string>();
  private author = "";
  private readonly flushLater = debounce(() => this.flush(), pause, { maxWait: longestPause });
  private isPageSeen = true;

  static get Instance(): UnfinishedStore {
    return instanceOf(UnfinishedStore);
  }

  /** All that its author would lose by signing out, in any org: the latest first. */
  list(): (Unfinished & { key: string })[] {
    this.flush();
    const keys = LocalStore.Instance.keysFrom(beginning).map((key) => key.slice(beginning.length));
    return keys
      .flatMap((key) => {
        const work = this.read(key);
        return work ? [{ ...work, key }] : [];
      })
      .sort((one, other) => other.writtenAt - one.writtenAt);
  }

  read(key: string): Unfinished | undefined {
    if (!this.known.has(key)) {
      this.known.set(key, safeParse<Unfinished>(LocalStore.Instance.getGlobalItem(beginning + key)));
    }
    return this.known.get(key);
  }

  write(key: string, work: Unfinished): void {
    if (!this.read(key)) this.makeRoom(key);
    this.known.set(key, work);
    this.unwritten.add(key);
    this.author = storedEmail();
    if (this.isPageSeen) this.flushLater();
    else this.flush();
    this.tell();
  }

  delete(key: string): void {
    if (!this.read(key)) return;
    this.remove(key);
    this.tell();
  }

  readonly flush = (): void => {
    this.flushLater.cancel();
    // Another window may have signed the author out a moment ago: then nothing of theirs is stored any more.
    if (this.author && storedEmail() === this.author) {
      for (const key of this.unwritten) LocalStore.Instance.setObject(beginning + key, this.known.get(key));
    }
    this.unwritten.clear();
  };

  /** A page that nobody sees can end at any moment: it has no time for a pause. */
  show(isSeen: boolean): void {
    this.isPageSeen = isSeen;
    this.flush();
  }

  /** Another window wrote or removed something: without a key, anything. */
  readonly follow = (key?: string | null): void => {
    const prefix = LocalStore.transformKey(beginning);
    if (key && !key.startsWith(prefix)) return;
    for (const changed of key ? [key.slice(prefix.length)] : [...this.known.keys()]) {
      if (!this.unwritten.has(changed)) this.known.delete(changed);
    }
    this.tell();
  };

  clear(): void {
    this.flush();
    this.known.clear();
    this.tell();
  }

  private makeRoom(key: string): void {
    const kind = key.split("/", 3).join("/");
    const others = this.list().filter((work) => work.key.startsWith(`${kind}/`));
    // Who hears of it now would miss what is about to be written.
    for (const oldest of others.slice(mostOfKind - 1)) this.remove(oldest.key);
  }

  private remove(key: string): void {
    this.known.set(key, undefined);
    this.unwritten.delete(key);
    LocalStore.Instance.removeObject(beginning + key);
  }
}

signedOut.listen(() => UnfinishedStore.Instance.clear());
window.addEventListener("storage", ({ key }) => UnfinishedStore.Instance.follow(key));
document.addEventListener("visibilitychange", () => UnfinishedStore.Instance.show(!document.hidden));
window.addEventListener("pagehide", () => UnfinishedStore.Instance.show(false));
window.addEventListener("pageshow", ({ persisted }) => {
  UnfinishedStore.Instance.show(true);
  // A page that the browser had put aside was told of nothing meanwhile.
  if (persisted) UnfinishedStore.Instance.follow();
});
