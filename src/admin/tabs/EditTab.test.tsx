import { screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { expect, test, vi } from "vitest";
import { fakeSession } from "../../core/server/fakeSession";
import { renderWithTexts } from "../../locales/renderWithTexts";
import type { AdminTabProps } from "../frame/AdminTabProps";
import dataLayouts from "../pages/dataLayouts";
import EditTab from "./EditTab";

test("data that is no exercise any more loses its builder on any platform", async () => {
  fakeSession("web");
  const record = { id: "1", builder: "exercise" };
  const draft = { record, isChanged: false, change: vi.fn() };
  const props = { format: dataLayouts.fields, view: record, draft, opts: {} } as unknown as AdminTabProps;
  renderWithTexts(<EditTab {...props} />);
  await userEvent.click(await screen.findByRole("combobox", { name: "admin.module.schemaBuilder" }));
  await userEvent.click(await screen.findByRole("option", { name: "Anything else" }));
  expect(draft.change).toHaveBeenLastCalledWith({ builder: "" });
});
