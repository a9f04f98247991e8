import { screen } from "@testing-library/react";
import { expect, test } from "vitest";
import { renderWithTexts } from "../../../locales/renderWithTexts";
import { FieldKind } from "../FieldKind";
import ContestDialog from "./ContestDialog";

test("nobody answers before both versions can be read", async () => {
  const parts = [{ path: ["description"], from: "Staff", mine: "Office", theirs: "Coaches" }];
  const fields = [{ path: "description", title: "Description", kind: FieldKind.BLOCK }];
  renderWithTexts(
    <ContestDialog contest={{ id: 1, parts, fields, isPersonal: false, isFormless: false, decide() {} }} />,
  );
  expect(screen.queryByRole("button", { name: "Save" })).toBeNull();

  await screen.findByRole("button", { name: "Save" });
  expect(screen.getByRole("radio", { name: /Office/ })).toBeDefined();
  expect(screen.getByRole("radio", { name: /Coaches/ })).toBeDefined();
});
