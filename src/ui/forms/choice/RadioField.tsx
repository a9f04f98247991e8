import type { FieldWidgetProps } from "../FieldWidgetProps";
import { SelectOptions } from "../SelectOptions";
import Radios from "./Radios";

export default function RadioField(props: FieldWidgetProps) {
  return <Radios {...props} row choices={SelectOptions.getOptionsList(props)} />;
}
