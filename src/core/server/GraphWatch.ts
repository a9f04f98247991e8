import type { ObservableQuery } from "@apollo/client";
import type { Reply } from "./GraphEndpoint";
import { signedOut } from "./sessionEvents";

type OnReply<Data> = (reply: Reply<Data>) => void;
type OnFailure = (failure: unknown) => void;

const openSubscriptions = new Set<{ unsubscribe(): void }>();

// A screen that is slow to leave must not go on polling for somebody who has signed out.
signedOut.listen(() => {
  for (const subscription of openSubscriptions) subscription.unsubscribe();
});

/** A question that stays open: its subscribers get a new reply whenever the records it covers change. */
export class GraphWatch<Data = unknown> {
  constructor(private readonly question: Promise<ObservableQuery<Data>>) {}

  subscribe(next: OnReply<Data> | { next: OnReply<Data>; error?: OnFailure }, error?: OnFailure) {
    const onReply = typeof next === "function" ? next : next.next;
    const onFailure = typeof next === "function" ? error : next.error;
    let source: { unsubscribe(): void } | undefined;
    const subscription = {
      unsubscribe() {
        source?.unsubscribe();
        openSubscriptions.delete(subscription);
      },
    };
    openSubscriptions.add(subscription);
    this.question.then((question) => {
      if (!openSubscriptions.has(subscription)) return;
      source = question.subscribe(({ data, error: failure }) => {
        if (failure) onFailure?.(failure);
        else if (data !== undefined) onReply({ data: data as Data });
      });
    }, onFailure);
    return subscription;
  }

  /** Asks the server again; the subscribers get the new reply too. */
  async refetch(): Promise<Reply<Data>> {
    const { data } = await (await this.question).refetch();
    return { data: data as Data };
  }

  startPolling(milliseconds: number): void {
    this.question.then(
      (question) => question.startPolling(milliseconds),
      () => {},
    );
  }

  stopPolling(): void {
    this.question.then(
      (question) => question.stopPolling(),
      () => {},
    );
  }
}
