import { type ComponentType, memo, useMemo } from "react";
import { FormattedMessage } from "react-intl";
import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";
import { byTimeOfDay } from "../../dispatch/record/byTimeOfDay";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import LongList from "../../ui/lists/LongList";
import DispatchCard from "../cards/DispatchCard";
import type { DispatchCardProps } from "../cards/DispatchCardProps";

type DayDispatchListProps = {
  ls?: readonly Dispatch[];
  Component?: ComponentType<DispatchCardProps>;
  /** What the list leaves of the window's height, in px; without it the list is as high as its cards. */
  margin?: number;
  /** The height itself, in place of `margin`. */
  offset?: string;
  className?: string;
};

/** The dispatches of one day in the order of their times, those without one first. */
export default memo(function DayDispatchList(props: DayDispatchListProps) {
  const { ls, Component = DispatchCard, margin, offset, className } = props;
  const dispatches = useMemo(() => ls?.toSorted(byTimeOfDay), [ls]);
  if (!dispatches) return null;
  if (dispatches.length === 0) {
    return (
      <p className="month-empty">
        <FormattedMessage id="dispatch.empty" defaultMessage="No entries" />
      </p>
    );
  }
  const draw = (dispatch: Dispatch) => <Component key={dispatch.id} dispatch={dispatch} />;
  if (margin === undefined) return <div className={className}>{dispatches.map(draw)}</div>;
  return (
    <LongList
      items={dispatches}
      renderItem={draw}
      height={offset ?? LayoutMetrics.atLeastAnEntry(LayoutMetrics.calcHeight(margin))}
      className={className ?? "mx-1 my-1"}
    />
  );
});
