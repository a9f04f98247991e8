import { Box } from "@mui/material";
import { memo, Suspense } from "react";
import { FieldKind } from "./FieldKind";
import FieldSkeleton from "./FieldSkeleton";
import type { FieldWidgetProps } from "./FieldWidgetProps";
import { fieldWidgets } from "./fieldWidgets";

/** Draws the widget of a field's kind. */
function FormField(props: FieldWidgetProps) {
  const kind = props.display || FieldKind.FIELD;
  const Widget = Object.hasOwn(fieldWidgets, kind) ? fieldWidgets[kind as FieldKind] : null;
  if (!Widget) return <Box className={props.className}>{kind}</Box>;
  return (
    <Suspense fallback={<FieldSkeleton className={props.className} />}>
      <Widget {...props} opts={props.opts ?? props.ls?.[3]} />
    </Suspense>
  );
}

const readsDocument = new Set<string>([
  FieldKind.GROUPING,
  FieldKind.PLUCK,
  FieldKind.FIELD_LIST,
] satisfies FieldKind[]);

const writesDefault = new Set<string>([
  FieldKind.MAP,
  FieldKind.SELECT,
  FieldKind.LANGUAGES,
  FieldKind.BOOLEAN,
  FieldKind.HIDDEN,
] satisfies FieldKind[]);

/**
 * Every keystroke makes a new document. Only the few fields that look at more than their own value draw again
 * for it, and those that still have a default to write into it.
 */
function drawsTheSame(before: FieldWidgetProps, after: FieldWidgetProps): boolean {
  const kind = after.display ?? "";
  const followsDocument = readsDocument.has(kind) || (!after.value && hasDefaultToWrite(kind, after));
  const names = Object.keys(after) as (keyof FieldWidgetProps)[];
  return (
    names.length === Object.keys(before).length &&
    names.every((name) => (name === "document" && !followsDocument) || Object.is(before[name], after[name]))
  );
}

function hasDefaultToWrite(kind: string, { defaultValue, ls }: FieldWidgetProps): boolean {
  // A time zone is guessed where no default is given.
  return kind === FieldKind.TIMEZONE || (writesDefault.has(kind) && (defaultValue ?? ls?.[4]) != null);
}

export default memo(FormField, drawsTheSame);
