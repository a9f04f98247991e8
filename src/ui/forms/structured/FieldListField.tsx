import { Box, Button } from "@mui/material";
import { lazy, Suspense, useId, useState } from "react";
import { FormattedMessage } from "react-intl";
import { useStableCallback } from "../../../core/support/state/useStableCallback";
import { firstText } from "../../focus/firstText";
import { useNextFocus } from "../../focus/useNextFocus";
import { retriable } from "../../loading/retriable";
import FieldCaption from "../FieldCaption";
import type { FieldSpec } from "../FieldSpec";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import { fieldKindOf } from "../fieldKinds";
import { scrollBackTo } from "../scrollBackTo";
import ConfirmDialog from "./ConfirmDialog";
import type { ExerciseEntry, ExerciseOptions } from "./ExercisePickerDialog";
import ListEntry from "./ListEntry";
import { type EntryTool, removeId } from "./ListEntryTools";
import { type RowKey, useRowKeys } from "./useRowKeys";

const ExercisePickerDialog = lazy(retriable(() => import("./ExercisePickerDialog")));

/** A list of records, each edited by the same fields. */
export default function FieldListField(props: FieldWidgetProps) {
  const { field, label, value, opts, config, change, disabled, className, place, parentId } = props;
  const entries: unknown[] = Array.isArray(value) ? value : [];
  const form = Array.isArray(opts) ? (opts as readonly FieldSpec[]) : [];
  // Every keystroke makes a new document. Entries whose fields read nothing else of it don't get it.
  const surroundings = form.some(({ kind }) => fieldKindOf(kind).reads) ? props.document : undefined;
  const keys = useRowKeys(entries);
  const [isAdding, setAdding] = useState(false);
  const [reviewing, setReviewing] = useState<RowKey>();
  const [removing, setRemoving] = useState<RowKey>();
  const placeOf = (key?: RowKey) => (key === undefined ? -1 : keys.indexOf(key));
  const reviewed = entries[placeOf(reviewing)] as ExerciseEntry | undefined;
  const options = config?.options as ExerciseOptions | undefined;
  const focusNext = useNextFocus();
  const id = useId();

  function add(entry: unknown) {
    change(field, [...entries, structuredClone(entry)]);
    setAdding(false);
  }

  function remove(index: number) {
    change(field, entries.toSpliced(index, 1));
    setRemoving(undefined);
    const neighbour = Math.min(index, entries.length - 2);
    focusNext(() => document.getElementById(neighbour < 0 ? `${id}-add` : removeId(id, neighbour)));
  }

  function move(index: number, other: number, button: HTMLElement) {
    const { top } = button.getBoundingClientRect();
    change(field, entries.with(index, entries[other]).with(other, entries[index]));
    focusNext(() => {
      scrollBackTo(top, button);
      // At either end of the list the button is off, and the one for the way back is the last that is on.
      return button.matches(":disabled")
        ? [...button.parentElement!.querySelectorAll<HTMLElement>("button:enabled")].at(-1)
        : button;
    });
  }

  const handleTool = useStableCallback((tool: EntryTool, index: number, button: HTMLElement) => {
    if (tool === "remove") setRemoving(keys[index]);
    else if (tool === "review") setReviewing(keys[index]);
    else move(index, tool === "up" ? index - 1 : index + 1, button);
  });

  return (
    <Box role="group" aria-labelledby={`${id}-label`} className={className}>
      <FieldCaption id={`${id}-label`}>{label}</FieldCaption>
      {entries.map((entry, index) => (
        <ListEntry
          key={keys[index]}
          listId={id}
          index={index}
          isLast={index === entries.length - 1}
          canReview={config?.itemVerify === "search" && isExercise(entry)}
          onUse={handleTool}
          document={surroundings}
          {...{ field, entry, form, change, disabled, place, parentId }}
        />
      ))}
      <Button
        id={`${id}-add`}
        size="small"
        disabled={disabled}
        onClick={({ currentTarget }) => {
          if (config?.itemAction === "search") return setAdding(true);
          add(config?.template ?? {});
          // On this button, each space of what is typed next would add another one.
          focusNext(() => firstText(currentTarget.previousElementSibling));
        }}
      >
        +{" "}
        {(config?.itemLabel as string) || <FormattedMessage id="field.add-item" defaultMessage="Add item" />}
      </Button>
      <ConfirmDialog
        open={placeOf(removing) >= 0}
        onCancel={() => setRemoving(undefined)}
        onConfirm={() => remove(placeOf(removing))}
      >
        <FormattedMessage id="confirm.delete" defaultMessage="Are you sure you want to delete?" />
      </ConfirmDialog>
      <Suspense>
        {isAdding && (
          <ExercisePickerDialog options={options} onCancel={() => setAdding(false)} onSave={add} />
        )}
        {reviewed && (
          <ExercisePickerDialog
            options={options}
            init={reviewed.handle}
            current={reviewed.instance}
            onCancel={() => setReviewing(undefined)}
            onSave={() => setReviewing(undefined)}
          />
        )}
      </Suspense>
    </Box>
  );
}

function isExercise(entry: unknown): boolean {
  return typeof entry === "object" && entry !== null && "handle" in entry;
}
