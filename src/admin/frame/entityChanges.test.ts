import { expect, test, vi } from "vitest";
import type { AdminDataService } from "../../core/server/AdminDataService";
import { Visit } from "../../core/server/Visit";
import { GroupLinkService } from "../security/GroupLinkService";
import type { AdminEntity } from "./AdminEntity";
import { deleteEntity } from "./entityChanges";

test.each([
  { of: "recipes", parentOfSoups: "notebook", givenTo: [] },
  { of: "notebook", parentOfSoups: "recipes", givenTo: ["recipes for members"] },
  { of: "recipes", isRefused: true, parentOfSoups: "recipes", givenTo: [] },
])("below $of, refused: $isRefused, soups end up in $parentOfSoups", async (setting) => {
  const { of, isRefused = false, parentOfSoups, givenTo } = setting;
  const pages = new Map<string, AdminEntity>(
    [
      { id: "notebook", parent: null },
      { id: "recipes", parent: "notebook" },
      { id: "soups", parent: "recipes", display: "Stir" },
    ].map((page) => [page.id, page]),
  );
  const model = {
    visit: Visit.now(),
    listFetch: async () => [...pages.values()].map(({ id, parent }) => ({ id, parent })),
    itemFetch: async (id: string) => [pages.get(id)],
    recordsIn: (records: unknown) => records,
    forEditing: (page: unknown) => page,
    update: async (page: AdminEntity) => pages.set(page.id, page),
    delete: async ({ id }: AdminEntity) => {
      if (isRefused) throw new Error("Members read it");
      pages.delete(id);
    },
  } as unknown as AdminDataService;
  const rights = GroupLinkService.Instance;
  vi.spyOn(rights, "groupsOf").mockResolvedValue(["members"]);
  const given: string[] = [];
  vi.spyOn(rights, "create").mockImplementation(async (link) => {
    given.push(`${link?.entityId} for ${link?.groupId}`);
    return { data: { addLink: true } };
  });

  const deletion = deleteEntity(model, of, "wiki");
  await (isRefused ? expect(deletion).rejects.toThrow("Members read it") : deletion);
  expect(pages.get("soups")).toEqual({ id: "soups", parent: parentOfSoups, display: "Stir" });
  expect([...pages.values()].filter(({ parent }) => parent && !pages.has(parent))).toEqual([]);
  expect(given).toEqual(givenTo);
});
