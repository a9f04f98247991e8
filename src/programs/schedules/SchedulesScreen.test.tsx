import { fireEvent, screen, waitFor } from "@testing-library/react";
import { BrowserRouter } from "react-router";
import { afterEach, expect, test, vi } from "vitest";
import { fakeSession } from "../../core/server/fakeSession";
import { signedOut } from "../../core/server/sessionEvents";
import { renderWithTexts } from "../../locales/renderWithTexts";
import { DispatchClusterUserModel } from "./DispatchClusterUserModel";
import SchedulesScreen from "./SchedulesScreen";

afterEach(() => signedOut.send());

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

test("a schedule's new name is listed where the server's list is late", async () => {
  fakeSession("web");
  window.history.replaceState(null, "", "/o1/schedule?schedule=s1");
  const mornings = { id: "s1", name: "Mornings", tz: "Europe/Berlin", entries: [] };
  const server = { stored: mornings, listed: mornings };
  const model = DispatchClusterUserModel.Instance;
  vi.spyOn(model, "listNoCache").mockImplementation(
    async () => ({ data: { dispatchClusters: [server.listed] } }) as never,
  );
  vi.spyOn(model, "read").mockImplementation(async () => server.stored as never);
  vi.spyOn(model, "mutateNoRefetch").mockImplementation(async ({ name }: { name?: string }) => {
    server.stored = { ...mornings, name: name! };
    setTimeout(() => Object.assign(server, { listed: server.stored }), 700);
    return {} as never;
  });
  renderWithTexts(
    <BrowserRouter>
      <SchedulesScreen />
    </BrowserRouter>,
  );
  const name = await screen.findByRole("textbox", { name: "Schedule name" });
  fireEvent.change(name, { target: { value: "Evenings" } });
  fireEvent.click(screen.getByRole("button", { name: "Save" }));
  const close = screen.getByRole<HTMLButtonElement>("button", { name: "Close" });
  await waitFor(() => expect([server.stored.name, close.disabled]).toEqual(["Evenings", false]));
  fireEvent.click(close);
  expect(await screen.findByRole("button", { name: /^Evenings/ }, { timeout: 4000 })).toBeTruthy();
});

test("a schedule stands in the list from when it is added until it is deleted, also where the server's is late", async () => {
  fakeSession("web");
  window.history.replaceState(null, "", "/o1/schedule");
  const model = DispatchClusterUserModel.Instance;
  const mornings = { id: "s1", name: "Mornings" };
  vi.spyOn(model, "listNoCache").mockResolvedValue({ data: { dispatchClusters: [mornings] } } as never);
  vi.spyOn(model, "read").mockResolvedValue({ id: "s2", name: "New schedule", entries: [] } as never);
  vi.spyOn(model, "mutateNoRefetch").mockResolvedValue({
    data: { createDispatchCluster: { id: "s2" } },
  } as never);
  renderWithTexts(
    <BrowserRouter>
      <SchedulesScreen />
    </BrowserRouter>,
  );
  fireEvent.click(await screen.findByRole("button", { name: "Add new" }));
  fireEvent.click(await screen.findByRole("button", { name: /^New schedule/ }));
  fireEvent.click(await screen.findByRole("button", { name: "Delete" }));
  fireEvent.click(await screen.findByRole("button", { name: "Yes, really delete" }));
  await screen.findByRole("button", { name: /^Mornings/ });
  await waitFor(() => expect(screen.queryByRole("button", { name: /^New schedule/ })).toBeNull());
});
