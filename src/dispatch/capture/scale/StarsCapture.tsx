import { Box, Rating } from "@mui/material";
import { useId } from "react";
import { FormattedMessage } from "react-intl";
import FieldCaption from "../../../ui/forms/FieldCaption";
import type { CaptureControlProps } from "../CaptureControlProps";
import { titleOf } from "../CaptureProperty";
import { positionOf } from "./scale";

export default function StarsCapture({ component, value, onChange, disabled }: CaptureControlProps) {
  const name = useId();
  // A lit star is an answer, so none is lit before there is one.
  const shown = positionOf(value, { ...component, minimum: 0 });
  return (
    <div>
      <FieldCaption id={name}>{titleOf(component)}</FieldCaption>
      <Box sx={{ display: "flex", justifyContent: "center" }}>
        <Rating
          size="large"
          name={name}
          role="radiogroup"
          aria-labelledby={name}
          emptyLabelText={<FormattedMessage id="label.not-set" defaultMessage="Not set" />}
          max={Number(component.maximum ?? 5)}
          value={shown || null}
          disabled={disabled}
          // A tap on the last lit star confirms it; the row itself would put all stars out.
          onChange={(_, stars) => onChange(stars ?? shown)}
        />
      </Box>
    </div>
  );
}
