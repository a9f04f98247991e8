import { useMemo } from "react";
import { ProgramQueryRewriter } from "../../core/programs/ProgramQueryRewriter";
import { type Dayjs, dayjs, machineFormat } from "../../core/support/dates/dates";
import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";
import { localDay } from "../../dispatch/record/localDay";
import { useDispatches } from "../../dispatch/service/useDispatches";
import IncompleteNote from "../../ui/loading/IncompleteNote";
import type { DispatchCardProps } from "../cards/DispatchCardProps";
import DispatchFeed from "../feed/DispatchFeed";
import AgendaCard from "./AgendaCard";

type DispatchListFromDateProps = {
  /** The first day. */
  ctx: Dayjs | Date | string;
  /** "$span" in it stands for the twelve months from that day. */
  query?: string | null;
  /** Whom "$context" stands for; the signed-in person unless given. */
  context?: string;
  margin?: number;
  height?: string;
  cardNotify?: DispatchCardProps["notify"];
};

/** What a query finds from a day on, as an agenda. */
export default function DispatchListFromDate(props: DispatchListFromDateProps) {
  const { ctx, query, context, margin, height, cardNotify } = props;
  const startDate = machineFormat(ctx);
  const fill = (from: string, duration: number, unit: string) =>
    ProgramQueryRewriter.updateDispatchQuery(query, { startDate: from, duration, context }, unit);
  const filled = fill(startDate, 12, "months");
  // Somebody elsewhere may have written the day before on what begins in the reader's first hours.
  const dayBefore = machineFormat(dayjs(ctx).subtract(1, "day"));
  const namesDays = fill(dayBefore, 12, "months") !== filled;
  const { data, ...state } = useDispatches({ query: namesDays ? fill(dayBefore, 1, "days") : undefined });
  const joined = useMemo(
    () => data?.filter((dispatch) => localDay(dispatch) >= startDate) ?? [],
    [data, startDate],
  );
  if (!filled) return null;
  return (
    <DispatchFeed
      query={filled}
      origin={`${context} ${query}`}
      joined={joined}
      note={<IncompleteNote {...state} />}
      margin={margin ?? (height ? undefined : LayoutMetrics.header + 61)}
      marginString={height}
      Component={AgendaCard}
      isAgenda
      cardNotify={cardNotify}
    />
  );
}
