import { IconButton } from "@mui/material";
import { useRef } from "react";
import { useIntl } from "react-intl";
import { type Dayjs, machineFormat } from "../../core/support/dates/dates";
import { LanguageDateFormats } from "../../core/support/dates/LanguageDateFormats";
import { useBackKey } from "../../ui/dialogs/backKey";
import FaIcon from "../../ui/icons/FaIcon";
import { useLastingState } from "../../ui/layout/thrownPage";
import NewDispatchLauncher from "./NewDispatchLauncher";

/** Names the chosen day over its dispatches, and writes another one for it. */
export default function DayTitle({ day, onClose }: { day: Dayjs; onClose?: () => void }) {
  const [isWriting, setWriting] = useLastingState(`writing ${machineFormat(day)}`, false);
  const { formatMessage } = useIntl();
  const place = useRef<HTMLDivElement>(null);
  useBackKey(Boolean(onClose), place, onClose);
  return (
    <div ref={place} className="month-title">
      <h2>{day.format(LanguageDateFormats.formatForLang("weekday"))}</h2>
      <IconButton
        aria-label={formatMessage({ id: "calendar.new", defaultMessage: "New entry" })}
        onClick={() => setWriting(true)}
      >
        <FaIcon icon="far fa-plus" />
      </IconButton>
      {isWriting && <NewDispatchLauncher active date={machineFormat(day)} close={() => setWriting(false)} />}
      {onClose && (
        <IconButton
          aria-label={formatMessage({ id: "button.close", defaultMessage: "Close" })}
          onClick={onClose}
        >
          <FaIcon icon="far fa-times" />
        </IconButton>
      )}
    </div>
  );
}
