import { act, renderHook } from "@testing-library/react";
import type { UIEvent } from "react";
import { expect, test } from "vitest";
import { useAgendaHeader } from "./useAgendaHeader";

const scrollOf = (target: EventTarget, currentTarget = target) =>
  ({ target, currentTarget }) as UIEvent<HTMLElement>;

test("the title names the month under the header, also after a leap over months that are no longer drawn", () => {
  const { result } = renderHook(useAgendaHeader);
  const list: EventTarget = document.createElement("div");
  const scroll = (scrollTop: number) =>
    act(() => {
      Object.assign(list, { scrollTop });
      result.current.onScroll(scrollOf(list));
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

test("the title names the month of the entry under it where a reader comes back into the midst of the list", () => {
  const { result } = renderHook(useAgendaHeader);
  const list = document.createElement("div");
  list.innerHTML =
    '<div class="agenda-row" data-day="2031-01-31"></div><div class="agenda-row" data-day="2031-02-12"></div>';
  const [above, under] = list.querySelectorAll(".agenda-row");
  above!.getBoundingClientRect = () => new DOMRect(0, -300, 300, 200);
  under!.getBoundingClientRect = () => new DOMRect(0, -100, 300, 400);
  list.scrollTop = 5000;
  act(() => result.current.onScroll(scrollOf(list)));
  expect([result.current.header, result.current.reached.current]).toEqual(["February 2031", "2031-02-12"]);
});

test("whoever asks for the same date again is led back to it, before other entries are drawn", () => {
  const { result } = renderHook(useAgendaHeader);
  const list = document.createElement("div");
  list.innerHTML = '<div class="agenda-row" data-day="2031-02-12"></div>';
  list.firstElementChild!.getBoundingClientRect = () => new DOMRect(0, 5000, 300, 200);
  const scroll = () => result.current.onScroll(scrollOf(list));
  list.scrollTop = 5000;
  act(scroll);
  // In the dialog of an entry.
  act(() => result.current.onScroll(scrollOf(document.createElement("div"), list)));
  act(result.current.restart);
  act(scroll);
  expect([list.scrollTop, result.current.header]).toEqual([0, undefined]);
});
