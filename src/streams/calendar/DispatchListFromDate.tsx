import { useMemo } from "react";
import { ProgramQueryRewriter } from "../../core/programs/ProgramQueryRewriter";
import { type Dayjs, dayjs, machineFormat } from "../../core/support/dates/dates";
import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";
import { localDay } from "../../dispatch/record/localDay";
import { useDispatchAnswers } from "../../dispatch/service/useDispatchAnswers";
import type { DispatchCardProps } from "../cards/DispatchCardProps";
import DispatchFeed from "../feed/DispatchFeed";
import AgendaCard from "./AgendaCard";
import { asParticipant } from "./asParticipant";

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
  const span = { startDate: machineFormat(ctx), duration: 12, context };
  const filled = ProgramQueryRewriter.updateDispatchQuery(query, span, "months");
  // Somebody elsewhere may have written the day before on what begins in the reader's first hours.
  const dayBefore = { startDate: machineFormat(dayjs(ctx).subtract(1, "day")), duration: 0, context };
  const before = /\$span/i.test(query ?? "")
    ? ProgramQueryRewriter.updateDispatchQuery(query, dayBefore)
    : undefined;
  const { data } = useDispatchAnswers({
    joined: { query: filled && asParticipant(filled) },
    before: { query: before },
    joinedBefore: { query: before && asParticipant(before) },
  });
  const joined = useMemo(() => {
    const early = [data?.before, data?.joinedBefore].flatMap((answer) => answer?.dispatches ?? []);
    const begun = early.filter((dispatch) => localDay(dispatch) >= span.startDate);
    return [...(data?.joined?.dispatches ?? []), ...begun];
  }, [data, span.startDate]);
  if (!filled) return null;
  return (
    <DispatchFeed
      query={filled}
      joined={joined}
      margin={margin ?? (height ? undefined : LayoutMetrics.header + 61)}
      marginString={height}
      Component={AgendaCard}
      isAgenda
      cardNotify={cardNotify}
    />
  );
}
