/*
 * Checks the editor's sections against the catalogue of texts, against what members' screens read
 * and against the app's routes. The section lists are loaded before any test is declared, as
 * test.each needs its rows by then. For a comparison, formsAt finds the forms and keysSet reduces
 * their fields to keys, which must match the read lists exactly.
 */
import { expect, test } from "vitest";
import en from "../../locales/en.json";
import { RouteTables } from "../../shell/routes/RouteTables";
import { FieldKind } from "../../ui/forms/FieldKind";
import type { FieldSpec } from "../../ui/forms/FieldSpec";
import { fieldsOf, nestedFields } from "../../ui/forms/structured/fieldsOf";
import { AdminEditorSectionRegistry } from "./AdminEditorSectionRegistry";
import type { BuilderSection } from "./BuilderSection";
import { LayoutRowForm } from "./layout/LayoutRowForm";
import { navigationTargets, phoneTargets, webTargets } from "./navigation/navigationTargets";
import { contentReads } from "./reads/contentReads";
import type { FormReads } from "./reads/FormReads";
import { layoutReads } from "./reads/layoutReads";
import { navigationReads } from "./reads/navigationReads";
import { orgReads } from "./reads/orgReads";
import { programReads } from "./reads/programReads";
import { schemaReads } from "./reads/schemaReads";
import { trackerReads } from "./reads/trackerReads";
import { workflowReads } from "./reads/workflowReads";

const sectionLists = await Promise.all(
  Object.entries(AdminEditorSectionRegistry).map(async ([name, load]) => {
    const sections: readonly BuilderSection[] = (await load()).default;
    return [name, sections] as const;
  }),
);

const reads = [
  ...trackerReads,
  ...programReads,
  ...navigationReads,
  ...orgReads,
  ...workflowReads,
  ...layoutReads,
  ...contentReads,
  ...schemaReads,
];

type Form = readonly FieldSpec[];

const ownForm = (section: BuilderSection) => ("form" in section ? section.form : undefined);
const childForm = (section: BuilderSection) => ("children" in section ? section.children?.form : undefined);

const formsOf = (section: BuilderSection): Form[] =>
  [ownForm(section), childForm(section)].filter((form) => form !== undefined);

function formsAt({ list, path, ofChildren }: FormReads): Form[] {
  // The list must be a name in the registry: for an unknown one find gives undefined, and taking
  // it apart throws.
  const [, sections] = sectionLists.find(([name]) => name === list)!;
  // Several sections may share a path; their forms then count together.
  return sections
    .filter((section) => section.path === path)
    .map((section) => (ofChildren ? childForm(section) : ownForm(section)))
    .filter((form) => form !== undefined);
}

/** The keys for which a form has fields. */
function keysSet(comparison: FormReads): Set<string> {
  const { within, below = "" } = comparison;
  const own = fieldsOf(formsAt(comparison).flat());
  // With within, the named fields give way to those nested in them, so "step.paths" itself is not
  // counted.
  const fields = within
    ? fieldsOf(own.filter(({ path }) => within.includes(path)).flatMap(nestedFields))
    : own;
  const paths = fields.map(({ path }) => path).filter((path) => path.startsWith(below));
  // With below "$capture.", the path "$capture.rule.left" becomes "rule.left" and then "rule".
  // Where the first part is empty, as for the path ".", the whole path is kept. The set merges
  // fields that fill the same key.
  return new Set(paths.map((path) => path.slice(below.length).split(".")[0] || path));
}

const specsOf = (form: Form): FieldSpec[] =>
  form.flatMap((field) => [field, ...specsOf(nestedFields(field))]);

test.each(sectionLists)("all texts of %s are in the catalogue", (_name, sections) => {
  const parts = sections.flatMap((section) => [section, ...specsOf(formsOf(section).flat())]);
  const ids = parts.flatMap(({ resource }) => resource ?? []);
  expect(ids.filter((id) => !(id in en))).toEqual([]);
  expect(parts.filter(({ resource, title }) => !resource && !title)).toEqual([]);
});

test.each(sectionLists)(
  "the JSON fields of %s begin with a value: without one they stay away",
  (_name, sections) => {
    const fields = specsOf(sections.flatMap(formsOf).flat());
    // An empty object is enough as a default, since it is truthy.
    expect(fields.filter((field) => field.kind === FieldKind.JSON && !field.default)).toEqual([]);
  },
);

test.each(reads)(
  "what members' screens read of $of can be set, and what can be set is read",
  (comparison) => {
    const { read, unread = [] } = comparison;
    const needed = Object.keys(read).filter((key) => read[key] === true);
    // Fails both ways: for a key that is read but has no field, and for a field whose key is in
    // neither list. A key in both lists fails too, because it stands twice on the right but once
    // in the set.
    expect([...keysSet(comparison)].sort()).toEqual([...needed, ...unread].sort());
  },
);

test("no form is left out of the comparison", () => {
  // Forms are compared by identity, which works because both sides take them from the same loaded
  // sections.
  const compared = new Set([...reads.flatMap(formsAt), LayoutRowForm]);
  const left = sectionLists.flatMap(([name, sections]) =>
    sections.flatMap((section) =>
      formsOf(section).some((form) => !compared.has(form)) ? `${name}: ${section.path}` : [],
    ),
  );
  expect(left).toEqual([]);
});

test("menus offer only what a screen answers to", () => {
  const routes = [...RouteTables.sessionPresentMobile, ...RouteTables.sessionPresentWeb];
  // A target that only a beta screen answers to counts as unanswered.
  const answered = new Set(routes.filter(({ beta }) => !beta).map(({ menu }) => menu));
  expect(navigationTargets.filter((target) => !answered.has(target))).toEqual([]);
});

test("actions say which targets only one of the clients, or only an admin, has a screen for", () => {
  const { sessionPresentMobile: phone, sessionPresentWeb: web } = RouteTables;
  // Admin routes don't count, which is why "admin" is lacking on both clients. The result keeps
  // the order of navigationTargets, and toEqual heeds it: the targets of the other client must
  // come in their own order, with "admin" last.
  const lacking = (routes: typeof web) =>
    navigationTargets.filter((target) => !routes.some(({ menu, admin }) => menu === target && !admin));
  expect(lacking(web)).toEqual([...phoneTargets, "admin"]);
  expect(lacking(phone)).toEqual([...webTargets, "admin"]);
});
