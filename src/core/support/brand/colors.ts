export interface Color {
  red: number;
  green: number;
  blue: number;
  alpha: number;
}

const namedColors: Record<string, string> = {
  black: "#000000",
  blue: "#0000ff",
  brown: "#a52a2a",
  gray: "#808080",
  green: "#008000",
  grey: "#808080",
  navy: "#000080",
  orange: "#ffa500",
  pink: "#ffc0cb",
  purple: "#800080",
  red: "#ff0000",
  teal: "#008080",
  transparent: "#00000000",
  white: "#ffffff",
  yellow: "#ffff00",
};

/** Reads "#06f", "#0066ff", "rgb(0, 102, 255)", "hsl(216, 100%, 50%)" and the common colour names. */
export function parseColor(text: string | null | undefined): Color | undefined {
  const trimmed = (text ?? "").trim().toLowerCase();
  const value = namedColors[trimmed] ?? trimmed;
  const hex = /^#?([0-9a-f]{3,4}|[0-9a-f]{6}|[0-9a-f]{8})$/.exec(value)?.[1];
  if (hex) {
    const digits = hex.length < 6 ? [...hex].map((digit) => digit + digit).join("") : hex;
    const [red, green, blue, alpha = 255] = digits.match(/../g)!.map((pair) => Number.parseInt(pair, 16));
    return { red: red!, green: green!, blue: blue!, alpha: alpha / 255 };
  }
  const [, kind, list] = /^(rgb|hsl)a?\(([^)]+)\)$/.exec(value) ?? [];
  const parts = list?.split(/[\s,/]+/).filter(Boolean) ?? [];
  const [a, b, c, alpha = 1] = parts.map((part, index) => {
    const number = Number.parseFloat(part);
    return part.endsWith("%") ? number / (kind === "rgb" && index < 3 ? 100 / 255 : 100) : number;
  });
  if (a === undefined || b === undefined || c === undefined || [a, b, c, alpha].some(Number.isNaN))
    return undefined;
  return kind === "rgb" ? { red: a, green: b, blue: c, alpha } : { ...fromHue(a, b, c), alpha };
}

/** Any hue in degrees; saturation and lightness go from 0 to 1. */
export function fromHue(hue: number, saturation: number, lightness: number): Omit<Color, "alpha"> {
  const reach = saturation * Math.min(lightness, 1 - lightness);
  const channel = (offset: number) => {
    const k = (((offset + hue / 30) % 12) + 12) % 12;
    return 255 * (lightness - reach * Math.max(-1, Math.min(k - 3, 9 - k, 1)));
  };
  return { red: channel(0), green: channel(8), blue: channel(4) };
}

export function toHex({ red, green, blue }: Omit<Color, "alpha">): string {
  const pair = (channel: number) =>
    Math.round(Math.max(0, Math.min(255, channel)))
      .toString(16)
      .padStart(2, "0");
  return `#${pair(red)}${pair(green)}${pair(blue)}`;
}

/** Each step multiplies the channels by 0.7; half a step is a slight shade. */
export function darken(color: Color, steps = 1): Color {
  const factor = 0.7 ** steps;
  return { ...color, red: color.red * factor, green: color.green * factor, blue: color.blue * factor };
}

function luminance(color: Color): number {
  const [red, green, blue] = [color.red, color.green, color.blue].map((channel) => {
    const part = channel / 255;
    return part <= 0.04045 ? part / 12.92 : ((part + 0.055) / 1.055) ** 2.4;
  });
  return 0.2126 * red! + 0.7152 * green! + 0.0722 * blue!;
}

/** 1 (the same) to 21 (black on white). Text reads well from 4.5 on. */
export function contrast(one: Color, other: Color): number {
  const [light, dark] = [luminance(one), luminance(other)].sort((a, b) => b - a);
  return (light! + 0.05) / (dark! + 0.05);
}

const white: Color = { red: 255, green: 255, blue: 255, alpha: 1 };
const black: Color = { red: 0, green: 0, blue: 0, alpha: 1 };

/** Black or white, whichever reads better on the background. */
export function textOn(background: string): "#000000" | "#ffffff" {
  const color = parseColor(background) ?? white;
  return contrast(color, white) >= contrast(color, black) ? "#ffffff" : "#000000";
}
