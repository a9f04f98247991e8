import { RuleEngine } from "../../../expressions/conditions/RuleEngine";
import ConditionalField from "../../../ui/forms/ConditionalField";
import type { FieldConfig } from "../../../ui/forms/FieldSpec";
import { usePage } from "../../host/usePage";
import type { CellProps } from "../CellProps";

export type FieldSettings = {
  form?: {
    /** The shared value that is edited. */
    property?: string;
    className?: string;
    config?: FieldConfig;
    opts?: object;
    default?: unknown;
    enum?: unknown[];
    /** Shows the field only while it holds for the page's shared values. */
    condition?: string;
  };
};

/** One field of a form that a page is made into. The cell's own kind names that of the field. */
export default function MarkupField({ cell, updateShared }: CellProps<FieldSettings>) {
  const {
    property = "",
    className,
    config,
    opts,
    default: start,
    enum: choices,
    condition,
  } = cell.form ?? {};
  const value = usePage(({ shared }) => shared[property]);
  const isShown = usePage(({ shared }) => !condition || RuleEngine.run(condition, { values: shared }));
  if (!isShown) return null;
  return (
    <ConditionalField
      flat
      path={property}
      kind={cell.tile}
      title={cell.title}
      value={value}
      defaultValue={start}
      config={config}
      opts={opts}
      enum={choices}
      className={className ?? "mt-2"}
      onChange={(name, next) => name && updateShared(name, next)}
    />
  );
}
