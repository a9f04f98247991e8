import { InputBase, NativeSelect } from "@mui/material";
import { Suspense } from "react";
import { lazyPart } from "../../kinds/lazyPart";
import { nameChoices, namesOf } from "../choice/pluck";
import { withStored } from "../choice/withStored";
import { FieldKind } from "../FieldKind";
import { SelectOptions } from "../SelectOptions";
import { asWholeText } from "../text/asText";
import type { TableCellProps } from "./TableCellValue";

const MetricOptions = lazyPart(() => import("../entities/MetricOptions"));

type TableCellInputProps = TableCellProps & {
  id: string;
  autoFocus: boolean;
  onChange: (value: string) => void;
};

/** Changes what a cell holds. A menu of its own would take the focus out of the row, and end it. */
export default function TableCellInput(props: TableCellInputProps) {
  const { id, column, value, document, place, autoFocus, onChange } = props;
  const { title, kind, opts } = column;
  const isColor = kind === FieldKind.COLOR;
  const input = {
    fullWidth: true,
    type: isColor ? "color" : "text",
    autoFocus,
    // An empty one would look black.
    value: asWholeText(value) || (isColor ? "#dddddd" : ""),
    inputProps: {
      "aria-label": title,
      list: kind === FieldKind.METRIC ? id : undefined,
      // A colour has no letters that give the field its height.
      style: isColor ? { height: "1.4375em" } : undefined,
    },
    onChange: ({ target }: { target: { value: string } }) => onChange(target.value),
  };
  if (kind === FieldKind.PLUCK || kind === FieldKind.DROPDOWN) {
    const choices =
      kind === FieldKind.PLUCK
        ? nameChoices(document, namesOf({ opts, place }))
        : SelectOptions.getOptionsList({ opts });
    return (
      <NativeSelect {...input} input={<InputBase />}>
        <option value="" aria-label="-" />
        {withStored(choices, input.value).map((choice) => (
          <option key={String(choice.value)} value={String(choice.value)}>
            {choice.display}
          </option>
        ))}
      </NativeSelect>
    );
  }
  return (
    <>
      <InputBase {...input} />
      {kind === FieldKind.METRIC && (
        <Suspense>
          <MetricOptions id={id} {...(opts as object)} />
        </Suspense>
      )}
    </>
  );
}
