import { useMemo } from "react";
import { getPath } from "../../core/support/paths";
import { useStableCallback } from "../../core/support/useStableCallback";
import PartBoundary from "../components/PartBoundary";
import { type FieldConditional, fieldState } from "./FieldConditional";
import { FieldKind } from "./FieldKind";
import type { FieldConfig } from "./FieldSpec";
import FormField from "./FormField";
import { useFieldLabel } from "./useFieldLabel";

export type ConditionalFieldProps = {
  path: string;
  title?: string;
  resource?: string;
  kind?: FieldKind | (string & {});
  config?: FieldConfig;
  opts?: unknown;
  conditional?: FieldConditional;
  defaultValue?: unknown;
  /** The whole document, or with `flat` the field's own value. */
  value?: unknown;
  flat?: boolean;
  enum?: readonly unknown[];
  hash?: unknown;
  className?: string;
  onChange?: (path: string, value: unknown) => void;
  disabled?: boolean;
  parentId?: string;
};

/** One described field over a document: shown, hidden or disabled as its condition says. */
export default function ConditionalField(props: ConditionalFieldProps) {
  return (
    <PartBoundary name={props.title} of={props.opts}>
      <DescribedField {...props} />
    </PartBoundary>
  );
}

function DescribedField(props: ConditionalFieldProps) {
  const { path, title, kind, opts, defaultValue, value, conditional } = props;
  const labelOf = useFieldLabel();
  const change = useStableCallback(props.onChange);
  const ls = useMemo(
    () => [title, path, kind || FieldKind.FIELD, opts, defaultValue],
    [title, path, kind, opts, defaultValue],
  );
  const options = useMemo(() => withChoices(opts, props.enum), [opts, props.enum]);
  const state = fieldState(conditional, value);
  if (state === "hidden") return null;
  return (
    <FormField
      field={path}
      display={kind}
      ls={ls}
      value={props.flat || kind === FieldKind.GROUPING ? value : getPath(value, path)}
      opts={options}
      label={labelOf(props)}
      className={props.className ?? "mt-3"}
      change={change}
      document={value}
      defaultValue={defaultValue}
      config={props.config}
      enum={props.enum}
      hash={props.hash}
      disabled={props.disabled || state === "disabled"}
      parentId={props.parentId}
    />
  );
}

function withChoices(opts: unknown, choices: readonly unknown[] | undefined): unknown {
  if (!choices || Array.isArray(opts)) return opts ?? {};
  return { ...(opts as object | undefined), enum: choices };
}
