import { Button, TextField } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import ResponsiveDialog from "./ResponsiveDialog";

export type LinkPromptResult = { field?: string; response?: string };

type LinkPromptDialogProps = {
  cycle: "link" | "video";
  /** The link has its words already, so that its address is typed first. */
  isLabelled?: boolean;
  onSave: (result: LinkPromptResult) => void;
  onCancel: () => void;
};

/** Asks for the address of a link or video, and for a link's label. */
export default function LinkPromptDialog({ cycle, isLabelled, onSave, onCancel }: LinkPromptDialogProps) {
  const [label, setLabel] = useState<string>();
  const [url, setUrl] = useState<string>();
  return (
    <ResponsiveDialog open variant="prompt" title={cycle} close={onCancel}>
      <form
        className="prompt-form"
        onSubmit={(event) => {
          event.preventDefault();
          // The prompt may stand inside another form of the page.
          event.stopPropagation();
          if (url) onSave({ field: label, response: url });
        }}
      >
        {cycle === "link" && (
          <TextField
            fullWidth
            autoFocus={!isLabelled}
            label={<FormattedMessage id="prompt.label" defaultMessage="Label" />}
            value={label ?? ""}
            onChange={(event) => setLabel(event.target.value || undefined)}
          />
        )}
        <TextField
          fullWidth
          autoFocus={cycle === "video" || isLabelled}
          label={<FormattedMessage id="prompt.url" defaultMessage="URL" />}
          value={url ?? ""}
          onChange={(event) => setUrl(event.target.value || undefined)}
          slotProps={{ htmlInput: { inputMode: "url", autoCapitalize: "none", spellCheck: false } }}
        />
        <div className="prompt-buttons">
          <Button variant="outlined" color="secondary" type="submit" disabled={!url}>
            <FormattedMessage id="button.ok" defaultMessage="Ok" />
          </Button>
          <Button variant="outlined" color="inherit" onClick={onCancel}>
            <FormattedMessage id="button.cancel" defaultMessage="Cancel" />
          </Button>
        </div>
      </form>
    </ResponsiveDialog>
  );
}
