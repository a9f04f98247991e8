import { Alert, Button } from "@mui/material";
import { FormattedMessage } from "react-intl";
import type { AdminTabProps } from "../../admin/frame/AdminTabProps";
import type { SourceOption } from "../../admin/frame/AdminViewOptions";
import { storedSource } from "../../admin/tabs/source/sourceText";
import { useSource } from "../../admin/tabs/source/useSource";
import CodeEditor from "../../ui/code/CodeEditor";
import { readDocument, readEntry } from "./documentText";

type Props = AdminTabProps & {
  source: SourceOption;
  /** Missing for as long as the text can't be read. */
  onDone?: () => void;
};

/** Stands in the builder's place while the stored text is no document, so that nothing is saved over it. */
export default function DocumentRepair({ source, onDone, ...props }: Props) {
  // A stored list or number is no mistake, only nothing that the builder could show, whatever is being typed into it.
  const stored = storedSource(props.view, source);
  const isOther = !readDocument(stored) && readEntry(stored, false) !== undefined;
  return (
    <div className="document-repair">
      {(onDone || !isOther) && (
        <Alert
          severity={onDone ? "success" : "warning"}
          action={
            <Button color="inherit" disabled={!onDone} onClick={onDone}>
              <FormattedMessage id="builder.go-on" defaultMessage="Back to the builder" />
            </Button>
          }
        >
          {onDone ? (
            <FormattedMessage id="builder.mended" defaultMessage="This document can be read again." />
          ) : (
            <FormattedMessage
              id="builder.unreadable"
              defaultMessage="This document can't be read. Mend its text here; what is stored stays as it is until you save."
            />
          )}
        </Alert>
      )}
      <CodeEditor height="100%" {...useSource(props, source)} />
    </div>
  );
}
