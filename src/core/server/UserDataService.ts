import type { TypedDocumentNode } from "@apollo/client";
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
import { accepted } from "./Refusal";
import { mergeVariables, type ResultFor, type VariablesFor } from "./serviceVariables";
import { Visit } from "./Visit";

/**
 * Base of the data services on the user endpoint. A service declares its documents; every call carries the
 * current org. A change refetches the list that the service listed last; one that the server refuses rejects.
 */
export abstract class UserDataService {
  readonly listQuery?: AnyDocument;
  readonly itemQuery?: AnyDocument;
  readonly createString?: AnyDocument;
  readonly updateString?: AnyDocument;
  readonly deleteString?: AnyDocument;
  /** The variables of the last list, for later refetches. */
  protected listOpts?: object;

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

  mutate<Data, Variables>(
    variables: Partial<NoInfer<Variables>>,
    document: TypedDocumentNode<Data, Variables>,
    refetch: AnyDocument | undefined = this.listQuery,
    refetchVariables: object | undefined = this.listOpts,
  ): Promise<Reply<Data>> {
    return this.send({
      mutation: document,
      variables: this.withOrg(variables),
      refetchQueries: questions([refetch, refetchVariables]),
    });
  }

  mutateNoRefetch<Data, Variables>(
    variables: Partial<NoInfer<Variables>>,
    document: TypedDocumentNode<Data, Variables>,
  ): Promise<Reply<Data>> {
    return this.send({ mutation: document, variables: this.withOrg(variables) });
  }

  /** Starts from the server and then follows the cache. */
  watch(variables?: VariablesFor<this["listQuery"]>): GraphWatch<ResultFor<this["listQuery"]>> {
    return this.client.watch({
      query: this.listQuery!,
      variables: this.remember(variables),
      fetchPolicy: "network-only",
    });
  }

  watchSingle<Data = ResultFor<this["itemQuery"]>, Variables = VariablesFor<this["itemQuery"]>>(
    variables?: Partial<NoInfer<Variables>>,
    document: TypedDocumentNode<Data, Variables> = this.itemQuery!,
  ): GraphWatch<Data> {
    return this.client.watch({ query: document, variables: this.remember(variables) });
  }

  list(
    variables?: VariablesFor<this["listQuery"]>,
    options?: ReadOptions,
  ): Promise<Reply<ResultFor<this["listQuery"]>>> {
    return this.client.query({ query: this.listQuery!, variables: this.remember(variables), ...options });
  }

  listNoCache(variables?: VariablesFor<this["listQuery"]>): Promise<Reply<ResultFor<this["listQuery"]>>> {
    return this.list(variables, { fetchPolicy: "network-only" });
  }

  query<Data, Variables>(
    document: TypedDocumentNode<Data, Variables>,
    variables?: Partial<NoInfer<Variables>>,
    options?: ReadOptions,
  ): Promise<Reply<Data>> {
    return this.client.query({ query: document, variables: this.remember(variables), ...options });
  }

  queryNoCache<Data, Variables>(
    document: TypedDocumentNode<Data, Variables>,
    variables?: Partial<NoInfer<Variables>>,
  ): Promise<Reply<Data>> {
    return this.query(document, variables, { fetchPolicy: "network-only" });
  }

  single<Data = ResultFor<this["itemQuery"]>, Variables = VariablesFor<this["itemQuery"]>>(
    variables?: Partial<NoInfer<Variables>>,
    more?: Partial<NoInfer<Variables>>,
    document: TypedDocumentNode<Data, Variables> = this.itemQuery!,
  ): Promise<Reply<Data>> {
    return this.client.query({
      query: document,
      variables: mergeVariables(this.withOrg(variables), more),
    });
  }

  singleNoCache<Data = ResultFor<this["itemQuery"]>, Variables = VariablesFor<this["itemQuery"]>>(
    variables?: Partial<NoInfer<Variables>>,
    more?: Partial<NoInfer<Variables>>,
    document: TypedDocumentNode<Data, Variables> = this.itemQuery!,
  ): Promise<Reply<Data>> {
    return this.client.query({
      query: document,
      variables: mergeVariables(this.withOrg(variables), more),
      fetchPolicy: "network-only",
    });
  }

  /** One record, by its id or by a query text. */
  item(
    idOrQuery: string,
    variables?: VariablesFor<this["itemQuery"]>,
  ): Promise<Reply<ResultFor<this["itemQuery"]>>> {
    return this.client.query({
      query: this.itemQuery!,
      variables: mergeVariables({ org: this.org, query: EntityQuery.item(idOrQuery) }, variables),
    });
  }

  delete(variables?: VariablesFor<this["deleteString"]>): Promise<Reply<ResultFor<this["deleteString"]>>> {
    return this.mutate(variables ?? {}, this.deleteString!);
  }

  create(variables?: VariablesFor<this["createString"]>): Promise<Reply<ResultFor<this["createString"]>>> {
    return this.mutate(variables ?? {}, this.createString!);
  }

  update(
    variables: VariablesFor<this["updateString"]> & { id: string },
  ): Promise<Reply<ResultFor<this["updateString"]>>> {
    const item = { org: this.org, query: EntityQuery.id(variables.id) };
    return this.send({
      mutation: this.updateString!,
      variables: this.withOrg(variables),
      refetchQueries: questions([this.listQuery, this.listOpts], [this.itemQuery, item]),
    });
  }

  protected send<Data, Variables>(request: GraphMutation<Data, Variables>): Promise<Reply<Data>> {
    return accepted(this.client.mutate(request));
  }

  private withOrg(variables?: object): object {
    return mergeVariables({ org: this.org }, variables);
  }

  private remember(variables?: object): object {
    this.listOpts = this.withOrg(variables);
    return this.listOpts;
  }
}

/** Without variables a list has not been asked for yet, and none is out of date. */
function questions(...asked: [AnyDocument | undefined, object | undefined][]): AnyQuery[] {
  return asked.flatMap(([query, variables]) => (query && variables ? [{ query, variables }] : []));
}
