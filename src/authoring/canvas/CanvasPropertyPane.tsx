import { useRef } from "react";
import { useLatest } from "../../core/support/state/useLatest";
import { useFirstField } from "../../ui/focus/useFirstField";
import WhenLoaded from "../../ui/loading/WhenLoaded";
import BuilderPane from "../builder/BuilderPane";
import { AdminEditorSectionRegistry } from "../sections/AdminEditorSectionRegistry";
import type { PropertiesSection } from "../sections/BuilderSection";
import type { CanvasSelection } from "./canvasActions";

type Props = {
  /** The whole page: its parts name each other. */
  document: object;
  path: string;
  schema: CanvasSelection["schema"];
  parentId: string;
  /** Nobody has filled it in yet. */
  isNew: boolean;
  hasErrors: boolean;
  onChange: (make: (entry: unknown) => unknown) => void;
  onBreak: () => void;
  onDelete?: () => void;
};

/** The form for one part of a page, with its JSON text beside it. */
export default function CanvasPropertyPane({ schema, isNew, onDelete, ...props }: Props) {
  const place = useRef<HTMLDivElement>(null);
  useFirstField(place, isNew);
  const sections = useLatest<{ default: readonly PropertiesSection[] }>(
    () => AdminEditorSectionRegistry[schema](),
    [schema],
  );
  return (
    <div ref={place} className="canvas-part">
      <WhenLoaded of={sections}>
        {({ default: [section] }) => <BuilderPane {...props} section={section!} onRemove={onDelete} />}
      </WhenLoaded>
    </div>
  );
}
