import { Box, Slider } from "@mui/material";
import type { ReactNode, SyntheticEvent } from "react";
import type { CaptureControlProps } from "../CaptureControlProps";
import { titleOf } from "../CaptureProperty";
import { positionOf, scaleOf } from "./scale";

type ScaleSliderProps = CaptureControlProps & { marks: false | { value: number; label: ReactNode }[] };

/** Whoever drags the slider doesn't swipe the card on which it stands. */
const keepDrag = (event: SyntheticEvent) => event.stopPropagation();

export default function ScaleSlider({ component, value, onChange, disabled, marks }: ScaleSliderProps) {
  return (
    // The labels of the outer marks reach beyond the ends of the line.
    <Box sx={{ px: 1.5 }} onTouchStart={keepDrag} onMouseDown={keepDrag}>
      <Slider
        {...scaleOf(component)}
        aria-label={titleOf(component)}
        value={positionOf(value, component)}
        marks={marks}
        valueLabelDisplay={component.$capture?.markLabel || "auto"}
        disabled={disabled}
        onChange={(_, position) => onChange(position)}
      />
    </Box>
  );
}
