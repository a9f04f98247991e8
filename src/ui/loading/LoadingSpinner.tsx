import { CircularProgress, LinearProgress } from "@mui/material";
import { useIntl } from "react-intl";
import { Platform } from "../../core/support/platform/Platform";
import { classNames } from "../layout/classNames";

type LoadingSpinnerProps = {
  sending?: boolean;
  /** Takes no room while idle. */
  hideIdle?: boolean;
  circle?: boolean;
  interactive?: boolean;
  size?: number;
  color?: "primary" | "secondary" | "inherit";
  className?: string;
};

export default function LoadingSpinner(props: LoadingSpinnerProps) {
  const { sending, hideIdle, circle, interactive, size, color, className } = props;
  const { formatMessage } = useIntl();
  if (sending === false && hideIdle === true) return null;
  const isCircle = circle || (circle !== false && Platform.isMobile && interactive === false);
  const label = formatMessage({ id: "loading", defaultMessage: "Loading" });
  return (
    <div className={classNames("height-1", className)} style={{ minHeight: 10 }}>
      {sending &&
        (isCircle ? (
          <div className="late-spinner">
            <CircularProgress color="secondary" size={size} aria-label={label} />
          </div>
        ) : (
          <LinearProgress color={color} aria-label={label} />
        ))}
    </div>
  );
}
