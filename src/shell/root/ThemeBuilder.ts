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
import { BrandConfig } from "../../core/support/brand/BrandConfig";
import SuggestionList from "../../ui/forms/SuggestionList";
import { targetSize } from "../../ui/forms/targetSize";
import { endOpeningPress } from "../../ui/menus/endOpeningPress";

const systemFonts = "-apple-system,system-ui,sans-serif";

/** The colour itself, or the nearest darker one that can be read as text on the page. */
function asText(color: string): string {
  const { ground } = BrandConfig.look;
  let ink = color;
  while (getContrastRatio(ink, ground) < 4.5) ink = darken(ink, 0.08);
  return ink;
}

/** iPhones enlarge the page for whoever writes in smaller letters, and leave it so. */
const largeToTouch = { "@media (pointer: coarse)": { fontSize: "1rem" } };

/** In pixels, for whoever left the size of text in their browser as it was. */
const letters = (size: number, line: number) => ({
  fontSize: `${size / 16}rem`,
  lineHeight: `${line / 16}rem`,
});

/**
 * Screen readers find the page again as soon as it has the focus back, not when the dialog has faded. Chrome takes a
 * hidden focus for a mistake, and from then on hides the page behind no dialog.
 */
const shownWithFocus = { closeAfterTransition: false };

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
      h1: { ...letters(24, 32), fontWeight: 700 },
      h2: { ...letters(18, 26), fontWeight: 700 },
      h3: { ...letters(15, 22), fontWeight: 700 },
      h6: { ...letters(18, 26), fontWeight: 700 },
      subtitle1: { ...letters(15, 22), fontWeight: 700 },
      subtitle2: { ...letters(15, 24), fontWeight: 700 },
      body1: letters(15, 22),
      body2: letters(13, 19),
      caption: letters(13, 18),
      button: { ...letters(15, 22), fontWeight: 700, textTransform: "none" },
    },
    components: {
      MuiAppBar: { defaultProps: { elevation: 0 } },
      MuiAutocomplete: { defaultProps: { slotProps: { listbox: { component: SuggestionList } } } },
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
      // Icons and badges have places that don't grow with the letters.
      MuiBadge: {
        // Its number is read out, too.
        defaultProps: { slotProps: { badge: { "aria-hidden": false } } },
        styleOverrides: { badge: { fontSize: 13 } },
      },
      MuiIconButton: {
        styleOverrides: {
          root: { fontSize: 26 },
          sizeSmall: { fontSize: 19 },
          sizeLarge: { fontSize: 30 },
        },
      },
      MuiSvgIcon: {
        styleOverrides: { fontSizeSmall: { fontSize: 21 }, fontSizeMedium: { fontSize: 26 } },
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
      MuiInputLabel: { styleOverrides: { root: largeToTouch } },
      MuiInputBase: {
        styleOverrides: {
          root: largeToTouch,
          // As high as its letters: phones that enlarge all text don't enlarge "em".
          input: { height: "auto", minHeight: "1.4375em" },
        },
      },
      MuiOutlinedInput: {
        styleOverrides: {
          // Safari leaves the border as it was before its gap for the label grew or went.
          notchedOutline: { "& > legend": { transition: "none" } },
          root: inked((color) => ({
            "&.Mui-focused:not(.Mui-error) .MuiOutlinedInput-notchedOutline": { borderColor: color },
          })),
        },
      },
      MuiDrawer: { defaultProps: shownWithFocus },
      MuiDialog: {
        defaultProps: shownWithFocus,
        styleOverrides: { paper: { boxShadow: "0 8px 32px rgb(0 0 0 / 0.16)" } },
      },
      MuiMenu: { defaultProps: { slotProps: { root: { onMouseUpCapture: endOpeningPress } } } },
      // In a window as wide as a tablet's, the kit makes them as low as for a mouse.
      MuiMenuItem: {
        styleOverrides: { root: { "@media (pointer: coarse) and (min-width: 600px)": { minHeight: 44 } } },
      },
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
      error: { main: asText("#d32f2f") },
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
