import { useState } from "react";
import { camelCase } from "../../../core/support/texts/texts";
import { asText } from "../../../expressions/templates/asText";
import { DispatchDisplayAction } from "../../../streams/cards/DispatchDisplayAction";
import type { DispatchEditorOptions } from "../../../streams/editor/DispatchEditorOptions";
import { DispatchDialogs, DispatchEditor } from "../../../ui/embedded";
import type { CellProps } from "../CellProps";
import WhenAnswered from "../series/WhenAnswered";
import MarkerBody, { type MarkerTrigger } from "./MarkerBody";
import type { MarkerSettings } from "./MarkerSettings";
import { markerRows } from "./markerRows";
import { useMarker } from "./useMarker";

/** One meal or habit of the day: its targets, and whether it was logged. */
export default function MarkupMarker(props: CellProps<MarkerSettings>) {
  const { cell } = props;
  const marker = useMarker(props);
  const [opened, setOpened] = useState<{ id?: string; opts?: DispatchEditorOptions }>();
  if (!marker) return <WhenAnswered connect={[cell.connect]} skeleton={null} />;

  const { marked, target, setting, day, isFuture, log } = marker;
  const { dispatch } = cell.marker ?? {};
  const group = camelCase(asText(dispatch?.data?.meal) || "unknown");
  const values = target?.values ?? {};
  const rows = markerRows(cell.metrics ?? [], values, group, setting);
  if (rows.length === 0 && !values[`${group}ShowAlways`]) return null;

  const tap = (trigger?: MarkerTrigger) => {
    if (marked?.pending) return;
    if (marked) setOpened({ id: marked.id });
    else if (trigger === "open") setOpened({ opts: withCamera(dispatch, day) });
    else log();
  };
  const close = () => setOpened(undefined);
  return (
    <WhenAnswered connect={[cell.connect]}>
      <MarkerBody cell={cell} rows={rows} day={marked} isFuture={isFuture} onClick={tap} />
      {opened?.opts && <DispatchEditor open opts={opened.opts} close={close} />}
      {opened?.id && (
        <DispatchDialogs dispatchId={opened.id} action={DispatchDisplayAction.Open} onClose={close} />
      )}
    </WhenAnswered>
  );
}

const withCamera = (dispatch: object | undefined, date: string): DispatchEditorOptions => ({
  ...dispatch,
  triggerMedia: "camera",
  date,
});
