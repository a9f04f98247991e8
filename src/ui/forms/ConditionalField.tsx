import { useMemo } from "react";
import { getPath, pathKeys } from "../../core/support/documents/paths";
import { useStableCallback } from "../../core/support/state/useStableCallback";
import PartBoundary from "../loading/PartBoundary";
import { fieldState } from "./FieldConditional";
import { FieldKind } from "./FieldKind";
import type { FieldSpec } from "./FieldSpec";
import FormField from "./FormField";
import { typedJson } from "./structured/brokenJson";
import { useFieldLabel } from "./useFieldLabel";

type ConditionalFieldProps = FieldSpec & {
  /** The entry that holds the field's value, or with `flat` the value itself. */
  value?: unknown;
  flat?: boolean;
  /** The entry's own path, where changes are reported from further up: "steps[2]". */
  within?: string;
  /** Other than the description's `default`, which is only shown, it is stored as soon as the field is shown. */
  defaultValue?: unknown;
  /** The whole document, where the entry is a part of one. */
  document?: unknown;
  /** Where in the document the entry stands. */
  place?: string;
  enum?: readonly unknown[];
  hash?: unknown;
  className?: string;
  onChange?: (path: string, value: unknown) => void;
  /** Gets what the field stores before anybody touches it; `onChange` does where there is no difference. */
  onStart?: (path: string, value: unknown) => void;
  disabled?: boolean;
  isUntouched?: boolean;
  parentId?: string;
  isAboutOthers?: boolean;
};

/** Turns the description of a field into the field: shown, hidden or disabled as its condition says. */
export default function ConditionalField(props: ConditionalFieldProps) {
  return (
    <PartBoundary name={props.title} of={props.opts}>
      <DescribedField {...props} />
    </PartBoundary>
  );
}

function DescribedField(props: ConditionalFieldProps) {
  const { path, kind, opts, defaultValue, value, document = value, place } = props;
  const labelOf = useFieldLabel();
  const change = useStableCallback(props.onChange);
  const options = useMemo(() => withChoices(opts, props.enum), [opts, props.enum]);
  const state = fieldState(props.conditional, value, place);
  // With a mistake in its text it stays until that is mended, as nothing can be saved before.
  if (state === "hidden" && typedJson(getPath(value, path)) === undefined) return null;
  return (
    <FormField
      field={pathWithin(props.within, path)}
      display={kind}
      value={fieldValue(props)}
      opts={options}
      label={labelOf(props)}
      className={props.className ?? "mt-3"}
      change={change}
      onStart={props.onStart}
      within={props.within}
      document={document}
      place={place}
      defaultValue={defaultValue}
      config={props.config}
      enum={props.enum}
      hash={props.hash}
      disabled={props.disabled || state === "disabled" || isInBrokenJson(value, path)}
      isUntouched={props.isUntouched}
      parentId={props.parentId}
      isAboutOthers={props.isAboutOthers}
    />
  );
}

function fieldValue({ path, kind, value, flat, default: shown }: ConditionalFieldProps): unknown {
  if (flat || kind === FieldKind.GROUPING) return value;
  return (path === "." ? value : getPath(value, path)) ?? shown;
}

/** A part of a value whose JSON text has a mistake waits until that is mended: it would take the place of the text. */
function isInBrokenJson(entry: unknown, path: string): boolean {
  const [first = "", ...below] = pathKeys(path);
  return below.length > 0 && typedJson(getPath(entry, first)) !== undefined;
}

/** "." stands for the whole entry, in lists of plain texts. */
function pathWithin(within: string | undefined, path: string): string {
  if (!within) return path;
  return path === "." ? within : `${within}.${path}`;
}

function withChoices(opts: unknown, choices: readonly unknown[] | undefined): unknown {
  if (!choices || Array.isArray(opts)) return opts ?? {};
  return { ...(opts as object | undefined), enum: choices };
}
