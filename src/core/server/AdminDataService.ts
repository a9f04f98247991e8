import type { TypedDocumentNode } from "@apollo/client";
import { EventBus } from "../support/EventBus";
import { accepted } from "./accepted";
import { EntityQuery } from "./EntityQuery";
import {
  type AnyDocument,
  type AnyQuery,
  GraphClient,
  type GraphMutation,
  type GraphWatch,
  type ReadOptions,
  type Reply,
} from "./GraphClient";
import { mergeVariables, type ResultFor, type VariablesFor } from "./serviceVariables";

export type AdminChange = "CREATE" | "UPDATE" | "DELETE";

/**
 * Base of the data services on the admin endpoint. Other than on the user endpoint, a change refetches nothing
 * by itself: it tells the listeners, which reload what they show.
 */
export abstract class AdminDataService {
  readonly listQuery?: AnyDocument;
  readonly itemQuery?: AnyDocument;
  readonly createString?: AnyDocument;
  readonly updateString?: AnyDocument;
  readonly deleteString?: AnyDocument;
  readonly path: string = "";
  protected readonly client = GraphClient.Instance;
  /** The last document that listed something, and its variables. */
  protected query?: AnyDocument;
  protected listOpts?: object;
  private readonly listeners: ((change: AdminChange) => void)[] = [];

  get org(): string {
    return this.client.org;
  }

  mutate<Data, Variables>(
    variables: Partial<NoInfer<Variables>>,
    document: TypedDocumentNode<Data, Variables>,
    refetch = true,
    options: Partial<GraphMutation<Data, Variables>> = {},
  ): Promise<Reply<Data>> {
    return this.client.adminMutate({
      mutation: document,
      variables: this.withOrg(variables),
      refetchQueries: refetch && this.query ? [{ query: this.query, variables: this.listOpts }] : [],
      ...options,
    });
  }

  mutateNoRefetch<Data, Variables>(
    variables: Partial<NoInfer<Variables>>,
    document: TypedDocumentNode<Data, Variables>,
    options?: Partial<GraphMutation<Data, Variables>>,
  ): Promise<Reply<Data>> {
    return this.mutate(variables, document, false, options);
  }

  listFetch(
    variables?: VariablesFor<this["listQuery"]>,
    options?: ReadOptions,
  ): Promise<Reply<ResultFor<this["listQuery"]>>> {
    return this.client.adminQuery({ ...this.remember(this.listQuery!, variables), ...options });
  }

  list(
    variables?: VariablesFor<this["listQuery"]>,
    options?: ReadOptions,
  ): GraphWatch<ResultFor<this["listQuery"]>> {
    return this.client.watchAdminQuery({ ...this.remember(this.listQuery!, variables), ...options });
  }

  /** A question beside the service's list, which later refetches leave alone. */
  queryNoUpdate<Data, Variables>(
    document: TypedDocumentNode<Data, Variables>,
    variables?: Partial<NoInfer<Variables>>,
    options?: ReadOptions,
  ): Promise<Reply<Data>> {
    return this.client.adminQuery({ query: document, variables: this.withOrg(variables), ...options });
  }

  item(
    id: string,
    variables?: VariablesFor<this["itemQuery"]>,
    options?: ReadOptions,
  ): GraphWatch<ResultFor<this["itemQuery"]>> {
    return this.client.watchAdminQuery({ ...this.question(EntityQuery.id(id), variables), ...options });
  }

  itemFetch(
    id: string,
    variables?: VariablesFor<this["itemQuery"]>,
    options?: ReadOptions,
  ): Promise<Reply<ResultFor<this["itemQuery"]>>> {
    return this.client.adminQuery({ ...this.question(EntityQuery.id(id), variables), ...options });
  }

  itemFetchByHandle(
    handle: string,
    variables?: VariablesFor<this["itemQuery"]>,
    options?: ReadOptions,
  ): Promise<Reply<ResultFor<this["itemQuery"]>>> {
    return this.client.adminQuery({ ...this.question(EntityQuery.handle(handle), variables), ...options });
  }

  watch<Data, Variables>(
    document: TypedDocumentNode<Data, Variables>,
    variables?: Partial<NoInfer<Variables>>,
    options?: ReadOptions,
  ): GraphWatch<Data> {
    return this.client.watchAdminQuery({ ...this.remember(document, variables), ...options });
  }

  refresh(record: { id: string }): Promise<Reply<ResultFor<this["itemQuery"]>>> {
    return this.client.adminQuery(this.question(EntityQuery.id(record.id)));
  }

  updateNoRefresh(
    variables: VariablesFor<this["updateString"]>,
  ): Promise<Reply<ResultFor<this["updateString"]>>> {
    return this.mutateNoRefetch(variables, this.updateString!);
  }

  listen(listener: (change: AdminChange) => void): void {
    this.listeners.push(listener);
  }

  /** Resolves also when the deletion fails, with the failure: read the answer with `accepted`. */
  async delete(
    variables?: VariablesFor<this["deleteString"]>,
  ): Promise<Reply<ResultFor<this["deleteString"]>>> {
    try {
      const reply = await this.mutateNoRefetch(variables ?? {}, this.deleteString!);
      if (accepted(reply)) {
        this.tell("DELETE");
        EventBus.send(EventBus.DispatchLocalDelete);
      }
      return reply;
    } catch (failure) {
      return failure as Reply<ResultFor<this["deleteString"]>>;
    }
  }

  create(variables?: VariablesFor<this["createString"]>): Promise<Reply<ResultFor<this["createString"]>>> {
    return this.mutateNoRefetch(variables ?? {}, this.createString!, { update: () => this.tell("CREATE") });
  }

  update(variables: VariablesFor<this["updateString"]>): Promise<Reply<ResultFor<this["updateString"]>>> {
    return this.mutateNoRefetch(variables, this.updateString!, { update: () => this.tell("UPDATE") });
  }

  private tell(change: AdminChange): void {
    for (const listener of this.listeners) listener(change);
  }

  private withOrg(variables?: object): object {
    return mergeVariables({ org: this.org }, variables);
  }

  private remember(document: AnyDocument, variables?: object): AnyQuery {
    this.query = document;
    this.listOpts = this.withOrg(variables);
    return { query: document, variables: this.listOpts };
  }

  private question(query: EntityQuery, variables?: object): AnyQuery {
    return { query: this.itemQuery!, variables: mergeVariables({ org: this.org, query }, variables) };
  }
}
