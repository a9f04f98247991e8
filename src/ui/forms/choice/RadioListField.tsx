import type { FieldWidgetProps } from "../FieldWidgetProps";
import Radios from "./Radios";
import { useChoices } from "./useChoices";

export default function RadioListField(props: FieldWidgetProps) {
  return <Radios {...props} choices={useChoices(props)} />;
}
