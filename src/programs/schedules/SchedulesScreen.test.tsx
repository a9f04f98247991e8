import { fireEvent, screen } from "@testing-library/react";
import { BrowserRouter } from "react-router";
import { expect, test, vi } from "vitest";
import { renderWithTexts } from "../../locales/renderWithTexts";
import { DispatchClusterUserModel } from "./DispatchClusterUserModel";
import SchedulesScreen from "./SchedulesScreen";

test("a schedule that was tapped twice before it opened closes at once", async () => {
  window.history.replaceState(null, "", "/o1/schedule");
  const schedule = { id: "s1", name: "Mornings", entries: [] };
  const model = DispatchClusterUserModel.Instance;
  vi.spyOn(model, "listNoCache").mockResolvedValue({ data: { dispatchClusters: [schedule] } } as never);
  vi.spyOn(model, "read").mockResolvedValue(schedule as never);
  renderWithTexts(
    <BrowserRouter>
      <SchedulesScreen />
    </BrowserRouter>,
  );
  const row = await screen.findByRole("button", { name: /^Mornings/ });
  fireEvent.click(row);
  fireEvent.click(row);
  fireEvent.click(await screen.findByRole("button", { name: "Close" }));
  expect(await screen.findByRole("button", { name: /^Mornings/ })).toBeTruthy();
});
