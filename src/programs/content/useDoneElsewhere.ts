/*
 * Tells a screen that its open task has meanwhile been finished somewhere else. Each change
 * announced on the event bus raises a counter, which makes the hook ask the server for recent
 * entries and compare them with the place and the time of opening.
 */
import { useState } from "react";
import { dayjs, machineFormat } from "../../core/support/dates/dates";
import { EventBus } from "../../core/support/events/EventBus";
import { useBusEvent } from "../../core/support/events/useBusEvent";
import { useLatest } from "../../core/support/state/useLatest";
import { Dispatch } from "../../dispatch/record/Dispatch";
import { DispatchService } from "../../dispatch/service/DispatchService";
import type { ContentDispatchValues } from "../../streams/detail/ContentDispatchValues";
import type { ContentPlace } from "./ContentPlace";

/** Whether a task was done on another device since it was opened here, where it would be done once more. */
export function useDoneElsewhere(place: ContentPlace): boolean {
  // Passed as a function, so the clock is read on the first render only and later renders keep
  // that moment.
  const [openedAt] = useState(Date.now);
  const [news, setNews] = useState(0);
  useBusEvent(EventBus.DispatchLatestChange, () => setNews((count) => count + 1));
  // At 0 no change has been announced yet, so nothing is asked.
  const { data = false } = useLatest(() => news > 0 && wasDone(place, openedAt), [news], { keep: true });
  return data;
}

async function wasDone(place: ContentPlace, since: number): Promise<boolean> {
  const { id, date, program, tracker, handle, status } = place;
  if (status !== "new" || !date || !tracker) return false;
  // The following day is included, so for 31 January the range runs to 1 February.
  const days = [date, dayjs(date).add(1, "day")].map((day) => machineFormat(day)).join(" to ");
  const query = `current user, given trackers [${tracker}] from ${days}`;
  const { data } = await DispatchService.Instance.run(query, { first: 20 });
  return (data.dispatches?.entries ?? []).some((entry) => {
    const { createdAt, values } = Dispatch.fromTransport<Dispatch>(entry);
    const { contentId, contentHandle, contentProgram } = (values ?? {}) as ContentDispatchValues;
    const isSame = contentId === id && contentHandle === handle && contentProgram === program;
    // An entry without a creation time parses to NaN, which is never greater, so it doesn't count.
    return isSame && Date.parse(createdAt ?? "") > since;
  });
}
