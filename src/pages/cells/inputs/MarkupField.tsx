import { lazy, Suspense, useContext, useEffect } from "react";
import { AppContext } from "../../../core/server/AppContext";
import { dayjs } from "../../../core/support/dates/dates";
import { isMissing } from "../../../core/support/documents/isMissing";
import { unmistakable } from "../../../core/support/numbers/numbers";
import ConditionalField from "../../../ui/forms/ConditionalField";
import { isSame } from "../../../ui/forms/choice/FieldSelect";
import { FieldKind } from "../../../ui/forms/FieldKind";
import type { FieldConfig } from "../../../ui/forms/FieldSpec";
import { SelectOptions } from "../../../ui/forms/SelectOptions";
import { useFollowedState } from "../../../ui/forms/useFollowedState";
import { retriable } from "../../../ui/loading/retriable";
import { shownCells } from "../../host/formFields";
import { PageContext, usePage } from "../../host/usePage";
import type { CellProps } from "../CellProps";
import { sharedValue } from "./sharedValue";

const FormFile = lazy(retriable(() => import("./FormFile")));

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

/** The form library has no input of their own for these. */
const written: Record<string, FieldKind | undefined> = { phone: FieldKind.FIELD, time: FieldKind.FIELD };

type Form = NonNullable<FieldSettings["form"]>;

/** The choice whose value or name is given. Any other one isn't shown, and nobody would know that they store it. */
function chosen(given: unknown, form: Form): unknown {
  if (isMissing(given)) return undefined;
  const choices = SelectOptions.getOptionsList(form);
  // Choices can also be written as a record, which is no list.
  if (choices.length === 0 || choices.some(({ value }) => isSame(value, given))) return given;
  return choices.find(({ display }) => display === given)?.value;
}

/** Documents write defaults as texts. */
const starts: Record<string, ((given: unknown, form: Form) => unknown) | undefined> = {
  boolean: (given) => (isMissing(given) ? undefined : String(given) === "true"),
  checkbox(given, form) {
    const checked = [given].flat().flatMap((each) => chosen(each, form) ?? []);
    return checked.length > 0 ? checked : undefined;
  },
  date: (given) => (dayjs(given as string).isValid() ? given : undefined),
  // It offers what is stored beside its choices.
  dropdown: (given, form) => chosen(given, form) ?? given,
  radio: chosen,
  radioList: chosen,
  select: chosen,
};

/** One field of a form that a page is made into. The cell's own kind names that of the field. */
export default function MarkupField({ cell, layout, context, updateShared }: CellProps<FieldSettings>) {
  const { property = "", condition, ...form } = cell.form ?? {};
  const isShown = usePage(
    ({ shared }) => !condition || shownCells({ layout, context }, shared).includes(cell),
  );
  const formId = usePage((page) => page.formId);
  if (!isShown) return null;
  const kind = cell.tile ?? "";
  return (
    <ShownField
      key={formId}
      {...form}
      {...{ property, formId, updateShared }}
      default={starts[kind] ? starts[kind](form.default, form) : form.default}
      kind={written[kind] ?? kind}
      title={cell.title}
      isAboutOthers={context !== undefined && context !== AppContext.userId}
    />
  );
}

/** Numbers are typed into fields for any text, too, and calculated with. */
const storable = (entered: unknown) => (typeof entered === "string" ? unmistakable(entered) : entered);

type ShownFieldProps = Omit<NonNullable<FieldSettings["form"]>, "condition"> &
  Pick<CellProps, "updateShared"> & {
    property: string;
    formId: string;
    kind?: string;
    title?: string;
    isAboutOthers: boolean;
  };

function ShownField(props: ShownFieldProps) {
  const { property, formId, default: start, className, updateShared, ...field } = props;
  const { draft } = useContext(PageContext);
  const stored = usePage(({ shared }) => sharedValue(shared, property));
  const isEmpty = usePage(({ shared }) => !(property in shared)) && stored === undefined;
  const value = isEmpty ? start : stored;
  const [shown, setShown] = useFollowedState<unknown, unknown>(value, (stored, typed) =>
    storable(typed) === stored ? typed : stored,
  );
  useEffect(() => {
    if (property && start !== undefined && isEmpty) updateShared(property, start);
  }, [property, start, isEmpty, updateShared]);

  const write = (name: string, next: unknown, isEntered: boolean) => {
    if (!name) return;
    setShown(next);
    updateShared(name, storable(next), isEntered);
  };
  // Whoever else saves the values can't wait for the file.
  if (field.kind === FieldKind.ATTACHMENT && draft) {
    return (
      <Suspense>
        <FormFile
          field={property}
          label={field.title}
          value={shown}
          className={className ?? "mt-2"}
          parentId={formId}
          change={(name, next) => write(name, next, true)}
        />
      </Suspense>
    );
  }
  return (
    <ConditionalField
      flat
      {...field}
      path={property}
      value={shown}
      className={className ?? "mt-2"}
      parentId={formId}
      onChange={(name, next) => write(name, next, true)}
      onStart={(name, next) => write(name, next, false)}
    />
  );
}
