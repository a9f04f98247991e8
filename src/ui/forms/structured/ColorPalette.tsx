import { Box, styled } from "@mui/material";
import { useId } from "react";
import { HexColorInput } from "react-colorful";
import { useIntl } from "react-intl";
import { fromHue, parseColor, toHex } from "../../../core/support/brand/colors";
import { Platform } from "../../../core/support/platform/Platform";
import { IconColorTable } from "../../icons/IconColorTable";
import type { ColorPickerProps } from "./ColorSliderPicker";

const greys = ["#000000", "#4d4d4d", "#808080", "#b3b3b3", "#dddddd", "#ffffff"];
const hues = [0, 20, 40, 60, 100, 150, 180, 200, 225, 260, 290, 330];
const shades = [78, 50, 30].flatMap((lightness) =>
  hues.map((hue) => toHex(fromHue(hue, 0.75, lightness / 100))),
);

/** Ready colours to tap, and a box for one's own. */
export default function ColorPalette({ color, onChoose }: ColorPickerProps) {
  const intl = useIntl();
  const name = useId();
  const chosen = IconColorTable.colorHex(color, "#dddddd");
  const parsed = parseColor(chosen);
  // In full, or whoever only passes through the box would choose what it shows.
  const current = parsed ? toHex(parsed) : chosen;
  const swatch = Platform.isWeb ? 26 : 44;
  return (
    <Box sx={{ display: "flex", flexWrap: "wrap", gap: 0.5, maxWidth: 360, alignItems: "center" }}>
      {[...shades, ...greys].map((shade) => (
        <Swatch
          key={shade}
          type="radio"
          name={name}
          aria-label={shade}
          checked={shade === current}
          style={{ width: swatch, height: swatch, backgroundColor: shade }}
          onChange={() => {}}
          // Also the one that is shown as chosen: it may only stand for a missing colour.
          onClick={() => onChoose(shade)}
          onKeyDown={(event) => {
            if (event.key !== "Enter") return;
            // It would send the form around the field.
            event.preventDefault();
            onChoose(shade);
          }}
        />
      ))}
      <HexInput
        prefixed
        dir="ltr"
        color={current}
        // Most orgs have colours of their own, which none of the ready ones shows.
        style={{ height: swatch, backgroundImage: `linear-gradient(90deg, ${current} 24px, transparent 0)` }}
        aria-label={intl.formatMessage({ id: "field.color-code", defaultMessage: "Colour code" })}
        onChange={(typed) => {
          if (/^#[0-9a-f]{6}$/i.test(typed)) onChoose(typed);
        }}
        // "#abc" is short for "#aabbcc", but also the way to "#abcdef".
        onBlur={({ currentTarget }) => {
          const [, ...short] = /^#?([0-9a-f])([0-9a-f])([0-9a-f])$/i.exec(currentTarget.value) ?? [];
          if (short.length) onChoose(`#${short.map((digit) => digit + digit).join("")}`);
        }}
      />
    </Box>
  );
}

const Swatch = styled("input")(({ theme }) => ({
  appearance: "none",
  margin: 0,
  border: `1px solid ${theme.palette.divider}`,
  borderRadius: 6,
  cursor: "pointer",
  "&:checked": { outline: `2px solid ${theme.palette.text.primary}` },
}));

const HexInput = styled(HexColorInput)(({ theme }) => ({
  ...theme.typography.body2,
  width: 112,
  paddingInline: "32px 8px",
  border: `1px solid ${theme.palette.divider}`,
  borderRadius: 6,
  color: "inherit",
  background: "none no-repeat",
}));
