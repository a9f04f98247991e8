import { ButtonBase } from "@mui/material";
import { SessionService } from "../../../core/server/SessionService";
import Icon from "../../../ui/icons/Icon";

type EditorSwimlaneChipProps = { id?: string | null; onClick: () => void };

/** The stream in which the dispatch will appear. */
export default function EditorSwimlaneChip({ id, onClick }: EditorSwimlaneChipProps) {
  if (!id) return null;
  const swimlane = SessionService.Instance.swimlaneById(id);
  return (
    <ButtonBase className="editor-chip" onClick={onClick}>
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
