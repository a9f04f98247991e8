/*
 * Shows the key of an entry as plain text, or with a pen button that turns it into a text field
 * where the caller passes onRename. What is typed stays in local state and reaches the caller only
 * through finish, on Enter or the check button; Escape drops it. Both ways out go through close,
 * which brings the focus back to the pen button.
 */
import { IconButton } from "@mui/material";
import { useState } from "react";
import { FormattedMessage, useIntl } from "react-intl";
import type { TextId } from "../../../locales/TextId";
import { useNextFocus } from "../../../ui/focus/useNextFocus";
import FieldInput from "../../../ui/forms/FieldInput";
import { onceComposed } from "../../../ui/forms/onceComposed";
import FaIcon from "../../../ui/icons/FaIcon";
import { isComposing } from "../../../ui/keyboard/isComposing";

type RenamableKeyProps = { name: string; onRename: (name: string) => void; disabled: boolean };

type EntryKeyProps = Omit<RenamableKeyProps, "onRename"> & {
  /** Says what a saved entry keeps its key for. */
  lasting?: TextId;
  /** Missing where the entry keeps its key. */
  onRename?: RenamableKeyProps["onRename"];
};

/** The key by which an entry is found. */
export default function EntryKey({ lasting, onRename, ...key }: EntryKeyProps) {
  if (onRename) return <RenamableKey {...key} onRename={onRename} />;
  return (
    <div className="entry-key">
      <strong>{key.name}</strong>
      {lasting && (
        <small>
          <FormattedMessage id={lasting} />
        </small>
      )}
    </div>
  );
}

const buttonId = "builder-key";

function RenamableKey({ name, onRename, disabled }: RenamableKeyProps) {
  const { formatMessage } = useIntl();
  // Undefined means that nobody is renaming, while an empty text is a field that was cleared and
  // stays open. The name it was typed for is kept with it: with "tit" typed for "title", a switch
  // to the entry "intro" makes the text undefined and shows the button again.
  const [typed, setTyped] = useState<{ text: string; of: string }>();
  const focusNext = useNextFocus();
  // Another entry was selected meanwhile.
  const text = typed?.of === name ? typed.text : undefined;

  function close() {
    setTyped(undefined);
    // Passed as a function because the pen button isn't on the page yet: it is rendered only after
    // the typed text is gone.
    focusNext(() => document.getElementById(buttonId));
  }

  function finish() {
    // An empty key is never handed on; the field just stays open.
    if (!text) return;
    onRename(text);
    close();
  }

  if (text === undefined) {
    return (
      <div className="entry-key">
        <strong>{name}</strong>
        <IconButton
          id={buttonId}
          size="small"
          disabled={disabled}
          aria-label={formatMessage({ id: "builder.rename", defaultMessage: "Rename" })}
          onClick={() => setTyped({ text: name, of: name })}
        >
          <FaIcon icon="far fa-pen" />
        </IconButton>
      </div>
    );
  }
  return (
    <div className="entry-key">
      <FieldInput
        autoFocus
        label={formatMessage({
          id: "builder.key",
          defaultMessage: "Property (API name - letters only)",
        })}
        value={text}
        slotProps={{ htmlInput: { spellCheck: false, autoCapitalize: "off" } }}
        {...onceComposed(
          (typed) => typed.replace(/\W/g, ""),
          (text) => setTyped({ text, of: name }),
        )}
        onKeyDown={(event) => {
          // While an input method is composing, Enter and Escape belong to it and must not end the
          // renaming.
          if (isComposing(event)) return;
          // Also needed when finish does nothing, as Enter in a field would otherwise submit a
          // form around it.
          if (event.key === "Enter") event.preventDefault();
          if (event.key === "Enter") finish();
          if (event.key === "Escape") close();
        }}
      />
      <IconButton
        disabled={!text}
        aria-label={formatMessage({ id: "builder.renamed", defaultMessage: "Edit done" })}
        onClick={finish}
      >
        <FaIcon icon="far fa-check" />
      </IconButton>
    </div>
  );
}
