import { screen } from "@testing-library/react";
import { expect, test } from "vitest";
import type { AdminTabProps } from "../../admin/frame/AdminTabProps";
import { renderWithTexts } from "../../locales/renderWithTexts";
import DocumentRepair from "./DocumentRepair";

test.each([
  { document: '{"rows":', isFaulty: true },
  { document: '["a list"]', isFaulty: false },
])("$document is called unreadable: $isFaulty", ({ document, isFaulty }) => {
  const view = { id: "1", document };
  const props = { view, draft: { record: view } } as unknown as AdminTabProps;
  renderWithTexts(<DocumentRepair {...props} source={{ path: "document", language: "json" }} />);
  expect(screen.queryByRole("alert") !== null).toBe(isFaulty);
});
