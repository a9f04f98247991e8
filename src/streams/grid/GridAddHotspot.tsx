import type { MouseEventHandler } from "react";
import { useIntl } from "react-intl";
import type { Dayjs } from "../../core/support/dates/dates";
import FaIcon from "../../ui/icons/FaIcon";
import { classNames } from "../../ui/layout/classNames";

type GridAddHotspotProps = { day: Dayjs; onClick: MouseEventHandler; className?: string };

/** The free room of a cell: a click writes something for that day. */
export default function GridAddHotspot({ day, onClick, className }: GridAddHotspotProps) {
  const { formatMessage } = useIntl();
  return (
    <button
      type="button"
      className={classNames("plain-button grid-add", className)}
      aria-label={formatMessage(
        { id: "grid.add", defaultMessage: "New entry for {day}" },
        { day: day.format("LL") },
      )}
      onClick={onClick}
    >
      <FaIcon icon="far fa-plus" />
    </button>
  );
}
