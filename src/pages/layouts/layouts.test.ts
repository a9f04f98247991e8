import { beforeEach, expect, test } from "vitest";
import { fakePlatform } from "../../core/server/fakePlatform";
import { fakeSession } from "../../core/server/fakeSession";
import { NotThere } from "../../core/support/state/NotThere";
import { LayoutLoader, type LayoutRecord } from "./LayoutLoader";
import { loadLayout } from "./loadLayout";

const loader = () => new LayoutLoader();
const reply = (document?: string) => ({ data: { layouts: document === undefined ? [] : [{ document }] } });

beforeEach(() => {
  fakeSession();
});

test("layouts are asked for by id, by handle, and by kind and location", async () => {
  const platform = fakePlatform({ layout: { layouts: [] }, layouts: { layouts: [] } });
  const id = "0c7e1f3a-5b6d-4e8f-9a0b-1c2d3e4f5a6b";
  await loader().item(id);
  await loader().item("team-week");
  await loader().loadLayoutList("chart", "web");
  expect(platform.requests.map(({ variables }) => variables.query)).toEqual([
    `id:${id}`,
    "team-week",
    "chart:web",
  ]);
});

test.each<[string, string | undefined, Record<string, string> | undefined, object]>([
  ["as stored", '{"a":1}', undefined, { a: 1 }],
  ["with every placeholder filled", '{"a":"%id","b":"%id"}', { "%id": "$&7" }, { a: "$&7", b: "$&7" }],
  ["empty when a filling breaks it", '{"a":"%id"}', { "%id": '"' }, {}],
  ["empty when there is none", undefined, undefined, {}],
])("the first document is read %s", (_how, document, replacements, page) => {
  expect(loader().getFirstDocument(reply(document), replacements)).toEqual(page);
});

test("a record keeps what its document says, and one that can't be read stays as it is", () => {
  const records = ['{"a":1}', "", "{"].map((document): LayoutRecord => ({ document }));
  expect(LayoutLoader.mapDocuments(records).map(({ page }) => page)).toEqual([{ a: 1 }, {}, undefined]);
});

test("a page that nobody has built yet is empty, and one that isn't there fails", async () => {
  fakePlatform({
    layout: ({ variables }: { variables: { query: string } }) => ({
      layouts: variables.query === "new-chart" ? [{ document: null }] : [],
    }),
  });
  expect((await loadLayout("new-chart")).rows).toBeUndefined();
  await expect(loadLayout("gone")).rejects.toThrow(NotThere);
});
