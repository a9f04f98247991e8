import { BrandConfig } from "../brand/BrandConfig";
import { Platform } from "./Platform";

const top = "var(--safe-area-inset-top)";
const bottom = "var(--safe-area-inset-bottom)";

function sum(pixels: readonly number[]): number {
  return pixels.reduce((total, pixel) => total + pixel, 0);
}

/** Only iPhones with a notch and a home bar leave room for them. */
function hasInsets(): boolean {
  return Platform.isIOS && !Platform.isOldSafari && !Platform.isIPad;
}

function heightWithout(viewHeight: number, pixels: readonly number[], ...insets: string[]): string {
  const room = hasInsets() ? insets.map((inset) => ` - ${inset}`).join("") : "";
  return `calc(${viewHeight}vh - ${sum(pixels)}px${room})`;
}

function withInsets(expression: string, operator: "+" | "-", atTop: boolean, atBottom: boolean): string {
  if (!hasInsets()) return `calc(${expression})`;
  return `calc(${expression}${atBottom ? ` ${operator} ${bottom}` : ""}${atTop ? ` ${operator} ${top}` : ""})`;
}

/** CSS lengths that leave room for headers and for the phone's safe areas. */
export const LayoutMetrics = {
  calcHeaderOffset: (...pixels: number[]): string =>
    hasInsets() ? `calc(${sum(pixels)}px + ${top})` : `${sum(pixels)}px`,

  calcHeight: (...pixels: number[]): string => LayoutMetrics.calcHeightFromView(100, pixels),

  calcHeightFromView: (viewHeight: number, pixels: readonly number[]): string =>
    heightWithout(viewHeight, pixels, bottom, top),

  calcHeightTopOnly: (viewHeight: number, ...pixels: number[]): string =>
    heightWithout(viewHeight, pixels, top),

  calcHeightBottomOnly: (viewHeight: number, pixels: readonly number[]): string =>
    heightWithout(viewHeight, pixels, bottom),

  /** Of a list below other things: in a low window it still shows an entry, and what is around it scrolls. */
  atLeastAnEntry: (height: string): string => `max(220px, ${height})`,

  calcDim: (expression: string, atTop = false, atBottom = false): string =>
    withInsets(expression, "+", atTop, atBottom),

  calcSpan: (expression: string, atTop = false, atBottom = false): string =>
    withInsets(expression, "-", atTop, atBottom),

  fullHeight: (): string => (Platform.isIOS ? `calc(100vh - ${bottom})` : "100vh"),

  /** On the web the tabs share the bar's line where there is room, and else have one of their own. */
  narrowWindow: "(max-width: 899.95px)",

  get header(): number {
    const hasTabLine = !Platform.toolbarOnBottom && window.matchMedia?.(LayoutMetrics.narrowWindow).matches;
    if (Platform.isWeb) return hasTabLine ? 106 : 58;
    return BrandConfig.look.mainEntries === "tabs" ? 100 : 52;
  },

  /** What stands at the lower edge of a screen: an iPhone's tabs, and the bar by which a phone leads home. */
  get foot(): string {
    return Platform.toolbarOnBottom ? `(49px + ${bottom})` : bottom;
  },

  get simpleHeader(): number {
    return Platform.isWeb ? 58 : 52;
  },

  get standardHeader(): number {
    return Platform.isWeb ? 58 : 56;
  },

  admin: 56,

  /** Classes of scrolling lists. */
  get scrollPadding(): string {
    return Platform.isMobile ? "py-1" : "px-3 py-2";
  },
};
