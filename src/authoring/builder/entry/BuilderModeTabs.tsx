/*
 * Shows one tab for each mode in the order given and marks the current one. A chosen mode goes
 * through whenUploaded before it reaches onChange; the tab in front is the caller's mode, so it
 * changes only once the caller passes another.
 */
import { Tab, Tabs } from "@mui/material";
import { FormattedMessage } from "react-intl";
import { whenUploaded } from "../../../ui/forms/whenSettled";
import type { EntryMode } from "./entryModes";

/**
 * Being a Record over EntryMode, this fails to compile when a mode is added without a label.
 */
const texts: Record<EntryMode, { id: string; defaultMessage: string }> = {
  form: { id: "builder.form", defaultMessage: "Form" },
  editor: { id: "builder.editor", defaultMessage: "Editor" },
  markdown: { id: "builder.markdown", defaultMessage: "Markdown" },
  code: { id: "builder.json", defaultMessage: "JSON" },
};

type Props = { modes: readonly EntryMode[]; mode: EntryMode; onChange: (mode: EntryMode) => void };

/** Chooses how the selected entry is edited. */
export default function BuilderModeTabs({ modes, mode, onChange }: Props) {
  return (
    <Tabs value={mode} onChange={(_event, chosen: EntryMode) => whenUploaded(() => onChange(chosen))}>
      {modes.map((offered) => (
        <Tab key={offered} value={offered} label={<FormattedMessage {...texts[offered]} />} />
      ))}
    </Tabs>
  );
}
