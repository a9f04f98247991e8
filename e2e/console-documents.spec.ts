import type { Page } from "@playwright/test";
import type { Org, OrgRecord } from "../sandbox/records";
import { editCell, field, openConsole, openRecord, save, startAdmin } from "./console";
import { expect, memberOrg, test } from "./platform";

test.use({ viewport: { width: 1440, height: 900 }, actionTimeout: 30_000 });

/** What a newer client may have written. */
const later = { "it's 1.5": [null, 0, "", { deep: false }] };

const withLater = (value: unknown): unknown => {
  if (Array.isArray(value)) return value.map(withLater);
  if (typeof value !== "object" || value === null) return value;
  const known = Object.entries(value).map(([key, part]) => [key, withLater(part)]);
  return { ...Object.fromEntries(known), "x-later": later };
};

/** All single values by the ways to them. */
function valuesIn(value: unknown, way = "", found = new Map<string, unknown>()): Map<string, unknown> {
  if (typeof value !== "object" || value === null) return found.set(way, value);
  for (const [key, part] of Object.entries(value)) valuesIn(part, `${way}/${key}`, found);
  return found;
}

/** Opens an entry of each section in all its modes, then writes into the last of them that has a text. */
async function lookAround(page: Page): Promise<void> {
  const pane = page.locator(".builder-pane");
  const text = pane.locator(".builder-form input[type=text]:not([role=combobox], [disabled])").first();
  await page.locator("[data-entry]").first().waitFor();
  const entries = await page.locator("[data-entry]").evaluateAll((all) => {
    const sections = new Map([...all].reverse().map((entry) => [entry.closest("section") ?? entry, entry]));
    return [...sections.values()].map((entry) => entry.getAttribute("data-entry")!);
  });
  let written = "";
  for (const entry of entries) {
    await page.locator(`[data-entry="${entry}"]`).click();
    for (const mode of (await pane.getByRole("tab").all()).reverse()) {
      await mode.click();
      await expect(pane.locator(".MuiSkeleton-root")).toHaveCount(0);
    }
    if (await text.isVisible()) written = entry;
  }
  await expect(page.getByText("Not saved yet")).toBeHidden();
  await page.locator(`[data-entry="${written}"]`).click();
  await text.press("End");
  await page.keyboard.type("7");
}

type Records = Org["records"];
type Case = [target: string, find: (records: Records) => OrgRecord | undefined, documentField: string];

const layout =
  (kind: string, builder = "") =>
  ({ layouts }: Records) =>
    layouts.find((each) => each.kind === kind && (each.builder ?? "") === builder);

const cases: Record<string, Case[]> = {
  records: [
    ["trackers", ({ trackers }) => trackers[0], "schemaText"],
    ["programKind", ({ programKinds }) => programKinds[0], "document"],
    ["rules", ({ rules }) => rules[0], "body"],
    ["schemas", ({ schema }) => schema[0], "text"],
  ],
  layouts: [
    ["navigations", layout("menu"), "document"],
    ["navigations", layout("shortcut"), "document"],
    ["dataLayout", layout("data", "maintenance"), "document"],
    ["dataLayout", layout("data", "exercise"), "document"],
    ["dataLayout", layout("data", "assistant"), "document"],
    ["layouts", layout("page"), "document"],
  ],
};

for (const [what, documents] of Object.entries(cases)) {
  test(`the editors of ${what} leave what they don't know, and what nobody changed`, async ({
    page,
    sandbox,
    sandboxPort,
  }) => {
    test.slow();
    // Before anybody looks: some servers list a name a moment later.
    const kept = documents.map(([target, find, documentField], place) => {
      const record = find(memberOrg(sandbox).records)!;
      const read = () => JSON.parse(String(record[documentField]));
      const name = `Kept ${place}`;
      Object.assign(record, { name, [documentField]: JSON.stringify(withLater(read())) });
      // A schema is listed by what it describes, too.
      return { target, read, listed: target === "schemas" ? `${record.entity} - ${name}` : name };
    });
    await startAdmin(page, sandboxPort, "home");
    for (const { target, read, listed } of kept) {
      await test.step(`${target}: ${listed}`, async () => {
        const before = valuesIn(read());
        await openConsole(page, target);
        await field(page, "Search").fill(listed);
        await openRecord(page, listed, target === "layouts" ? "Canvas" : "Builder");
        if (target === "layouts") {
          await editCell(page, "Minutes of movement [Chart]", (cell) => field(cell, "Title").fill("7"));
        } else await lookAround(page);
        await save(page);
        const after = valuesIn(read());
        const changed = [...new Set([...before.keys(), ...after.keys()])].filter(
          (way) => before.get(way) !== after.get(way),
        );
        expect(changed.map((way) => after.get(way))).toEqual([expect.stringMatching(/7$/)]);
      });
    }
  });
}
