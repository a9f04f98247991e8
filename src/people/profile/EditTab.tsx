import { Button } from "@mui/material";
import { useMemo, useState, useSyncExternalStore } from "react";
import { flushSync } from "react-dom";
import { FormattedMessage } from "react-intl";
import { getPath, setPath } from "../../core/support/paths";
import { useLatest } from "../../core/support/useLatest";
import { useStableCallback } from "../../core/support/useStableCallback";
import { UnfinishedWork } from "../../core/unfinished/UnfinishedWork";
import ListSkeleton from "../../ui/components/ListSkeleton";
import LoadFailed from "../../ui/components/LoadFailed";
import LoadingSpinner from "../../ui/components/LoadingSpinner";
import ScrollArea from "../../ui/components/ScrollArea";
import FormField from "../../ui/forms/FormField";
import { useSending } from "../../ui/forms/useSending";
import { whenSettled } from "../../ui/forms/whenSettled";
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

/** What is not saved yet, by its place; the latest change comes last. */
type Changes = readonly (readonly [path: string, value: unknown])[];
const none: Changes = [];

type FormProps = { loaded: UserDocument; lines: EditedLine[]; onSave: () => void };

function DocumentForm({ loaded, lines, onSave }: FormProps) {
  const { userId, dataStore, schema } = loaded;
  const [stored, setStored] = useState(loaded.document);
  const work = useMemo(() => new UnfinishedWork<Changes>("record", `userDocument/${userId}`), [userId]);
  const changes = useSyncExternalStore(work.listen, work.read)?.content ?? none;
  const document = changes.reduce((changed, [path, value]) => setPath(changed, path, value), stored);
  const { isSending, failure, send } = useSending();

  const change = useStableCallback((path: string, value: unknown) => {
    const others = (work.read()?.content ?? none).filter(([place]) => place !== path);
    work.keep([...others, [path, value]]);
  });
  const save = async () => {
    const pairs = changes.map(([path, value]): [string, unknown] => [`$.${path}`, value ?? null]);
    await dataStore.setTuples(userId, pairs);
    // The fields keep what they show.
    flushSync(() => setStored(document));
    work.drop();
    onSave();
  };
  return (
    <div className="profile-edit-form">
      <LoadingSpinner sending={isSending} />
      <div className="profile-edit-buttons">
        <Button
          size="small"
          variant="contained"
          color={failure ? "error" : "primary"}
          disabled={changes.length === 0 || isSending}
          onClick={whenSettled(() => send(save))}
        >
          {failure ? (
            <FormattedMessage id="button.errors" defaultMessage="Errors" />
          ) : (
            <FormattedMessage id="button.save" defaultMessage="Save" />
          )}
        </Button>
      </div>
      {lines.map(({ source, capture }) => {
        const definition = schema.definitionFor(source);
        return (
          <FormField
            key={source}
            field={source}
            display={capture}
            label={definition.title as string | undefined}
            value={getPath(document, source) ?? definition.default}
            change={change}
            disabled={isSending}
            className="mt-3"
          />
        );
      })}
    </div>
  );
}
