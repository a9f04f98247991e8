import { renderHook } from "@testing-library/react";
import { expect, test } from "vitest";
import { Dispatch } from "../../../dispatch/record/Dispatch";
import { PageState } from "../../host/PageState";
import { PageContext } from "../../host/usePage";
import { useMarker } from "./useMarker";

test("a marker without a date pattern knows the day's entry", () => {
  const lunch = Dispatch.fromTransport({ id: "d1", when: "2024-03-06", data: '{"meal":"lunch"}' });
  const page = new PageState({ data: { meals: { ls: [lunch], e: {} } } });
  const match = { metric: "meal", value: "lunch" };
  const cell = { connect: { source: "meals", match }, marker: { condition: "true" } };
  const day = new Date("2024-03-06T12:00");
  const { result } = renderHook(() => useMarker({ cell, date: day, layout: {}, updateShared() {} }), {
    wrapper: ({ children }) => <PageContext value={page}>{children}</PageContext>,
  });
  expect(result.current?.marked?.id).toBe("d1");
});
