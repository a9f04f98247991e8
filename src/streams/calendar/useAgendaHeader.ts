import { type UIEvent, useCallback, useRef, useState } from "react";
import { dayjs } from "../../core/support/dates/dates";
import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";

type HeadingPlace = { pos: number; title: string };

/** So far below the top bar a month's heading has gone under the calendar's title. */
const titleEdge = 26;

/**
 * The month into which the reader has scrolled. Headings tell where they are while they are drawn; a long list draws
 * only what is in sight, so their distance from the list's beginning is kept.
 */
export function useAgendaHeader() {
  const months = useRef(new Map<string, number>());
  const scrolled = useRef(0);
  const list = useRef<HTMLElement>(undefined);
  /** The day into which the reader has scrolled. */
  const reached = useRef<string>(undefined);
  const [header, setHeader] = useState<string>();

  const update = useCallback(() => {
    const edge = LayoutMetrics.header + titleEdge;
    const passed = [...months.current].filter(([, place]) => place < edge + scrolled.current);
    // After a leap to the top, other entries are still drawn.
    reached.current = scrolled.current > 0 ? dayAt(edge, list.current) : undefined;
    setHeader(passed.sort(([, a], [, b]) => b - a)[0]?.[0] ?? otherMonth(reached.current));
  }, []);
  const follow = useCallback(
    (name: string, payload: unknown) => {
      if (name !== "scrollPastHeader") return;
      const { pos, title } = payload as HeadingPlace;
      months.current.set(title, pos + scrolled.current);
      update();
    },
    [update],
  );
  const onScroll = useCallback(
    ({ target, currentTarget }: UIEvent<HTMLElement>) => {
      const scroller = target as HTMLElement;
      // Something within a card was scrolled, or within the dialog that one opened.
      if (scroller.closest(".agenda-row") || !currentTarget.contains(scroller)) return;
      list.current = scroller;
      scrolled.current = scroller.scrollTop;
      update();
    },
    [update],
  );
  const restart = useCallback(() => {
    months.current.clear();
    scrolled.current = 0;
    reached.current = undefined;
    // The same date again makes no other list.
    if (list.current) list.current.scrollTop = 0;
    setHeader(undefined);
  }, []);
  return { header, reached, follow, onScroll, restart };
}

function dayAt(edge: number, list: HTMLElement | undefined): string | undefined {
  const rows = [...(list?.querySelectorAll<HTMLElement>(".agenda-row") ?? [])];
  return rows.find((row) => row.getBoundingClientRect().bottom > edge)?.dataset.day;
}

/** Who comes back into the midst of a list has not passed the heading above; the entry under the title tells its month. */
const otherMonth = (day: string | undefined): string | undefined =>
  !day || dayjs(day).isSame(dayjs(), "month") ? undefined : dayjs(day).format("MMMM YYYY");
