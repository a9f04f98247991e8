import { ButtonBase } from "@mui/material";
import { FormattedMessage } from "react-intl";
import ColorSwatch from "../icons/ColorSwatch";
import { isSame } from "./choice/FieldSelect";

export type PopupOption = { display?: string; value?: unknown; icon?: string; color?: string };

type PopupValueDisplayProps = {
  value?: unknown;
  /** The data block of the schema property that offers the options. */
  $data?: { source?: readonly PopupOption[] };
  onOpen?: () => void;
};

/** The chosen option of a popup field; a tap asks to choose. */
export default function PopupValueDisplay({ value, $data, onOpen }: PopupValueDisplayProps) {
  const option = $data?.source?.find((candidate) => isSame(candidate.value, value));
  const row = {
    display: "flex",
    alignItems: "center",
    gap: 1,
    minHeight: 44,
    width: "100%",
    textAlign: "start",
  };
  const content = option ? (
    <>
      {option.color && <ColorSwatch color={option.color} size={12} />}
      {option.icon && <i aria-hidden className={option.icon} />}
      <span>{option.display}</span>
    </>
  ) : (
    <span>
      {"-- "}
      <FormattedMessage id="popup-default" defaultMessage="Click to choose" />
      {" --"}
    </span>
  );
  return (
    <ButtonBase
      disabled={!onOpen}
      onClick={onOpen}
      sx={{ ...row, justifyContent: "flex-start", font: "inherit" }}
    >
      {content}
    </ButtonBase>
  );
}
