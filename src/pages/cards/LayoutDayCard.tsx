import { memo } from "react";
import { AppContext } from "../../core/server/AppContext";
import { type Dayjs, machineFormat } from "../../core/support/dates/dates";
import { say } from "../../locales/say";
import { cardScale } from "../../ui/carousels/cardScale";
import DateText from "../../ui/dates/DateText";
import LayoutDocumentView from "../host/LayoutDocumentView";
import type { LayoutDocument } from "../LayoutDocument";
import "./cards.css";

type LayoutDayCardProps = {
  id: string;
  layout: LayoutDocument;
  day: Dayjs;
  /** How many cards it lies from the middle. */
  distance: number;
};

/** The page as it is on one day. Only the day in the middle and its neighbours ask for their data. */
export default function LayoutDayCard({ id, layout, day, distance }: LayoutDayCardProps) {
  return (
    <div className="day-card-place">
      <div className="day-card" style={cardScale(distance)}>
        <h2>
          <DateText date={day} format="ll" />
        </h2>
        {Math.abs(distance) < 2 && <DayPage id={id} layout={layout} day={machineFormat(day)} />}
      </div>
    </div>
  );
}

/** Stays as it is while the row moves. */
const DayPage = memo(({ id, layout, day }: Pick<LayoutDayCardProps, "id" | "layout"> & { day: string }) => (
  <div className="day-card-page">
    {layout.rows ? (
      <LayoutDocumentView id={id} layout={layout} date={day} context={AppContext.userId} />
    ) : (
      say("page.no-rows", "No rows")
    )}
  </div>
));
