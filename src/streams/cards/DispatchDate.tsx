import type { SyntheticEvent } from "react";
import { dayjs } from "../../core/support/dates/dates";
import { useMinute } from "../../core/support/dates/useMinute";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { localDay } from "../../dispatch/record/localDay";
import Icon from "../../ui/icons/Icon";
import { DispatchDisplayRules } from "../detail/DispatchDisplayRules";
import TapArea from "./TapArea";

type DispatchDateProps = {
  dispatch: Dispatch;
  /** Pattern for the dispatch's day, in place of the way in which people say it. */
  dateFormat?: string;
  onClick?: (event: SyntheticEvent) => void;
  withIcon?: boolean;
};

/** When a dispatch was, with the icon of what it is. */
export default function DispatchDate({ dispatch, dateFormat, onClick, withIcon = true }: DispatchDateProps) {
  useMinute();
  const date = dateFormat
    ? dayjs(localDay(dispatch)).format(dateFormat)
    : DispatchDisplayRules.getDateDisplay(dispatch);
  return (
    <TapArea className="dispatch-date text-muted" onClick={onClick}>
      <time dateTime={localDay(dispatch)}>{date}</time>
      {withIcon && <DispatchIcon dispatch={dispatch} />}
    </TapArea>
  );
}

/** Trackers can keep their icon off cards. */
export function DispatchIcon({ dispatch: { icon } }: { dispatch: Dispatch }) {
  if (!icon || icon === "none" || icon.includes("hide-card")) return null;
  return <Icon icon={icon} iconClass="fa-lg" />;
}
