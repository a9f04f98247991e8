import { describe, expect, test, vi } from "vitest";
import { contests } from "../../core/saving/mergeAsking";
import { AppContext } from "../../core/server/AppContext";
import { fakePlatform } from "../../core/server/fakePlatform";
import { ClusterEntryUserService } from "./ClusterEntryUserService";
import { changeEntry, createEntry, deleteEntry } from "./clusterEntries";
import { type DispatchCluster, DispatchClusterUserModel } from "./DispatchClusterUserModel";
import { rangeText, rangeToEdit } from "./dateRange";
import { readOptions, readTrackerData, toWire } from "./scheduleOptions";

const schedule = (fields: object = {}) =>
  ({
    id: "s1",
    name: "My week",
    trackerId: "t1",
    updatedAt: "1",
    entries: [],
    ...fields,
  }) as unknown as DispatchCluster;

describe("options", () => {
  test.each([
    { options: "", written: '{"trackerData":null,"trackerId":"t1"}' },
    { options: null, trackerId: null, written: '{"trackerData":null}' },
    { options: "{not json", written: '{"trackerData":null,"trackerId":"t1"}' },
    { options: '["confirm"]', written: '{"trackerData":null,"trackerId":"t1"}' },
    {
      options: '{"trackerId":"t1","taskState":"confirm"}',
      written: '{"taskState":"confirm","trackerData":null,"trackerId":"t1"}',
    },
    {
      options: '{"taskState":null,"trackerData":"{\\"km\\":5}"}',
      written: '{"taskState":null,"trackerData":"{\\"km\\":5}","trackerId":"t1"}',
    },
    // Entered for a tracker that the schedule no longer has.
    {
      options: '{"trackerData":"{\\"km\\":5}","trackerId":"t0"}',
      written: '{"trackerData":null,"trackerId":"t1"}',
    },
  ])("$options is stored as $written", ({ written, ...fields }) => {
    expect(toWire(schedule(fields)).options).toBe(written);
  });

  test("starting values that can't be read leave the form empty and are kept", () => {
    const broken = schedule({ options: JSON.stringify({ trackerData: "{km" }) });
    expect(readTrackerData(broken)).toEqual({});
    expect(readOptions(toWire(broken, { taskState: "answer" })).trackerData).toBe("{km");
  });
});

test.each([
  { start: "2026-03-01", end: "2026-03-08", text: "Mar 1 ~ Mar 8, 7 days" },
  { start: "2026-03-01", end: null, text: "Mar 1 ~ Mar 8, 7 days" },
  { start: null, end: "2026-03-08", text: "Mar 1 ~ Mar 8, 7 days" },
])("$start to $end reads $text", ({ start, end, text }) => {
  expect(rangeText(...rangeToEdit(start, end), "MMM D")).toBe(text);
});

describe("entries", () => {
  const entry = { dispatchClusterId: "s1", body: "Run", startTime: 480, endTime: 540, dayMask: 21 };

  test.each([
    { role: "admin", endpoint: /admin.graphql$/ },
    { role: "user", endpoint: /user.graphql$/ },
  ])("of somebody with the role $role are saved on their endpoint", async ({ role, endpoint }) => {
    Object.assign(AppContext, { role, orgId: "o1" });
    const platform = fakePlatform({
      dispatchCluster: { dispatchClusters: [] },
      adminDispatchCluster: { dispatchClusters: [] },
      addClusterEntryToCluster: { addClusterEntryToCluster: { id: "e1", result: true } },
      deleteClusterEntry: { deleteClusterEntry: { id: "e1", result: true } },
    });
    expect(await createEntry(entry)).toBe("e1");
    await deleteEntry({ ...entry, id: "e1" });
    const [added] = platform.named("addClusterEntryToCluster");
    expect(added?.variables).toEqual({ org: "o1", ...entry });
    const [deleted] = platform.named("deleteClusterEntry");
    expect(deleted?.variables).toEqual({ org: "o1", id: "e1", dispatchClusterId: "s1" });
    for (const { url } of platform.requests) expect(url).toMatch(endpoint);
  });

  test.each([
    { of: "was stored", body: "Run", id: "e1" },
    { of: "never arrived", body: "Walk", id: undefined },
  ])("an entry whose answer is missing is looked for: it $of", async ({ body, id }) => {
    Object.assign(AppContext, { role: "user", orgId: "o1" });
    let entries: object[] = [];
    vi.spyOn(DispatchClusterUserModel.Instance, "read").mockImplementation(async () => schedule({ entries }));
    vi.spyOn(ClusterEntryUserService.Instance, "createEntry").mockImplementation(async () => {
      entries = [{ ...entry, id: "e1", batch: null }];
      throw new TypeError("Failed to fetch");
    });
    const outcome = createEntry({ ...entry, body }).catch(() => undefined);
    expect(await outcome).toBe(id);
  });

  test("one is changed, and not made again, where admins are told nothing of their own schedule", async () => {
    Object.assign(AppContext, { role: "admin", orgId: "o1" });
    const platform = fakePlatform({
      adminDispatchCluster: { dispatchClusters: [] },
      updateClusterEntry: { updateClusterEntry: { id: "e1", result: true } },
    });
    const before = { ...entry, id: "e1" };
    const changed = { ...before, body: "Swim" };
    expect(await changeEntry(before, changed)).toEqual(changed);
    expect(platform.requests.at(-1)?.variables).toEqual({ org: "o1", ...changed });
  });

  test("one that two people change has the changes of both", async () => {
    Object.assign(AppContext, { role: "user", orgId: "o1" });
    const before = { ...entry, id: "e1" };
    let stored = { ...before, body: "Run far" };
    vi.spyOn(DispatchClusterUserModel.Instance, "read").mockImplementation(async () =>
      schedule({ entries: [stored] }),
    );
    vi.spyOn(ClusterEntryUserService.Instance, "updateEntry").mockImplementation(async (changed) => {
      stored = { ...stored, ...changed } as typeof stored;
      return { data: { updateClusterEntry: { id: "e1", result: true } } };
    });
    expect(await changeEntry(before, { ...before, dayMask: 1 })).toEqual({
      ...before,
      body: "Run far",
      dayMask: 1,
    });

    // Each was right with the other end of before.
    const saving = changeEntry(before, { ...before, startTime: 530 });
    stored = { ...stored, endTime: 500 };
    await expect.poll(() => contests.state[0]?.parts).toMatchObject([{ path: ["times"] }]);
    contests.state[0]!.decide(["theirs"]);
    expect(await saving).toMatchObject({ startTime: 480, endTime: 500 });
  });
});
