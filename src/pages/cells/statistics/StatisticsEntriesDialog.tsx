import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { say } from "../../../locales/say";
import type { DispatchEditorOptions } from "../../../streams/editor/DispatchEditorOptions";
import ResponsiveDialog from "../../../ui/dialogs/ResponsiveDialog";
import { DispatchDialogs, DispatchFeed } from "../../../ui/embedded";
import EditorHeader from "../../../ui/layout/EditorHeader";
import type { EditorAction } from "../../../ui/menus/EditorActionsMenu";

export type EntriesConfig = { query: string; userId: string; actions?: EditorAction[] };

/** The entries behind a number, and what can be done for the person who wrote them. */
export default function StatisticsEntriesDialog({
  config: { query, userId, actions },
  close,
}: {
  config: EntriesConfig;
  close: () => void;
}) {
  const [newEntry, setNewEntry] = useState<DispatchEditorOptions>();
  const begin = ({ options }: { options?: DispatchEditorOptions }) =>
    setNewEntry({ ...options, user: options?.user === "$context" ? userId : options?.user });
  return (
    <ResponsiveDialog
      open
      close={close}
      label={say("entries", "Entries")}
      header={
        <EditorHeader
          title={<FormattedMessage id="entries" defaultMessage="Entries" />}
          close={close}
          actions={actions}
          onAction={begin}
        />
      }
    >
      {/* Only a feed that scrolls by itself goes on after its first page. */}
      <DispatchFeed query={query} style={{ flex: 1, height: "70vh", minHeight: 0 }} />
      {newEntry && (
        <DispatchDialogs action="new" dispatchOpts={newEntry} onClose={() => setNewEntry(undefined)} />
      )}
    </ResponsiveDialog>
  );
}
