import { IconButton } from "@mui/material";
import { useIntl } from "react-intl";
import AttachmentTile from "../../../ui/files/AttachmentTile";
import FaIcon from "../../../ui/icons/FaIcon";
import { IconColorTable } from "../../../ui/icons/IconColorTable";
import type { MarkupCellConfig } from "../MarkupCellConfig";
import { useOffersEntry } from "../useOffersEntry";
import type { MarkerSettings } from "./MarkerSettings";
import type { MarkerRow } from "./markerRows";
import type { MarkedDay } from "./useMarker";
import "./entries.css";

/** "open": with a picture. */
export type MarkerTrigger = "open";

type MarkerBodyProps = {
  cell: MarkupCellConfig & MarkerSettings;
  rows: readonly MarkerRow[];
  day?: MarkedDay;
  isFuture: boolean;
  onClick: (trigger?: MarkerTrigger) => void;
};

export default function MarkerBody({ cell, rows, day, isFuture, onClick }: MarkerBodyProps) {
  const { formatMessage } = useIntl();
  const { text = "white", mark = "A", color: named = "orange", interactive = true } = cell.marker ?? {};
  const color = IconColorTable.colorHex(named) ?? named;
  const title = cell.title || "Lorem";
  const leadsOn = useOffersEntry() || Boolean(day);
  const canTap = leadsOn && interactive && !isFuture;
  const withPicture = formatMessage({ id: "marker.picture", defaultMessage: "Log with a picture" });
  return (
    <section className="marker-cell" aria-label={title}>
      <button
        type="button"
        className="plain-button marker-cell-mark"
        aria-label={title}
        disabled={!leadsOn}
        onClick={() => onClick()}
      >
        <span className="marker-cell-badge" style={{ background: color, color: text }}>
          {mark}
        </span>
        {/* It covers the letter once it is there. A film never does. */}
        {day?.image && !isFuture && (
          <span className="marker-cell-picture">
            <AttachmentTile
              id={day.image}
              only="image"
              imageOpts={{ circle: true, noClick: true, width: 64, height: 64 }}
            />
          </span>
        )}
      </button>
      {canTap && (
        <IconButton className="marker-cell-camera" aria-label={withPicture} onClick={() => onClick("open")}>
          <FaIcon icon="far fa-camera" />
        </IconButton>
      )}
      {canTap && <MarkerStatus day={day} color={color} onClick={() => onClick()} />}
      <h2 className="marker-cell-title" style={{ color }}>
        {title}
      </h2>
      {rows.length > 0 && (
        <dl className="marker-cell-targets">
          {rows.map((row) => (
            <div key={row.title}>
              <dt>{row.title}</dt>
              <dd style={{ color }}>{row.value}</dd>
            </div>
          ))}
        </dl>
      )}
    </section>
  );
}

function MarkerStatus({ day, color, onClick }: { day?: MarkedDay; color: string; onClick: () => void }) {
  const { formatMessage } = useIntl();
  const label = day
    ? formatMessage({ id: "marker.logged", defaultMessage: "Logged" })
    : formatMessage({ id: "marker.log", defaultMessage: "Log" });
  return (
    <IconButton
      className="marker-cell-status"
      aria-label={label}
      aria-pressed={Boolean(day)}
      disabled={day?.pending}
      onClick={onClick}
    >
      {day ? (
        <FaIcon icon="fas fa-check-circle" style={day.pending ? undefined : { color }} />
      ) : (
        <FaIcon icon="far fa-circle" />
      )}
    </IconButton>
  );
}
