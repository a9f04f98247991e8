import { IconButton } from "@mui/material";
import { memo } from "react";
import { useIntl } from "react-intl";
import { rowKey } from "../../core/saving/entryKeys";
import type { PageSources } from "../../pages/cells/faultySetting";
import type { MarkupCellConfig } from "../../pages/cells/MarkupCellConfig";
import type { LayoutRow } from "../../pages/LayoutDocument";
import DropArea from "../../ui/dragging/DropArea";
import FaIcon from "../../ui/icons/FaIcon";
import type { DeviceMode } from "../../ui/layout/DeviceModeSwitcher";
import CanvasTile from "./CanvasTile";
import type { CanvasActions } from "./canvasActions";
import { type CanvasItem, cellPath, listAt } from "./canvasChanges";

type Props = CanvasActions &
  PageSources & {
    row: LayoutRow;
    index: number;
    /** Of the list of rows in the document. */
    path: string;
    mode: DeviceMode;
    /** The width of one of twelve columns; 0 until it is known. */
    step: number;
    onDrop: (row: number, item: CanvasItem) => void;
    onRemove: (row: number) => void;
  };

/** A row of cells. Whatever is dropped on it comes last. */
export default memo(function CanvasRow(props: Props) {
  const { row, dataSources, index, path, mode, step, onDrop, onRemove, onChange, onSelect } = props;
  const { formatMessage } = useIntl();
  const cells = listAt<MarkupCellConfig>(row, "cols") ?? [];
  const name = formatMessage({ id: "canvas.row", defaultMessage: "Row {number}" }, { number: index + 1 });
  return (
    <section className="canvas-row" aria-label={name}>
      <DropArea<number, CanvasItem>
        type="canvas"
        id={index}
        label={name}
        onDrop={(_row, { id }) => onDrop(index, id)}
      >
        {step > 0 &&
          cells.map((cell, col) => (
            <CanvasTile
              key={rowKey(cell, col)}
              cell={cell ?? none}
              dataSources={dataSources}
              row={index}
              col={col}
              path={cellPath(path, { row: index, col })}
              mode={mode}
              step={step}
              onChange={onChange}
              onSelect={onSelect}
            />
          ))}
      </DropArea>
      {cells.length === 0 && (
        <IconButton
          aria-label={formatMessage(
            { id: "canvas.remove-row", defaultMessage: "Remove {row}" },
            { row: name },
          )}
          onClick={() => onRemove(index)}
        >
          <FaIcon icon="fal fa-times" />
        </IconButton>
      )}
    </section>
  );
});

const none = {};
