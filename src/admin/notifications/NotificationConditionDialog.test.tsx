import { screen, waitFor } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { expect, test, vi } from "vitest";
import { fakePlatform } from "../../core/server/fakePlatform";
import { renderWithTexts } from "../../locales/renderWithTexts";
import { usualCondition } from "./conditionTexts";
import NotificationConditionDialog from "./NotificationConditionDialog";

test("a first condition is sent once, also where the server lists it only later", async () => {
  const platform = fakePlatform({
    notificationConditions: { notificationConditions: [], swimlanes: [], trackers: [] },
    applyCondition: { applyCondition: { result: true } },
  });
  const close = vi.fn();
  const condition = { ...usualCondition, entity: "lumaro.tracker", entityId: "t1" };
  renderWithTexts(<NotificationConditionDialog c={condition} close={close} />);
  const user = userEvent.setup();
  await user.click(screen.getByRole("combobox", { name: "When updated" }));
  await user.click(screen.getByRole("option", { name: "Always send" }));
  await user.click(screen.getByRole("button", { name: "Save" }));
  await waitFor(() => expect(close).toHaveBeenCalledWith(true));
  expect(platform.named("applyCondition").map(({ variables }) => variables)).toEqual([
    expect.objectContaining({ ...condition, updateCondition: "always" }),
  ]);
});
