import { signedOut } from "../server/sessionEvents";
import { AttachmentModel } from "./AttachmentModel";

type Reply = Awaited<ReturnType<AttachmentModel["find"]>>;
type Request = { id: string; receive: (reply: Reply) => void; fail?: (failure: unknown) => void };

/** Asks for attachments one after another, in the order in which screens need them. */
export class AttachmentFetchQueue {
  private static requests: Request[] = [];
  private static isRunning = false;

  static load(id: string, receive: Request["receive"], fail?: Request["fail"]): void {
    AttachmentFetchQueue.requests.push({ id, receive, fail });
    if (!AttachmentFetchQueue.isRunning) void AttachmentFetchQueue.next();
  }

  static clear(): void {
    AttachmentFetchQueue.requests = [];
  }

  static async next(): Promise<void> {
    const request = AttachmentFetchQueue.requests.shift();
    AttachmentFetchQueue.isRunning = request !== undefined;
    if (!request) return;
    try {
      request.receive(await new AttachmentModel().find(request.id));
    } catch (failure) {
      request.fail?.(failure);
    }
    await AttachmentFetchQueue.next();
  }
}

signedOut.listen(() => AttachmentFetchQueue.clear());
