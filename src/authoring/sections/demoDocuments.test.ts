import { expect, test } from "vitest";
import { Platform } from "../../../sandbox/Platform";
import type { OrgRecord } from "../../../sandbox/records";
import { ContentBuilderRegistry } from "../../admin/pages/ContentBuilderRegistry";
import { pathKeys } from "../../core/support/documents/paths";
import { cellKindOf } from "../../pages/cells/cellKinds";
import { faultySetting } from "../../pages/cells/faultySetting";
import { cellsOf } from "../../pages/LayoutDocument";
import { readLayout } from "../../pages/layouts/readLayout";
import { fieldState } from "../../ui/forms/FieldConditional";
import type { FieldSpec } from "../../ui/forms/FieldSpec";
import { fieldsOf, nestedFields } from "../../ui/forms/structured/fieldsOf";
import { entryAt, entryPath } from "../builder/entryPath";
import { AdminEditorSectionRegistry, type SectionListName } from "./AdminEditorSectionRegistry";
import type { BuilderSection } from "./BuilderSection";

const { orgs } = new Platform({ people: 12, dispatches: 20 }, () => {});

/** The documents of the demo organisations, by the list that edits them. Their branches have the same. */
const documents = orgs
  .filter(({ records }) => records.layouts.length > 0)
  .flatMap(({ name, options, records }) => {
    const of = (list: SectionListName, from: readonly OrgRecord[], field: keyof OrgRecord) =>
      from.map((record) => ({
        list,
        name: `${name}: ${record.name}`,
        document: JSON.parse(String(record[field] || "{}")),
      }));
    const layouts = (kind: string) => records.layouts.filter((layout) => layout.kind === kind);
    return [
      { list: "orgSettings" as const, name: `${name}: options`, document: JSON.parse(options) },
      ...of("nav", layouts("menu"), "document"),
      ...of("shortcut", layouts("shortcut"), "document"),
      ...of("workflow", records.rules, "body"),
      ...of("tracker", records.trackers, "schemaText"),
      ...of("trackerStreamOptions", records.trackers, "config"),
      ...of("schema", records.schema, "text"),
      ...of("programKinds", records.programKinds, "document"),
      ...of("programCatalog", records.programKinds, "catalogRules"),
      ...layouts("data").flatMap((layout) => {
        const list = ContentBuilderRegistry.getBuilder(layout.builder);
        return list ? of(list, [layout], "document") : [];
      }),
    ];
  });

const isObject = (value: unknown): value is object => typeof value === "object" && value !== null;

type Place = { form: readonly FieldSpec[]; entry: unknown; place: string };

/** Paths of what an entry holds and no field shows. */
function unseen(value: unknown, at: Place, path = ""): string[] {
  const { form, entry, place } = at;
  const field = form.find(
    (each) => each.path === (path || ".") && fieldState(each.conditional, entry, place) === "shown",
  );
  // A schema's own word, which its templates bring along.
  if (path === "type") return [];
  if (field) {
    const own = nestedFields(field);
    if (own.length === 0 || !Array.isArray(value)) return [];
    return value.flatMap((row, index) =>
      unseen(row, { form: fieldsOf(own, row), entry: row, place }).map(
        (below) => `${path}[${index}].${below}`,
      ),
    );
  }
  // A row of a table can be a list itself.
  if (!isObject(value) || (path && Array.isArray(value))) return value === "" ? [] : [path];
  return Object.entries(value).flatMap(([key, below]) => unseen(below, at, path ? `${path}.${key}` : key));
}

function unseenOf(document: object, sections: readonly BuilderSection[]): string[] {
  const others = sections.map(({ path }) => pathKeys(path)[0]);
  const rest = Object.fromEntries(Object.entries(document).filter(([key]) => !others.includes(key)));
  return sections.flatMap((section) => {
    const value = section.path === "." ? rest : entryAt(document, section.path);
    if (section.kind === "home" || !isObject(value)) return [];
    const { focusPath } = section;
    const formOf = (entry: unknown) => [
      ...fieldsOf(section.form ?? [], entry),
      ...(focusPath ? [{ path: focusPath }] : []),
    ];
    const entries = section.kind === "properties" ? { "": value } : value;
    return Object.entries(entries).flatMap(([key, entry]) => {
      const place = key ? entryPath(section.path, key) : section.path;
      return unseen(entry, { form: formOf(entry), entry, place }).map((path) => `${place} ${path}`);
    });
  });
}

const pages = orgs.flatMap(({ name, records }) =>
  records.layouts
    .filter(({ kind }) => kind === "page")
    .map((page) => ({
      name: `${name}: ${page.name}`,
      document: readLayout(JSON.parse(String(page.document))),
    })),
);

test.each(pages)("the cells of $name have all that they need", ({ document }) => {
  const faults = cellsOf(document).map((cell) => faultySetting(cell, cellKindOf(cell)!, document));
  expect(faults.filter(Boolean)).toEqual([]);
});

test.each(documents)("$name shows all that it holds", async ({ list, document }) => {
  const sections = (await AdminEditorSectionRegistry[list]()).default;
  expect(unseenOf(document, sections)).toEqual([]);
});
