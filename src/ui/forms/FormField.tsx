import { memo, Suspense, useEffect } from "react";
import { isMissing } from "../../core/support/documents/isMissing";
import { isolated } from "../../locales/isolated";
import { spokenLanguage } from "../../locales/say";
import { readsTheSame } from "../kinds/Kind";
import { classNames } from "../layout/classNames";
import PartBoundary from "../loading/PartBoundary";
import type { FieldKindRecord } from "./FieldKindRecord";
import FieldSkeleton from "./FieldSkeleton";
import type { FieldWidgetProps } from "./FieldWidgetProps";
import { fieldKindOf } from "./fieldKinds";

type FormFieldProps = FieldWidgetProps & {
  /** Nobody has edited the record yet: what a field would store by itself, such as a time zone, is only shown. */
  isUntouched?: boolean;
  /** Gets what the field stores by itself; `change` does where there is no difference. */
  onStart?: (field: string, value: unknown) => void;
};

/** Draws the widget of a field's kind. A field that can't be drawn costs its own place only. */
export default function FormField(props: FormFieldProps) {
  return (
    <PartBoundary name={typeof props.label === "string" ? props.label : props.field} of={props.value}>
      <KnownField {...props} />
    </PartBoundary>
  );
}

function KnownField({ isUntouched, onStart, ...props }: FormFieldProps) {
  const { field, value, change, label } = props;
  const kind = fieldKindOf(props.display || undefined);

  // The document can be replaced by another one whose value is still missing.
  useEffect(() => {
    if (isUntouched) return;
    const start = kind.start?.(props);
    if (!isMissing(start) && start !== value) (onStart ?? change)(field, start);
  });

  return (
    <Widget
      {...props}
      label={typeof label === "string" ? isolated(label, spokenLanguage()) : label}
      kind={kind}
      className={classNames(props.config?.className, props.className)}
    />
  );
}

type WidgetProps = FieldWidgetProps & { kind: FieldKindRecord };

/** Every keystroke makes a new document; a widget draws again only when something that it reads changed. */
const Widget = memo(
  function Widget({ kind, ...props }: WidgetProps) {
    return (
      <Suspense fallback={<FieldSkeleton className={props.className} />}>
        <kind.Part {...props} />
      </Suspense>
    );
  },
  (before, after) =>
    [...new Set([...Object.keys(before), ...Object.keys(after)] as (keyof WidgetProps)[])].every(
      (name) => name === "document" || Object.is(before[name], after[name]),
    ) && readsTheSame(after.kind, after, before.document, after.document),
);
