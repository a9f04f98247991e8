import { Button } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";
import { Platform } from "../../core/support/platform/Platform";
import { useKeyboardOpen } from "../keyboard/useKeyboardOpen";
import { type SubmitRule, SubmitRuleMatcher } from "./SubmitRuleMatcher";

type SubmitButtonProps = {
  onClick?: () => void;
  disabled?: boolean;
  /** Message id of the text, and its default text. */
  id?: string;
  text?: string;
  /** Steps aside while the soft keyboard is open. */
  hideIfKeyboard?: boolean;
  rules?: SubmitRule[] | null;
  /** The text that the rules' patterns are tested on. */
  ruleMatch?: string | null;
  ruleHandle?: string | null;
  webClassName?: string;
};

const barHeight = 60;

/** The main button of a screen: a bar at the bottom of a phone, a plain button elsewhere. */
export default function SubmitButton(props: SubmitButtonProps) {
  const { onClick, disabled, id, text, hideIfKeyboard, rules, ruleMatch, ruleHandle, webClassName } = props;
  const isKeyboardOpen = useKeyboardOpen();
  // What the rules say when the button appears holds for as long as it stays.
  const [rule] = useState(() => SubmitRuleMatcher.ruleFor(ruleMatch, rules, ruleHandle));
  if (rule?.action === "hide") return null;

  const isRefused = rule?.action === "disable";
  const label =
    (isRefused && rule.message) || (id ? <FormattedMessage id={id} defaultMessage={text} /> : text);
  // What a rule says is to be read, though the button can't be used.
  const reason = isRefused ? { "&.Mui-disabled": { color: "text.secondary" } } : undefined;
  const button = {
    type: "submit",
    variant: "contained",
    color: "primary",
    disabled: disabled || isRefused,
    onClick: () => onClick?.(),
  } as const;

  if (Platform.isLargeFormat) {
    return (
      <div className={webClassName}>
        <Button {...button} sx={{ textTransform: "uppercase", ...reason }}>
          {label}
        </Button>
      </div>
    );
  }
  if (hideIfKeyboard === true && isKeyboardOpen) return null;
  return (
    <div className="submit-bar" style={{ height: LayoutMetrics.calcDim(`${barHeight}px`, false, true) }}>
      <Button {...button} fullWidth sx={{ fontSize: "120%", textTransform: "uppercase", ...reason }}>
        {label}
      </Button>
    </div>
  );
}
