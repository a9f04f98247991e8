import { ChannelId } from "../support/ChannelId";
import { AppContext } from "./AppContext";

let action: string | undefined;
let org: string | undefined;

const selfChannel = () => ChannelId.xorUid(AppContext.userId, AppContext.orgId);

/** Where to go once a sign-in or a switch to another org has finished. Lives in memory only. */
export const PendingAction = {
  setAction: (path: string): void => {
    action = path;
  },
  getAction: (): string | undefined => action,

  /** A whole path, kept from a tap that came before the sign-in had finished. */
  setOrg: (path: string): void => {
    org = path;
  },
  getOrg: (): string | undefined => org,
  clearOrg: (): void => {
    org = undefined;
  },

  /**
   * The way to a chat channel. Channels of another org lead through the switch to that org; with `defer` the
   * channel is then opened after the switch.
   */
  pathFromAction(channelId: string, kind: string, orgId?: string, defer = false): string {
    const current = AppContext.orgId;
    const channel = kind === "self" ? "$self" : channelId;
    if (kind === "direct" || !orgId || orgId === current) {
      // At a cold start no org is current yet: the path is completed when it is followed.
      return current ? PendingAction.complete(`/${current}/chat/${channel}`) : `chat/${channel}`;
    }
    if (defer) PendingAction.setAction(`/${orgId}/chat/${channel}`);
    return `/${orgId}/start`;
  },

  /** A kept path made whole for the org that is current now. */
  complete(path: string): string {
    const absolute = path.startsWith("/") ? path : `/${AppContext.orgId}/${path}`;
    return absolute.replace("$self", () => selfChannel() ?? "~");
  },

  /** Nothing of one person waits for the next. */
  clear(): void {
    action = undefined;
    org = undefined;
  },

  /** Answers with the pending action, ready to follow, and forgets it. */
  takeAction(): string | undefined {
    const path = action && PendingAction.complete(action);
    action = undefined;
    return path;
  },
};
