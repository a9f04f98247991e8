import { afterEach, beforeEach, describe, expect, test, vi } from "vitest";
import { createGroup } from "../../chat/members/createGroup";
import { startMeeting } from "../../chat/screens/startMeeting";
import { SendQueue } from "../../chat/transport/SendQueue";
import { LabelService } from "../../core/entities/LabelService";
import { Outbox } from "../../core/outbox/Outbox";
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
  vi.useFakeTimers().setTimerTickMode("nextTimerAsync");
  fakeSession();
  platform = fakePlatform({
    users: slowly(({ variables }) => ({
      users: { ...none("pageInfo", "elapsedTime"), entries: [anna(variables.org)] },
    })),
  });
});
afterEach(() => {
  signedOut.send();
  vi.useRealTimers();
});

const readAnna = async () => (await UserService.Instance.userQuery("all users")).data.users?.entries?.[0];

describe.each([0, 300, 3000])("with answers after %i ms", (milliseconds) => {
  beforeEach(() => {
    wait = milliseconds;
  });

  test("each org has its own people, also when somebody switches and comes back", async () => {
    const first = readAnna();
    AppContext.orgId = "o2";
    const second = readAnna();
    expect([await first, await second]).toEqual([anna("o1"), anna("o2")]);
    const asked = platform.requests.length;
    AppContext.orgId = "o1";
    expect(await readAnna()).toEqual(anna("o1"));
    AppContext.orgId = "o2";
    expect(await readAnna()).toEqual(anna("o2"));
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
    await readAnna();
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

  test("an invitation goes where the room is", async () => {
    platform.answers.createMeetingRoom = slowly(() => ({ createMeetingRoom: { id: "m" } }));
    const done = startMeeting("channel", "Talk");
    AppContext.orgId = "o2";
    await done;
    await vi.waitFor(() => expect(SendQueue.ofChannel("channel")).toHaveLength(1));
    expect(Outbox.Instance.itemsOf("chat").map(({ orgId }) => orgId)).toEqual(["o1"]);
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

test("what another window changes in an org that is not open is read anew once it is", async () => {
  const label = none("color", "handle", "kind", "status", "description", "createdAt", "updatedAt");
  let name = "Old";
  platform.answers.labels = () => ({ labels: [{ __typename: "Label", ...label, id: "l", name }] });
  const read = async () => (await LabelService.Instance.listFetch()).data.labels?.[0]?.name;
  expect(await read()).toBe("Old");
  AppContext.orgId = "o2";
  name = "New";
  const otherWindow = new BroadcastChannel("records");
  otherWindow.postMessage({ change: "UPDATE", org: "o1", path: "labels", fields: ["labels"] });
  AppContext.orgId = "o1";
  await vi.waitFor(async () => expect(await read()).toBe("New"));
  otherWindow.close();
});
