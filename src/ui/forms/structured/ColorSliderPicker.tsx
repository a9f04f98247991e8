/*
 * Lets somebody choose a colour by sliders for hue and saturation, with a sample of it beside
 * them. Dragging moves only the local state; the form hears of the colour once, when the drag
 * ends.
 */
import { Box } from "@mui/material";
import { HexColorPicker } from "react-colorful";
import { IconColorTable } from "../../icons/IconColorTable";
import { useFollowedState } from "../useFollowedState";

/**
 * Shared with `ColorPalette`, so that `ColorField` can use either. `color` may be a name as well
 * as a hex code.
 */
export type ColorPickerProps = {
  color: string;
  /** Called once a choice is complete. */
  onChoose: (color: string) => void;
};

/** One row: the colour, its hue, its saturation. */
export default function ColorSliderPicker({ color, onChoose }: ColorPickerProps) {
  // The picker needs a hex code, so names are translated whenever the colour from outside is taken
  // over.
  const [shown, setShown] = useFollowedState(color, (name) => IconColorTable.colorHex(name, "#dddddd"));
  return (
    <Box
      sx={{
        display: "flex",
        gap: 1,
        height: 40,
        "& .react-colorful": { flexDirection: "row-reverse", flex: 1, width: "auto", height: 40, gap: 1 },
        "& .react-colorful__saturation, & .react-colorful__hue": {
          flex: 1,
          height: 40,
          borderRadius: 1,
          borderBottom: 0,
        },
        "& .react-colorful__hue .react-colorful__pointer": { width: 8, height: 40, borderRadius: 0.5 },
        "& .react-colorful__saturation .react-colorful__pointer": { width: 18, height: 18 },
      }}
    >
      <Box
        sx={{ width: 40, height: 40, borderRadius: 1, border: 1, borderColor: "divider" }}
        style={{ backgroundColor: shown }}
      />
      <HexColorPicker color={shown} onChange={setShown} onChangeEnd={onChoose} />
    </Box>
  );
}
