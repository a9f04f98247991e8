import { AppContext } from "../../core/server/AppContext";
import { isPage, Refusal } from "../../core/server/Refusal";
import { BrandConfig } from "../../core/support/brand/BrandConfig";
import { safeParse } from "../../core/support/documents/safeParse";
import { Log } from "../../core/support/Log";
import { LocalStore } from "../../core/support/storage/LocalStore";
import { StorageKeys } from "../../core/support/storage/StorageKeys";
import { ChatDataSchema } from "./ChatDataSchema";
import type { AsyncChatMessage } from "./ChatMessage";

/** A request that hangs, as on a phone that changed its network, would hold everything written after it. */
const longestRequest = 30_000;

/** The server answered, and did not do it. */
export class AsyncRefusal extends Error {
  constructor(
    readonly status: number,
    /** The server's own words for people, where it has some. */
    readonly reason?: string,
  ) {
    super(`The async server answered ${status}`);
  }
}

async function call<Answer>(
  path: string,
  method: "GET" | "POST",
  body?: object,
): Promise<Answer | undefined> {
  const token = LocalStore.Instance.getGlobalItem(StorageKeys.tokenHash);
  let response: Response;
  try {
    response = await fetch(`${BrandConfig.getAsyncServer()}/${path}?token=${encodeURIComponent(token)}`, {
      method,
      body: body && JSON.stringify(body),
      headers: { "Content-Type": "application/json; charset=UTF-8" },
      mode: "cors",
      credentials: "omit",
      signal: AbortSignal.timeout(longestRequest),
    });
  } catch (failure) {
    Log.info("async server call failure: fetch");
    throw failure;
  }
  if (!response.ok) {
    const answer: { error?: unknown } | null = await response.json().catch(() => null);
    throw new AsyncRefusal(response.status, typeof answer?.error === "string" ? answer.error : undefined);
  }
  const text = await response.text().catch(() => "");
  if (isPage(text)) throw new Error("A gateway answered in the async server's place");
  // It was done, whatever became of the answer's text.
  return safeParse(text);
}

const positionPath = (channelId: string, orgId: string) =>
  `org/${orgId}/chat/${channelId}/user/${AppContext.userId}/position`;

/** The async server's REST side: what comes of it reaches everybody over the live connection. */
export const AsyncChatClient = {
  /** Answers with the id of the stored message, where the server tells it. */
  async send(message: AsyncChatMessage): Promise<{ uid?: string }> {
    type Answer = { uid?: string; error?: unknown; result?: unknown };
    const { uid, error, result } = (await call<Answer>("channel", "POST", message)) ?? {};
    // The server can also say no with a status that means yes. What has an id is stored, whatever failed after that.
    if (!uid && (error || result === false)) throw new Refusal(typeof error === "string" ? error : undefined);
    return { uid };
  },

  sendEvent(channelId: string, event: string, action: string) {
    const orgUid = AppContext.orgId;
    return call(`org/${orgUid}/chat/${channelId}/action`, "POST", {
      channelUid: channelId,
      orgUid,
      data: { data_schema: ChatDataSchema.Action, event, action },
      data_schema: ChatDataSchema.Action,
      notifyOverride: { force: "none" },
    });
  },

  /**
   * Takes a time of the server's: a device's clock that is ahead would count what is still to come as read. Tells the
   * next whole second, as the server may have left out the fractions of that time.
   */
  updateReadPositionAsync: (channelId: string, until: number, orgId = AppContext.orgId) =>
    call(positionPath(channelId, orgId), "POST", {
      last_read_position: `${new Date(until + 1000).toISOString().slice(0, 19)}Z`,
    }),

  getReadPositionAsync: (channelId: string) => call(positionPath(channelId, AppContext.orgId), "GET"),
};
