import { GraphClient } from "./GraphClient";

export type AdminChange = "CREATE" | "UPDATE" | "DELETE";

export type AdminChangeListener = (change: AdminChange, isElsewhere: boolean) => void;

type News = {
  change: AdminChange;
  org: string;
  /** Of the service that made it. */
  path: string;
  /** The query fields whose answers it may have changed. */
  fields: readonly string[];
};

/** By path: each page makes a service of its own, and follows what the others change. */
const listeners = new Map<string, Set<AdminChangeListener>>();

/** The other windows of this browser, which may show the same records. */
const windows = new BroadcastChannel("records");
windows.onmessage = ({ data }: MessageEvent<News>) => {
  if (data.org === GraphClient.Instance.org) hear(data, true);
};

function hear({ change, path, fields }: News, isElsewhere: boolean): void {
  void GraphClient.Instance.renew(fields);
  for (const listener of listeners.get(path) ?? []) listener(change, isElsewhere);
}

/** What admins change in the org's records, in any window. */
export const adminChanges = {
  tell(news: News): void {
    hear(news, false);
    windows.postMessage(news);
  },

  /** Answers with the way to stop. */
  listen(path: string, listener: AdminChangeListener): () => void {
    const followers = listeners.get(path) ?? new Set();
    listeners.set(path, followers.add(listener));
    return () => followers.delete(listener);
  },
};
