import { indigo } from "@mui/material/colors";
import {
  type CSSObject,
  createTheme,
  darken,
  getContrastRatio,
  type Theme,
  type ThemeOptions,
} from "@mui/material/styles";
import { OrgSession } from "../../core/server/OrgSession";
import { BrandConfig } from "../../core/support/BrandConfig";
import { targetSize } from "../../ui/forms/targetSize";

const systemFonts = "-apple-system,system-ui,sans-serif";

/** The colour itself, or the nearest darker one that can be read as text on the page. */
function asText(color: string): string {
  const { ground } = BrandConfig.look;
  let ink = color;
  while (getContrastRatio(ink, ground) < 4.5) ink = darken(ink, 0.08);
  return ink;
}

/** The look that all screens share; only the two org colours differ. */
function look(primary: string, secondary: string): ThemeOptions {
  const fontFamily = ThemeBuilder.fontName();
  const ink = { primary: asText(primary), secondary: asText(secondary) };
  /** The style of a part whose property names an org colour, in the ink of that colour. */
  const inked = (style: (color: string) => CSSObject, property = "color") => ({
    variants: (["primary", "secondary"] as const).map((name) => ({
      props: { [property]: name },
      style: style(ink[name]),
    })),
  });
  const checked = inked((color) => ({
    "&:is(.Mui-checked, .MuiCheckbox-indeterminate):not(.Mui-disabled)": { color },
  }));
  return {
    shape: { borderRadius: 10 },
    typography: {
      fontFamily,
      fontSize: 15,
      fontWeightMedium: 700,
      h1: { fontSize: 24, lineHeight: "32px", fontWeight: 700 },
      h2: { fontSize: 18, lineHeight: "26px", fontWeight: 700 },
      h3: { fontSize: 15, lineHeight: "22px", fontWeight: 700 },
      h6: { fontSize: 18, lineHeight: "26px", fontWeight: 700 },
      subtitle1: { fontSize: 15, lineHeight: "22px", fontWeight: 700 },
      body1: { fontSize: 15, lineHeight: "22px" },
      body2: { fontSize: 13, lineHeight: "19px" },
      caption: { fontSize: 13, lineHeight: "18px" },
      button: { fontSize: 15, lineHeight: "22px", fontWeight: 700, textTransform: "none" },
    },
    components: {
      MuiAppBar: { defaultProps: { elevation: 0 } },
      MuiButton: {
        defaultProps: { disableElevation: true },
        styleOverrides: {
          root: {
            minHeight: targetSize(),
            variants: (["primary", "secondary"] as const).flatMap((color) =>
              (["text", "outlined"] as const).map((variant) => ({
                props: { color, variant },
                style: { color: ink[color] },
              })),
            ),
          },
          sizeLarge: { minHeight: 48, paddingInline: 24 },
        },
      },
      MuiCard: { defaultProps: { variant: "outlined" } },
      MuiLink: {
        defaultProps: { underline: "hover" },
        styleOverrides: { root: inked((color) => ({ color })) },
      },
      MuiCheckbox: { styleOverrides: { root: checked } },
      MuiRadio: { styleOverrides: { root: checked } },
      MuiCircularProgress: {
        // A ring that shrinks is painted anew for every frame, and stands still while the page is at work.
        defaultProps: { disableShrink: true },
        styleOverrides: { root: inked((color) => ({ color })) },
      },
      MuiSlider: { styleOverrides: { root: inked((color) => ({ color })) } },
      MuiTab: { styleOverrides: { root: inked((color) => ({ "&.Mui-selected": { color } }), "textColor") } },
      MuiTabs: {
        styleOverrides: { indicator: inked((color) => ({ backgroundColor: color }), "indicatorColor") },
      },
      MuiFormLabel: {
        styleOverrides: { root: inked((color) => ({ "&.Mui-focused:not(.Mui-error)": { color } })) },
      },
      MuiTypography: { styleOverrides: { root: inked((color) => ({ color })) } },
      // iPhones enlarge the page for whoever writes in smaller letters, and leave it so.
      MuiInputBase: { styleOverrides: { root: { "@media (pointer: coarse)": { fontSize: 16 } } } },
      MuiOutlinedInput: {
        styleOverrides: {
          root: inked((color) => ({
            "&.Mui-focused:not(.Mui-error) .MuiOutlinedInput-notchedOutline": { borderColor: color },
          })),
        },
      },
      MuiDialog: { styleOverrides: { paper: { boxShadow: "0 8px 32px rgb(0 0 0 / 0.16)" } } },
      MuiListItemButton: { styleOverrides: { root: { minHeight: 44 } } },
      MuiTooltip: { defaultProps: { enterDelay: 400 } },
    },
  };
}

function themeFrom(primary: ThemeOptions["palette"], colors: [string, string]): Theme {
  const theme = createTheme({
    palette: {
      mode: ThemeBuilder.themeType(),
      contrastThreshold: 4.5,
      background: { default: "#fbfbfb", paper: "#fff" },
      divider: "rgba(0, 0, 0, 0.08)",
      ...primary,
    },
    ...look(...colors),
  });
  // The language, and with it the direction, can change while an org's theme is in use.
  return Object.defineProperty(theme, "direction", { get: () => document.dir || "ltr", enumerable: true });
}

/** The UI kit's theme in an organisation's colours and the brand's typeface. */
export const ThemeBuilder = {
  createTheme: (primary: string, secondary: string): Theme =>
    themeFrom({ primary: { main: primary }, secondary: { main: secondary } }, [primary, secondary]),

  defaultTheme: (): Theme => themeFrom({ primary: indigo }, [indigo[500], "#f50057"]),

  fontName: (): string => `${BrandConfig.look.font},${systemFonts}`,

  fontColor: OrgSession.fontColor,

  asText,

  themeType: (): "light" => "light",
};
