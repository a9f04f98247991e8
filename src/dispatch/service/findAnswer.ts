import { Dispatch } from "../record/Dispatch";
import { DispatchService } from "./DispatchService";
import type { WaitingDispatch } from "./dispatchSender";
import { ownName } from "./ownName";

/** What its author has answered already that day, be it on another device. */
export async function findAnswer(answer: WaitingDispatch, org: string): Promise<Dispatch | undefined> {
  const { userId, trackerId, when } = answer;
  const question = `given user [${userId}], given trackers [${trackerId}], all security from ${when} to +1 days`;
  const { data } = await DispatchService.Instance.run(question, { org });
  if (!data.dispatches) throw new Error("It is unknown what was answered that day");
  const name = ownName(answer);
  const earlier = data.dispatches.entries?.find((entry) => entry.when === when && ownName(entry) !== name);
  return earlier && Dispatch.fromTransport<Dispatch>(earlier);
}
