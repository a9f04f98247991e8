import { expect, test } from "vitest";
import { saveChanges } from "../../core/saving/saveChanges";
import type { AdminDataService } from "../../core/server/AdminDataService";
import { Visit } from "../../core/server/Visit";
import { FieldKind } from "../../ui/forms/FieldKind";
import { type AdminEntity, placeOf } from "./AdminEntity";
import { handleOf } from "./handles";

test.each([
  ["Week 1 Group!", /^week-1-group-$/],
  ["Über uns", /^uber-uns$/],
  ["夜の部", /^[0-9a-f]+$/],
  ["Yoga 夜", /^yoga-[0-9a-f]+$/],
])("the handle of %s can stand in a query", (name, handle) => {
  expect(handleOf(name)).toMatch(handle);
});

test.each([
  { when: "it is named", changes: { name: "Push-ups!" }, handle: "push-ups" },
  { when: "another one has that handle", changes: { name: "Squats" }, handle: "squats-0a1b2c3d" },
  { when: "its author gives it one", changes: { name: "Squats", handle: "deep" }, handle: "deep" },
  { when: "it has no name yet", changes: { status: "active" }, handle: "" },
  {
    when: "its author empties the old one",
    before: "pull-ups",
    changes: { name: "Push-ups", handle: "" },
    handle: "push-ups",
  },
])("a record's handle and trigger when $when", async ({ before = "", changes, handle }) => {
  const records: AdminEntity[] = [
    { id: "0a1b2c3d-4e5f", name: "New layout", handle: before },
    { id: "other", name: "Squats", handle: "squats" },
  ];
  const model = {
    visit: Visit.now(),
    listFetch: async () => records,
    itemFetch: async (id: string) => records.filter((record) => record.id === id),
    recordsIn: (found: unknown) => found,
    forEditing: (record: unknown) => record,
    update: async (record: AdminEntity) => {
      records[0] = record;
    },
  } as unknown as AdminDataService;
  const place = placeOf(model, records[0]!.id, {
    fields: [{ path: "trigger", kind: FieldKind.MAP, default: "manual" }],
    needsHandle: (_record, { name }) => Boolean(name),
  });
  await saveChanges({ changes, from: { name: "New layout", handle: before } }, place);
  expect(records[0]).toMatchObject({ ...changes, handle, trigger: "manual" });
});
