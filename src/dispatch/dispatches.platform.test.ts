import { afterAll, beforeAll, expect, test, vi } from "vitest";
import { demoAccounts } from "../../sandbox/seed/people";
import { TrackerAdminModel } from "../core/entities/TrackerAdminModel";
import { AppContext } from "../core/server/AppContext";
import { SessionService } from "../core/server/SessionService";
import { TestPlatform } from "../core/server/TestPlatform";
import { DataExporter } from "./export/DataExporter";
import { InboxService } from "./inbox/InboxService";
import { Dispatch } from "./record/Dispatch";
import { DispatchActionService } from "./service/DispatchActionService";
import { DispatchAdminDeleteModel } from "./service/DispatchAdminDeleteModel";
import { DispatchBatchSaver } from "./service/DispatchBatchSaver";
import { DispatchLabelModel } from "./service/DispatchLabelModel";
import { DispatchService } from "./service/DispatchService";
import { QueryStatisticsModel } from "./statistics/QueryStatisticsModel";
import { StatisticsModel } from "./statistics/StatisticsModel";
import { Tracker } from "./trackers/Tracker";
import { TrackerService } from "./trackers/TrackerService";

const statistics = "all users, all trackers";
const service = DispatchService.Instance;
let platform: TestPlatform;

beforeAll(async () => {
  platform = await TestPlatform.start();
  await platform.signIn(demoAccounts.admin);
});
afterAll(() => platform.stop());

async function load(id: string): Promise<Dispatch | undefined> {
  const { data } = await service.loadDispatch(id, false);
  return Dispatch.Apply(data.dispatches?.entries ?? [])[0];
}

/** Saves as the editor does, and answers with the new id. */
function save(dispatch: Partial<Dispatch>): Promise<string> {
  const transport = Dispatch.toTransport(dispatch);
  return new Promise((resolve) =>
    DispatchBatchSaver.saveDispatch(
      transport,
      [AppContext.userId],
      (_, saved) => saved?.id && resolve(saved.id),
    ),
  );
}

test("what is saved comes back, changes and goes", async () => {
  const { data } = await TrackerService.Instance.list();
  const found = await TrackerService.Instance.item(data.trackers![0]!.id!);
  const tracker = Tracker.fromTransport(found.data.trackers!);
  expect(Object.keys(tracker.schema.properties).length).toBeGreaterThan(0);

  const entry = {
    when: "2024-03-10",
    trackerId: tracker.id,
    values: { mood: 4, feelings: ["calm"], nested: { a: "ä" } },
    materializedBlocks: [{ id: "b", kind: "text" as const, content: "Hello" }],
    startTime: new Date(2023, 2, 9, 9, 30).toISOString(),
    security: "private",
  };
  const id = await save(entry);
  const saved = (await load(id))!;
  expect(saved).toMatchObject({
    ...entry,
    values: expect.objectContaining(entry.values),
    startTime: expect.toSatisfy((time: string) => +new Date(time) === +new Date(2024, 2, 10, 9, 30)),
    userId: AppContext.userId,
    authorId: AppContext.userId,
    trackerName: tracker.name,
    body: "Hello",
  });

  await save({ id, when: "2024-03-11", values: { mood: 5 } });
  const { trackerId, startTime, security } = saved;
  const kept = { trackerId, startTime, security, body: "Hello" };
  expect(await load(id)).toMatchObject({ when: "2024-03-11", values: { mood: 5 }, ...kept });

  const actions = DispatchActionService.Instance;
  await actions.add(id, "answer", "yes");
  expect((await load(id))?.actions).toMatchObject([
    { event: "answer", payload: "yes", userId: AppContext.userId },
  ]);
  await actions.remove(id, "answer");
  const other = SessionService.Instance.getSwimlaneList();
  expect(other.length).toBeGreaterThan(0);
  await actions.addForUser(id, AppContext.userId, "leader");
  await actions.removeForUser(id, AppContext.userId, "leader");
  expect((await load(id))?.actions ?? []).toEqual([]);

  const [label] = SessionService.Instance.getDispatchLabels();
  await new DispatchLabelModel().add(id, label!.id!);
  expect((await load(id))?.materializedLabels).toEqual([{ labelId: label!.id }]);
  await new DispatchLabelModel().remove(id, label!.id!);

  service.deleteDispatch(id);
  await vi.waitFor(async () => expect(await load(id)).toBeUndefined());
});

test("swimlanes have dispatches, too, and admins delete them", async () => {
  const [swimlane] = SessionService.Instance.getSwimlaneList();
  const id = await save({
    swimlaneId: swimlane!.id!,
    materializedBlocks: [{ id: "b", kind: "header", content: "News" }],
  });
  const saved = (await load(id))!;
  expect(saved).toMatchObject({ swimlaneId: swimlane!.id, body: "News" });
  await service.updateDispatch({ ...saved, body: "Old news" });
  DispatchAdminDeleteModel.Instance.delete({ id });
  await vi.waitFor(async () => expect(await load(id)).toBeUndefined());
});

test("queries, counts, statistics and the inbox are answered", async () => {
  const { data } = await service.run("all", { first: 7 });
  // Some platforms send shorter pages, without what was written just now.
  expect(data.dispatches?.entries).not.toEqual([]);
  expect(data.dispatches?.entries?.length).toBeLessThanOrEqual(7);
  expect((await service.count("all")).data.dispatchesCount?.count).toBeGreaterThan(7);

  expect((await StatisticsModel.Instance.runQuery(statistics)).data.queryStatistics).toBeTruthy();
  expect((await QueryStatisticsModel.Instance.runQuery(statistics)).data.queryStatistics).toBeTruthy();

  const inbox = InboxService.Instance;
  const entries = (await inbox.listNoCache({ query: "* where status=active" })).data.readInbox ?? [];
  const count = (await inbox.readCount()).data;
  expect(count.active?.count).toBe(entries.length);
  const entry = entries.find(({ name }) => name === "New")!;
  await inbox.advanceStep(entry.id!, "start", "later");
  const again = await inbox.listNoCache({ query: `id:${entry.id}` });
  expect(again.data.readInbox?.[0]?.ruleStep).toBe("later");
  await inbox.updateInboxStatus(entry.id!, "deleted");
  await inbox.updateAllInboxStatus(entry.id!, "deleted");
});

test("admins build trackers, whose entries can be changed once these are gone", async () => {
  const model = TrackerAdminModel.Instance;
  const id = String((await model.create()).data.createTracker);
  await model.update({ id, name: "Sleep", schemaText: '{"properties":{"hours":{}}}' });
  const { data } = await model.itemFetch(id, undefined, { fetchPolicy: "network-only" });
  expect(Tracker.fromTransport(data.trackers!).schema.properties).toEqual({ hours: {} });
  const entry = await save({ trackerId: id, body: "Slept" });
  await model.delete({ id });
  await save({ id: entry, body: "Slept well" });
  expect(await load(entry)).toMatchObject({ trackerId: id, body: "Slept well" });
});

test("answers are saved as files", async () => {
  const files: { name: string; text: Promise<string> }[] = [];
  vi.stubGlobal("alert", vi.fn());
  URL.createObjectURL = (content) => {
    const reader = new FileReader();
    const text = new Promise<string>((resolve) => {
      reader.onload = () => resolve(String(reader.result));
    });
    reader.readAsText(content as Blob);
    files.push({ name: "", text });
    return "blob:file";
  };
  URL.revokeObjectURL = () => {};
  vi.spyOn(HTMLAnchorElement.prototype, "click").mockImplementation(function (this: HTMLAnchorElement) {
    files.at(-1)!.name = this.download;
  });
  await DataExporter.dispatchExport("all users limit 1200", "csv");
  await DataExporter.dispatchExport("all users limit 1200", "json");
  await DataExporter.userExport("all users", "csv");
  await DataExporter.statsExport(statistics, "json");
  await DataExporter.programExport("all users", "csv");
  expect(window.alert).not.toHaveBeenCalled();
  expect(files.map(({ name }) => name.replace(/\d{4}-\d\d-\d\d.*\./, "."))).toEqual([
    "dispatches.csv",
    "dispatches.json",
    "users.csv",
    "queryStatistics.json",
    "programQuery.csv",
  ]);
  const [csv, json] = await Promise.all(files.map(({ text }) => text));
  expect(csv).toMatch(/^"id","displayName","authorName",.*"userLocationRegion","data-/);
  const entries: Dispatch[] = JSON.parse(json!);
  expect(entries.length).toBeGreaterThan(1000);
  const now = new Date().toISOString();
  expect(entries.filter(({ when, startTime }) => when > now.slice(0, 10) && startTime! > now)).toEqual([]);
  expect(json).not.toContain("__typename");
});
