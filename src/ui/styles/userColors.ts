import { fromHue, textOn, toHex } from "../../core/support/brand/colors";

/** #4f4fed with its hue turned back by the given degrees. */
export function userColor(degrees: number): string {
  return toHex(fromHue(240 - degrees, 79 / 97, 158 / 255));
}

/** The classes "user-color-0" to "user-color-359", with a text colour that reads on each. */
export function userColorSheet(): string {
  return Array.from({ length: 360 }, (_, degrees) => {
    const color = userColor(degrees);
    return `.user-color-${degrees}{background-color:${color}!important;color:${textOn(color)}}`;
  }).join("");
}
