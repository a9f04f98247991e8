import { beforeEach, describe, expect, test, vi } from "vitest";
import { Platform } from "../support/platform/Platform";
import { currentContext } from "../support/records/currentContext";
import { LocalStore } from "../support/storage/LocalStore";
import { fakePlatform } from "./fakePlatform";
import { GraphClient } from "./GraphClient";
import { graphql } from "./graphql";
import { Refusal } from "./Refusal";
import { signedOut } from "./sessionEvents";

const people = graphql(`
  query people($org: Uuid!, $query: String!) {
    users(org: $org, query: $query) {
      entries {
        id
        name
      }
    }
  }
`);

const nameOfProfile = graphql(`
  fragment NameOfProfile on ProfileRecord {
    name
  }
`);

const ownName = graphql(
  `
    query ownName {
      profile {
        id
        ...NameOfProfile
      }
    }
  `,
  [nameOfProfile],
);

const follow = graphql(`
  mutation follow($org: Uuid!, $userId: Uuid!) {
    followUser(org: $org, userId: $userId) {
      id
      result
    }
  }
`);

const ann = { __typename: "UserRecord", id: "u1", name: "Ann" };
const page = (...entries: object[]) => ({ users: { __typename: "UserConnection", entries } });
const variables = { org: "o1", query: "all users" };

describe("GraphClient", () => {
  let client: GraphClient;

  beforeEach(() => {
    Platform.initialize("mobile");
    localStorage.clear();
    client = new GraphClient();
    currentContext.orgId = variables.org;
  });

  test("sends the declared variables only, with the session that is stored at that time", async () => {
    const platform = fakePlatform({ people: page(ann) });
    LocalStore.Instance.setGlobalItem("sessionToken", "first");
    await client.query({ query: people, variables: { ...variables, color: "red" } as typeof variables });
    LocalStore.Instance.setGlobalItem("sessionToken", "second");
    LocalStore.Instance.setGlobalItem("sessionRefresh", "refresh");
    await client.query({ query: people, variables, fetchPolicy: "network-only" });

    const [first, second] = platform.requests;
    expect(first!.url).toMatch(/\/user\/graphql$/);
    expect(first!.variables).toEqual(variables);
    expect(first!.extensions).toBeUndefined();
    expect(first!.credentials).toBe("omit");
    expect(first!.headers).toMatchObject({ authorization: "first" });
    expect(first!.headers).not.toHaveProperty("refresh-token");
    expect(second!.headers).toMatchObject({ authorization: "second", "refresh-token": "refresh" });
  });

  test("sends an emptied text as one, and an emptied id as none", async () => {
    const platform = fakePlatform({ people: page(ann) });
    await client.query({ query: people, variables: { org: "", query: "" } });
    expect(platform.requests[0]!.variables).toEqual({ org: null, query: "" });
  });

  test("answers from the cache until it is reset or the person signs out", async () => {
    const platform = fakePlatform({ people: page(ann) });
    const ask = () => client.query({ query: people, variables });
    await ask();
    await ask();
    expect(platform.requests).toHaveLength(1);
    client.reset();
    await ask();
    expect(platform.requests).toHaveLength(2);
    signedOut.send();
    await ask();
    expect(platform.requests).toHaveLength(3);
  });

  test("a record of one type brings an open list of another up to date, and both keep their fragments", async () => {
    fakePlatform({
      people: page(ann),
      ownName: { profile: { __typename: "ProfileRecord", id: "u1", name: "Anna" } },
    });
    const seen: (string | null | undefined)[] = [];
    client
      .watch({ query: people, variables })
      .subscribe(({ data }) => seen.push(data.users?.entries?.[0]?.name));
    await vi.waitFor(() => expect(seen).toEqual(["Ann"]));
    await client.query({ query: ownName });
    await vi.waitFor(() => expect(seen).toEqual(["Ann", "Anna"]));

    await client.query({ query: people, variables, fetchPolicy: "network-only" });
    const own = await client.query({ query: ownName });
    expect(own.data.profile?.name).toBe("Ann");
  });

  test("an open list follows changes also after the session was renewed", async () => {
    const platform = fakePlatform({ people: page(ann) });
    const seen: (string | null | undefined)[] = [];
    const watch = client.watch({ query: people, variables });
    watch.subscribe(({ data }) => seen.push(data.users?.entries?.[0]?.name));
    await vi.waitFor(() => expect(seen).toEqual(["Ann"]));
    client.refresh();
    await vi.waitFor(() => expect(seen).toEqual(["Ann", "Ann"]));
    platform.answers.people = page({ ...ann, name: "Anna" });
    await client.query({ query: people, variables, fetchPolicy: "network-only" });
    await vi.waitFor(() => expect(seen).toEqual(["Ann", "Ann", "Anna"]));
  });

  test("a watch tells of a failure, and goes on after it", async () => {
    const platform = fakePlatform({ people: () => new Response("down", { status: 500 }) });
    const replies: unknown[] = [];
    const failures: unknown[] = [];
    const watch = client.watch({ query: people, variables });
    watch.subscribe({ next: (reply) => replies.push(reply), error: (failure) => failures.push(failure) });
    await vi.waitFor(() => expect(failures).toHaveLength(1));
    expect(replies).toHaveLength(0);

    platform.answers.people = page(ann);
    await watch.refetch();
    await vi.waitFor(() => expect(replies).toHaveLength(1));
  });

  test("an answer that comes after sign-out reaches nobody", async () => {
    let answer = (_data: object) => {};
    const platform = fakePlatform({ people: () => new Promise((resolve) => (answer = resolve)) });
    const asked = client.query({ query: people, variables });
    await vi.waitFor(() => expect(platform.requests).toHaveLength(1));
    signedOut.send();
    answer(page(ann));
    await expect(asked).rejects.toThrow("Signed out");
  });

  test("no watch polls on after sign-out", async () => {
    vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "setInterval", "clearInterval", "Date"] });
    const platform = fakePlatform({ people: page(ann) });
    const watch = client.watch({ query: people, variables });
    watch.subscribe(() => {});
    watch.startPolling(1000);
    await vi.advanceTimersByTimeAsync(2500);
    const asked = platform.requests.length;
    expect(asked).toBeGreaterThan(1);
    signedOut.send();
    await vi.advanceTimersByTimeAsync(5000);
    vi.useRealTimers();
    expect(platform.requests).toHaveLength(asked);
  });

  test("who asks anew gets no answer that was under way already", async () => {
    const answers: ((data: object) => void)[] = [];
    fakePlatform({ people: () => new Promise((resolve) => answers.push(resolve)) });
    const ask = () => client.query({ query: people, variables, fetchPolicy: "network-only" });
    const before = ask();
    await vi.waitFor(() => expect(answers).toHaveLength(1));
    const after = ask();
    await vi.waitFor(() => expect(answers).toHaveLength(2));
    answers[0]!(page(ann));
    await before;
    answers[1]!(page({ ...ann, name: "Anna" }));
    expect((await after).data.users?.entries?.[0]?.name).toBe("Anna");
  });

  test.each([
    { status: 200, body: '{"data":null,"errors":[{"message":"Members only"}]}', reason: "Members only" },
    { status: 403, body: '{"errors":[{"message":"Members only"}]}', reason: "Members only" },
    { status: 422, body: '{"error":"No such day"}', reason: "No such day" },
    { status: 403, body: '{"result":false}' },
    { status: 413, body: "<h1>Request Entity Too Large</h1>" },
  ])("a no with status $status is a refusal", async ({ status, body, reason }) => {
    fakePlatform({ people: () => new Response(body, { status }) });
    const failure = await client.query({ query: people, variables }).catch((refusal) => refusal);
    expect(failure).toBeInstanceOf(Refusal);
    expect(failure.reason).toBe(reason);
  });

  test.each([
    { status: 500 },
    { status: 503 },
    { status: 429 },
    { status: 403, body: "<h1>Forbidden</h1>" },
    { status: 404, body: "" },
    { status: 404, body: '{"message":"No such route"}' },
  ])("with status $status $body nobody has said no", async ({ status, body }) => {
    const busy = '{"errors":[{"message":"Busy"}]}';
    fakePlatform({ people: () => new Response(body ?? busy, { status }) });
    const failure = await client.query({ query: people, variables }).catch((reason) => reason);
    expect(failure).not.toBeInstanceOf(Refusal);
  });

  test("a mutation runs its hook, then asks anew without waiting", async () => {
    const platform = fakePlatform({ people: page(ann), follow: { followUser: { id: "u1", result: true } } });
    await client.query({ query: people, variables });
    const order: string[] = [];
    await client.mutate({
      mutation: follow,
      variables: { org: "o1", userId: "u1" },
      update: () => order.push(`hook after ${platform.requests.length}`),
      refetchQueries: [{ query: people, variables }],
    });
    expect(order).toEqual(["hook after 2"]);
    await vi.waitFor(() => expect(platform.named("people")).toHaveLength(2));
  });
});
