import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { fakePlatform } from "../../core/server/fakePlatform";
import { fakeSession } from "../../core/server/fakeSession";
import { SessionService } from "../../core/server/SessionService";
import { signedOut } from "../../core/server/sessionEvents";
import { dispatchSender } from "../../dispatch/service/dispatchSender";
import { fakeDispatchPage } from "../../dispatch/service/fakeDispatchPage";
import { notices } from "../../ui/notices/notices";
import { FormAnswer } from "./FormAnswer";

const behavior = { behavior: "dispatch", params: { tracker: "t1" } };

beforeEach(() => {
  fakeSession();
});

afterEach(() => signedOut.send());

test.each([
  { tracker: "a plain tracker", options: {} },
  {
    tracker: "one that the editor files into a box",
    options: { swimlaneSelection: "selected", swimlaneApply: "box" },
  },
])(
  "however often people go back and forth, a form has one entry, its person's: $tracker",
  async ({ options }) => {
    vi.spyOn(SessionService.Instance, "getSwimlaneAsPost").mockReturnValue([
      { id: "l1", handle: "box" },
    ] as never);
    const saved = { id: "d1", result: true, error: null };
    const schemaText = JSON.stringify({ $options: options, properties: {} });
    const platform = fakePlatform({
      tracker: { trackers: [{ id: "t1", name: "Meal", schemaText }] },
      createUserDispatch: { createUserDispatch: saved },
      updateUserDispatch: { updateUserDispatch: saved },
      dispatch: { dispatches: fakeDispatchPage("d1") },
    });
    const form = new FormAnswer("2024-03-06");
    const onEnd = vi.fn();
    const save = (wish: string, time: number) =>
      form.run("save", { behavior, values: { wish, time }, answers: { wish }, onEnd });
    save("Sleep", 4);
    await vi.waitFor(() => expect(onEnd).toHaveBeenCalledTimes(1));
    save("Sleep", 9);
    save("Sleep more", 12);
    await vi.waitFor(() => expect(onEnd).toHaveBeenCalledTimes(3));
    expect(platform.named("createUserDispatch")).toHaveLength(1);
    const changes = platform
      .named("updateUserDispatch")
      .map(({ variables }) => [variables.id, variables.data]);
    expect(changes).toEqual([["d1", '{"wish":"Sleep more","time":12}']]);
  },
);

test("an answer whose entry was deleted elsewhere is written anew, in its own org", async () => {
  const platform = fakePlatform({
    tracker: { trackers: [{ id: "t1", name: "Meal" }] },
    createUserDispatch: { createUserDispatch: { id: "d1", result: true, error: null } },
    dispatch: { dispatches: fakeDispatchPage() },
  });
  const tell = vi.spyOn(notices, "show");
  const form = new FormAnswer("2024-03-06");
  const onEnd = vi.fn();
  for (const [count, wish] of ["Sleep", "Sleep more"].entries()) {
    form.run("save", { behavior, values: { wish }, answers: { wish }, onEnd });
    if (count > 0) AppContext.orgId = "o2";
    await vi.waitFor(() => expect(onEnd).toHaveBeenCalledTimes(count + 1));
  }
  const created = platform
    .named("createUserDispatch")
    .map(({ variables }) => [variables.org, variables.data]);
  expect(created).toEqual([
    ["o1", '{"wish":"Sleep"}'],
    ["o1", '{"wish":"Sleep more"}'],
  ]);
  expect(tell).not.toHaveBeenCalled();
  await vi.waitFor(() => expect(dispatchSender.items).toEqual([]), 8000);
}, 10_000);

test("an entry whose answer was lost stays one, however often it is changed before the line is back", async () => {
  const down = () => new Response("", { status: 500 });
  const platform = fakePlatform({
    tracker: { trackers: [{ id: "t1", name: "Meal" }] },
    createUserDispatch: down,
    dispatchData: down,
    updateUserDispatch: { updateUserDispatch: { id: "d1", result: true, error: null } },
  });
  const form = new FormAnswer("2024-03-06");
  const answer = async (wish: string, waiting: unknown[]) => {
    form.run("save", { behavior, values: { wish }, answers: { wish }, onEnd() {} });
    await vi.waitFor(() =>
      expect(dispatchSender.items.map(({ state, content }) => [state, content.data])).toEqual(waiting),
    );
  };
  await answer("Sleep", [["refused", '{"wish":"Sleep"}']]);
  await answer("Sleep more", [["waiting", '{"wish":"Sleep more"}']]);
  const [first] = platform.named("createUserDispatch");
  platform.answers.dispatchData = ({ variables }) => {
    const { batchId, userId } = first!.variables;
    const isAsked = String(variables.query).includes(batchId);
    const page = fakeDispatchPage(...(isAsked ? ["d1"] : []));
    for (const entry of page.entries ?? []) Object.assign(entry, { batchId, userId });
    return { dispatches: page };
  };
  await answer("Sleep well", []);
  expect(platform.named("createUserDispatch")).toHaveLength(1);
  expect(platform.named("updateUserDispatch").map(({ variables }) => variables.id)).toEqual(["d1"]);
});
