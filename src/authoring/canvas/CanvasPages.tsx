import { Button } from "@mui/material";
import { useCallback, useRef, useState } from "react";
import { FormattedMessage } from "react-intl";
import { rowKey } from "../../core/saving/entryKeys";
import { useStableCallback } from "../../core/support/state/useStableCallback";
import type { LayoutDataSource } from "../../pages/LayoutDocument";
import { useNextFocus } from "../../ui/focus/useNextFocus";
import type { DeviceMode } from "../../ui/layout/DeviceModeSwitcher";
import PaginationBar from "../../ui/lists/PaginationBar";
import Empty from "../../ui/loading/Empty";
import CanvasRow from "./CanvasRow";
import type { CanvasActions } from "./canvasActions";
import {
  type CanvasItem,
  dropOnRow,
  listAt,
  pagesOf,
  removePage,
  removeRow,
  rowsAt,
  rowsPath,
} from "./canvasChanges";

type Props = CanvasActions & {
  document: object;
  mode: DeviceMode;
  page: number;
  onPage: (page: number) => void;
};

/** What a row leaves free at its end, so that twelve columns always fit into a line. */
const spareWidth = 40;

/** The rows that members see, one page at a time. */
export default function CanvasPages({ document, mode, page, onPage, onChange, onSelect }: Props) {
  const pages = pagesOf(document);
  const path = rowsPath(document, page);
  const rows = rowsAt(document, path);
  const dataSources = listAt<LayoutDataSource>(document, "dataSources");
  const [step, measure] = useColumnWidth();
  const box = useRef<HTMLDivElement>(null);
  const focusNext = useNextFocus();

  const drop = useStableCallback((row: number, item: CanvasItem) => {
    onChange((before) => dropOnRow(before, path, row, item));
    if (item.component === "widget") return;
    // The moved cell keeps the focus in its new place, the last of its row.
    focusNext(() => {
      const target = box.current!.querySelectorAll(".canvas-row")[row];
      return [...target!.querySelectorAll<HTMLElement>(".draggable-item")].at(-1);
    });
  });
  const remove = (without: (document: object) => object) => {
    onChange(without);
    focusNext(() => box.current!.querySelector<HTMLElement>("button:enabled"));
  };
  const removeRowAt = useStableCallback((row: number) => remove((before) => removeRow(before, path, row)));

  return (
    <div ref={box}>
      {pages && pages.length > 0 && (
        <PaginationBar index={page} total={pages.length} pageSize={1} onClick={onPage} />
      )}
      {pages && rowsAt(document, "rows").length > 0 && (
        <p className="canvas-note">
          <FormattedMessage
            id="canvas.rows-beside-pages"
            defaultMessage="This layout also has rows outside of its pages. Members don't see them."
          />
        </p>
      )}
      <div ref={measure} className={`canvas-rows is-${mode}`}>
        {rows.map((row, index) => (
          <CanvasRow
            key={rowKey(row, index)}
            row={row}
            dataSources={dataSources}
            index={index}
            path={path}
            mode={mode}
            step={step}
            onDrop={drop}
            onRemove={removeRowAt}
            onChange={onChange}
            onSelect={onSelect}
          />
        ))}
      </div>
      {rows.length === 0 && (
        <Empty
          icon="fal fa-border-all"
          title={
            <FormattedMessage
              id="canvas.empty"
              defaultMessage="Nothing here yet. Add a row, then drag onto it what members should see."
            />
          }
        >
          {pages && pages.length > 0 && (
            <Button onClick={() => remove((before) => removePage(before, page))}>
              <FormattedMessage id="canvas.remove-page" defaultMessage="Remove this page" />
            </Button>
          )}
        </Empty>
      )}
    </div>
  );
}

/** The width of one of twelve columns, also after the window or the device has changed. */
function useColumnWidth() {
  const [width, setWidth] = useState(0);
  const measure = useCallback((rows: HTMLElement | null) => {
    if (!rows) return;
    const watch = new ResizeObserver(() => setWidth((rows.clientWidth - spareWidth) / 12));
    watch.observe(rows);
    return () => watch.disconnect();
  }, []);
  return [width, measure] as const;
}
