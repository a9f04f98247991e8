import { BrandConfig } from "../support/brand/BrandConfig";
import type { GraphEndpoint, GraphMutation, GraphQuery, Reply } from "./GraphEndpoint";
import { GraphWatch } from "./GraphWatch";
import { instanceOf } from "./instanceOf";
import { signedOut } from "./sessionEvents";
import { Visit } from "./Visit";

export type { AnyDocument, AnyQuery, GraphMutation, ReadOptions, Reply } from "./GraphEndpoint";
export type { GraphWatch } from "./GraphWatch";

type Endpoints = Record<"user" | "admin" | "system", GraphEndpoint>;

/** The platform's three GraphQL endpoints. All data services share one instance and so one cache an endpoint. */
export class GraphClient {
  /** One for all visits. */
  private readonly shared: { endpoints?: Promise<Endpoints> } = {};

  constructor() {
    signedOut.listen(() => {
      this.reset();
    });
  }

  static get Instance(): GraphClient {
    return instanceOf(GraphClient);
  }

  /** See `Visit.of`. */
  get visit(): Visit {
    return Visit.now();
  }

  get org(): string {
    return this.visit.org;
  }

  /** Forgets all cached replies. Watches that are open go on with what they had. */
  reset(): void {
    this.shared.endpoints = undefined;
  }

  /** Forgets them for somebody who stays: what is open on their screen is asked for again. */
  refresh(): void {
    this.reset();
    GraphWatch.renewAll();
  }

  /** After a change: asks again for what is open of these root fields, and forgets what is kept of them. */
  async renew(fields: readonly string[]): Promise<void> {
    const { admin, user } = await this.buildClient();
    for (const endpoint of [admin, user]) endpoint.renew(fields);
  }

  async query<Data, Variables>(request: GraphQuery<Data, Variables>): Promise<Reply<Data>> {
    return (await this.buildClient()).user.query(request);
  }

  watch<Data, Variables>(request: GraphQuery<Data, Variables>): GraphWatch<Data> {
    return new GraphWatch(() => this.buildClient().then(({ user }) => user.watch(request)));
  }

  async mutate<Data, Variables>(request: GraphMutation<Data, Variables>): Promise<Reply<Data>> {
    return (await this.buildClient()).user.mutate(request);
  }

  async adminQuery<Data, Variables>(request: GraphQuery<Data, Variables>): Promise<Reply<Data>> {
    return (await this.buildClient()).admin.query(request);
  }

  watchAdminQuery<Data, Variables>(request: GraphQuery<Data, Variables>): GraphWatch<Data> {
    return new GraphWatch(() => this.buildClient().then(({ admin }) => admin.watch(request)));
  }

  async adminMutate<Data, Variables>(request: GraphMutation<Data, Variables>): Promise<Reply<Data>> {
    return (await this.buildClient()).admin.mutate(request);
  }

  async systemQuery<Data, Variables>(request: GraphQuery<Data, Variables>): Promise<Reply<Data>> {
    return (await this.buildClient()).system.query(request);
  }

  async systemMutate<Data, Variables>(request: GraphMutation<Data, Variables>): Promise<Reply<Data>> {
    return (await this.buildClient()).system.mutate(request);
  }

  async buildClient(): Promise<Endpoints> {
    const { visit, shared } = this;
    shared.endpoints ??= this.build().catch((failure) => {
      shared.endpoints = undefined;
      throw failure;
    });
    const endpoints = await shared.endpoints;
    visit.check();
    return endpoints;
  }

  private async build(): Promise<Endpoints> {
    const server = BrandConfig.getRestServer();
    // What lies behind the endpoints is large, and the sign-in page can be used before it is there.
    const { GraphEndpoint } = await import("./GraphEndpoint");
    return {
      user: new GraphEndpoint(`${server}/user/graphql`),
      admin: new GraphEndpoint(`${server}/admin/graphql`),
      system: new GraphEndpoint(`${server}/system/graphql`),
    };
  }
}
