import type { ObservableQuery } from "@apollo/client";
import type { Reply } from "./GraphEndpoint";
import { signedOut } from "./sessionEvents";

type OnReply<Data> = (reply: Reply<Data>) => void;
type OnFailure = (failure: unknown) => void;
type Subscription = { watch: { renew(): void }; connect(): void; unsubscribe(): void };

const openSubscriptions = new Set<Subscription>();

// A screen that is slow to leave must not go on polling for somebody who has signed out.
signedOut.listen(() => {
  for (const subscription of openSubscriptions) subscription.unsubscribe();
});

/** A question that stays open: its subscribers get a new reply whenever the records it covers change. */
export class GraphWatch<Data = unknown> {
  private question: Promise<ObservableQuery<Data>>;
  private pollInterval = 0;

  constructor(private readonly ask: () => Promise<ObservableQuery<Data>>) {
    this.question = ask();
  }

  /** Asks all open questions again, of the caches that changes are written to from now on. */
  static renewAll(): void {
    for (const watch of new Set([...openSubscriptions].map(({ watch }) => watch))) watch.renew();
    for (const subscription of openSubscriptions) subscription.connect();
  }

  subscribe(next: OnReply<Data> | { next: OnReply<Data>; error?: OnFailure }, error?: OnFailure) {
    const onReply = typeof next === "function" ? next : next.next;
    const onFailure = typeof next === "function" ? error : next.error;
    let source: { unsubscribe(): void } | undefined;
    const subscription: Subscription = {
      watch: this,
      connect: () => {
        source?.unsubscribe();
        const asked = this.question;
        asked.then((question) => {
          if (!openSubscriptions.has(subscription) || asked !== this.question) return;
          source = question.subscribe(({ data, error: failure }) => {
            if (failure) onFailure?.(failure);
            else if (data !== undefined) onReply({ data: data as Data });
          });
        }, onFailure);
      },
      unsubscribe() {
        source?.unsubscribe();
        openSubscriptions.delete(subscription);
      },
    };
    openSubscriptions.add(subscription);
    subscription.connect();
    return subscription;
  }

  /** Asks the server again; the subscribers get the new reply too. */
  async refetch(): Promise<Reply<Data>> {
    const { data } = await (await this.question).refetch();
    return { data: data as Data };
  }

  startPolling(milliseconds: number): void {
    this.pollInterval = milliseconds;
    this.question.then(
      (question) => question.startPolling(milliseconds),
      () => {},
    );
  }

  stopPolling(): void {
    this.pollInterval = 0;
    this.question.then(
      (question) => question.stopPolling(),
      () => {},
    );
  }

  renew(): void {
    this.question = this.ask();
    if (this.pollInterval) this.startPolling(this.pollInterval);
  }
}
