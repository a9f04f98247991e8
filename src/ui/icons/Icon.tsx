import { IconButton } from "@mui/material";
import type { CSSProperties, MouseEvent } from "react";
import { BrandConfig } from "../../core/support/brand/BrandConfig";
import { classNames } from "../layout/classNames";
import { IconColorTable } from "./IconColorTable";

type IconProps = {
  icon?: string | null;
  color?: string | null;
  style?: CSSProperties;
  className?: string;
  /** Further classes for the glyph. */
  iconClass?: string;
  onClick?: (event: MouseEvent<HTMLElement>) => void;
  /** Shows the badge that the name carries ("exponent-lock"). */
  exponent?: boolean;
  /** What a pressable icon does, for assistive technology; its name when not given. */
  label?: string;
};

/** An icon of an org document, by name: a glyph, a brand's logo or nothing for "none". */
export default function Icon(props: IconProps) {
  const { color, style, className, iconClass, onClick, exponent, label } = props;
  const name = props.icon || "fal fa-star";
  if (name === "none") return null;
  if (Icon.isBrand(name)) return Icon.asBrand(name, props);

  const hex = IconColorTable.colorHex(color);
  const glyphClass = IconColorTable.iconClass(name);
  const glyph = (classes?: string) => (
    <i
      // A fresh element has no colour left over.
      key={hex}
      aria-hidden
      ref={(element) => {
        // Utility classes in the documents colour their icons too; the given colour wins.
        if (hex) element?.style.setProperty("color", hex, "important");
      }}
      className={classNames(glyphClass, classes, iconClass, "fa-fw")}
      style={style}
    />
  );

  if (onClick) {
    return (
      <IconButton
        aria-label={label ?? name.replace(/.*(fa|flaticon|ss)-/, "").replaceAll("-", " ")}
        onClick={onClick}
        style={{ color: hex, ...style }}
      >
        {glyph(className)}
        {Icon.exponent(name)}
      </IconButton>
    );
  }
  if (exponent && name.includes("exponent-")) {
    return (
      <span className={classNames("d-inline", className)}>
        {glyph()}
        {Icon.exponent(name)}
      </span>
    );
  }
  return glyph(className);
}

Icon.defaultHeight = {
  display: "inline-grid",
  placeContent: "center",
  height: "48px",
  lineHeight: "48px",
  fontSize: "22px",
} satisfies CSSProperties;

Icon.isBrand = (name: string) => (BrandConfig.brands as readonly string[]).includes(name);

Icon.asBrand = (name: string, { className, style }: IconProps) => (
  <img src={BrandConfig.logo("color", name)} alt="" className={className} style={{ height: 24, ...style }} />
);

Icon.exponent = (name: string) => {
  if (name.includes("exponent-lock")) return badge("fas fa-lock");
  if (name.includes("exponent-globe")) return badge("far fa-globe-africa");
  if (name.includes("exponent-tamburo")) {
    return (
      <img
        src={BrandConfig.logo("dark")}
        alt=""
        className="rounded-circle bg-white exponent-icon"
        style={{ height: "1rem" }}
      />
    );
  }
  return null;
};

const badge = (glyph: string) => (
  <i aria-hidden className={`${glyph} exponent-icon bg-white`} style={{ padding: 2 }} />
);
