import { MenuItem } from "@mui/material";
import { type ReactNode, Suspense } from "react";
import { useIntl } from "react-intl";
import FaIcon from "../../icons/FaIcon";
import { lazyPart } from "../../kinds/lazyPart";
import FieldInput from "../FieldInput";
import FieldSkeleton from "../FieldSkeleton";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import type { ChoiceOption } from "../SelectOptions";

export type FieldSelectProps = Pick<
  FieldWidgetProps,
  "field" | "label" | "value" | "change" | "config" | "disabled" | "className"
> & {
  options: readonly ChoiceOption[];
  /** Offers to be without a value, too. */
  offersNone?: boolean;
  /** What is wrong with the stored value. It can be saved nevertheless. */
  fault?: ReactNode;
};

const SearchSelect = lazyPart<FieldSelectProps>(() => import("./SearchSelect"));

/** Of more choices, people search theirs. */
export const longestMenu = 100;

/** A labelled select of one value. A choice without a value is one that can be chosen too. */
export default function FieldSelect({ offersNone, ...props }: FieldSelectProps) {
  const { field, label, value, change, config, disabled, className, fault } = props;
  const { formatMessage } = useIntl();
  const notSet: ChoiceOption = {
    display: formatMessage({ id: "label.not-set", defaultMessage: "Not set" }),
    value: undefined,
  };
  const options = offersNone ? [notSet, ...props.options] : props.options;
  if (options.length > longestMenu) {
    return (
      <Suspense fallback={<FieldSkeleton className={className} />}>
        <SearchSelect {...props} options={options} />
      </Suspense>
    );
  }
  const selected = options.findIndex((option) => isSame(option.value, value));
  return (
    <FieldInput
      select
      label={label}
      value={selected < 0 ? "" : String(selected)}
      disabled={disabled}
      className={className}
      helperText={config?.help}
      fault={fault}
      onChange={(event) => change(field, options[Number(event.target.value)]?.value)}
      slotProps={{
        select: { MenuProps: { slotProps: { paper: { sx: { maxHeight: 400 } } } } },
      }}
    >
      {options.map((option, index) => (
        <MenuItem key={index} value={String(index)}>
          {option.icon && <FaIcon icon={option.icon} className="me-2" />}
          {option.display}
        </MenuItem>
      ))}
    </FieldInput>
  );
}

/** Values come back from stored documents as numbers or as texts. */
export function isSame(a: unknown, b: unknown): boolean {
  return a === b || (a != null && b != null && String(a) === String(b));
}
