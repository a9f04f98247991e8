import type { CSSProperties } from "react";
import { classNames } from "../layout/classNames";
import { glyphWords } from "./IconColorTable";

type FaIconProps = {
  icon: string;
  /** What it says, where no text beside it does. */
  label?: string;
  className?: string;
  style?: CSSProperties;
};

/** A glyph of the web icon font; a bare name gets the light style. */
export default function FaIcon({ icon, label, className, style }: FaIconProps) {
  // "fas fa-bell" names its style; "fan" and "fast-forward" are bare names that merely begin like one.
  const isClass = /^fa[a-z]? |^fa-/.test(icon);
  return (
    <i
      {...(label ? { role: "img", "aria-label": label } : { "aria-hidden": true })}
      className={classNames(className, glyphWords(isClass ? icon : `fal fa-${icon}`))}
      style={style}
    />
  );
}
