import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { EditedRecord } from "../../core/saving/EditedRecord";
import { contests } from "../../core/saving/mergeAsking";
import type { AdminDataService } from "../../core/server/AdminDataService";
import { AppContext } from "../../core/server/AppContext";
import { fakePlatform } from "../../core/server/fakePlatform";
import { SessionOwner } from "../../core/server/SessionOwner";
import { Visit } from "../../core/server/Visit";
import { type AdminEntity, placeOf } from "./AdminEntity";
import { withFileAddresses } from "./fileAddresses";

beforeEach(() => {
  SessionOwner.Instance.enter("ann@example.com", "token", "t1");
  AppContext.profile = { id: "ann" };
  AppContext.orgId = "o1";
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
});

const plan = (card: object, title = "Day 1") => JSON.stringify({ days: [{ title, card }] }, null, 2);

const unnamed = {
  id: "a1",
  userId: "ann",
  createdAt: null,
  updatedAt: null,
  url: null,
  fileName: "",
  displayName: "",
  asyncStatus: "",
  contentType: "",
  contentLength: 1,
};

/** A program whose first day has just got a file, which the platform knows as `file` from that second on. */
function openProgram(file: object | null, { after = 0, card = {} } = {}) {
  const begin = Date.now();
  fakePlatform({
    checkSession: { checkSession: { status: true } },
    attachment: () =>
      file instanceof Response
        ? file.clone()
        : { attachment: file && { ...unnamed, ...(Date.now() - begin >= after * 1000 && file) } },
  });
  const id = crypto.randomUUID();
  let record: AdminEntity = { id, name: "Back in shape", document: plan(card) };
  const model = {
    visit: Visit.now(),
    path: "programKinds",
    listen: () => () => {},
    itemFetch: async () => [record],
    recordsIn: (found: unknown) => found,
    forEditing: (fields: unknown) => fields,
    update: async (sent: AdminEntity) => {
      record = sent;
    },
  } as unknown as AdminDataService;
  const program = new EditedRecord(placeOf(model, id, { fields: [] }), record);
  return { program, stored: () => JSON.parse(record.document as string).days[0] };
}

test("a picture is stored with its address, also where the platform has none for it yet", async () => {
  const { program, stored } = openProgram({ contentType: "image/png", url: "/a.png" }, { after: 6 });
  program.draft().change({ document: plan({ attachment: "a1", relation: "r1" }) });
  const saving = program.draft().save();
  await vi.advanceTimersByTimeAsync(3000);
  program.draft().change({ document: plan({ attachment: "a1", relation: "r1" }, "Monday") });
  await vi.advanceTimersByTimeAsync(20_000);
  expect(await saving).toBe(true);
  expect(stored()).toEqual({ title: "Day 1", card: { attachment: "a1", url: "/a.png", relation: "r1" } });
  const next = program.draft().save();
  await vi.advanceTimersByTimeAsync(20_000);
  expect(await next).toBe(true);
  expect(stored()).toEqual({ title: "Monday", card: { attachment: "a1", url: "/a.png", relation: "r1" } });
  expect(program.draft().isChanged).toBe(false);
  expect(contests.state).toEqual([]);
});

test.each([
  { file: "a film that is still processed", record: { contentType: "video/mp4" }, seconds: 2 },
  { file: "one that is gone", record: null, seconds: 2 },
  { file: "one of another org", record: Response.json({ errors: [{ message: "Not yours" }] }), seconds: 2 },
  { file: "one on which the server fails", record: new Response("", { status: 500 }), seconds: 3 },
  { file: "a picture that never gets an address", record: { contentType: "image/png" }, seconds: 60 },
])("a save doesn't wait for ever for $file", async ({ record, seconds }) => {
  const { program, stored } = openProgram(record);
  program.draft().change({ document: plan({ attachment: "a1" }) });
  const saving = program.draft().save();
  await vi.advanceTimersByTimeAsync(seconds * 1000);
  expect(await Promise.race([saving, "still saving"])).toBe(true);
  expect(stored()).toEqual({ title: "Day 1", card: { attachment: "a1" } });
});

test("a file that has stood there without an address holds up no save", async () => {
  const card = { attachment: "a1" };
  const { program, stored } = openProgram({ contentType: "image/png" }, { card });
  program.draft().change({ document: plan(card, "Monday") });
  const saving = program.draft().save();
  await vi.advanceTimersByTimeAsync(2000);
  expect(await Promise.race([saving, "still saving"])).toBe(true);
  expect(stored()).toEqual({ title: "Monday", card });
});

test("a server that stumbles is asked again", async () => {
  let asked = 0;
  fakePlatform({
    attachment() {
      asked += 1;
      return asked === 1
        ? new Response("", { status: 500 })
        : { attachment: { ...unnamed, contentType: "image/png", url: "/a.png" } };
    },
  });
  const changes = { document: plan({ attachment: "a1" }) };
  const completed = withFileAddresses({ changes, from: {} }, Visit.now());
  await vi.advanceTimersByTimeAsync(2000);
  expect((await completed).document).toContain('"url":"/a.png"');
});
