import { useEffect, useState } from "react";
import { RuleEngine } from "../../expressions/conditions/RuleEngine";
import ActionSheet from "../components/ActionSheet";
import PopupValueDisplay, { type PopupOption } from "./PopupValueDisplay";

/** The parts of a tracker schema's property that the sheet reads. */
export type OptionSheetProperty = {
  title?: string;
  $api?: string;
  $data?: { source?: readonly PopupOption[] };
  $capture?: { auto?: readonly { rule?: string; value?: unknown }[]; readonly?: unknown };
};

export type OptionSheetFieldProps = {
  component: OptionSheetProperty;
  value?: unknown;
  /** The record's values, which the rules for a first value look at. */
  document?: Record<string, unknown>;
  onChange: (value?: unknown) => void;
  /** Shows the sheet without a tap. */
  active?: boolean;
};

/** Chooses one option in a sheet. */
export default function OptionSheetField(props: OptionSheetFieldProps) {
  const { component, value, document, onChange, active } = props;
  const { $capture, $data } = component;
  const [isOpen, setOpen] = useState(false);
  const [isNew] = useState(!value);

  // biome-ignore lint/correctness/useExhaustiveDependencies: rules choose the first value only
  useEffect(() => {
    if (value) return;
    const match = $capture?.auto?.find(({ rule }) => !rule || RuleEngine.run(rule, { values: document }));
    if (match) onChange(match.value);
  }, []);

  function open() {
    if (!$capture?.readonly || !value || isNew) setOpen(true);
  }

  // A chosen row closes the sheet first and reports its value afterwards, so the value stands.
  function close() {
    setOpen(false);
    onChange();
  }

  return (
    <>
      <PopupValueDisplay value={value} $data={$data} onOpen={open} />
      <ActionSheet
        show={isOpen || active}
        close={close}
        opts={{
          title: component.title || component.$api,
          buttons: ($data?.source ?? []).map((option) => ({
            label: option.display ?? "",
            icon: option.icon,
            color: option.color,
            fn: () => onChange(option.value),
          })),
        }}
      />
    </>
  );
}
