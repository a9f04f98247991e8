/*
 * Calls services and judges them by the requests that reach a stubbed fetch and by what they
 * return, throw or announce. The fake platform picks its answer by operation name, so the names in
 * the documents must match the keys of the answers. Before each test the session is set to the org
 * "o1", which is sent where a call names no org. Some tests change the answers halfway, to play a
 * server whose data has moved on.
 */
import { beforeEach, describe, expect, test, vi } from "vitest";
import { LabelService } from "../entities/LabelService";
import { OrgService } from "../entities/OrgService";
import { ScriptService } from "../entities/ScriptService";
import { EventBus } from "../support/events/EventBus";
import { AdminDataService } from "./AdminDataService";
import { DataStoreService } from "./DataStoreService";
import { fakePlatform } from "./fakePlatform";
import { fakeSession } from "./fakeSession";
import { graphql } from "./graphql";
import { Refusal } from "./Refusal";
import { UserDataService } from "./UserDataService";

const id = "0c7e1f3a-5b6d-4e8f-9a0b-1c2d3e4f5a6b";

class RoomService extends UserDataService {
  override readonly listQuery = graphql(`
    query rooms($org: Uuid!, $query: String) {
      swimlanes: layouts(org: $org, query: $query) {
        id
        name
      }
    }
  `);
  override readonly itemQuery = graphql(`
    query room($org: Uuid!, $query: String) {
      layouts(org: $org, query: $query) {
        id
        name
      }
    }
  `);
  override readonly createString = graphql(`
    mutation createRoom($org: Uuid!, $name: String) {
      createMeetingRoom(org: $org, name: $name) {
        id
        result
      }
    }
  `);
  override readonly updateString = graphql(`
    mutation updateRoom($org: Uuid!, $id: Uuid!, $name: String) {
      updateDispatchCluster(org: $org, id: $id, name: $name) {
        result
      }
    }
  `);
}

beforeEach(() => {
  fakeSession();
});

describe("services on the user endpoint", () => {
  const answers = {
    rooms: { swimlanes: [] },
    room: { layouts: [] },
    createRoom: { createMeetingRoom: { id: "r1", result: true } },
    updateRoom: { updateDispatchCluster: { result: true } },
  };

  // Only the lower-case id gets the prefix "id:"; the handle, the selector and even the same id in
  // capitals go out unchanged.
  test.each([
    { when: "an id", given: id, query: `id:${id}` },
    { when: "a handle", given: "@news", query: "@news" },
    { when: "a selector", given: "given user [x]", query: "given user [x]" },
    { when: "an id in capitals", given: id.toUpperCase(), query: id.toUpperCase() },
  ])("item asks for $when", async ({ given, query }) => {
    const platform = fakePlatform(answers);
    await new RoomService().item(given);
    expect(platform.requests[0]!.variables).toEqual({ org: "o1", query });
  });

  test("a caller's org wins, unless it has no value", async () => {
    const platform = fakePlatform(answers);
    const rooms = new RoomService();
    await rooms.list({ org: "o2" });
    // An explicit undefined counts as no org: the session's "o1" is sent, as the query declares
    // the org as required.
    await rooms.list({ org: undefined });
    expect(platform.requests.map(({ variables }) => variables.org)).toEqual(["o2", "o1"]);
  });

  test("a change asks anew for the list that was listed last, and an update for the record too", async () => {
    const platform = fakePlatform(answers);
    const rooms = new RoomService();
    // Nothing has been listed yet, so this create has no list to ask for again; the single "rooms"
    // request counted below is the list call itself.
    await rooms.create({ name: "Hall" });
    await rooms.list({ query: "menu:web" });
    expect(platform.named("rooms")).toHaveLength(1);
    await rooms.update({ id, name: "Attic" });
    await vi.waitFor(() => expect(platform.named("room")).toHaveLength(1));
    expect(platform.named("rooms").at(-1)!.variables).toEqual({ org: "o1", query: "menu:web" });
    expect(platform.named("room")[0]!.variables).toEqual({ org: "o1", query: `id:${id}` });
  });

  test("the data store writes values as JSON text and then reads the changed document", async () => {
    const platform = fakePlatform({
      updateDataStoreList: { updateDataStoreList: { result: true, records: 3 } },
      dataStore: { dataStore: null, dataSchema: [] },
    });
    await DataStoreService.Instance.setTuples(id, [
      ["$.age", 7],
      ["$.name", "Ann"],
      ["$.home", { city: "Bern" }],
    ]);
    // Values travel as JSON text: the number 7 becomes 7, while Ann keeps her quotes, so that a
    // number and a string of digits stay different.
    expect(platform.requests[0]!.variables.tuples).toEqual([
      { path: "$.age", value: "7" },
      { path: "$.name", value: '"Ann"' },
      { path: "$.home", value: '{"city":"Bern"}' },
    ]);
    await vi.waitFor(() =>
      expect(platform.named("dataStore")[0]?.variables).toEqual({ org: "o1", query: `given users [${id}]` }),
    );
  });
});

describe("services on the admin endpoint", () => {
  test("tell of changes that may have happened, whichever page made them, until one stops listening", async () => {
    const platform = fakePlatform({
      createLabel: { createLabel: id },
      updateLabel: { updateLabel: true },
      deleteLabel: { deleteLabel: { result: false } },
    });
    const told: string[] = [];
    const events: string[] = [];
    const listener = EventBus.subscribe((name) => events.push(name), EventBus.DispatchLocalDelete);
    const labels = new LabelService();
    // A second instance listens, so a change has to be told across instances of the class, not
    // just within the one that made it.
    const stop = new LabelService().listen((change) => told.push(change));
    await labels.create({ status: "active" });
    await labels.update({ id, name: "VIP" });
    // A refusal is a clear answer that nothing was deleted, so the listener hears nothing.
    await expect(labels.delete({ id })).rejects.toBeInstanceOf(Refusal);
    expect(told).toEqual(["CREATE", "UPDATE"]);
    // A status of 500 leaves open whether the label was deleted, so the call fails and the change
    // is told all the same. That makes three entries, and the confirmed delete after it makes
    // four.
    platform.answers.deleteLabel = () => new Response("", { status: 500 });
    await expect(labels.delete({ id })).rejects.toMatchObject({ statusCode: 500 });
    expect(told).toEqual(["CREATE", "UPDATE", "DELETE"]);
    platform.answers.deleteLabel = { deleteLabel: { result: true } };
    await labels.delete({ id });
    expect(told).toHaveLength(4);
    stop();
    await labels.update({ id, name: "VIP" });
    expect(told).toHaveLength(4);
    await vi.waitFor(() => expect(events).toEqual(["dispatch:delete"]));
    EventBus.unsubscribe(listener);
    expect(platform.requests.every(({ url }) => url.endsWith("/admin/graphql"))).toBe(true);
  });

  test("a change renews every list of its kind, open and remembered, and a refused one is a failure", async () => {
    const platform = fakePlatform({
      scripts: { scripts: [] },
      labels: { labels: [] },
      createScript: { createScript: { id, result: true } },
      updateScript: { updateScript: { result: false } },
    });
    const shown: unknown[] = [];
    const open = ScriptService.Instance.list().subscribe(({ data }) => shown.push(data.scripts));
    await LabelService.Instance.listFetch();
    await vi.waitFor(() => expect(shown).toHaveLength(1));
    const script = { __typename: "Script", id, name: "New", status: "active", kind: "lua" };
    // From here on the server lists the script. The open list must ask again to show it, as the
    // answer to the create holds just an id and a result.
    platform.answers.scripts = { scripts: [script] };
    await new ScriptService().create({ kind: "lua" });
    await vi.waitFor(() => expect(shown.at(-1)).toEqual([script]));
    open.unsubscribe();
    await expect(new ScriptService().update({ id, name: "Old" })).rejects.toThrow("Refused");
    // Only scripts have changed since the labels were fetched, so these come from what is
    // remembered and the count stays at one.
    await LabelService.Instance.listFetch();
    expect(platform.named("labels")).toHaveLength(1);

    await new ScriptService().create({ kind: "lua" });
    // Counted after the create, so that requests made by then are left out. The fetch below must
    // add exactly one, which shows that the remembered list was given up although nobody had it
    // open.
    const asked = platform.named("scripts").length;
    await ScriptService.Instance.listFetch();
    expect(platform.named("scripts")).toHaveLength(asked + 1);
  });

  test("a list follows a change that the server lists only seconds later", async () => {
    // The clock moves only by the steps below: the create comes at 100 ms, the server lists the
    // script at 4100, and the test looks at 6100. A list read again only right after the create
    // would still be empty.
    vi.useFakeTimers();
    const script = { __typename: "Script", id, name: "New", status: "active", kind: "lua" };
    const platform = fakePlatform({
      scripts: { scripts: [] },
      createScript() {
        setTimeout(() => {
          platform.answers.scripts = { scripts: [script] };
        }, 4000);
        return { createScript: { id, result: true } };
      },
    });
    const shown: unknown[] = [];
    const open = ScriptService.Instance.list().subscribe(({ data }) => shown.push(data.scripts));
    await vi.advanceTimersByTimeAsync(100);
    await new ScriptService().create({ kind: "lua" });
    await vi.advanceTimersByTimeAsync(6000);
    expect(shown.at(-1)).toEqual([script]);
    open.unsubscribe();
    // The fake clock would otherwise stay in place for the tests that follow.
    vi.useRealTimers();
  });

  test("the records of an answer are read where the service says", () => {
    class Members extends AdminDataService {
      override readonly path = "channelUsers.entries";
    }
    const members = new Members();
    // The dotted path is followed step by step into the data. Empty entries are dropped, and a
    // null on the way gives an empty list instead of an error.
    expect(members.recordsIn({ data: { channelUsers: { entries: [{ id }, null] } } })).toEqual([{ id }]);
    expect(members.recordsIn({ data: { channelUsers: null } })).toEqual([]);
  });

  test("a script runs each time, and another org's numbers are that org's", async () => {
    const platform = fakePlatform({
      invokeScript: { invokeScript: { result: true, errorMsg: null, resultMsg: "done" } },
      orgStats: { org: { id: "o2", name: "Two" }, orgStats: null },
    });
    await ScriptService.Instance.invoke(id, "live", "info");
    // The same arguments must send a second request: a run is neither answered from what is
    // remembered nor joined with the one before.
    await ScriptService.Instance.invoke(id, "live", "info");
    expect(platform.named("invokeScript")).toHaveLength(2);
    await OrgService.Instance.getStats("o2");
    expect(platform.named("orgStats")[0]!.variables).toEqual({ org: "o2" });
  });
});
