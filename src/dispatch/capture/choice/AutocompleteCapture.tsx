import { useIntl } from "react-intl";
import { isMissing } from "../../../core/support/documents/isMissing";
import AutocompleteInput, {
  type AutocompleteInputProps,
  type AutocompleteValue,
} from "../../../ui/forms/AutocompleteInput";
import type { CaptureControlProps } from "../CaptureControlProps";
import CaptureGroup from "../CaptureGroup";

const nothing: AutocompleteInputProps["entries"] = [];

export default function AutocompleteCapture({ component, value, onChange, disabled }: CaptureControlProps) {
  const intl = useIntl();
  const { placeholder, addCustom } = component.$capture ?? {};
  return (
    <CaptureGroup disabled={disabled}>
      <AutocompleteInput
        entries={(component.$data?.source as AutocompleteInputProps["entries"]) ?? nothing}
        value={value as AutocompleteValue | undefined}
        // A record without words would count as a choice.
        onChange={(chosen) => onChange(isMissing(chosen.value) ? undefined : chosen)}
        title={component.title}
        placeholder={
          placeholder ||
          intl.formatMessage({ id: "dispatch.edit.selection", defaultMessage: "Enter selection" })
        }
        addCustom={
          addCustom ||
          intl.formatMessage({ id: "dispatch.edit.addCustom", defaultMessage: "Add custom entry..." })
        }
      />
    </CaptureGroup>
  );
}
