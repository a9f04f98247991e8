import { ButtonBase, type ButtonBaseProps } from "@mui/material";
import { SessionService } from "../../../core/server/SessionService";
import Icon from "../../../ui/icons/Icon";

type EditorSwimlaneChipProps = Pick<ButtonBaseProps, "onClick" | "onPointerDown"> & { id?: string | null };

/** The stream in which the dispatch will appear. */
export default function EditorSwimlaneChip({ id, ...press }: EditorSwimlaneChipProps) {
  if (!id) return null;
  const swimlane = SessionService.Instance.swimlaneById(id);
  return (
    <ButtonBase className="editor-chip" {...press}>
      {swimlane && (
        <span className="editor-line-icon">
          <Icon icon={swimlane.icon} />
        </span>
      )}
      <span dir="auto" className="text-truncate">
        {swimlane?.name ?? id}
      </span>
    </ButtonBase>
  );
}
