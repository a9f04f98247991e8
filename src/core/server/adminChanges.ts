import { AppEvent } from "../support/events/AppEvent";
import { Log } from "../support/Log";
import { debounce } from "../support/timing/debounce";
import { listLag } from "../support/timing/lateLists";
import { GraphClient } from "./GraphClient";
import { orgSessionDocument } from "./orgSessionDocument";
import { rootFields } from "./rootFields";
import { SessionService } from "./SessionService";
import { signedOut } from "./sessionEvents";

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
  hear(data, true);
};

/** What menus, trackers, rights and colours are read from. "org" is what admins ask for. */
const sessionFields = new Set([...rootFields(orgSessionDocument), "org"]);
/** Many can change at once, and the server needs a moment until it knows of a change: some take seconds. */
const renewals = [800, listLag].map((pause) =>
  debounce(() => SessionService.Instance.renewOrg().catch(Log.error), pause),
);
/** By now all lists tell what has changed lately: those of these query fields are to be asked for once more. */
export const changesListed = new AppEvent<readonly string[]>("changesListed");
const changed = new Set<string>();
const renewAgain = debounce(() => {
  const fields = [...changed];
  changed.clear();
  void GraphClient.Instance.renew(fields);
  changesListed.send(fields);
}, listLag);
signedOut.listen(() => {
  for (const renewal of [...renewals, renewAgain]) renewal.cancel();
  changed.clear();
});

function hear({ change, org, path, fields }: News, isElsewhere: boolean): void {
  void GraphClient.Instance.renew(fields);
  for (const field of fields) changed.add(field);
  renewAgain();
  if (org !== GraphClient.Instance.org) return;
  if (fields.some((field) => sessionFields.has(field))) for (const renew of renewals) renew();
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
