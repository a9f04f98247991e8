import { useState } from "react";
import { rowKey } from "../../core/saving/entryKeys";
import { useStableCallback } from "../../core/support/state/useStableCallback";
import type { WizardPage } from "../../pages/LayoutDocument";
import DragScope from "../../ui/dragging/DragScope";
import { useNextFocus } from "../../ui/focus/useNextFocus";
import type { DeviceMode } from "../../ui/layout/DeviceModeSwitcher";
import "../builder/builder.css";
import { removeEntry } from "../builder/documentChanges";
import "./canvas.css";
import CanvasDataSourceList from "./CanvasDataSourceList";
import CanvasPages from "./CanvasPages";
import CanvasPropertyDialog from "./CanvasPropertyDialog";
import CanvasToolbar from "./CanvasToolbar";
import type { ChangeDocument } from "./canvasActions";
import { addPage, pagesOf } from "./canvasChanges";
import TrackerConfigDialog from "./TrackerConfigDialog";
import { useEditedPart } from "./useEditedPart";
import WidgetPalette from "./WidgetPalette";
import { withPart } from "./withPart";

type Props = {
  /** A layout's document. What the canvas doesn't know of it stays as it is. */
  document: object;
  onChange: ChangeDocument;
  /** Stores the document with all changes, and answers whether that went well. */
  save: () => Promise<boolean>;
  /** Id of the layout. */
  parentId: string;
};

/** Builds a page out of rows of cells, as wide as members see them on each kind of device. */
export default function CanvasEditor({ document, save, parentId, ...props }: Props) {
  const [mode, setMode] = useState<DeviceMode>("desktop");
  const [chosenPage, setPage] = useState<{ key: string | number; index: number }>();
  const [isConfigOpen, setConfigOpen] = useState(false);
  const onChange = useStableCallback(props.onChange);
  const { part, select: onSelect, keep, close, store } = useEditedPart(document, onChange, parentId);
  const focusNext = useNextFocus();
  const pages = pagesOf(document) ?? [];
  const known = pages.findIndex((each, index) => rowKey(each, index) === chosenPage?.key);
  // A page that is gone leaves its place to the next one.
  const page = Math.max(0, known < 0 ? Math.min(chosenPage?.index ?? 0, pages.length - 1) : known);

  const choosePage = (all: readonly WizardPage[], index: number) =>
    setPage({ index, key: rowKey(all[index], index) });
  const addNewPage = () => {
    let now = pages;
    onChange((before) => {
      const after = addPage(before);
      now = pagesOf(after)!;
      return after;
    });
    choosePage(now, now.length - 1);
  };

  const canvas = { document, mode, page, onChange, onSelect };
  return (
    <DragScope>
      <div className="canvas-editor">
        <CanvasToolbar
          {...canvas}
          onMode={setMode}
          onAddPage={addNewPage}
          onProperties={() => setConfigOpen(true)}
        />
        <div className="canvas-scroll">
          <CanvasDataSourceList document={document} onSelect={onSelect} />
          <CanvasPages {...canvas} onPage={(index) => choosePage(pages, index)} />
        </div>
        <WidgetPalette />
      </div>
      {part && (
        <CanvasPropertyDialog
          page={part.page}
          path={part.path}
          typed={part.entry}
          schema={part.schema}
          parentId={parentId}
          onType={keep}
          onClose={close}
          saveAll={save}
          onSave={(entry) => store((before) => withPart(before, part.path, entry))}
          onDelete={async () => {
            if (!(await store((before) => removeEntry(before, part.path)))) return;
            focusNext(() => window.document.querySelector<HTMLElement>(".canvas-scroll button:enabled"));
          }}
        />
      )}
      {isConfigOpen && <TrackerConfigDialog document={document} onClose={() => setConfigOpen(false)} />}
    </DragScope>
  );
}
