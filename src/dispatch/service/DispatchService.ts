import { programInfo } from "../../core/programs/programInfo";
import { AppContext } from "../../core/server/AppContext";
import { EntityQuery } from "../../core/server/EntityQuery";
import type { AnyDocument, ReadOptions, Reply } from "../../core/server/GraphClient";
import type { ResultOf } from "../../core/server/graphql";
import { instanceOf } from "../../core/server/instanceOf";
import { OrgSettings } from "../../core/server/OrgSettings";
import { SessionService } from "../../core/server/SessionService";
import { mergeVariables } from "../../core/server/serviceVariables";
import { UserDataService } from "../../core/server/UserDataService";
import { type Dayjs, dayjs } from "../../core/support/dates/dates";
import { getPath } from "../../core/support/documents/paths";
import { EventBus } from "../../core/support/events/EventBus";
import { truncate } from "../../core/support/texts/texts";
import { ContentBlocks } from "../record/ContentBlocks";
import { Dispatch, type DispatchTransport } from "../record/Dispatch";
import type { DispatchBlockKind } from "../record/DispatchBlockKind";
import { deletionSender } from "./deletionSender";
import {
  type DispatchDataReply,
  dispatchData,
  dispatchesCount,
  dispatchItem,
  dispatchStates,
} from "./dispatchReads";
import {
  createSwimlaneDispatch,
  createUserDispatch,
  updateSwimlaneDispatch,
  updateUserDispatch,
} from "./dispatchWrites";
import { newBatchId } from "./newBatchId";
import "./otherWindows";
import { withOwnName } from "./ownName";

/** A record or its transport form; saving writes the header and the program day onto it. */
export type WritableDispatch = Partial<Dispatch> | DispatchTransport;
type WriteAnswer = { id: string | null; result: boolean | null; error: string | null };
/** Under the name of the mutation that ran: "createUserDispatch" and so on. */
export type DispatchWriteReply = Reply<Record<string, WriteAnswer | null>>;

const longestHeader = 128;

/** Reads and writes dispatches, and announces every write. */
export class DispatchService extends UserDataService {
  static get Instance(): DispatchService {
    return instanceOf(DispatchService);
  }

  count(query: EntityQuery, cached = false): Promise<Reply<ResultOf<typeof dispatchesCount>>> {
    return this.read(dispatchesCount, { query }, cached ? "cache-first" : "network-only");
  }

  run(
    query: EntityQuery,
    variables?: { first?: number; after?: string; org?: string },
    cached = false,
  ): Promise<Reply<DispatchDataReply>> {
    // To file a hundred thousand records one by one would hold up the page for a minute.
    return this.read(dispatchData, { query, ...variables }, cached ? "cache-first" : "no-cache");
  }

  /** As many of what `run` answers, by their ids alone. */
  states(query: EntityQuery, first: number): Promise<Reply<ResultOf<typeof dispatchStates>>> {
    return this.read(dispatchStates, { query, first }, "no-cache");
  }

  loadDispatch(id: string, cached = true, org?: string): Promise<Reply<ResultOf<typeof dispatchItem>>> {
    return this.read(
      dispatchItem,
      { query: EntityQuery.id(id), org },
      cached ? "cache-first" : "network-only",
    );
  }

  /**
   * What every attempt to save a dispatch sends. A new one keeps the program day of the first, and gets a name by
   * which the server can be asked for it.
   */
  prepare(dispatch: WritableDispatch): DispatchTransport {
    dispatch.header = this.getHeader(dispatch);
    if (dispatch.id) return Dispatch.toTransport(dispatch);
    dispatch.batchId ||= newBatchId();
    DispatchService.additionalParameters(dispatch);
    return withOwnName(Dispatch.toTransport(dispatch));
  }

  async createDispatch(dispatch: WritableDispatch): Promise<DispatchWriteReply> {
    const reply = await this.write(this.prepare(dispatch));
    EventBus.send(EventBus.DispatchLocalCreate, dispatch.when);
    return reply;
  }

  async updateDispatch(dispatch: WritableDispatch): Promise<DispatchWriteReply> {
    const reply = await this.write(this.prepare(dispatch));
    EventBus.send(EventBus.DispatchLocalUpdate, dispatch.when, dispatch.id);
    return reply;
  }

  /** One attempt to save what `prepare` has made once for all. Whoever waits for the outcome announces it. */
  write(transport: DispatchTransport): Promise<DispatchWriteReply> {
    const { id, swimlaneId } = transport;
    const [ofUser, ofSwimlane] = id
      ? [updateUserDispatch, updateSwimlaneDispatch]
      : [createUserDispatch, createSwimlaneDispatch];
    return this.dispatchMutate(transport, swimlaneId ? ofSwimlane : ofUser);
  }

  getHeader({ materializedBlocks, body }: WritableDispatch): string | undefined {
    const first = (materializedBlocks as Dispatch["materializedBlocks"])?.[0];
    if (first && ContentBlocks.isPlainText(first)) return first.content;
    return body ? truncate(body, longestHeader) : undefined;
  }

  deleteDispatch(id?: string | null, linkedId?: string | null): void {
    if (id) deletionSender.add({ id, linkedId }, { lane: id });
  }

  /** The answer shares the dispatch's id, and so would share its place in the cache. */
  dispatchMutate(variables: object, document: AnyDocument): Promise<DispatchWriteReply> {
    return this.send({
      mutation: document,
      variables: mergeVariables({ org: this.org }, variables),
      fetchPolicy: "no-cache",
    });
  }

  /** Replaces placeholders such as "$date" in a query text. */
  static remapQuery(query: EntityQuery, map: Record<string, string>): EntityQuery {
    return Object.entries(map).reduce((text, [key, value]) => text.replaceAll(key, () => value), query);
  }

  /** The entries of that day and later, or of that day and earlier. */
  static take<Entry>(
    list: readonly Entry[],
    path: string,
    direction: "future" | "past",
    now: Dayjs | Date | string = new Date(),
  ): Entry[] {
    return list.filter((entry) => {
      const date = dayjs(getPath(entry, path) as string);
      return direction === "future" ? date.isSameOrAfter(now, "day") : date.isSameOrBefore(now, "day");
    });
  }

  static sortBy<Entry>(list: readonly Entry[], path: string, direction?: "asc" | "desc"): Entry[] {
    const sign = direction === "asc" ? 1 : -1;
    return list
      .map((entry) => ({ entry, seconds: dayjs(getPath(entry, path) as string).unix() }))
      .sort((a, b) => sign * (a.seconds - b.seconds))
      .map(({ entry }) => entry);
  }

  /** What the org wants to know of every new dispatch: so far the program day of a member's own. */
  static additionalParameters<Written extends WritableDispatch>(dispatch: Written): Written {
    const names = OrgSettings.path<readonly string[]>("settings.dispatch.save", []);
    if (names.includes("programStatus") && dispatch.userId === AppContext.userId) {
      const [status, id] = programInfo(SessionService.Instance.getPrograms());
      dispatch.programStatus = status;
      dispatch.programId = id;
    }
    return dispatch;
  }

  static textFromDispatch(dispatch: Partial<Dispatch>, kind: DispatchBlockKind): string | undefined {
    return ContentBlocks.contentByKind(dispatch.materializedBlocks, kind)[0];
  }

  private read<Data, Variables>(
    query: Parameters<typeof this.client.query<Data, Variables>>[0]["query"],
    variables: object,
    fetchPolicy: ReadOptions["fetchPolicy"],
  ): Promise<Reply<Data>> {
    return this.client.query<Data, Variables>({
      query,
      variables: mergeVariables({ org: this.org }, variables) as Partial<Variables>,
      fetchPolicy,
    });
  }
}
