import { BrandConfig } from "../support/BrandConfig";
import { GraphEndpoint, type GraphMutation, type GraphQuery, type Reply } from "./GraphEndpoint";
import type { GraphWatch } from "./GraphWatch";
import { instanceOf } from "./instanceOf";
import { signedOut } from "./sessionEvents";

export type { AnyDocument, AnyQuery, GraphMutation, GraphQuery, ReadOptions, Reply } from "./GraphEndpoint";
export type { GraphWatch } from "./GraphWatch";

type Endpoints = Record<"user" | "admin" | "system", GraphEndpoint>;

/** The platform's three GraphQL endpoints. All data services share one instance and so one cache an endpoint. */
export class GraphClient {
  private static currentOrg = "";
  private endpoints?: Endpoints;

  constructor() {
    signedOut.listen(() => {
      this.reset();
      this.org = "";
    });
  }

  static get Instance(): GraphClient {
    return instanceOf(GraphClient);
  }

  /** The current org, the same for every instance. Only the load of an org sets it. */
  get org(): string {
    return GraphClient.currentOrg;
  }

  set org(id: string) {
    GraphClient.currentOrg = id;
  }

  /** Forgets all cached replies. Watches that are open go on with what they had. */
  reset(): void {
    this.endpoints = undefined;
  }

  query<Data, Variables>(request: GraphQuery<Data, Variables>): Promise<Reply<Data>> {
    return this.buildClient().user.query(request);
  }

  watch<Data, Variables>(request: GraphQuery<Data, Variables>): GraphWatch<Data> {
    return this.buildClient().user.watch(request);
  }

  mutate<Data, Variables>(request: GraphMutation<Data, Variables>): Promise<Reply<Data>> {
    return this.buildClient().user.mutate(request);
  }

  adminQuery<Data, Variables>(request: GraphQuery<Data, Variables>): Promise<Reply<Data>> {
    return this.buildClient().admin.query(request);
  }

  watchAdminQuery<Data, Variables>(request: GraphQuery<Data, Variables>): GraphWatch<Data> {
    return this.buildClient().admin.watch(request);
  }

  adminMutate<Data, Variables>(request: GraphMutation<Data, Variables>): Promise<Reply<Data>> {
    return this.buildClient().admin.mutate(request);
  }

  systemQuery<Data, Variables>(request: GraphQuery<Data, Variables>): Promise<Reply<Data>> {
    return this.buildClient().system.query(request);
  }

  systemMutate<Data, Variables>(request: GraphMutation<Data, Variables>): Promise<Reply<Data>> {
    return this.buildClient().system.mutate(request);
  }

  buildClient(): Endpoints {
    const server = BrandConfig.getRestServer();
    this.endpoints ??= {
      user: new GraphEndpoint(`${server}/user/graphql`),
      admin: new GraphEndpoint(`${server}/admin/graphql`),
      system: new GraphEndpoint(`${server}/system/graphql`),
    };
    return this.endpoints;
  }
}
