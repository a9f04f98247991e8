import type { ReactNode } from "react";
import { FormattedMessage } from "react-intl";
import { pressable } from "../buttons/pressable";
import { classNames } from "./classNames";

type ScreenTitleProps = {
  id?: string;
  label?: ReactNode;
  onClick?: () => void;
  className?: string;
};

export default function ScreenTitle({ id, label, onClick, className }: ScreenTitleProps) {
  const text = id ? (
    <FormattedMessage id={id} defaultMessage={typeof label === "string" ? label : undefined} />
  ) : (
    label
  );
  return (
    <h1 className={classNames("screen-title", className)}>
      {onClick ? <span {...pressable(() => onClick())}>{text}</span> : text}
    </h1>
  );
}
