import { ProgramQueryRewriter } from "../../core/programs/ProgramQueryRewriter";
import { type Dayjs, machineFormat } from "../../core/support/dates";
import { LayoutMetrics } from "../../core/support/LayoutMetrics";
import type { DispatchCardProps } from "../cards/DispatchCardProps";
import DispatchFeed from "../feed/DispatchFeed";
import AgendaCard from "./AgendaCard";

type DispatchListFromDateProps = {
  /** The first day. */
  ctx: Dayjs | Date | string;
  /** "$span" in it stands for the twelve months from that day. */
  query?: string | null;
  margin?: number;
  height?: string;
  cardNotify?: DispatchCardProps["notify"];
};

/** What a query finds from a day on, as an agenda. */
export default function DispatchListFromDate(props: DispatchListFromDateProps) {
  const { ctx, query, margin, height, cardNotify } = props;
  if (!query) return null;
  const span = { startDate: machineFormat(ctx), duration: 12 };
  return (
    <DispatchFeed
      query={ProgramQueryRewriter.updateDispatchQuery(query, span, "months")}
      margin={margin ?? (height ? undefined : LayoutMetrics.header + 61)}
      marginString={height}
      Component={AgendaCard}
      isAgenda
      cardNotify={cardNotify}
    />
  );
}
