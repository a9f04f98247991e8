import { act, renderHook } from "@testing-library/react";
import { afterEach, expect, test, vi } from "vitest";
import { fakePlatform } from "../../../core/server/fakePlatform";
import { fakeSession } from "../../../core/server/fakeSession";
import { signedOut } from "../../../core/server/sessionEvents";
import { Dispatch } from "../../../dispatch/record/Dispatch";
import { LocalDispatchFlags } from "../../../dispatch/record/LocalDispatchFlags";
import { PageState } from "../../host/PageState";
import { PageContext } from "../../host/usePage";
import { useMarker } from "./useMarker";

afterEach(() => signedOut.send());

const openPage = (meals: Dispatch[], context?: string, readAt?: number) => {
  const page = new PageState({ data: { meals: { ls: meals, e: {}, readAt } } });
  const match = { metric: "meal", value: "lunch" };
  const marker = { condition: "true", dispatch: { data: { meal: "lunch" } } };
  const cell = { connect: { source: "meals", match }, marker };
  const date = new Date("2024-03-06T12:00");
  return renderHook(() => useMarker({ cell, date, context, layout: {}, updateShared() {} }), {
    wrapper: ({ children }) => <PageContext value={page}>{children}</PageContext>,
  });
};

test("a marker without a date pattern knows the day's entry", () => {
  const lunch = Dispatch.fromTransport<Dispatch>({ id: "d1", when: "2024-03-06", data: '{"meal":"lunch"}' });
  expect(openPage([lunch]).result.current?.marked?.id).toBe("d1");
});

test("what was logged without a line is still logged when its page is opened again, and on nobody else's", () => {
  fakeSession();
  fakePlatform({});
  const { result, unmount } = openPage([]);
  act(() => result.current?.log());
  unmount();
  expect(openPage([]).result.current?.marked?.pending).toBe(true);
  expect(openPage([], "client").result.current?.marked).toBeUndefined();
});

test("a day stays logged for who comes back to an answer from before, until there is a later one or it is deleted", async () => {
  vi.useFakeTimers();
  fakeSession();
  fakePlatform({ createUserDispatch: { createUserDispatch: { id: "d1", result: true, error: null } } });
  const before = Date.now();
  const { result, unmount } = openPage([], undefined, before);
  act(() => result.current?.log());
  unmount();
  await vi.advanceTimersByTimeAsync(60_000);
  const { result: back } = openPage([], undefined, before);
  expect(back.current?.marked).toMatchObject({ id: "d1", pending: false });
  expect(openPage([], undefined, Date.now()).result.current?.marked).toBeUndefined();
  act(() => LocalDispatchFlags.deleteDispatch("d1"));
  expect(back.current?.marked).toBeUndefined();
});
