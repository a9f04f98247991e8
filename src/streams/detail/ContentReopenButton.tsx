/*
 * Draws a button that leads back to the content run a dispatch ended with, or nothing where there
 * is no run to repeat. The target comes wholly from the dispatch and the values stored in it.
 */
import { Button } from "@mui/material";
import { FormattedMessage } from "react-intl";
import { useNavigate } from "react-router";
import { AppContext } from "../../core/server/AppContext";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import type { ContentDispatchValues } from "./ContentDispatchValues";

/** Plays the lesson or workout again that ended with this dispatch. */
export default function ContentReopenButton({ dispatch }: { dispatch: Dispatch }) {
  const navigate = useNavigate();
  const { id, userId, authorId, when } = dispatch;
  const values = (dispatch.values ?? {}) as ContentDispatchValues;
  // Both ids must be the viewer's: an entry that somebody else wrote about them gets no button.
  const isOwn = userId === AppContext.userId && authorId === userId;
  if (!isOwn || !values.contentId || values.contentSchema === "direct") return null;

  // Segments count by position, so a missing value leaves a placeholder instead of a gap. The
  // handle is encoded, so a slash in it can't add a segment.
  const run = [
    when,
    values.contentProgram || ":program",
    values.contentTracker || ":tracker",
    encodeURIComponent(values.contentHandle || ":handle"),
    id,
  ];
  return (
    <Button
      size="large"
      variant="outlined"
      onClick={() => navigate(`/${AppContext.orgId}/content/${values.contentId}/${run.join("/")}`)}
    >
      <FormattedMessage id="dispatch.reopen" defaultMessage="Reopen" />
    </Button>
  );
}
