import { MemoryRouter } from "react-router";
import { expect, test, vi } from "vitest";
import { fakePlatform } from "../../../core/server/fakePlatform";
import { fakeSession } from "../../../core/server/fakeSession";
import { machineFormat } from "../../../core/support/dates/dates";
import { setPath } from "../../../core/support/documents/paths";
import { fakeDispatchPage } from "../../../dispatch/service/fakeDispatchPage";
import { renderWithTexts } from "../../../locales/renderWithTexts";
import { cellKinds } from "../../../pages/cells/cellKinds";
import { faultySetting } from "../../../pages/cells/faultySetting";
import type { MarkupCellConfig } from "../../../pages/cells/MarkupCellConfig";
import type { MarkupCellKind } from "../../../pages/cells/MarkupCellKind";
import { galleryDispatches } from "../../../pages/gallery/galleryDispatches";
import MarkupRows from "../../../pages/host/MarkupRows";
import { PageState } from "../../../pages/host/PageState";
import { PageContext } from "../../../pages/host/usePage";
import { fieldState } from "../../../ui/forms/FieldConditional";
import { FieldKind } from "../../../ui/forms/FieldKind";
import type { FieldSpec } from "../../../ui/forms/FieldSpec";
import { fieldsOf, nestedFields } from "../../../ui/forms/structured/fieldsOf";
import { cellForms } from "./cellForms";
import { LayoutRowForm } from "./LayoutRowForm";

const id = "5457501a-3bd1-2449-945e-a30f1c0ffee0";
const today = machineFormat(new Date());

/** What somebody enters who fills in all but conditions. "1" is a text, a number and an expression. */
const entered: Partial<Record<string, (field: FieldSpec) => unknown>> = {
  [FieldKind.TABLE]: (field) => [filled(nestedFields(field), field.config?.template ?? {})],
  [FieldKind.FIELD_LIST]: (field) => [filled(nestedFields(field), {})],
  [FieldKind.DROPDOWN]: ({ opts }) => [(opts as unknown[])[0]].flat()[0],
  [FieldKind.TRACKERS]: ({ config }) => (config?.mode === "multi" ? [id] : id),
  [FieldKind.PLUCK]: () => "entries",
  [FieldKind.NUMERIC]: () => 1,
  [FieldKind.BOOLEAN]: () => true,
  [FieldKind.DATE]: () => today,
  [FieldKind.JSON]: () => ({}),
  [FieldKind.ATTACHMENT]: () => ({ id }),
  [FieldKind.PARTICIPANTS]: () => [{ id, role: "participant" }],
};

function filled<Entry extends object>(form: readonly FieldSpec[], start: Entry): Entry {
  return fieldsOf(form, start).reduce((entry, field) => {
    const isShown = fieldState(field.conditional, entry) === "shown";
    return isShown && !/^tile$|condition$/.test(field.path)
      ? setPath(entry, field.path, entered[field.kind ?? ""]?.(field) ?? "1")
      : entry;
  }, start);
}

/** A calculation is seen by nobody, unless it ends a form. */
const widgets = Object.entries(cellForms).flatMap(([tile, { palette }]) =>
  palette && tile !== "compute" ? tile : [],
);

test.each(widgets)("the form of a %s has a field for all that it needs", (tile) => {
  const paths = fieldsOf(LayoutRowForm, { tile }).map(({ path }) => path);
  const { needs } = cellKinds[tile as MarkupCellKind];
  const all = typeof needs === "function" ? needs({ tile, wiki: { show: "tracker" } }) : needs;
  const first = all.map((need) => [need].flat()[0]);
  expect(first.filter((need) => !paths.includes(need!))).toEqual([]);
});

test.each(widgets)("a %s that is made by its form has all that it needs, and reads well", async (tile) => {
  fakeSession();
  fakePlatform({ dispatchData: { dispatches: fakeDispatchPage() } });
  // Formatted text comes from the editor beside the form.
  const start: MarkupCellConfig = tile === "text" ? { tile, body: "1" } : { tile };
  const cell = filled(LayoutRowForm, start);
  const layout = { dataSources: [{ id: "entries", query: "all" }], rows: [{ cols: [cell] }] };
  expect(faultySetting(cell, cellKinds[tile as MarkupCellKind], layout)).toBeUndefined();

  const entries = { ls: galleryDispatches, e: { startDate: today, endDate: today } };
  const { container } = renderWithTexts(
    <MemoryRouter>
      <PageContext value={new PageState({ data: { entries } })}>
        <MarkupRows rows={layout.rows} layout={layout} date={new Date()} updateShared={() => {}} />
      </PageContext>
    </MemoryRouter>,
  );
  await vi.waitFor(() => expect(container.querySelector(".layout-cell")!.children).not.toHaveLength(0), 9000);
  expect(container.textContent).not.toMatch(/\{|object|undefined|No entries/);
});
