import { AppContext } from "../../core/server/AppContext";
import { instanceOf } from "../../core/server/instanceOf";
import type { BusFilter, BusHandler } from "../../core/support/busEvents";
import { ChannelId } from "../../core/support/ChannelId";
import { EventBus } from "../../core/support/EventBus";
import { type ChannelDisplay, channelToDisplay } from "./ChannelDisplay";
import { ChannelKind } from "./ChannelKind";
import type { Channel } from "./ChannelService";
import { managedStatuses } from "./managedStatuses";

/** Keeps the current org's list of chats for every screen. */
export class ChannelListService {
  static readonly channelToDisplay = channelToDisplay;

  static get Instance(): ChannelListService {
    return instanceOf(ChannelListService);
  }

  /** The other person of a direct channel. */
  static userFromDirect(channelId?: string): string {
    return ChannelId.xorUid(AppContext.userId, channelId) ?? "";
  }

  static subscribe<Filter extends BusFilter>(filter: Filter, handler: BusHandler<Filter>): string {
    return EventBus.subscribe(handler, filter);
  }

  static unsubscribe(id?: string): void {
    if (id) EventBus.unsubscribe(id);
  }

  /** Newest write first, without the person's own channel. */
  get combinedList(): readonly ChannelDisplay[] {
    return [];
  }

  get channelGroupList(): readonly Channel[] {
    return [];
  }

  start(): void {}

  refresh(): void {}

  findChannel(channelId: string): ChannelDisplay | undefined {
    const known = this.combinedList.find((line) => line.channelId === channelId);
    if (known) return known;
    return channelId === AppContext.selfChannel ? { kind: ChannelKind.Self, channelId } : undefined;
  }

  /** Adds whoever wrote directly and is no contact yet. */
  verifyList(_entries: readonly { id?: string | null; kind?: string | null }[]): void {}

  verifyDirectPair(_channelId: string): void {}

  updateManaged(channelId: string, status: string): void {
    managedStatuses.change(channelId, status);
  }

  getManagedStatus(channelId: string): string | undefined {
    return managedStatuses.get(channelId);
  }
}
