import type { ComponentType } from "react";
import { useAppContext } from "../../../core/server/useSession";
import { machineFormat } from "../../../core/support/dates/dates";
import { DispatchService } from "../../../dispatch/service/DispatchService";
import AgendaCard from "../../../streams/calendar/AgendaCard";
import type { DispatchCardProps } from "../../../streams/cards/DispatchCardProps";
import DispatchCardWhite from "../../../streams/cards/DispatchCardWhite";
import DispatchCompactCard from "../../../streams/cards/DispatchCompactCard";
import DispatchIconCard from "../../../streams/cards/DispatchIconCard";
import DispatchFeed from "../../../streams/feed/DispatchFeed";
import CellCard from "../CellCard";
import type { CellProps } from "../CellProps";
import { listHeight } from "../listHeight";

type DispatchCellSettings = { query?: string; component?: string };

const cards: Record<string, ComponentType<DispatchCardProps> | undefined> = {
  agenda: AgendaCard,
  simple: DispatchCompactCard,
  user: DispatchCardWhite,
  info: DispatchIconCard,
};

const usualMargin = 180;

/** The dispatches of a query, as a list of cards. */
export default function MarkupDispatch({ cell, context, date }: CellProps<DispatchCellSettings>) {
  const { userId } = useAppContext();
  const { query = "", component = "", display } = cell;
  const margin = display?.margin as number | undefined;
  const height = listHeight(cell);
  const filled = DispatchService.remapQuery(query, {
    $context: context ?? userId,
    $date: machineFormat(date ?? new Date()),
  });
  return (
    <CellCard cell={cell}>
      <DispatchFeed
        query={filled}
        margin={margin ?? (height ? undefined : usualMargin)}
        marginString={height}
        isAgenda={component === "agenda"}
        Component={Object.hasOwn(cards, component) ? cards[component] : undefined}
      />
    </CellCard>
  );
}
