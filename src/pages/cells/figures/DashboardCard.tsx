import { useState } from "react";
import { contrast, parseColor } from "../../../core/support/colors";
import { machineFormat } from "../../../core/support/dates";
import { classNames } from "../../../ui/components/classNames";
import { DispatchEditor } from "../../../ui/embedded";
import { writtenFor } from "../writtenFor";
import { type DashboardCardData, statusText } from "./dashboardCards";
import { imageBackground } from "./imageBackground";

export default function DashboardCard({
  connection,
  value,
  isComplete,
  date,
  context,
}: Omit<DashboardCardData, "index"> & { date?: Date; context?: string }) {
  const { title, options = {} } = connection;
  const [isWriting, setWriting] = useState(false);

  const { background, image } = options;
  const content = (
    <>
      <strong className="dashboard-card-title">
        <bdi>{title}</bdi>
      </strong>
      <span>
        <bdi>{isComplete ? options.complete : options.instruction}</bdi>
      </span>
      <span className="dashboard-card-status">
        <bdi>{statusText(value, options)}</bdi>
      </span>
    </>
  );
  return (
    <>
      {isComplete ? (
        <div className="dashboard-card dashboard-card-quiet">{content}</div>
      ) : (
        <button
          type="button"
          className={classNames("dashboard-card", !image && isPale(background) && "dashboard-card-pale")}
          style={{ background, ...imageBackground(image) }}
          onClick={() => setWriting(true)}
        >
          {content}
        </button>
      )}
      {isWriting && (
        <DispatchEditor
          open
          opts={{ ...writtenFor(context), ...options.dispatch, date: machineFormat(date ?? new Date()) }}
          close={() => setWriting(false)}
        />
      )}
    </>
  );
}

/** White text can't be read on it. */
function isPale(background?: string): boolean {
  const color = parseColor(background);
  return color !== undefined && contrast(color, parseColor("white")!) < 3;
}
