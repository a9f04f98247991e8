import { textOn } from "../../core/support/colors";

/** #4f4fed with its hue turned back by the given degrees. */
export function userColor(degrees: number): string {
  const low = 0x4f;
  const high = 0xed;
  const hue = (((240 - degrees) % 360) + 360) % 360;
  const channel = (offset: number) => {
    const distance = Math.abs(((hue - offset + 540) % 360) - 180);
    const part = Math.min(Math.max((120 - distance) / 60, 0), 1);
    return Math.round(low + (high - low) * part)
      .toString(16)
      .padStart(2, "0");
  };
  return `#${channel(0)}${channel(120)}${channel(240)}`;
}

/** The classes "user-color-0" to "user-color-359", with a text colour that reads on each. */
export function userColorSheet(): string {
  return Array.from({ length: 360 }, (_, degrees) => {
    const color = userColor(degrees);
    return `.user-color-${degrees}{background-color:${color}!important;color:${textOn(color)}}`;
  }).join("");
}
