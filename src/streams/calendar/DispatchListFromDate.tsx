import { ProgramQueryRewriter } from "../../core/programs/ProgramQueryRewriter";
import { type Dayjs, machineFormat } from "../../core/support/dates/dates";
import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";
import { useDispatches } from "../../dispatch/service/useDispatches";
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
  const { data: joined } = useDispatches({ query: filled && asParticipant(filled) });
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
