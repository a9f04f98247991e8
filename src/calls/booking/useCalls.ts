import { useMemo } from "react";
import { type Dayjs, dayjs } from "../../core/support/dates/dates";
import { DispatchAction } from "../../dispatch/service/DispatchAction";
import { useDispatchAnswers } from "../../dispatch/service/useDispatchAnswers";
import type { Call } from "./BookingAvailability";

/** When these people have appointments around a day, as far as the signed-in person may know; missing until it is read. */
export function useCalls(day: Dayjs, userIds: readonly string[]): readonly Call[] | undefined {
  const people = `[${userIds.join(",")}]`;
  const ask = (whose: string) => ({
    query: `${whose}, all security from $date to +2 days`,
    // The same moment is on another day in Auckland.
    date: day.subtract(1, "day"),
  });
  const { data, error } = useDispatchAnswers(
    {
      own: ask(`given users ${people}`),
      joined: ask(`all users, given events ${DispatchAction.Participant} ${people}`),
    },
    { keep: true },
  );
  const isKnown = Boolean(error || (data?.own && data.joined));
  return useMemo(() => {
    if (!isKnown) return undefined;
    return (
      [data?.own, data?.joined]
        .flatMap((answer) => answer?.dispatches ?? [])
        // A reminder that a schedule planned keeps nobody from a call.
        .filter(({ startTime, endTime, serviceId }) => startTime && endTime && !serviceId)
        .map(({ startTime, endTime }) => ({ start: dayjs(startTime), end: dayjs(endTime) }))
    );
  }, [data, isKnown]);
}
