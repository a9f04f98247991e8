/*
 * Wraps the layouts field and adds a fault that names tasks which the content lacks. The items of
 * a day lead to variants of the program, their handles are compared with the tasks in the content,
 * and those left over are shown.
 */
import { FormattedMessage } from "react-intl";
import {
  type ProgramBaseDocument,
  type ProgramDayEntry,
  variantFromHandleFromList,
} from "../../../core/programs/ProgramPlan";
import { getPath } from "../../../core/support/documents/paths";
import { lostNameText } from "../choice/pluck";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import { asText } from "../text/asText";
import LayoutsField from "./LayoutsField";
import { useContentTasks } from "./useContentTasks";

/** What a program's day plays, or what `opts` names. It is marked while it lacks a task that is named there. */
export default function DayContentField(props: FieldWidgetProps) {
  const { value, document } = props;
  // `opts.path` goes before the field's own place in the document.
  const { path = props.place ?? "" } = (props.opts ?? {}) as { path?: string };
  const { data: tasks = [], isComplete } = useContentTasks([asText(value)]);
  const { variants } = document as ProgramBaseDocument;
  const { single, grouped } = (getPath(document, path) ?? {}) as ProgramDayEntry;
  // A day may have single items, grouped ones, both or neither. Variants with an action are left
  // out, so they are never reported as missing.
  const played = [single, grouped]
    .flatMap((items) => items ?? [])
    .map((item) => variantFromHandleFromList(variants, item?.variant))
    .flatMap((variant) => (variant && !variant.action ? variant.handle : []));
  // While the list is incomplete, nothing counts as missing.
  const missing = isComplete ? played.filter((handle) => !tasks.some((task) => task.value === handle)) : [];
  return (
    <LayoutsField
      {...props}
      fault={
        missing.length ? (
          <FormattedMessage {...lostNameText} values={{ name: [...new Set(missing)].join(", ") }} />
        ) : undefined
      }
    />
  );
}
