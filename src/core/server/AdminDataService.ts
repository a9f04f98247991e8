import type { TypedDocumentNode } from "@apollo/client";
import { type Addition, addOnce } from "../saving/addOnce";
import { getPath } from "../support/documents/paths";
import { EventBus } from "../support/events/EventBus";
import { type AdminChange, type AdminChangeListener, adminChanges } from "./adminChanges";
import { EntityQuery } from "./EntityQuery";
import { type AnyDocument, GraphClient, type GraphWatch, type ReadOptions, type Reply } from "./GraphClient";
import { accepted, Refusal } from "./Refusal";
import { rootFields } from "./rootFields";
import { mergeVariables, type ResultFor, type VariablesFor } from "./serviceVariables";
import { Visit } from "./Visit";

/**
 * Base of the data services on the admin endpoint. A change that the server refuses rejects. One that it made, or may
 * have made, is told to all who listen to that kind of record, and every open or remembered list of it is read anew, in
 * all windows.
 */
export abstract class AdminDataService {
  readonly listQuery?: AnyDocument;
  readonly itemQuery?: AnyDocument;
  readonly createString?: AnyDocument;
  readonly updateString?: AnyDocument;
  readonly deleteString?: AnyDocument;
  /** Where an answer holds the records: "groups", "channelUsers.entries". */
  readonly path: string = "";
  /** Fields that say in another form what a second one says: whose version holds there, holds in both. */
  readonly copies: Readonly<Record<string, string>> = {};

  /** See `Visit.of`. */
  get visit(): Visit {
    return Visit.now();
  }

  get org(): string {
    return this.visit.org;
  }

  protected get client(): GraphClient {
    return this.visit.of(GraphClient.Instance);
  }

  /** A record, or some of its fields, in the form in which the console edits them. */
  forEditing<Entry>(record: Entry): Entry {
    return record;
  }

  /** The records in an answer; that of the org itself has but one. */
  recordsIn<Entry = Record<string, unknown>>(reply: Reply): Entry[] {
    const found = getPath(reply.data, this.path) ?? [];
    return (Array.isArray(found) ? found.filter((entry) => entry !== null) : [found]) as Entry[];
  }

  mutate<Data, Variables>(
    variables: Partial<NoInfer<Variables>>,
    document: TypedDocumentNode<Data, Variables>,
  ): Promise<Reply<Data>> {
    return this.change("UPDATE", document, variables);
  }

  /** For changes that no list shows. */
  mutateNoRefetch<Data, Variables>(
    variables: Partial<NoInfer<Variables>>,
    document: TypedDocumentNode<Data, Variables>,
  ): Promise<Reply<Data>> {
    return accepted(this.client.adminMutate({ mutation: document, variables: this.withOrg(variables) }));
  }

  listFetch(
    variables?: VariablesFor<this["listQuery"]>,
    options?: ReadOptions,
  ): Promise<Reply<ResultFor<this["listQuery"]>>> {
    return this.queryNoUpdate(this.listQuery!, variables, options);
  }

  list(
    variables?: VariablesFor<this["listQuery"]>,
    options?: ReadOptions,
  ): GraphWatch<ResultFor<this["listQuery"]>> {
    return this.watch(this.listQuery!, variables, options);
  }

  queryNoUpdate<Data, Variables>(
    document: TypedDocumentNode<Data, Variables>,
    variables?: Partial<NoInfer<Variables>>,
    options?: ReadOptions,
  ): Promise<Reply<Data>> {
    return this.client.adminQuery({ query: document, variables: this.withOrg(variables), ...options });
  }

  watch<Data, Variables>(
    document: TypedDocumentNode<Data, Variables>,
    variables?: Partial<NoInfer<Variables>>,
    options?: ReadOptions,
  ): GraphWatch<Data> {
    return this.client.watchAdminQuery({ query: document, variables: this.withOrg(variables), ...options });
  }

  item(
    id: string,
    variables?: VariablesFor<this["itemQuery"]>,
    options?: ReadOptions,
  ): GraphWatch<ResultFor<this["itemQuery"]>> {
    return this.watch(this.itemQuery!, mergeVariables(this.identify(id), variables), options);
  }

  itemFetch(
    id: string,
    variables?: VariablesFor<this["itemQuery"]>,
    options?: ReadOptions,
  ): Promise<Reply<ResultFor<this["itemQuery"]>>> {
    return this.queryNoUpdate(this.itemQuery!, mergeVariables(this.identify(id), variables), options);
  }

  itemFetchByHandle(
    handle: string,
    variables?: VariablesFor<this["itemQuery"]>,
    options?: ReadOptions,
  ): Promise<Reply<ResultFor<this["itemQuery"]>>> {
    const query = EntityQuery.handle(handle);
    return this.queryNoUpdate(this.itemQuery!, mergeVariables({ query }, variables), options);
  }

  refresh(record: { id: string }): Promise<Reply<ResultFor<this["itemQuery"]>>> {
    return this.itemFetch(record.id);
  }

  create(variables?: VariablesFor<this["createString"]>): Promise<Reply<ResultFor<this["createString"]>>> {
    return this.change("CREATE", this.createString!, variables);
  }

  /** Takes a whole record: what its document doesn't declare is not sent. */
  update(variables: VariablesFor<this["updateString"]>): Promise<Reply<ResultFor<this["updateString"]>>> {
    return this.change("UPDATE", this.updateString!, variables);
  }

  updateNoRefresh(
    variables: VariablesFor<this["updateString"]>,
  ): Promise<Reply<ResultFor<this["updateString"]>>> {
    return this.mutateNoRefetch(variables, this.updateString!);
  }

  async delete(
    variables?: VariablesFor<this["deleteString"]>,
  ): Promise<Reply<ResultFor<this["deleteString"]>>> {
    const reply = await this.change("DELETE", this.deleteString!, variables);
    EventBus.send(EventBus.DispatchLocalDelete);
    return reply as Reply<ResultFor<this["deleteString"]>>;
  }

  /** For what the server would add twice if it were sent twice: see `addOnce`. Answers with its id where that is known. */
  protected addOnce<Data, Variables>(
    variables: Partial<NoInfer<Variables>>,
    document: TypedDocumentNode<Data, Variables>,
    alike: (service: this) => ReturnType<Addition["alike"]>,
  ): Promise<string | undefined> {
    const here = this.visit.of(this);
    const send = () => here.mutate(variables, document);
    return addOnce({ what: [this.path, here.withOrg(variables)], alike: () => alike(here), send });
  }

  /** Hears of the changes made through any service with this path. Answers with the way to stop. */
  listen(listener: AdminChangeListener): () => void {
    return adminChanges.listen(this.path, listener);
  }

  /** How `itemQuery` asks for one record. */
  protected identify(id: string): object {
    return { query: EntityQuery.id(id) };
  }

  protected withOrg(variables?: object): object {
    return mergeVariables({ org: this.org }, variables);
  }

  private async change<Data, Variables>(
    change: AdminChange,
    document: TypedDocumentNode<Data, Variables>,
    variables: Partial<NoInfer<Variables>> = {},
  ): Promise<Reply<Data>> {
    const { org, path } = this;
    const tell = () => {
      const fields = [path.split(".")[0]!, ...rootFields(this.listQuery), ...rootFields(this.itemQuery)];
      adminChanges.tell({ change, org, path, fields });
    };
    try {
      const reply = await this.mutateNoRefetch(variables, document);
      tell();
      return reply;
    } catch (failure) {
      // The answer may be all that got lost.
      if (!(failure instanceof Refusal)) tell();
      throw failure;
    }
  }
}
