import { expect, test, vi } from "vitest";
import type { AdminDataService } from "../../core/server/AdminDataService";
import { Visit } from "../../core/server/Visit";
import { GroupLinkService } from "../security/GroupLinkService";
import { NotebookSecurityBlocks } from "../security/securityBlocks";
import type { AdminEntity } from "./AdminEntity";
import { deleteEntity } from "./entityChanges";

test.each([
  { of: "recipes", parentOfSoups: "notebook", open: ["notebook"] },
  { of: "notebook", parentOfSoups: "recipes", open: ["notebook", "recipes"] },
  { of: "recipes", isRefused: true, parentOfSoups: "recipes", open: ["notebook"] },
  { of: "notebook", isRefused: true, parentOfSoups: "recipes", open: ["notebook"] },
])(
  "without $of, refused: $isRefused, soups are in $parentOfSoups, and members read $open",
  async (setting) => {
    const { of, isRefused = false, parentOfSoups } = setting;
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
    const open = new Set(["notebook"]);
    const rights = GroupLinkService.Instance;
    vi.spyOn(rights, "groupsOf").mockImplementation(async (_, id) => (open.has(id) ? ["members"] : []));
    vi.spyOn(rights, "create").mockImplementation(async (link) => {
      open.add(link!.entityId!);
      return { data: { addLink: true } };
    });
    vi.spyOn(rights, "delete").mockImplementation(async (link) => {
      open.delete(link!.entityId!);
      return { data: { removeLink: true } };
    });

    const deletion = deleteEntity(model, of, { tabs: { security: NotebookSecurityBlocks } });
    await (isRefused ? expect(deletion).rejects.toThrow("Members read it") : deletion);
    expect(pages.get("soups")).toEqual({ id: "soups", parent: parentOfSoups, display: "Stir" });
    expect([...pages.values()].filter(({ parent }) => parent && !pages.has(parent))).toEqual([]);
    expect([...open]).toEqual(setting.open);
  },
);
