import { Button } from "@mui/material";
import { FormattedMessage } from "react-intl";
import { getPath, setPath } from "../../../core/support/documents/paths";
import { asText } from "../../../ui/forms/text/asText";
import type { FocusTextProps } from "./FocusTextEditor";
import MarkdownEditor from "./MarkdownEditor";

/** The selected entry's main text as Markdown. */
export default function MarkdownFieldEditor({ entry, path, onChange }: FocusTextProps) {
  const text = asText(getPath(entry, path));
  const change = (markdown: string) => onChange((before) => setPath(before, path, markdown));

  async function migrate() {
    const { default: TurndownService } = await import("turndown");
    change(new TurndownService({ headingStyle: "atx" }).turndown(text));
  }

  return (
    <div className="markdown-field">
      <Button size="small" variant="outlined" color="inherit" onClick={migrate}>
        <FormattedMessage id="builder.migrate" defaultMessage="Migrate HTML" />
      </Button>
      <MarkdownEditor value={text} onChange={change} />
    </div>
  );
}
