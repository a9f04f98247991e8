/*
 * Draws one button for each device mode and turns the column spans of a config into grid classes.
 * The parent holds the chosen mode; getWidth goes by the platform instead of that choice.
 */
import { Button } from "@mui/material";
import { getPath } from "../../core/support/documents/paths";
import { Platform } from "../../core/support/platform/Platform";
import FaIcon from "../icons/FaIcon";

export type DeviceMode = "desktop" | "tablet" | "mobile";

/**
 * The fields of a cell's config that hold its span for each device.
 */
const spanNames: Record<DeviceMode, string> = { desktop: "dSpan", tablet: "tSpan", mobile: "mSpan" };

type DeviceModeSwitcherProps = { mode: DeviceMode; onChange: (mode: DeviceMode) => void };

/** Chooses the device whose column widths are shown. */
export default function DeviceModeSwitcher({ mode, onChange }: DeviceModeSwitcherProps) {
  // The current mode's button is disabled, so onChange reports only a different mode.
  return (["desktop", "tablet", "mobile"] as const).map((device) => (
    <Button
      key={device}
      color="primary"
      aria-label={device}
      title={device}
      aria-pressed={device === mode}
      disabled={device === mode}
      onClick={() => onChange(device)}
      sx={{ minWidth: 44, "&.Mui-disabled": { bgcolor: "grey.200" } }}
    >
      <FaIcon icon={device} />
    </Button>
  ));
}

DeviceModeSwitcher.getMode = (): DeviceMode => {
  // Asked first, so a device that counts as both tablet and mobile is a tablet.
  if (Platform.isTablet) return "tablet";
  return Platform.isMobile ? "mobile" : "desktop";
};

// Gives the field name alone, such as "tSpan", without the cell's key.
DeviceModeSwitcher.getPath = (mode: DeviceMode): string => spanNames[mode];

/** How many of twelve columns a cell takes on the device. */
DeviceModeSwitcher.getSpan = (
  config: unknown,
  key: string,
  mode: DeviceMode = DeviceModeSwitcher.getMode(),
): number => Number(getPath(config, `${key}.${spanNames[mode]}`) ?? getPath(config, `${key}.span`) ?? 12);

// On mobile, a cell with an mSpan of 6 gets "col-sm-6"; one without any span elsewhere gets
// "col-md-12".
DeviceModeSwitcher.getWidth = (config: unknown, key: string): string =>
  `col-${Platform.isMobile ? "sm" : "md"}-${DeviceModeSwitcher.getSpan(config, key)}`;
