import { FormattedMessage } from "react-intl";
import { AppContext } from "../../core/server/AppContext";
import { dayjs } from "../../core/support/dates/dates";
import { truncate } from "../../core/support/texts/texts";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import ColorSwatch from "../../ui/icons/ColorSwatch";
import { IconColorTable } from "../../ui/icons/IconColorTable";
import { classNames } from "../../ui/layout/classNames";
import InlineMarkdownText from "../../ui/text/InlineMarkdownText";
import "./month.css";

type DispatchMiniListProps = {
  ls?: readonly Dispatch[];
  /** Most lines; the next one says how many more there are. */
  limit?: number;
  /** Classes of each line. */
  entryClass?: string;
};

/** Dispatches as lines of a day's cell. */
export default function DispatchMiniList({ ls = [], limit, entryClass }: DispatchMiniListProps) {
  const shown = limit ? ls.slice(0, limit) : ls;
  const more = ls.length - shown.length;
  if (shown.length === 0) return null;
  return (
    <div className="mini-list fade-in">
      {shown.map((dispatch) => (
        <MiniLine key={dispatch.id} dispatch={dispatch} className={entryClass} />
      ))}
      {more > 0 && (
        <small className="text-muted mini-more">
          <bdi>
            <FormattedMessage id="calendar.more" defaultMessage="+{count} ..." values={{ count: more }} />
          </bdi>
        </small>
      )}
    </div>
  );
}

/** Of an entry without a text people see whose it is, and of their own what they entered. */
function textOf({ body, userId, displayName, materializedDisplay, trackerName }: Dispatch) {
  const own = userId === AppContext.userId && (materializedDisplay || trackerName);
  return truncate((body || own || displayName || "").replace(/\s+/g, " "), 40, "..");
}

function MiniLine({ dispatch, className }: { dispatch: Dispatch; className?: string }) {
  const { startTime, color, icon } = dispatch;
  return (
    <div className={classNames("mini-line", className)}>
      <ColorSwatch alwaysShow color={color} size={8} />
      {icon && <i aria-hidden className={IconColorTable.Instance.iconClass(icon)} />}
      {startTime && <span className="mini-time">{dayjs(startTime).format("LT")} </span>}
      <InlineMarkdownText tag="span" className="mini-text" text={textOf(dispatch)} />
    </div>
  );
}
