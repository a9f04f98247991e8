import { screen } from "@testing-library/react";
import { MemoryRouter } from "react-router";
import { expect, test } from "vitest";
import { fakePlatform } from "../../core/server/fakePlatform";
import { fakeSession } from "../../core/server/fakeSession";
import { signedOut } from "../../core/server/sessionEvents";
import { Dispatch } from "../../dispatch/record/Dispatch";
import { DispatchBatchSaver } from "../../dispatch/service/DispatchBatchSaver";
import { renderWithTexts } from "../../locales/renderWithTexts";
import AgendaCard from "./AgendaCard";

test("an entry that isn't sent yet names its day and its month for those that follow", async () => {
  fakeSession();
  fakePlatform({});
  const entry = { when: "2024-06-01", body: "Run" };
  const [id] = DispatchBatchSaver.saveDispatch(entry, ["me"]);
  const dispatch = Object.assign(new Dispatch(), { ...entry, id });
  renderWithTexts(
    <MemoryRouter>
      <AgendaCard dispatch={dispatch} index={1} date="2024-06-01" priorDate="2024-05-14" />
    </MemoryRouter>,
  );
  screen.getByText("June");
  expect(screen.getByText("Run").closest(".agenda-row")?.textContent).toMatch(/^Sat1/);
  signedOut.send();
});
