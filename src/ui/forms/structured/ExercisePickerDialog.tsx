/*
 * Lets somebody pick an exercise from the org's layouts, then one of the instances in its
 * document, and returns both as an entry. The list of layouts gives the id of the chosen handle,
 * the id loads the document, and the document gives the instances, whose levels become chips. With
 * `init` the dialog only shows an existing entry, loaded by its handle, and "Save" closes it. A
 * press on "Save" during loading is remembered and carried out once loading has ended.
 */
import { Box, Chip, Stack } from "@mui/material";
import { useEffect, useMemo, useState } from "react";
import { LayoutService } from "../../../core/entities/LayoutService";
import { getPath } from "../../../core/support/documents/paths";
import { safeParse } from "../../../core/support/documents/safeParse";
import { useLatest } from "../../../core/support/state/useLatest";
import { useStableCallback } from "../../../core/support/state/useStableCallback";
import { say } from "../../../locales/say";
import ResponsiveDialog from "../../dialogs/ResponsiveDialog";
import LoadFailed from "../../loading/LoadFailed";
import AutocompleteInput, { type AutocompleteValue } from "../AutocompleteInput";
import { type LayoutChoice, useLayouts } from "../entities/useLayouts";
import FieldInput from "../FieldInput";
import ExercisePreview from "./ExercisePreview";
import RecordTable from "./RecordTable";

/**
 * `instance` is a copy of the chosen values and is left out where the chosen level has none.
 */
export type ExerciseEntry = { handle?: string; model?: string; instance?: Record<string, unknown> };

export type ExerciseOptions = {
  prefix?: string;
  /** Path of the list of instances in a layout's document. */
  instanceArray?: string;
  previewImage?: [list: string, url: string];
  previewText?: string;
  fields?: string[];
};

export type ExercisePickerDialogProps = {
  options?: ExerciseOptions;
  onCancel: () => void;
  onSave: (entry: ExerciseEntry) => void;
  /** The handle of an entry that is only looked at: it stays as it is. */
  init?: string;
  /** The instance of that entry. */
  current?: Record<string, unknown>;
};

const none: ExerciseOptions = {};
/**
 * One constant list: a new `[]` on each render would make `entries` be computed again every time
 * while the layouts are missing.
 */
const nothing: readonly LayoutChoice[] = [];

type Instance = Record<string, unknown> & { level?: string };

/** Finds an exercise among the org's layouts and chooses one of its instances. */
export default function ExercisePickerDialog(props: ExercisePickerDialogProps) {
  const { options = none, onCancel, onSave, init, current } = props;
  const listed = useLayouts({ classificationPrefix: options.prefix });
  const { data: layouts = nothing } = listed;
  const [chosen, setChosen] = useState<AutocompleteValue>();
  // The name of the pressed chip. It stays when another exercise is chosen, and is then looked up
  // among that one's instances.
  const [level, setLevel] = useState(init ? "current" : "default");
  // A given handle wins over a choice; before any choice it is undefined.
  const handle = init ?? (chosen && String(chosen.value));
  const entries = useMemo(
    () => layouts.map(({ name, handle: known }) => [name ?? "", known ?? ""] as const),
    [layouts],
  );
  // Undefined until the list has arrived, and for a handle that isn't in it.
  const listedId = layouts.find((layout) => layout.handle === handle)?.id;
  // Loads again as soon as the handle or the id changes.
  const loaded = useLatest(() => loadDocument(init, listedId), [init, listedId]);
  // If both requests failed, the list comes first, and "retry" repeats that one.
  const failed = [listed, loaded].find(({ error }) => error);
  const { data: document } = loaded;
  const [isSaving, setSaving] = useState(false);

  // The path comes from the options, and a document may have something else there, so anything but
  // a list counts as no instances.
  const list = document && options.instanceArray ? getPath(document, options.instanceArray) : undefined;
  const instances: Instance[] = Array.isArray(list) ? list : [];
  // "current" is offered only with an instance to show for it. Instances without a level leave a
  // gap, which the chips skip.
  const levels = [current && "current", ...instances.map((instance) => instance.level), "inherit"];
  // The first instance of that level counts. For "inherit" there is normally none, so the entry is
  // saved without an instance.
  const instance = instances.find((entry) => entry.level === level);

  // The instance is known only with the layout, which somebody quick doesn't wait for.
  const save = useStableCallback(() => {
    // Covers both cases with nothing to store: no exercise chosen, or an entry that is only looked
    // at.
    if (!handle || init) return onCancel();
    // Sets the reminder while the layout is loading and clears it on the later call, so that the
    // effect below doesn't save twice.
    setSaving(loaded.loading);
    if (loaded.loading || !options.instanceArray) return;
    onSave({ handle, model: "model-1", ...(instance && { instance }) });
  });
  // Carries out a remembered "Save". It runs after a failed load too: then no instance is known,
  // and the entry holds just the handle and the model.
  useEffect(() => {
    if (isSaving && !loaded.loading) save();
  }, [isSaving, loaded.loading, save]);

  const title = say("exercises.find", "Find exercise");
  return (
    <ResponsiveDialog
      open
      title={title}
      close={onCancel}
      onSave={save}
      pristine={false}
      // One that grew with what comes after a choice would move "Save" away from whoever is about to press it.
      style={{ height: 700 }}
    >
      <Stack spacing={2} sx={{ p: 2 }}>
        {init ? (
          <FieldInput disabled value={init} />
        ) : (
          <AutocompleteInput
            entries={entries}
            value={chosen}
            onChange={setChosen}
            placeholder={title}
            autoFocus
            singleLine
            limit={40}
          />
        )}
        {failed && <LoadFailed error={failed.error} onRetry={failed.retry} />}
        {options.instanceArray && document ? (
          <Box>
            <Stack direction="row" sx={{ flexWrap: "wrap", gap: 1, mb: 1 }}>
              {levels.map(
                (name, index) =>
                  name && (
                    <Chip
                      key={index}
                      label={name}
                      color={name === level ? "primary" : "default"}
                      aria-pressed={name === level}
                      onClick={() => setLevel(name)}
                    />
                  ),
              )}
            </Stack>
            <RecordTable record={level === "current" ? current : instance} />
          </Box>
        ) : null}
        {document ? <ExercisePreview document={document} options={options} /> : null}
      </Stack>
    </ResponsiveDialog>
  );
}

/**
 * Fetches a layout and gives its parsed document. A failed request is not caught here, so it
 * reaches the caller as an error to show.
 */
async function loadDocument(handle?: string, id?: string | null): Promise<unknown> {
  // Before a choice there is nothing to ask for, and no request is sent.
  if (!handle && !id) return undefined;
  const { Instance } = LayoutService;
  // The handle takes precedence and comes from `init` only; a choice from the list arrives as an
  // id.
  const { data } = await (handle ? Instance.itemFetchByHandle(handle) : Instance.itemFetch(id!));
  // An answer without layouts passes undefined on instead of throwing here.
  return safeParse(data?.layouts?.[0]?.document);
}
