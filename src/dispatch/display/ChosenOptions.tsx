import { Box } from "@mui/material";
import Icon from "../../ui/icons/Icon";

export type ChosenOption = { text: string; icon?: string; color?: string };

/** What was chosen, with the icons that stood there to choose from. */
export default function ChosenOptions({ options }: { options: readonly ChosenOption[] }) {
  return options.map(({ text, icon, color }, index) => (
    <span key={index}>
      {index > 0 && ", "}
      <Box component="span" sx={{ display: "inline-flex", alignItems: "center", gap: 0.5 }}>
        {icon && <Icon icon={icon} color={color} />}
        {text}
      </Box>
    </span>
  ));
}
