import { expect, test, vi } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { fakePlatform } from "../../core/server/fakePlatform";
import { SessionOwner } from "../../core/server/SessionOwner";
import { SendQueue } from "./SendQueue";

const people = { ids: ["ann"] };

test.each([
  { when: "two people talk", channel: { kind: "direct" }, force: "all" },
  { when: "two people have not talked yet", channel: null, force: "all" },
  { when: "nobody is meant in a group", channel: { kind: "group" }, force: "none" },
  { when: "somebody is meant in a group", channel: { kind: "group" }, given: people, force: "some" },
])(
  "where $when, a message sent before any list of chats tells $force",
  async ({ when, channel, given, force }) => {
    const platform = fakePlatform({
      getChannel: { getChannel: channel && { ...channel, id: "c" } },
      "POST /channel": { uid: "stored" },
    });
    SessionOwner.Instance.enter("bo@example.com", "token", "t1");
    AppContext.profile = { id: "bo" };
    AppContext.orgId = "written in";
    SendQueue.send({ channel: when, msg: { text: "Hello" }, ...given });
    AppContext.orgId = "open by now";
    await vi.waitFor(() => expect(platform.named("POST /channel")).toHaveLength(1));
    expect(platform.named("getChannel")[0]).toMatchObject({ variables: { org: "written in" } });
    expect(platform.named("POST /channel")[0]).toMatchObject({ variables: { notifyOverride: { force } } });
  },
);

test.each([
  { told: "its id", answer: { uid: "stored" }, left: [] },
  { told: "nothing", answer: () => new Response(null, { status: 204 }), left: [] },
  { told: "a word", answer: () => new Response("OK"), left: [] },
  { told: "other fields", answer: { status: "ok" }, left: [] },
  { told: "its id, and what went wrong later", answer: { uid: "stored", error: "No push" }, left: [] },
  { told: "a no without words", answer: { error: {} }, left: [{ state: "refused", reason: undefined }] },
  { told: "a no", answer: { error: "Closed" }, left: [{ state: "refused", reason: "Closed" }] },
  { told: "a gateway's page", answer: new Response("<h1>Back soon</h1>"), left: [{ state: "failed" }] },
])(
  "a status that means yes is one, unless it comes with a no or a page: $told",
  async ({ told, answer, left }) => {
    const platform = fakePlatform({ getChannel: { getChannel: null }, "POST /channel": answer });
    SessionOwner.Instance.enter("bo@example.com", "token", "t1");
    AppContext.profile = { id: "bo" };
    AppContext.orgId = "org";
    SendQueue.send({ channel: told, msg: { text: "Hello" } });
    await vi.waitFor(() => expect(SendQueue.ofChannel(told)).toMatchObject(left));
    expect(platform.named("POST /channel")).toHaveLength(1);
  },
);

test("a message on which the server fails each time holds none of those after it for long", async () => {
  vi.useFakeTimers();
  fakePlatform({
    getChannel: { getChannel: null },
    packets: { packets: { entries: [] } },
    "POST /channel": ({ variables }: { variables: { data: { text: string } } }) =>
      variables.data.text === "bad" ? new Response("{}", { status: 500 }) : { uid: "stored" },
  });
  SessionOwner.Instance.enter("bo@example.com", "token", "t1");
  AppContext.profile = { id: "bo" };
  AppContext.orgId = "org";
  SendQueue.send({ channel: "c", msg: { text: "bad" } });
  SendQueue.send({ channel: "c", msg: { text: "good" } });
  await vi.advanceTimersByTimeAsync(120_000);
  expect(SendQueue.ofChannel("c")).toMatchObject([{ state: "refused", content: { text: "bad" } }]);
});
