import { Stack, Typography } from "@mui/material";
import { formatNumber } from "../../../core/support/numbers/numbers";
import FieldCaption from "../../../ui/forms/FieldCaption";
import { asText } from "../../../ui/forms/text/asText";
import type { CaptureControlProps } from "../CaptureControlProps";
import { titleOf } from "../CaptureProperty";
import ScaleSlider from "./ScaleSlider";
import { markedNumbers, scaleOf } from "./scale";

/** A number on a scale, with a word at either end. */
export default function RangeCapture(props: CaptureControlProps) {
  const { component } = props;
  const { marks = true, markFormat = "0,0" } = component.$capture ?? {};
  const captions = component.enum ?? [];
  const labels = markedNumbers(scaleOf(component)).map((value) => ({
    value,
    label: formatNumber(value, markFormat),
  }));
  return (
    <div>
      <FieldCaption>{titleOf(component)}</FieldCaption>
      <ScaleSlider {...props} marks={marks ? labels : false} />
      {captions.length > 0 && (
        <Stack direction="row" sx={{ justifyContent: "space-between", gap: 2 }}>
          <Typography variant="caption">{asText(captions[0])}</Typography>
          <Typography variant="caption" sx={{ textAlign: "end" }}>
            {asText(captions.at(-1))}
          </Typography>
        </Stack>
      )}
    </div>
  );
}
