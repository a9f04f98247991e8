import { AppContext } from "../../core/server/AppContext";
import { safeParse } from "../../core/support/documents/safeParse";
import { escapeChatText } from "../transport/ChatMessage";
import type { Packet } from "../transport/Packet";

/** What a message about a dispatch says. */
type Notification = {
  dispatchId?: string;
  /** "comment", "like", "inbox", "dispatch" or another one of the server. */
  event: string;
  icon: string;
  text: string;
};

type Payload = { uid?: string; data?: { event?: string; notificationIcon?: string } };

const icons: Record<string, string> = {
  comment: "fal fa-comment-alt fa-flip-horizontal",
  like: "fal fa-heart",
  inbox: "fal fa-inbox",
};

function eventOf(text: string): string {
  if (text.includes("commented")) return "comment";
  return text.includes("liked") ? "like" : "dispatch";
}

export function readNotification({ payload, body }: Packet): Notification {
  const { uid, data } = safeParse<Payload | null>(payload) ?? {};
  const { orgName } = AppContext;
  let text = body ?? "";
  // The org is known to whoever reads this in it.
  const name = [escapeChatText(orgName), orgName].find((form) => form && text.includes(form));
  if (name) text = text.replace(`${name} - `, "").replace(name, "");
  const event = data?.event || eventOf(text);
  return { dispatchId: uid, event, icon: data?.notificationIcon || icons[event] || "fal fa-bell", text };
}
