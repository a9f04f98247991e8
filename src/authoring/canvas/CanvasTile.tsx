/*
 * Draws one cell as a box whose width is its span times the width of a column. A drag at the
 * corner, or an arrow key on it, goes through resize and setSpan to onChange. The pencil and a
 * double click hand the cell's path to onSelect, and the grip carries row and col to wherever the
 * cell is dropped. The tile keeps no state: a new width comes back as a changed cell in the props.
 */
import { Resizable } from "re-resizable";
import { memo } from "react";
import { useIntl } from "react-intl";
import { isMeaningful } from "../../expressions/conditions/isMeaningful";
import { cellKindOf } from "../../pages/cells/cellKinds";
import { faultySetting, type PageSources, type SettingFault } from "../../pages/cells/faultySetting";
import type { MarkupCellConfig } from "../../pages/cells/MarkupCellConfig";
import DraggableItem from "../../ui/dragging/DraggableItem";
import FaIcon from "../../ui/icons/FaIcon";
import { onKeys } from "../../ui/keyboard/onKeys";
import DeviceModeSwitcher, { type DeviceMode } from "../../ui/layout/DeviceModeSwitcher";
import type { CanvasActions } from "./canvasActions";
import { type CellPlace, setSpan } from "./canvasChanges";
import TileFault from "./TileFault";
import { tileLabel, tileLook } from "./widgets";

/**
 * Row and col tell a drop where the cell comes from, while path tells onChange and onSelect which
 * part of the document is meant.
 */
type Props = CanvasActions &
  CellPlace &
  PageSources & {
    cell: MarkupCellConfig;
    /** Of the cell in the document. */
    path: string;
    /**
     * Decides which of the cell's widths is shown and also which one a resize writes.
     */
    mode: DeviceMode;
    /** The width of one of twelve columns. */
    step: number;
  };

const most = 12;
const faultHeight = 22;
/** On phones a cell takes the whole width, unless it says how much of a phone it wants. */
const spanOn = (mode: DeviceMode, cell: MarkupCellConfig) =>
  mode === "mobile" && !cell.display?.mSpan ? most : DeviceModeSwitcher.getSpan(cell, "display", mode);

/**
 * A whole number from 1 to 12. What rounds to 0 or is no number counts as no width and becomes 12,
 * so 3.6 gives 4, 15 gives 12, -1 gives 1, but 0 gives 12.
 */
const within = (span: number) => Math.max(1, Math.min(most, Math.round(span) || most));

/** Members don't see such a cell, or all do. */
const mistypedCondition = ({ condition }: MarkupCellConfig): SettingFault | undefined =>
  condition && !isMeaningful(condition)
    ? { setting: "condition", shape: "a condition, such as “user is admin”" }
    : undefined;

/** A cell as a box, as wide as it is on the device. While its width is dragged, only the box itself changes. */
export default memo(function CanvasTile(props: Props) {
  const { cell, dataSources, row, col, path, mode, step, onChange, onSelect } = props;
  const { formatMessage } = useIntl();
  const span = within(spanOn(mode, cell));
  const kind = cellKindOf(cell);
  // One fault at a time: the condition is looked at only if the settings of the kind have none. A
  // cell of an undefined kind skips the first check, not the second.
  const fault = (kind && faultySetting(cell, kind, { dataSources })) ?? mistypedCondition(cell);
  const name = tileLabel(cell);
  const look = tileLook(cell);
  // Serves as the least and the greatest height of the box too, so that a drag changes nothing but
  // the width.
  const height = look.height + (fault ? faultHeight : 0);
  // The box grows towards the end of the line, which is on the left in right-to-left languages.
  // Resizable knows only physical corners, so the side is chosen here.
  const corner = document.dir === "rtl" ? "bottomLeft" : "bottomRight";

  const edit = () => onSelect({ path, schema: "column" });
  const resize = (next: number) => {
    // Compared after rounding: with a step of 80 and a span of 4, a box let go at 330 pixels gives
    // 4.125, hence 4, and the document stays as it is. At 370 pixels it gives 4.625, and 5 is
    // stored for this mode.
    if (within(next) !== span) onChange((before) => setSpan(before, path, mode, within(next)));
  };
  return (
    <Resizable
      className="canvas-tile"
      size={{ width: step * span, height }}
      minWidth={step}
      maxWidth={step * most}
      minHeight={height}
      maxHeight={height}
      grid={[step, 1]}
      enable={{ [corner]: true }}
      handleClasses={{ [corner]: "canvas-corner" }}
      handleStyles={{ [corner]: { width: 16, height: 16, bottom: 2, insetInlineEnd: 2 } }}
      handleComponent={{
        [corner]: (
          <span
            role="slider"
            tabIndex={0}
            aria-label={formatMessage({ id: "canvas.width", defaultMessage: "Width of {name}" }, { name })}
            aria-valuemin={1}
            aria-valuemax={most}
            aria-valuenow={span}
            onKeyDown={onKeys({
              arrowright: () => resize(span + 1),
              arrowup: () => resize(span + 1),
              // At a span of 1 the next value would be 0, which within turns into 12, and the
              // narrowest cell would jump to the full width. Going up needs no such limit, since
              // within cuts 13 down to 12.
              arrowleft: () => resize(Math.max(1, span - 1)),
              arrowdown: () => resize(Math.max(1, span - 1)),
            })}
          />
        ),
      }}
      onResizeStop={(_event, _corner, box) => resize(box.offsetWidth / step)}
    >
      {/* biome-ignore lint/a11y/noStaticElementInteractions: a short cut to the button inside */}
      <div className="canvas-cell" onDoubleClick={edit}>
        <DraggableItem
          type="canvas"
          id={{ row, col, component: "canvas" }}
          label={name}
          className="canvas-grip"
        >
          <FaIcon icon="fal fa-grip-lines-vertical" />
          {look.icon && <FaIcon icon={look.icon} className="fa-fw" />}
          <span dir="auto" title={name}>
            {name}
          </span>
        </DraggableItem>
        {/* A page has dozens of them, and a plain one is drawn faster. */}
        <button
          type="button"
          className="plain-button"
          aria-label={formatMessage({ id: "canvas.edit", defaultMessage: "Edit {name}" }, { name })}
          onClick={edit}
        >
          <FaIcon icon="fal fa-pencil" />
        </button>
        {fault && <TileFault cell={cell} fault={fault} />}
      </div>
    </Resizable>
  );
});
