import { type CSSProperties, useState } from "react";
import { type Dayjs, dayjs } from "../../core/support/dates/dates";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { DispatchBlockKind } from "../../dispatch/record/DispatchBlockKind";
import { DispatchService } from "../../dispatch/service/DispatchService";
import { useDispatches } from "../../dispatch/service/useDispatches";
import TaskCircle from "../../dispatch/tasks/TaskCircle";
import { pressable } from "../../ui/buttons/pressable";
import { DispatchDialogs } from "../../ui/embedded";
import FaIcon from "../../ui/icons/FaIcon";
import { IconColorTable } from "../../ui/icons/IconColorTable";
import DispatchBodyView from "../cards/DispatchBodyView";
import { DispatchDisplayAction } from "../cards/DispatchDisplayAction";
import { isFuture } from "./daySpan";
import "./agenda.css";

type PinnedDispatchOfDayProps = {
  /** "$date" in the query stands for the first day of `period`. */
  config?: { query?: string; period?: string };
  date: Dayjs | Date | string;
  /** Only true lets a tap open the dispatch. */
  click?: boolean;
  /** Only the heading, with a pin. */
  singleLine?: boolean;
  className?: string;
  style?: CSSProperties;
};

/** The latest dispatch up to a day, as the goal that somebody wrote down for the week. */
export default function PinnedDispatchOfDay(props: PinnedDispatchOfDayProps) {
  const { config, click, singleLine, className, style } = props;
  const date = dayjs(props.date);
  const { data: answer = [] } = useDispatches({ query: config?.query, date, granularity: config?.period });
  const [isOpen, setOpen] = useState(false);
  if (!config?.query) return null;

  const past = DispatchService.take(answer, "when", "past", date);
  const [shown] = DispatchService.sortBy(past, "when", "desc");
  return (
    <div className={className} style={style}>
      {shown && !isFuture(date) && (
        <>
          {singleLine ? (
            <PinnedLine dispatch={shown} />
          ) : (
            <div
              className="pinned-dispatch"
              {...pressable(
                click === true
                  ? (event) => {
                      event.preventDefault();
                      setOpen(true);
                    }
                  : undefined,
              )}
            >
              {/* It keeps the first photo that it gets. */}
              <TaskCircle
                key={shown.id}
                dispatch={shown}
                icon={IconColorTable.iconClass(shown.icon)}
                status="none"
              />
              <DispatchBodyView
                dispatch={shown}
                inline
                showTitle
                classNameBody="bodyText text-white"
                classNameTitle="bodyHeader text-white"
              />
            </div>
          )}
          <DispatchDialogs
            dispatchId={shown.id}
            userId={shown.userId}
            dispatch={shown}
            action={isOpen ? DispatchDisplayAction.Open : undefined}
            onClose={() => setOpen(false)}
          />
        </>
      )}
    </div>
  );
}

function PinnedLine({ dispatch }: { dispatch: Dispatch }) {
  const text =
    DispatchService.textFromDispatch(dispatch, DispatchBlockKind.Header) ??
    DispatchService.textFromDispatch(dispatch, DispatchBlockKind.Text);
  return text ? (
    <div className="pinned-line">
      <FaIcon icon="far fa-thumbtack" /> {text}
    </div>
  ) : null;
}
