import { afterEach, beforeEach, describe, expect, test, vi } from "vitest";
import { createGroup } from "../../chat/members/createGroup";
import { LabelService } from "../../core/entities/LabelService";
import { AppContext } from "../../core/server/AppContext";
import { DataStoreService } from "../../core/server/DataStoreService";
import { type FakeRequest, fakePlatform } from "../../core/server/fakePlatform";
import { fakeSession } from "../../core/server/fakeSession";
import { signedOut } from "../../core/server/sessionEvents";
import { RuleContext } from "../../expressions/conditions/RuleContext";
import { UserService } from "../../people/users/UserService";
import { orgMembers } from "../people/adding/orgMembers";
import { createEntity } from "./entityChanges";

const labels: Record<string, string> = { o1: "Beginner", o2: "Champion" };
const writes = () => platform.requests.filter(({ operation }) => /^(add|create|update)/.test(operation));
let platform: ReturnType<typeof fakePlatform>;
let wait = 0;

const none = (...fields: string[]) => Object.fromEntries(fields.map((field) => [field, null]));

/** One person in two orgs, who has another label, role and title in each. */
const anna = (org: string) => ({
  __typename: "UserRecord",
  ...none("username", "first", "last", "email", "status", "timezone", "mobile", "createdAt", "updatedAt"),
  ...none("groups", "dob", "gender", "genderDetail"),
  id: "anna",
  name: "Anna",
  labels: [labels[org]],
  role: org === "o1" ? "USER" : "ADMIN",
  title: `of ${org}`,
});

const slowly =
  (answer: (request: FakeRequest) => unknown) =>
  async (request: FakeRequest): Promise<unknown> => {
    await new Promise((resolve) => setTimeout(resolve, wait));
    return answer(request);
  };

beforeEach(() => {
  wait = 0;
  fakeSession();
  platform = fakePlatform({
    users: slowly(({ variables }) => ({
      users: { ...none("pageInfo", "elapsedTime"), entries: [anna(variables.org)] },
    })),
  });
});
afterEach(() => signedOut.send());

const labelsOfAnna = async () => {
  const { data } = await UserService.Instance.userQuery("all users");
  return data.users?.entries?.[0]?.labels;
};

describe.each([0, 30, 300])("with answers after %i ms", (milliseconds) => {
  beforeEach(() => {
    wait = milliseconds;
  });

  test("each org has its own people, also when somebody switches and comes back", async () => {
    const first = labelsOfAnna();
    AppContext.orgId = "o2";
    const second = labelsOfAnna();
    expect([await first, await second]).toEqual([["Beginner"], ["Champion"]]);
    const asked = platform.requests.length;
    AppContext.orgId = "o1";
    expect(await labelsOfAnna()).toEqual(["Beginner"]);
    AppContext.orgId = "o2";
    expect(await labelsOfAnna()).toEqual(["Champion"]);
    // Each is known already.
    expect(platform.requests).toHaveLength(asked);
  });

  test("an open list doesn't follow the other org", async () => {
    const seen: unknown[] = [];
    UserService.Instance.watch({ query: "all users" }).subscribe(({ data }) =>
      seen.push(data.users?.entries?.[0]?.labels?.[0]),
    );
    await vi.waitFor(() => expect(seen).toEqual(["Beginner"]));
    AppContext.orgId = "o2";
    await labelsOfAnna();
    await new Promise((resolve) => setTimeout(resolve, 20));
    expect(seen).toEqual(["Beginner"]);
  });

  test.each([
    {
      what: "a label",
      list: "labels",
      answer: { labels: [] },
      write: "createLabel",
      run: () => createEntity(LabelService.Instance, { name: "New" }),
    },
    {
      what: "a group chat",
      list: "channels",
      answer: { channels: { entries: [] } },
      write: "createAdhocChannel",
      run: () => createGroup("Runners"),
    },
    {
      what: "a member",
      list: "adminUser",
      answer: { users: { entries: [] } },
      write: "addOrgMember",
      run: () => orgMembers.change({ ids: ["anna"], from: false, to: true }),
    },
  ])("$what goes where it was begun", async ({ list, answer, write, run }) => {
    platform.answers[list] = slowly(() => answer);
    platform.answers[write] = slowly(() => ({ [write]: { id: "new", result: true } }));
    const done = run().catch((failure: Error) => failure);
    AppContext.orgId = "o2";
    await done;
    expect([...new Set(platform.requests.map(({ operation }) => operation))]).toContain(write);
    expect(writes().map(({ variables }) => variables.org)).toEqual(["o1"]);
    expect(orgMembers.since(0, ["anna"])).toBeUndefined();
  });

  test("nothing more is sent for somebody who has signed out", async () => {
    platform.answers.labels = slowly(() => ({ labels: [] }));
    const done = createEntity(LabelService.Instance, { name: "New" });
    signedOut.send();
    await expect(done).rejects.toThrow("Signed out");
    expect(writes()).toEqual([]);
  });
});

test("a condition that asks for one value leaves the kept document whole", async () => {
  const whole = '{"level":5,"goal":"run"}';
  platform.answers.dataStore = ({ variables }: FakeRequest) => ({
    dataStore: {
      ...none("pageInfo", "elapsedTime"),
      entries: [
        {
          __typename: "DataStore",
          id: "d",
          ...none("userId", "updatedAt", "createdAt", "schemaRevision", "schemaId"),
          text: variables.query.includes("$.") ? "5" : whole,
        },
      ],
    },
    dataSchema: [],
  });
  const read = async () => (await DataStoreService.Instance.getCache("given users [me]")).data.dataStore;
  await read();
  expect(await new RuleContext({}).loadValue("me", "level")).toBe(5);
  expect((await read())?.entries?.[0]?.text).toBe(whole);
});
