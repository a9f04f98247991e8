import { screen } from "@testing-library/react";
import { MemoryRouter } from "react-router";
import { expect, test } from "vitest";
import { fakeSession } from "../../../core/server/fakeSession";
import { Dispatch } from "../../../dispatch/record/Dispatch";
import { renderWithTexts } from "../../../locales/renderWithTexts";
import { PageState } from "../../host/PageState";
import { PageContext } from "../../host/usePage";
import MarkupTasks from "./MarkupTasks";

test("a task that names no entries is done with one that it opens", () => {
  fakeSession();
  const drunk = Dispatch.fromTransport({ id: "d1", when: "2024-03-06", trackerHandle: "water" });
  const tasks = ["water", "meal"].map((tracker) => ({ title: tracker, tracker }));
  renderWithTexts(
    <MemoryRouter>
      <PageContext value={new PageState({ data: { day: { ls: [drunk], e: {} } } })}>
        <MarkupTasks
          cell={{ connect: { source: "day" }, tasks }}
          layout={{}}
          date={new Date(2024, 2, 6)}
          updateShared={() => {}}
        />
      </PageContext>
    </MemoryRouter>,
  );
  const done = screen.getAllByRole("button", { pressed: true });
  expect(done.map(({ textContent }) => textContent)).toEqual(["water"]);
});
