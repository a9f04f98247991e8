import type { PushPayload } from "../../device/PushService";
import type { LocalFileRecord } from "../../files/LocalFileRecord";

/** A message that somebody tapped, in a push notification or in a notice of the client. */
type TappedMessage = {
  message?: string;
  channelId?: string;
  channelKind?: string;
  orgId?: string;
  notification?: boolean;
};

/** What each event of the bus brings after its name. */
export type BusEvents = {
  "dispatch:create": [day?: string | null, none?: undefined | string | null];
  "dispatch:send": [day?: string | null, dispatchId?: string | null];
  "dispatch:delete": [];
  "dispatch:deleteStart": [dispatchId: string];
  "dispatch:fail": [];
  "dispatch:latestChange": [];
  "dispatch:actions": [dispatchId: string];
  "inbox:latestChange": [];
  "comment:add": [dispatchId: string];
  pushNotification: [none?: undefined, payload?: PushPayload];
  pushNotificationClick: [none: undefined, tapped: TappedMessage];
  BackgroundImage: [query: string, image: { regular?: string }];
  "wiki:navigation": [];
  // Of several editors on the screen, the named one is meant.
  "block:text": [editorId: string];
  "file:download": [kind: "success" | "progress" | "fail", file: LocalFileRecord];
  "page:navigate": [layoutId: string, page: { id?: string; context?: string }];
  "view:change": [viewId: string, parameter?: string];
  "system:wokeup": [];
  /** The live connection is there, after a gap in which events were missed. */
  "system:connected": [];
  "system:navigate": [path: string];
  "system:profile": [];
  "system:useRefresh": [what?: "following"];
  "system:language": [code: string];
};

export type BusEventName = keyof BusEvents;

/** A whole name, the area that it begins with ("dispatch:"), or "*" for everything. */
export type BusFilter =
  | BusEventName
  | "*"
  | { [Name in BusEventName]: Name extends `${infer Area}:${string}` ? `${Area}:` : never }[BusEventName];

type Heard<Filter extends BusFilter> = Filter extends "*"
  ? BusEventName
  : Extract<BusEventName, `${Filter}${string}`>;

type Brought<Name extends BusEventName, Place extends "0" | "1"> = Name extends BusEventName
  ? Place extends keyof BusEvents[Name]
    ? BusEvents[Name][Place]
    : undefined
  : never;

/** A listener gets the name, since a filter can let several events through, and up to two values. */
export type BusHandler<Filter extends BusFilter = "*"> = (
  name: Heard<Filter>,
  first: Brought<Heard<Filter>, "0">,
  second: Brought<Heard<Filter>, "1">,
) => void;
