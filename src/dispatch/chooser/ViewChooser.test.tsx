import { screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { beforeEach, expect, test, vi } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { fakePlatform } from "../../core/server/fakePlatform";
import { fakeSession } from "../../core/server/fakeSession";
import { SessionService } from "../../core/server/SessionService";
import { renderWithTexts } from "../../locales/renderWithTexts";
import ViewChooser from "./ViewChooser";
import type { ViewChooserEntry } from "./ViewChooserEntry";

const march = { id: "m", baseName: "Base", cohortName: "Spring", startDate: "2024-03-01", duration: 7 };
const february = { id: "f", baseName: "Base", cohortId: "c", startDate: "2024-02-01", duration: 7 };

beforeEach(() => {
  fakeSession("web");
  vi.spyOn(SessionService.Instance, "getPrograms").mockReturnValue([march, february] as never);
  vi.spyOn(AppContext, "userId", "get").mockReturnValue("u1");
});

const own = { id: "p", kind: "program", query: "given program[$program] $span" };

test.each<{ ls: ViewChooserEntry[]; selectedId?: string; offered: string[]; first: string }>([
  { ls: [{ name: "A" }, { name: "B", default: true }], offered: ["A", "B"], first: "1" },
  { ls: [{ name: "A" }, { name: "B" }], selectedId: "1", offered: ["A", "B"], first: "1" },
  {
    ls: [{ name: "A", condition: "user is nobody" }, { name: "B" }],
    selectedId: "0",
    offered: ["B"],
    first: "1",
  },
  { ls: [own], offered: ["Base", "Base - Spring"], first: "p:f" },
  { ls: [{ ...own, name: "{cohortId}", require: ["cohortId"] }], offered: ["c"], first: "p:f" },
  {
    ls: [
      { ...own, limit: 1 },
      { name: "A", kind: "unknown" },
    ],
    offered: ["Base"],
    first: "p:f",
  },
])("$ls offers $offered and begins with $first", async ({ ls, selectedId, offered, first }) => {
  const onSelect = vi.fn();
  renderWithTexts(<ViewChooser ls={ls} selectedId={selectedId} onSelect={onSelect} />);
  expect(onSelect.mock.calls.map(([index, { id }]) => [index, id])).toEqual([[0, first]]);
  await userEvent.click(screen.getByRole("button"));
  expect(screen.getAllByRole("menuitem").map((item) => item.textContent)).toEqual(offered);
});

test("a sheet offers the programs that a query finds, also when it has to be asked again", async () => {
  const platform = fakePlatform({});
  const onSelect = vi.fn();
  const all = {
    ...own,
    id: "q",
    kind: "query-program",
    name: "{userName}",
    list: "all",
    query: "of $program",
  };
  renderWithTexts(<ViewChooser sheet ls={[{ name: "Mine" }, all]} selectedId="q:x" onSelect={onSelect} />);
  await vi.waitFor(() => expect(onSelect.mock.lastCall?.[1]).toMatchObject({ name: "Mine" }));
  platform.answers.programQuery = { programQuery: { entries: [{ id: "x", userName: "Mia" }] } };
  await userEvent.click(screen.getByRole("button"));
  await userEvent.click(await screen.findByRole("button", { name: /Try again/ }));
  await userEvent.click(await screen.findByRole("button", { name: "Mia" }));
  expect(onSelect.mock.lastCall).toEqual([1, expect.objectContaining({ query: "of x" }), expect.anything()]);
});

test.each([
  { ids: "the program's", idOf: () => "p1" },
  { ids: "ids of their own", idOf: (name: string) => name },
])(
  "everybody whom a query finds in a program has a view of that, also where they come by $ids",
  async ({ idOf }) => {
    const entries = ["Mia", "Ben"].map((userName) => ({ id: idOf(userName), programId: "p1", userName }));
    fakePlatform({ programQuery: { programQuery: { entries } } });
    const onSelect = vi.fn();
    const found = { ...own, kind: "query-program", name: "{userName}", list: "all", query: "of $program" };
    renderWithTexts(<ViewChooser sheet ls={[{ name: "Mine" }, found]} onSelect={onSelect} />);
    await userEvent.click(screen.getByRole("button"));
    await screen.findByRole("button", { name: "Mia" });
    await userEvent.click(screen.getByRole("button", { name: "Ben" }));
    expect(onSelect.mock.lastCall?.[1]).toMatchObject({ query: "of p1" });
  },
);
