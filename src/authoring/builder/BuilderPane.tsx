import { Suspense } from "react";
import { FormattedMessage } from "react-intl";
import BackToList from "../../admin/frame/BackToList";
import { getPath } from "../../core/support/documents/paths";
import ConfirmButton from "../../ui/forms/ConfirmButton";
import { asText } from "../../ui/forms/text/asText";
import { useFollowedState } from "../../ui/forms/useFollowedState";
import { isHtml } from "../../ui/text/storedHtml";
import type { EntrySection } from "../sections/BuilderSection";
import BuilderForm from "./entry/BuilderForm";
import BuilderModeTabs from "./entry/BuilderModeTabs";
import EntryCode from "./entry/EntryCode";
import EntryKey from "./entry/EntryKey";
import { type EntryMode, entryModes } from "./entry/entryModes";
import FocusTextEditor from "./entry/FocusTextEditor";
import GroupKey from "./entry/GroupKey";
import MarkdownFieldEditor from "./entry/MarkdownFieldEditor";
import { entryAt, holderOf } from "./entryPath";

type Props = {
  document: object;
  /** Of the entry that is edited. */
  path: string;
  /** Another one gets fields of its own. The entry keeps it when its key changes while it is edited. */
  id?: string;
  /** How many entries were added here. */
  added?: number;
  section: EntrySection;
  /** Whether a JSON text in the entry has mistakes. Until they are mended, everything else waits. */
  hasErrors?: boolean;
  /** Id of the record that holds the document. */
  parentId: string;
  /** Gets the entry as it is by then: several fields can change in one go. The form names the changed one. */
  onChange: (make: (entry: unknown) => unknown, field?: string) => void;
  /** Gets a JSON text that can't take the entry's place. */
  onBreak: (text: string) => void;
  /** Missing where the entry keeps its key. */
  onRename?: (name: string) => void;
  onRemove?: () => void;
  /** Leads back to the other entries, where there is no room for both. */
  onClose?: () => void;
};

/** The selected entry of a document, as a form, a formatted text or JSON. */
export default function BuilderPane(props: Props) {
  const { document, path, id = path, added, section, hasErrors = false, parentId } = props;
  const { onChange, onBreak, onRename, onRemove, onClose } = props;
  // A new entry gets its name first, and that is in the form. Whoever copies entries goes on in their JSON.
  const [chosen, setChosen] = useFollowedState(added, (_added, former?: EntryMode) =>
    former === "code" ? former : "form",
  );
  const entry = entryAt(document, path);
  const isHtmlNow = isHtml(asText(getPath(entry, section.focusPath ?? "")));
  const [wasHtml] = useFollowedState(id, () => isHtmlNow);
  // The first "<" that somebody types there must not take the field away.
  const isMarkdown = !isHtmlNow || (!wasHtml && chosen === "markdown");
  const modes = entryModes(section, entry, path, isMarkdown);
  const mode = modes.find((offered) => offered === chosen) ?? modes[0]!;
  const text = { id, entry, path: section.focusPath ?? "", onChange };
  return (
    <div className="builder-pane">
      <header inert={hasErrors}>
        {onClose && <BackToList onClick={onClose} />}
        <BuilderModeTabs modes={modes} mode={mode} onChange={setChosen} />
        {onRemove && (
          <ConfirmButton
            key={id}
            size="small"
            onConfirm={onRemove}
            confirm={<FormattedMessage id="builder.remove" defaultMessage="Yes, remove" />}
          >
            <FormattedMessage id="button.delete" defaultMessage="Delete" />
          </ConfirmButton>
        )}
      </header>
      {section.kind === "object" && section.keys !== "groups" && (
        <EntryKey
          name={holderOf(path).key}
          lasting={section.naming?.lasting}
          onRename={onRename}
          disabled={hasErrors}
        />
      )}
      {onRename && section.keys === "groups" && (
        <GroupKey
          name={holderOf(path).key}
          taken={Object.keys(entryAt(document, holderOf(path).holder) as object)}
          onRename={onRename}
          disabled={hasErrors}
        />
      )}
      {mode === "form" && section.Note && (
        <Suspense>
          <section.Note entry={entry} parentId={parentId} />
        </Suspense>
      )}
      {mode === "form" && (
        <BuilderForm
          key={id}
          form={section.form ?? []}
          entry={entry}
          document={document}
          path={path}
          parentId={parentId}
          onChange={onChange}
        />
      )}
      {mode === "editor" && <FocusTextEditor {...text} />}
      {mode === "markdown" && <MarkdownFieldEditor key={id} {...text} />}
      {mode === "code" && (
        <EntryCode
          key={id}
          entry={entry}
          mustBeObject={section.kind === "properties"}
          onChange={onChange}
          onBreak={onBreak}
        />
      )}
    </div>
  );
}
