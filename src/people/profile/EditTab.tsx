import { Button } from "@mui/material";
import { useState, useSyncExternalStore } from "react";
import { FormattedMessage } from "react-intl";
import { EditedRecord } from "../../core/saving/EditedRecord";
import type { Fields } from "../../core/saving/mergeFields";
import { AppContext } from "../../core/server/AppContext";
import { getPath } from "../../core/support/documents/paths";
import { useLatest } from "../../core/support/state/useLatest";
import { useStableCallback } from "../../core/support/state/useStableCallback";
import FormField from "../../ui/forms/FormField";
import { whenSettled } from "../../ui/forms/whenSettled";
import ScrollArea from "../../ui/layout/ScrollArea";
import ListSkeleton from "../../ui/loading/ListSkeleton";
import LoadFailed from "../../ui/loading/LoadFailed";
import LoadingSpinner from "../../ui/loading/LoadingSpinner";
import DraftNotice from "../../ui/notices/DraftNotice";
import { loadUserDocument, type UserDocument } from "../users/loadUserDocument";
import type { TabContentProps } from "./TabContentProps";

type EditedLine = {
  /** A place in the user's document. */
  source: string;
  /** The kind of form field. */
  capture?: string;
};
type Options = { lines?: EditedLine[] };

/** What the org keeps about a user, to change. */
export default function EditTab({ margin, id, options, onEdit }: TabContentProps<Options>) {
  const { data, error, retry } = useLatest(() => loadUserDocument(id, true), [id]);
  if (!data) return error ? <LoadFailed error={error} onRetry={retry} /> : <ListSkeleton shape="line" />;
  return (
    <ScrollArea margin={margin}>
      <DocumentForm key={id} loaded={data} lines={options.lines ?? []} onSave={onEdit} />
    </ScrollArea>
  );
}

type FormProps = { loaded: UserDocument; lines: readonly EditedLine[]; onSave: () => void };

function DocumentForm({ loaded, lines, onSave }: FormProps) {
  const [record] = useState(() => new EditedRecord(placeOf(loaded, lines), valuesOf(loaded, lines)));
  const draft = useSyncExternalStore(record.follow, record.draft);
  const { record: values, isChanged, isSaving, failure } = draft;
  /** The field that was changed last: as soon as it is empty, its default would stand before what follows. */
  const [written, setWritten] = useState<string>();
  const change = useStableCallback((source: string, value: unknown) => {
    setWritten(source);
    draft.change({ [source]: value });
  });
  const save = async () => {
    if (!isChanged || (await draft.save())) onSave();
  };
  return (
    <div className="profile-edit-form">
      <LoadingSpinner sending={isSaving} />
      <DraftNotice
        writtenAt={draft.writtenAt}
        onDiscard={() => {
          setWritten(undefined);
          draft.discard();
        }}
      />
      <div className="profile-edit-buttons">
        <Button
          size="small"
          variant="contained"
          color={failure ? "error" : "primary"}
          // A date changes once its field is left, which may be by this very press.
          disabled={isSaving}
          onClick={whenSettled(save)}
        >
          {failure ? (
            <FormattedMessage id="button.errors" defaultMessage="Errors" />
          ) : (
            <FormattedMessage id="button.save" defaultMessage="Save" />
          )}
        </Button>
      </div>
      {lines.map(({ source, capture }) => {
        const definition = loaded.schema.definitionFor(source);
        return (
          <FormField
            key={source}
            field={source}
            display={capture}
            label={definition.title as string | undefined}
            value={values[source] ?? (source === written ? undefined : definition.default)}
            change={change}
            disabled={isSaving}
            className="mt-3"
            isAboutOthers={loaded.userId !== AppContext.userId}
          />
        );
      })}
    </div>
  );
}

/** By their places in the document. */
const valuesOf = ({ document }: UserDocument, lines: readonly EditedLine[]): Fields =>
  Object.fromEntries(lines.map(({ source }) => [source, getPath(document, source)]));

const placeOf = ({ userId, dataStore, schema }: UserDocument, lines: readonly EditedLine[]) => ({
  visit: dataStore.visit,
  kind: "record" as const,
  // Each tab has lines of its own, and a draft for them.
  key: ["userDocument", userId, ...lines.map(({ source }) => source)].join("/"),
  read: async () => valuesOf(await loadUserDocument(userId, true, dataStore.visit), lines),
  write(changes: Fields) {
    const pairs = Object.entries(changes).map(([path, value]): [string, unknown] => [
      `$.${path}`,
      value ?? null,
    ]);
    return dataStore.setTuples(userId, pairs);
  },
  isPersonal: true,
  fields: lines.map(({ source, capture }) => ({
    path: source,
    title: schema.definitionFor(source).title as string | undefined,
    kind: capture,
  })),
});
