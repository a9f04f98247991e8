import { fireEvent, screen, waitFor } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { expect, test, vi } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { fakePlatform } from "../../core/server/fakePlatform";
import { SessionService } from "../../core/server/SessionService";
import { type MembershipChange, membershipChanged } from "../../core/server/sessionEvents";
import { renderWithTexts } from "../../locales/renderWithTexts";
import JoinCodeForm from "./JoinCodeForm";

const lost = () => {
  throw new TypeError("Failed to fetch");
};

test.each([
  { answered: "as usual", answer: { subscribeJoinCode: { result: true, error: null } } },
  { answered: "and the answer gets lost", answer: lost },
])(
  "a member who joins a group by a code is shown at once what is open to them now ($answered)",
  async ({ answer }) => {
    const groups = vi.spyOn(SessionService.Instance, "getGroups").mockReturnValue([]);
    vi.spyOn(SessionService.Instance, "renewOrg").mockImplementation(async () => {
      groups.mockReturnValue([{ id: "rowers", handle: "rowers", name: "Rowers" }]);
    });
    vi.spyOn(SessionService.Instance, "reloadOrgs").mockResolvedValue();
    vi.spyOn(SessionService.Instance, "getOrgList").mockReturnValue([{ id: "o1", name: "Club" }]);
    AppContext.orgId = "o1";
    const untold = { name: null, terms: null, createdAt: null, updatedAt: null };
    const invite = { ...untold, id: "i1", code: "ROW1", description: "Row with us", orgId: "o1" };
    const platform = fakePlatform({
      checkJoinCode: { checkJoinCode: invite },
      subscribeJoinCode: answer,
    });
    const changes: MembershipChange[] = [];
    const leave = membershipChanged.listen((change) => changes.push(change));
    renderWithTexts(<JoinCodeForm onComplete={() => {}} />);
    const user = userEvent.setup();
    await user.type(screen.getByRole("textbox", { name: "Enter code" }), "row 1{Enter}");
    await user.click(await screen.findByRole("button", { name: "Join" }));
    await waitFor(() => screen.getByText("You have joined!"));
    leave();
    expect(platform.named("subscribeJoinCode")[0]!.variables.code).toBe("ROW1");
    expect(changes).toMatchObject([{ hasNewGroups: true }]);
  },
);

test("what an org asks of whoever joins is stored there, though they go on to another org at once", async () => {
  const session = SessionService.Instance;
  let goOn = () => {};
  vi.spyOn(session, "renewOrg").mockResolvedValue();
  vi.spyOn(session, "reloadOrgs").mockReturnValue(new Promise((resolve) => (goOn = resolve)));
  vi.spyOn(session, "getOrgList").mockReturnValue([{ id: "o1", name: "Club" }]);
  AppContext.orgId = "o1";
  const untold = { name: null, terms: null, createdAt: null, updatedAt: null };
  const invite = { ...untold, id: "i1", code: "ROW1", description: "Row with us", orgId: "o1" };
  const platform = fakePlatform({
    checkJoinCode: { checkJoinCode: invite },
    subscribeJoinCode: { subscribeJoinCode: { result: true, error: null } },
    updateDataStoreList: { updateDataStoreList: { result: true } },
  });
  const behavior = [{ step: "post", action: "setAttribute", call: "team", value: "{code}" }];
  renderWithTexts(<JoinCodeForm onComplete={() => {}} behavior={behavior} />);
  await userEvent.type(screen.getByRole("textbox", { name: "Enter code" }), "ROW1{Enter}");
  await userEvent.click(await screen.findByRole("button", { name: "Join" }));
  await waitFor(() => expect(session.reloadOrgs).toHaveBeenCalled());
  AppContext.orgId = "o2";
  goOn();
  await waitFor(() => expect(platform.named("updateDataStoreList")).toHaveLength(1));
  expect(platform.named("updateDataStoreList")[0]!.variables.org).toBe("o1");
});

test("whoever joins an org waits until the server lists it, and can open it then", async () => {
  const session = SessionService.Instance;
  vi.spyOn(session, "renewOrg").mockResolvedValue();
  const reload = vi.spyOn(session, "reloadOrgs").mockResolvedValue();
  reload.mockClear();
  const club = { id: "o1", name: "Club" };
  vi.spyOn(session, "getOrgList").mockImplementation(() =>
    reload.mock.calls.length < 2 ? [club] : [club, { id: "o2", name: "Rowers" }],
  );
  AppContext.orgId = "o1";
  const untold = { name: null, description: null, terms: null, createdAt: null, updatedAt: null };
  fakePlatform({
    checkJoinCode: { checkJoinCode: { ...untold, id: "i1", code: "ROW1", orgId: "o2" } },
    subscribeJoinCode: { subscribeJoinCode: { result: true, error: null } },
  });
  const open = vi.fn();
  renderWithTexts(<JoinCodeForm onComplete={open} autoConfirm />);
  await userEvent.type(screen.getByRole("textbox", { name: "Enter code" }), "ROW1{Enter}");
  await userEvent.click(await screen.findByRole("button", { name: "Join" }));
  await waitFor(() => expect(open).toHaveBeenCalledWith("o2"), { timeout: 5000 });
  expect(reload).toHaveBeenCalledTimes(2);
});

test("an invitation without a title for its reader is called by its name", async () => {
  const untold = { description: null, terms: null, createdAt: null, updatedAt: null };
  fakePlatform({
    checkJoinCode: { checkJoinCode: { ...untold, id: "i1", code: "ROW1", name: "Rowers", orgId: "o1" } },
  });
  renderWithTexts(<JoinCodeForm onComplete={() => {}} />);
  await userEvent.type(screen.getByRole("textbox", { name: "Enter code" }), "ROW1{Enter}");
  expect(await screen.findByRole("heading", { name: "Rowers" })).toBeTruthy();
});

test("a code is shown as it counts while it is typed, with the caret where it was", async () => {
  renderWithTexts(<JoinCodeForm onComplete={() => {}} />);
  const field = screen.getByRole<HTMLInputElement>("textbox", { name: "Enter code" });
  await userEvent.type(field, "ab-c 12é");
  expect(field.value).toBe("ABC12E");
  await userEvent.type(field, "x-y", { initialSelectionStart: 1, initialSelectionEnd: 1 });
  expect(field.value).toBe("AXYBC12E");
  fireEvent.input(field, { target: { value: "ｒｕ" }, isComposing: true });
  expect(field.value).toBe("ｒｕ");
  fireEvent.compositionEnd(field);
  expect(field.value).toBe("RU");
});
