/*
 * Shows the field for a new comment and hands the finished text to LocalCommentCache, which shows
 * and sends it. The text lives in the store of unfinished work under the dispatch's id, not in the
 * component's state, so every keystroke is kept and posting has to drop it.
 */
import { Button, TextField } from "@mui/material";
import { useEffect, useRef } from "react";
import { FormattedMessage, useIntl } from "react-intl";
import { useUnfinished } from "../../core/unfinished/useUnfinished";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { hasSoftKeyboard } from "../../ui/focus/hasSoftKeyboard";
import FaIcon from "../../ui/icons/FaIcon";
import { LocalCommentCache } from "../cards/LocalCommentCache";

type CommentEntryProps = {
  dispatch: Dispatch;
  /** Each new number puts the cursor into the field. */
  focus?: number;
  onPost?: () => void;
};

/** Where a comment is written. What isn't posted is there again when the dispatch is opened next time. */
export default function CommentEntry({ dispatch, focus, onPost }: CommentEntryProps) {
  const { content: text = "", keep, drop } = useUnfinished<string>("comment", dispatch.id ?? "");
  const field = useRef<HTMLTextAreaElement>(null);
  const { formatMessage } = useIntl();

  // Runs on the first drawing and whenever the number changes. 0 or no number does nothing, and
  // neither does the same number again, so a caller has to count up to get the focus back.
  useEffect(() => {
    const entry = field.current;
    if (!focus || !entry) return;
    entry.focus();
    // Browsers put the caret before a text that is there already.
    entry.setSelectionRange(entry.value.length, entry.value.length);
  }, [focus]);

  // Blank text is neither posted nor dropped. The rest goes out as it was typed, blanks included,
  // since isSameText ignores them when the stored copy is compared. onPost runs only after a
  // comment was really handed over.
  const post = () => {
    if (!text.trim()) return;
    LocalCommentCache.addComment(dispatch, text);
    drop();
    // The button goes with the text.
    if (!hasSoftKeyboard()) field.current?.focus();
    onPost?.();
  };
  return (
    <form
      className="comment-entry"
      onSubmit={(event) => {
        // Without this the browser would submit the form itself and load the page anew.
        event.preventDefault();
        post();
      }}
    >
      <TextField
        id="comment-entry"
        inputRef={field}
        multiline
        maxRows={4}
        fullWidth
        variant="standard"
        placeholder={formatMessage({ id: "dispatch.edit.add-comment", defaultMessage: "Add comment..." })}
        value={text}
        onChange={(event) => keep(event.target.value)}
        onKeyDown={(event) => {
          // Enter alone begins a new line in this field, so posting from the keyboard takes Ctrl
          // or the command key.
          if (event.key === "Enter" && (event.ctrlKey || event.metaKey)) post();
        }}
        slotProps={{
          htmlInput: {
            "aria-label": formatMessage({
              id: "dispatch.edit.add-comment",
              defaultMessage: "Add comment...",
            }),
          },
          input: {
            startAdornment: <FaIcon icon="fal fa-comment-alt text-muted" />,
            endAdornment: text && (
              <Button type="submit">
                <FormattedMessage id="dispatch.post-comment" defaultMessage="Post" />
              </Button>
            ),
          },
        }}
      />
    </form>
  );
}
