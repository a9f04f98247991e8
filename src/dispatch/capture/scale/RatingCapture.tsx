import { Box, ButtonBase, Stack, Typography } from "@mui/material";
import { formatNumber, rounded } from "../../../core/support/numbers/numbers";
import { capitalized } from "../../../core/support/texts/texts";
import FieldCaption from "../../../ui/forms/FieldCaption";
import { asText } from "../../../ui/forms/text/asText";
import Icon from "../../../ui/icons/Icon";
import type { CaptureControlProps } from "../CaptureControlProps";
import { titleOf } from "../CaptureProperty";
import ScaleSlider from "./ScaleSlider";
import { markedNumbers, type Scale, scaleOf } from "./scale";

/** A number on a scale whose steps have words or faces. */
export default function RatingCapture(props: CaptureControlProps) {
  const { component, value, onChange, disabled } = props;
  const { icons, marks = true } = component.$capture ?? {};
  const captions = component.enum;
  const scale = scaleOf(component);
  const { min, max, step } = scale;
  const numbers = markedNumbers(scale);
  const hasIconMarks = icons?.length === numbers.length && numbers.length === (max - min) / step + 1;
  const hasCaption = captions && captions.length >= 3 && (max - min) / step <= 5;
  const caption = hasCaption && captions[Math.round((Number(value ?? 0) - min) / step)];
  return (
    <div>
      <FieldCaption>{titleOf(component)}</FieldCaption>
      {hasCaption && (
        // The number that floats over the thumb must leave the word readable.
        <Typography aria-live="polite" sx={{ minHeight: 22, mb: 4, textAlign: "center", fontWeight: 700 }}>
          {capitalized(asText(caption))}
        </Typography>
      )}
      <Box sx={hasIconMarks ? { pb: 1.5 } : undefined}>
        <ScaleSlider
          {...props}
          marks={
            // Faces say what the numbers would.
            (marks || hasIconMarks) &&
            numbers.map((number, position) => ({
              value: number,
              label: hasIconMarks ? (
                <Icon icon={icons[position]} style={{ fontSize: "2em" }} />
              ) : (
                formatNumber(number, "0,0")
              ),
            }))
          }
        />
      </Box>
      {icons && icons.length !== max - min + 1 && (
        <Stack direction="row" sx={{ justifyContent: "space-between" }}>
          {icons.map((icon, position) => (
            <ButtonBase
              key={position}
              disabled={disabled}
              aria-label={String(iconNumber(position, icons.length, scale))}
              onClick={() => onChange(iconNumber(position, icons.length, scale))}
              sx={{
                minWidth: 44,
                minHeight: 44,
                fontSize: 22,
                borderRadius: 1,
                justifyContent:
                  position === 0 ? "flex-start" : position === icons.length - 1 ? "flex-end" : "center",
              }}
            >
              <Icon icon={icon} className={icon.includes("text-") ? undefined : "text-muted"} />
            </ButtonBase>
          ))}
        </Stack>
      )}
      {!icons && captions && <Captions {...props} captions={captions} scale={scale} />}
    </div>
  );
}

/** The number that an icon under the slider stands for: the one above it. */
function iconNumber(position: number, count: number, { min, max, step }: Scale): number {
  if (position === 0) return min;
  if (position === count - 1) return max;
  const distance = ((max - min) * position) / (count - 1);
  return count === 3 ? min + distance : rounded(min + step * Math.round(distance / step), 5);
}

type CaptionsProps = CaptureControlProps & { captions: readonly unknown[]; scale: Scale };

function Captions({ captions, scale, onChange, disabled }: CaptionsProps) {
  if (captions.length === 2) {
    return (
      <Stack direction="row" sx={{ justifyContent: "space-between", gap: 2 }}>
        {captions.map((caption, position) => (
          <ButtonBase
            key={position}
            disabled={disabled}
            onClick={() => onChange(position === 0 ? scale.min : scale.max)}
            sx={{ minHeight: 44, px: 0.5, typography: "body2", borderRadius: 1 }}
          >
            {asText(caption)}
          </ButtonBase>
        ))}
      </Stack>
    );
  }
  return (
    <Box sx={{ display: "grid", gridAutoColumns: "minmax(0, 1fr)", gridAutoFlow: "column", gap: 0.5 }}>
      {captions.map((caption, position) => (
        <Typography key={position} variant="caption" sx={{ textAlign: "center", overflowWrap: "anywhere" }}>
          {asText(caption)}
        </Typography>
      ))}
    </Box>
  );
}
