import { LinearProgress } from "@mui/material";
import { useIntl } from "react-intl";

/** A thin line over a form while a request is under way. It keeps its room, so that nothing jumps. */
export default function ActivityBar({ active }: { active?: boolean }) {
  const { formatMessage } = useIntl();
  return (
    <div style={{ height: 4 }}>
      {active && (
        <LinearProgress
          className="late"
          aria-label={formatMessage({ id: "loading", defaultMessage: "Loading" })}
        />
      )}
    </div>
  );
}
