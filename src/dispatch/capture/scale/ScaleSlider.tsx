import { Slider } from "@mui/material";
import { type ReactNode, type SyntheticEvent, useState } from "react";
import TouchMoveDiv from "../../../ui/carousels/TouchMoveDiv";
import type { CaptureControlProps } from "../CaptureControlProps";
import { titleOf } from "../CaptureProperty";
import { positionOf, scaleOf } from "./scale";
import { slidingFinger } from "./slidingFinger";

type ScaleSliderProps = CaptureControlProps & { marks: false | { value: number; label: ReactNode }[] };

/** Whoever drags the slider doesn't swipe the card on which it stands. */
const keepDrag = (event: SyntheticEvent) => event.stopPropagation();

export default function ScaleSlider({ component, value, onChange, disabled, marks }: ScaleSliderProps) {
  const [finger] = useState(slidingFinger);
  return (
    // The labels of the outer marks reach beyond the ends of the line.
    <TouchMoveDiv
      {...(!disabled && finger)}
      style={{ padding: "0 12px" }}
      onTouchStart={keepDrag}
      onMouseDown={keepDrag}
    >
      <Slider
        {...scaleOf(component)}
        aria-label={titleOf(component)}
        value={positionOf(value, component)}
        marks={marks}
        valueLabelDisplay={component.$capture?.markLabel || "auto"}
        disabled={disabled}
        onChange={(_, position) => onChange(position)}
        sx={{ touchAction: "pan-y" }}
      />
    </TouchMoveDiv>
  );
}
