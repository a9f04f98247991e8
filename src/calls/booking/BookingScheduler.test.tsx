import { screen } from "@testing-library/react";
import { expect, test } from "vitest";
import { fakePlatform } from "../../core/server/fakePlatform";
import { fakeSession } from "../../core/server/fakeSession";
import { renderWithTexts } from "../../locales/renderWithTexts";
import BookingScheduler from "./BookingScheduler";

test("a workflow's step that names no tracker books no call that nobody could join", async () => {
  fakeSession();
  fakePlatform({ resourceAvailability: { resourceAvailability: [] } });
  renderWithTexts(<BookingScheduler open variant="popup" opts={{ dispatch: { value: "" } }} userId="ann" />);
  expect(await screen.findByText("Nothing can be booked here yet.")).toBeTruthy();
});
