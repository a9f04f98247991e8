import { useState } from "react";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import EntitySelect from "./EntitySelect";
import LayoutQueryLoader, { type LayoutChoice } from "./LayoutQueryLoader";

export default function LayoutsField(props: FieldWidgetProps) {
  const [layouts, setLayouts] = useState<LayoutChoice[]>();
  return (
    <LayoutQueryLoader query={props.config?.query} onData={setLayouts}>
      <EntitySelect {...props} entities={layouts} canBeUnset />
    </LayoutQueryLoader>
  );
}
