import { fireEvent, screen, waitFor } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { expect, test, vi } from "vitest";
import { fakePlatform } from "../../core/server/fakePlatform";
import { renderWithTexts } from "../../locales/renderWithTexts";
import { usualCondition } from "./conditionTexts";
import NotificationConditionDialog from "./NotificationConditionDialog";

test("a first condition is sent once, and the next change keeps it, also where the server lists it only later", async () => {
  const platform = fakePlatform({
    notificationConditions: { notificationConditions: [], swimlanes: [], trackers: [] },
    applyCondition: { applyCondition: { result: true } },
  });
  const close = vi.fn();
  const condition = { ...usualCondition, entity: "lumaro.tracker", entityId: "t1" };
  const user = userEvent.setup();
  const choose = async (field: string, choice: string) => {
    const { unmount } = renderWithTexts(<NotificationConditionDialog c={condition} close={close} />);
    await user.click(screen.getByRole("combobox", { name: field }));
    await user.click(screen.getByRole("option", { name: choice }));
    await user.click(screen.getByRole("button", { name: "Save" }));
    await waitFor(() => expect(close).toHaveBeenCalledWith(true));
    unmount();
    close.mockClear();
  };
  await choose("When updated", "Always send");
  await choose("When created", "Right away");
  expect(platform.named("applyCondition").map(({ variables }) => variables)).toEqual([
    expect.objectContaining({ ...condition, updateCondition: "always" }),
    expect.objectContaining({ ...condition, updateCondition: "always", condition: "now" }),
  ]);
});

test("one press saves a time that was just typed", async () => {
  const condition = {
    ...usualCondition,
    condition: "specified_time",
    reminderTz: "Europe/Berlin",
    entity: "lumaro.tracker",
    entityId: "t2",
  };
  const platform = fakePlatform({
    notificationConditions: { notificationConditions: [condition], swimlanes: [], trackers: [] },
    applyCondition: { applyCondition: { result: true } },
  });
  const user = userEvent.setup();
  renderWithTexts(<NotificationConditionDialog c={condition} close={() => {}} />);
  const time = await screen.findByLabelText("What time");
  await user.click(time);
  fireEvent.input(time, { target: { value: "19:30" } });
  const save = screen.getByRole<HTMLButtonElement>("button", { name: "Save" });
  expect(save.disabled).toBe(false);
  await user.click(save);
  await waitFor(() => expect(platform.named("applyCondition")).toHaveLength(1));
  expect(platform.named("applyCondition")[0]!.variables).toMatchObject({ reminderDt: 1170 });
});
