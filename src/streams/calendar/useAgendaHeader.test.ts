import { act, renderHook } from "@testing-library/react";
import type { UIEvent } from "react";
import { expect, test } from "vitest";
import { useAgendaHeader } from "./useAgendaHeader";

test("the title names the month under the header, also after a leap over months that are no longer drawn", () => {
  const { result } = renderHook(useAgendaHeader);
  const list: EventTarget = document.createElement("div");
  const scroll = (scrollTop: number) =>
    act(() => {
      Object.assign(list, { scrollTop });
      result.current.onScroll({ target: list } as UIEvent<HTMLElement>);
    });
  const report = (title: string, pos: number) =>
    act(() => result.current.follow("scrollPastHeader", { title, pos }));
  const titles = [result.current.header];
  const note = () => titles.push(result.current.header);

  scroll(900);
  report("January 2027", 300);
  note();
  scroll(1300);
  report("January 2027", -100);
  note();
  scroll(5000);
  report("February 2027", 20);
  note();
  scroll(2000);
  note();
  scroll(0);
  note();
  expect(titles).toEqual([undefined, undefined, "January 2027", "February 2027", "January 2027", undefined]);
});
