import { useEffect, useState } from "react";
import { useIntl } from "react-intl";
import { isMissing } from "../../core/support/documents/isMissing";
import { RuleEngine } from "../../expressions/conditions/RuleEngine";
import ActionSheet from "../menus/ActionSheet";
import { isSame } from "./choice/FieldSelect";
import PopupValueDisplay, { type PopupOption } from "./PopupValueDisplay";

/** The parts of a tracker schema's property that the sheet reads. */
export type OptionSheetProperty = {
  title?: string;
  $api?: string;
  $data?: { source?: readonly PopupOption[] };
  $capture?: { auto?: readonly { rule?: string; value?: unknown }[]; readonly?: unknown };
};

type OptionSheetFieldProps = {
  component: OptionSheetProperty;
  value?: unknown;
  /** Somebody goes on with a new record: what they chose in it isn't stored, and `readonly` doesn't lock it. */
  isDraft?: boolean;
  /** The record's values, which the rules for a first value look at. */
  document?: Record<string, unknown>;
  onChange: (value?: unknown) => void;
  /** Gets the value that the rules choose first; `onChange` does where there is no difference. */
  onStart?: (value: unknown) => void;
  /** Shows the sheet without a tap, until `onClose`. */
  active?: boolean;
  onClose?: () => void;
};

/** Chooses one option in a sheet. */
export default function OptionSheetField(props: OptionSheetFieldProps) {
  const { component, value, isDraft, document, onChange, onStart, active, onClose } = props;
  const { formatMessage } = useIntl();
  const { $capture, $data } = component;
  const [isOpen, setOpen] = useState(false);
  const [isNew] = useState(isMissing(value));
  const [isChoosing, setChoosing] = useState(false);

  // An empty value says that somebody took back their choice.
  // biome-ignore lint/correctness/useExhaustiveDependencies: rules choose the first value only
  useEffect(() => setChoosing(value === undefined || value === null), []);
  // A moment later all fields have their defaults: the rules look at these, and count for more than the own one.
  // biome-ignore lint/correctness/useExhaustiveDependencies: as above
  useEffect(() => {
    if (!isChoosing) return;
    const match = $capture?.auto?.find(({ rule }) => !rule || RuleEngine.run(rule, { values: document }));
    if (!match) return;
    const option = $data?.source?.find((each) => isSame(each.value, match.value));
    (onStart ?? onChange)(option?.value ?? match.value);
  }, [isChoosing]);

  function open() {
    if (!$capture?.readonly || isDraft || isMissing(value) || isNew) setOpen(true);
  }

  // Somebody who only had a look keeps what was chosen.
  function close() {
    setOpen(false);
    onClose?.();
  }

  const options = ($data?.source ?? []).map((option) => ({
    label: option.display ?? "",
    icon: option.icon,
    color: option.color,
    selected: isSame(option.value, value),
    fn: () => onChange(option.value),
  }));
  const none = formatMessage({ id: "field.no-choice", defaultMessage: "No choice" });
  return (
    <>
      {!active && <PopupValueDisplay value={value} $data={$data} onOpen={open} />}
      <ActionSheet
        bottom
        show={isOpen || active}
        close={close}
        opts={{
          title: component.title || component.$api,
          buttons: isMissing(value)
            ? options
            : [...options, { label: none, icon: "far fa-ban", fn: () => onChange() }],
        }}
      />
    </>
  );
}
