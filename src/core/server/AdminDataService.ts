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

type Listener = (change: AdminChange) => void;

/** By class of service: each page makes a service of its own, and follows what the others change. */
const listeners = new Map<unknown, Set<Listener>>();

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
      update: (reply) => refetch && this.tell("UPDATE", reply),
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

  /** Hears of the changes made through any service of this class. Answers with the way to stop. */
  listen(listener: Listener): () => void {
    const followers = listeners.get(this.constructor) ?? new Set();
    listeners.set(this.constructor, followers.add(listener));
    return () => followers.delete(listener);
  }

  /** Resolves also when the deletion fails, with the failure: read the answer with `accepted`. */
  async delete(
    variables?: VariablesFor<this["deleteString"]>,
  ): Promise<Reply<ResultFor<this["deleteString"]>>> {
    try {
      const reply = await this.mutateNoRefetch(variables ?? {}, this.deleteString!);
      this.tell("DELETE", reply);
      if (accepted(reply)) EventBus.send(EventBus.DispatchLocalDelete);
      return reply;
    } catch (failure) {
      return failure as Reply<ResultFor<this["deleteString"]>>;
    }
  }

  create(variables?: VariablesFor<this["createString"]>): Promise<Reply<ResultFor<this["createString"]>>> {
    return this.mutateNoRefetch(variables ?? {}, this.createString!, {
      update: (reply) => this.tell("CREATE", reply),
    });
  }

  update(variables: VariablesFor<this["updateString"]>): Promise<Reply<ResultFor<this["updateString"]>>> {
    return this.mutateNoRefetch(variables, this.updateString!, {
      update: (reply) => this.tell("UPDATE", reply),
    });
  }

  private tell(change: AdminChange, reply: Reply): void {
    if (!accepted(reply as Reply<object>)) return;
    for (const listener of listeners.get(this.constructor) ?? []) listener(change);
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
