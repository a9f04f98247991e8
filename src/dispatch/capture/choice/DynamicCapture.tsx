import { Button, Stack } from "@mui/material";
import { useMemo, useState } from "react";
import { FormattedMessage } from "react-intl";
import { quotedKey } from "../../../core/support/documents/paths";
import FieldCaption from "../../../ui/forms/FieldCaption";
import OptionSheetField from "../../../ui/forms/OptionSheetField";
import RemoveButton from "../../../ui/forms/RemoveButton";
import type { CaptureControlProps } from "../CaptureControlProps";
import CaptureField from "../CaptureField";
import CaptureGroup from "../CaptureGroup";
import type { PopupProperty } from "../CaptureProperty";
import { dynamicEntries, newEntryKey, readDynamicSettings } from "./dynamicEntries";

/** Entries that the member adds one by one, each with a value of its own. */
export default function DynamicCapture(props: CaptureControlProps) {
  const { component, document, onFullPathChange, disabled } = props;
  const settings = useMemo(() => readDynamicSettings(component.$capture), [component]);
  const [isChoosing, setChoosing] = useState(false);
  if (!settings) return null;

  function handleChoice(attribute: unknown) {
    if (!attribute || !settings) return;
    // What is added stays there, also where nothing is entered for it.
    const start = settings.value.default ?? null;
    onFullPathChange(quotedKey(newEntryKey(settings, String(attribute), document)), start);
  }

  return (
    <CaptureGroup title={component.title} disabled={disabled}>
      <Stack spacing={2} sx={{ alignItems: "stretch" }}>
        {dynamicEntries(settings, document).map(({ key, caption }) => (
          <div key={key}>
            <Stack direction="row" sx={{ alignItems: "center", justifyContent: "space-between" }}>
              <FieldCaption>{caption}</FieldCaption>
              <RemoveButton onRemove={() => onFullPathChange(quotedKey(key), undefined)} />
            </Stack>
            <CaptureField
              api={quotedKey(key)}
              component={settings.value}
              value={document[key]}
              document={document}
              onChange={(path, entered) => onFullPathChange(path, entered ?? null)}
              fileCount={0}
            />
          </div>
        ))}
        <Button variant="outlined" onClick={() => setChoosing(true)} sx={{ alignSelf: "flex-start" }}>
          <FormattedMessage id="button.add" defaultMessage="Add" />
        </Button>
      </Stack>
      {isChoosing && (
        <OptionSheetField
          active
          component={settings.attribute as PopupProperty}
          document={document}
          onChange={handleChoice}
          onClose={() => setChoosing(false)}
        />
      )}
    </CaptureGroup>
  );
}
