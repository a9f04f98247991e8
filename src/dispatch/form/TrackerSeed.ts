import { DataStoreService } from "../../core/server/DataStoreService";
import { Log } from "../../core/support/Log";
import type { Tracker } from "../trackers/Tracker";

type UserDocument = Record<string, unknown>;

/** Reads what a user's data document can fill in beforehand, once for each user. */
export class TrackerSeed {
  private readonly store = new DataStoreService();
  private readonly documents = new Map<string, UserDocument>();

  async loadAttributes(
    userId: string,
    tracker: Tracker,
    callback: (userId: string, trackerId: string, document: UserDocument) => void,
  ): Promise<void> {
    const { fetchData = "no" } = tracker.schema.$options ?? {};
    if (!fetchData || fetchData === "no") return;
    try {
      if (!this.documents.has(userId)) this.documents.set(userId, await this.read(userId));
    } catch (failure) {
      // The form works without it.
      Log.error((failure as Error).message);
      return;
    }
    callback(userId, tracker.id, this.documents.get(userId)!);
  }

  private async read(userId: string): Promise<UserDocument> {
    const { data } = await this.store.get(`given users[${userId}]`);
    return JSON.parse(data?.dataStore?.entries?.[0]?.text || "{}") ?? {};
  }
}
