/*
 * Checks that the alert depends on the text as it is stored, and not on the draft in the editor.
 */
import { screen } from "@testing-library/react";
import { expect, test } from "vitest";
import type { AdminTabProps } from "../../admin/frame/AdminTabProps";
import { renderWithTexts } from "../../locales/renderWithTexts";
import DocumentRepair from "./DocumentRepair";

// No onDone is given, so an alert here is the warning. The stored list gets none although its
// draft is broken, while the last row keeps its alert although its stored text can be read.
test.each([
  { document: '{"rows":', typed: '{"rows":[', isFaulty: true },
  { document: '["a list"]', typed: '["a list",', isFaulty: false },
  { document: '{"rows":1}', typed: '{"rows":', isFaulty: true },
])("$document with $typed in the editor is called unreadable: $isFaulty", ({ document, typed, isFaulty }) => {
  const view = { id: "1", document };
  const draft = { record: { ...view, document: typed } };
  const props = { view, draft } as unknown as AdminTabProps;
  renderWithTexts(<DocumentRepair {...props} source={{ path: "document", language: "json" }} />);
  expect(screen.queryByRole("alert") !== null).toBe(isFaulty);
});
