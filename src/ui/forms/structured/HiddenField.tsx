import { useWrittenDefault } from "../choice/useWrittenDefault";
import type { FieldWidgetProps } from "../FieldWidgetProps";

/** Nothing to see: brings a fixed value into the document. */
export default function HiddenField(props: FieldWidgetProps) {
  useWrittenDefault(props, props.ls?.[4]);
  return null;
}
