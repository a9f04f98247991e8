import {
  ApolloClient,
  ApolloLink,
  CombinedGraphQLErrors,
  InMemoryCache,
  type ObservableQuery,
  type OperationVariables,
  ServerError,
  type TypedDocumentNode,
} from "@apollo/client";
import { BaseHttpLink } from "@apollo/client/link/http";
import { print } from "graphql";
import { firstValueFrom, from } from "rxjs";
import { Log } from "../support/Log";
import { currentContext } from "../support/records/currentContext";
import { AuthService } from "./AuthService";
import { inlineFragments } from "./inlineFragments";
import { LongAnswerLink } from "./LongAnswerLink";
import { errorsIn, Refusal } from "./Refusal";
import { SessionOwner } from "./SessionOwner";
import { requestRefused } from "./sessionEvents";
import { Visit } from "./Visit";

export type Reply<Data = unknown> = { data: Data };

/** Any document, whatever it asks for. */
// biome-ignore lint/suspicious/noExplicitAny: a document's types can't be named where any document will do
export type AnyDocument = TypedDocumentNode<any, any>;

export type GraphQuery<Data = unknown, Variables = OperationVariables> = {
  query: TypedDocumentNode<Data, Variables>;
  /** May hold more than the document declares; only the declared ones are sent. */
  variables?: Partial<NoInfer<Variables>>;
  /** "cache-first" unless given. "cache-only" has no data where nothing is kept. */
  fetchPolicy?: "cache-first" | "cache-only" | "network-only" | "no-cache";
};

/** Any question, whatever it asks for. */
// biome-ignore lint/suspicious/noExplicitAny: as above
export type AnyQuery = GraphQuery<any, any>;

/** What a caller of a data service may choose about a question. */
export type ReadOptions = Pick<GraphQuery, "fetchPolicy">;

export type GraphMutation<Data = unknown, Variables = OperationVariables> = {
  mutation: TypedDocumentNode<Data, Variables>;
  variables?: Partial<NoInfer<Variables>>;
  fetchPolicy?: "no-cache";
  /** Hears of the answer also when its person has signed out meanwhile. */
  onAnswer?: (data: Data) => void;
  /** Called once the reply's records are stored. */
  update?: (reply: Reply<Data>) => void;
  /** Questions that are asked anew afterwards; the mutation does not wait for them. */
  refetchQueries?: AnyQuery[];
};

/**
 * A request that hangs, as on a phone that changed its network, would keep the person waiting, and every later
 * request for the same data. What is sent may hold a picture, and some networks are slow.
 */
const longestQuery = 60_000;
const longestMutation = 120_000;

/** These take as long as they take: a script, and what is counted or exported of a whole org in one answer. */
const unlimited = ["invokeScript", "adminStatistics", "orgDashboard", "programQuery"];

/** What one person asked for must not reach the screens and caches of the next. */
async function duringVisit<T>(answer: Promise<T>): Promise<T> {
  const visit = Visit.now();
  const reply = await answer.catch((failure) => {
    if (!CombinedGraphQLErrors.is(failure)) throw failure;
    if (visit.lasts) requestRefused.send();
    throw new Refusal(failure.errors[0]?.message || undefined);
  });
  visit.check();
  return reply;
}

/** These are sent once: the check of a session, and what could charge a card twice. */
const sentOnce = ["checkSession", "doStripePurchase"];

/**
 * Whatever the server refuses arrives as errors, with whichever status. It can also refuse so because the session has
 * ended: then it is asked again in the next one. Of that, a gateway can tell with a page of its own.
 */
const answers = new ApolloLink((operation, forward) => {
  const send = () =>
    firstValueFrom(forward(operation)).catch((failure): ApolloLink.Result => {
      const errors = ServerError.is(failure) ? errorsIn(failure.statusCode, failure.bodyText) : undefined;
      if (!errors) throw failure;
      return { data: null, errors };
    });
  const ask = async () => {
    const visit = Visit.now();
    // A script can run until after a renewal: that it failed then says nothing of its session.
    const isScript = operation.operationName === "invokeScript";
    const renewals = isScript ? Number.POSITIVE_INFINITY : SessionOwner.Instance.renewals;
    const answer = send();
    const isRefused = await answer.then(
      ({ errors }) => Boolean(errors?.length),
      ({ statusCode }) => statusCode === 403,
    );
    if (!isRefused || sentOnce.includes(operation.operationName ?? "")) return answer;
    const isRenewed = await AuthService.Instance.hasRenewedSince(renewals);
    return isRenewed && visit.lasts ? send() : answer;
  };
  return from(ask());
});

/** A list that arrives is the whole list: what it lacks was removed. */
const latest = { merge: false };

/**
 * One GraphQL address of the platform, with a cache for each org: the same person has other labels, another role and
 * another title in each.
 */
export class GraphEndpoint {
  private readonly clients = new Map<string, ApolloClient>();

  constructor(private readonly address: string) {}

  /** A question that names no org belongs to the one that is open: its answer renews the person's name in the lists. */
  private clientOf({ org }: { org?: string } = {}): ApolloClient {
    const key = org ?? currentContext.orgId ?? "";
    const client = this.clients.get(key) ?? this.newClient();
    this.clients.set(key, client);
    return client;
  }

  private newClient(): ApolloClient {
    const { address } = this;
    const cache = new InMemoryCache({
      dataIdFromObject: ({ id }) => (id ? String(id) : undefined),
      typePolicies: { Dispatch: { fields: { actions: latest, attachments: latest, comments: latest } } },
    });
    const limit = new ApolloLink((operation, forward) => {
      const longest = operation.operationType === "query" ? longestQuery : longestMutation;
      if (!unlimited.includes(operation.operationName ?? "")) {
        operation.setContext({ fetchOptions: { signal: AbortSignal.timeout(longest) } });
      }
      return forward(operation);
    });
    const fetch: typeof window.fetch = (uri, request) => SessionOwner.Instance.send(uri, request);
    return new ApolloClient({
      link: ApolloLink.from([answers, limit]).split(
        (operation) => operation.getContext().mayBeLong === true,
        new LongAnswerLink(address),
        // The other link also tells the platform, in each question, which library asks.
        new BaseHttpLink({ uri: address, fetch }),
      ),
      cache,
      documentTransform: inlineFragments,
      defaultOptions: { watchQuery: { notifyOnNetworkStatusChange: false } },
    });
  }

  async query<Data, Variables>(request: GraphQuery<Data, Variables>): Promise<Reply<Data>> {
    const { fetchPolicy = "cache-first" } = request;
    const answer = this.clientOf(request.variables).query({
      ...request,
      variables: declared(request.query, request.variables),
      context: {
        // Whoever asks anew after a change must not get an answer that was under way before it.
        queryDeduplication: fetchPolicy === "cache-first",
        // Filing thousands of records would take far longer than reading them.
        mayBeLong: fetchPolicy === "no-cache",
      },
    });
    const { data } = await duringVisit(answer);
    return { data: data as Data };
  }

  watch<Data, Variables>(request: GraphQuery<Data, Variables>): ObservableQuery<Data> {
    const variables = declared(request.query, request.variables);
    return this.clientOf(request.variables).watchQuery({ ...request, variables }) as ObservableQuery<Data>;
  }

  async mutate<Data, Variables>(request: GraphMutation<Data, Variables>): Promise<Reply<Data>> {
    const { mutation, fetchPolicy, onAnswer, update, refetchQueries = [] } = request;
    const variables = declared(mutation, request.variables);
    const client = this.clientOf(request.variables);
    const answer = client.mutate({ mutation, variables, fetchPolicy }).then((reply) => {
      onAnswer?.(reply.data as Data);
      return reply;
    });
    const { data } = await duringVisit(answer);
    // What people change of themselves holds in all their orgs. The others are asked anew once they are open.
    if (!("org" in variables)) {
      for (const [org, other] of this.clients) if (other !== client) this.clients.delete(org);
    }
    const reply = { data: data as Data };
    update?.(reply);
    for (const question of refetchQueries) {
      this.query({ ...question, fetchPolicy: "network-only" }).catch((failure) =>
        Log.error(`Refresh after a change failed: ${failure.message}`),
      );
    }
    return reply;
  }

  /** In all orgs: admins also ask for what is below theirs. */
  renew(fields: readonly string[]): void {
    for (const client of this.clients.values()) {
      const asked = client.refetchQueries({
        updateCache(cache) {
          for (const fieldName of fields) cache.evict({ id: "ROOT_QUERY", fieldName });
        },
      });
      asked.catch((failure) => Log.error(`Refresh after a change failed: ${failure.message}`));
    }
  }
}

/** For requests that don't go through a client, as those of somebody who has signed out. */
export function requestBody(document: AnyDocument, variables: object): string {
  const [operation] = document.definitions;
  return JSON.stringify({
    operationName: operation && "name" in operation ? operation.name?.value : undefined,
    query: print(document),
    variables: declared(document, variables),
  });
}

/**
 * Servers refuse variables that a document does not declare, and callers hand in whole records. Of those, an emptied id,
 * number or date is none: only a text can be empty.
 */
function declared(document: AnyDocument, variables: object = {}): OperationVariables {
  const types = new Map(
    document.definitions.flatMap((definition) =>
      "variableDefinitions" in definition
        ? (definition.variableDefinitions ?? []).map(({ variable, type }) => [variable.name.value, type])
        : [],
    ),
  );
  return Object.fromEntries(
    Object.entries(variables).flatMap(([name, value]) => {
      const type = types.get(name);
      if (!type) return [];
      return [[name, value === "" && !print(type).startsWith("String") ? null : value]];
    }),
  );
}
