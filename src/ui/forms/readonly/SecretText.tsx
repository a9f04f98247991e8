/*
 * Covers a text with dots and puts a button beside it that shows or hides it. The row of dots has
 * a fixed length, so it doesn't tell how long the secret is.
 */
import { IconButton } from "@mui/material";
import { useState } from "react";
import { useIntl } from "react-intl";
import FaIcon from "../../icons/FaIcon";

/** A secret that the page holds only while somebody asks to see it. */
export default function SecretText({ children }: { children: string }) {
  // Kept in this component alone: a newly mounted one starts covered.
  const [isShown, setShown] = useState(false);
  const { formatMessage } = useIntl();
  return (
    <span className="secret-text">
      <span>{isShown ? children : "••••••••••••"}</span>
      <IconButton
        size="small"
        aria-pressed={isShown}
        aria-label={formatMessage({ id: "field.show-secret", defaultMessage: "Show the secret" })}
        onClick={() => setShown(!isShown)}
      >
        <FaIcon icon={isShown ? "far fa-eye-slash" : "far fa-eye"} />
      </IconButton>
    </span>
  );
}
