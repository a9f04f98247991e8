import { useMemo, useRef } from "react";
import { useSession } from "../../core/server/useSession";
import { record, text } from "../../core/support/documents/documentShape";
import { EventBus } from "../../core/support/events/EventBus";
import { useBusEvent } from "../../core/support/events/useBusEvent";
import { type ViewChooserEntry, viewEntries } from "../../dispatch/chooser/ViewChooserEntry";
import type { GridRender } from "../../streams/grid/GridRender";
import NoView from "../../streams/grid/NoView";
import WeekBoard from "../../streams/grid/WeekBoard";
import { BoardView, chosenView } from "../cells/schedule/boardView";
import type { ScheduleView } from "../cells/schedule/ScheduleViewProps";
import ViewMenuButton from "./ViewMenuButton";

type PageGridOptions = {
  queries?: ViewChooserEntry[];
  /** Views that the cells of the board's pages can switch to. */
  view?: { options?: ViewChooserEntry[] };
  /** What a day of a person shows, as a page of the org. */
  render?: GridRender;
};

const gridOptions = record<PageGridOptions>({
  queries: viewEntries,
  view: record({ options: viewEntries }),
  render: record<GridRender>({ widget: text, id: text }),
});

/** A week of people, each day drawn as the org wants it. */
export default function PageGridScreen({ opts = "" }: { opts?: string }) {
  const entry = useSession().getNavigationOptions(opts);
  const { queries = [], view, render } = useMemo(() => gridOptions(entry, "Page grid") ?? {}, [entry]);
  const boardView = useRef<ScheduleView>(undefined);
  useBusEvent(EventBus.ViewChange, (_event, id, parameter) => {
    boardView.current = chosenView(id, parameter) ?? boardView.current;
  });
  if (queries.length === 0) return <NoView />;
  return (
    <BoardView value={boardView}>
      <WeekBoard
        key={opts}
        id={opts}
        views={queries}
        questionOf={({ query }, date) => ({ query, date })}
        render={render}
      >
        <ViewMenuButton ls={view?.options} />
      </WeekBoard>
    </BoardView>
  );
}
