import { Button } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { dayjs } from "../../core/support/dates";
import { useEditor } from "./EditorContext";

/** Says that somebody goes on with what they had begun, and lets them begin anew. */
export default function DraftNotice() {
  const { session } = useEditor();
  const [time] = useState(() => session.continues && dayjs(session.continues).fromNow());
  if (!time) return null;
  return (
    <div className="editor-draft" role="status">
      <FormattedMessage id="dispatch.draft" defaultMessage="Draft · {time}" values={{ time }} />
      <Button size="small" onClick={session.startOver}>
        <FormattedMessage id="dispatch.discard" defaultMessage="Discard changes" />
      </Button>
    </div>
  );
}
