import { Button, Stack } from "@mui/material";
import { useMemo, useState } from "react";
import { FormattedMessage } from "react-intl";
import FieldCaption from "../../../ui/forms/FieldCaption";
import OptionSheetField from "../../../ui/forms/OptionSheetField";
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
    onFullPathChange(newEntryKey(settings, String(attribute), document), settings.value.default);
  }

  return (
    <CaptureGroup disabled={disabled}>
      <Stack spacing={2} sx={{ alignItems: "stretch" }}>
        {dynamicEntries(settings, document).map(({ key, caption }) => (
          <div key={key}>
            {caption && <FieldCaption>{caption}</FieldCaption>}
            <CaptureField
              api={key}
              component={settings.value}
              value={document[key]}
              document={document}
              onChange={onFullPathChange}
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
