import { act, screen } from "@testing-library/react";
import { MemoryRouter } from "react-router";
import { expect, test, vi } from "vitest";
import { fakePlatform } from "../../core/server/fakePlatform";
import { fakeSession } from "../../core/server/fakeSession";
import { renderWithTexts } from "../../locales/renderWithTexts";
import ProgramCardsScreen from "./ProgramCardsScreen";

test("days that stay open show on the next day how their series goes on", async () => {
  vi.useFakeTimers({ now: new Date(2027, 1, 10, 12), toFake: ["Date"] });
  fakeSession();
  const id = "3f2c8f5e-0000-4000-8000-000000000001";
  const unset = "document status color updatedAt createdAt priority handle".split(" ");
  const nothing = Object.fromEntries(unset.map((name) => [name, null]));
  const series = (name: string) => ({ programKind: [{ ...nothing, id, name }] });
  const platform = fakePlatform({ programs: { programs: [] }, programKind: series("Winter") });
  renderWithTexts(
    <MemoryRouter>
      <ProgramCardsScreen id={id} />
    </MemoryRouter>,
  );
  await screen.findAllByText("WINTER");
  const row = screen.getByRole("group", { name: "Days" });

  platform.answers.programKind = series("Spring");
  vi.setSystemTime(new Date(2027, 1, 11, 12));
  act(() => void document.dispatchEvent(new Event("visibilitychange")));
  await screen.findAllByText("SPRING");
  expect(screen.getByRole("group", { name: "Days" })).toBe(row);
  vi.useRealTimers();
});
