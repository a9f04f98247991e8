import { ButtonBase } from "@mui/material";
import { type MouseEvent, useEffect, useRef, useState } from "react";
import { Link, useLinkClickHandler, useLocation } from "react-router";
import { NativeBridge } from "../../core/device/NativeBridge";
import { AppContext } from "../../core/server/AppContext";
import { Platform } from "../../core/support/platform/Platform";
import { RuleEngine } from "../../expressions/conditions/RuleEngine";
import { useLeaveDialogs } from "../../ui/dialogs/LeavableDialog";
import { classNames } from "../../ui/layout/classNames";
import type { ContactAction } from "./ContactAction";
import { type ContactPerson, contactTarget } from "./contactTarget";

/** Long enough that a second tap on the same button does nothing. */
const busyTime = 1000;

type Props = {
  entry: ContactAction;
  person: ContactPerson;
  isFollowing: boolean;
  onClick: () => void;
};

export default function ContactButton({ entry, person, isFollowing, onClick }: Props) {
  // Decided once: a button that comes or goes under the finger is worse than one that is out of date.
  const [isShown] = useState(() => shows(entry, person.id));
  const [isBusy, setBusy] = useState(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);
  const leaveDialogs = useLeaveDialogs();

  const target = isShown ? contactTarget(entry, person, isFollowing) : undefined;
  const { pathname } = useLocation();
  // Whoever looks at somebody's profile in the chat with them comes back to it, and from there to where they were.
  const isThere = target?.link === `${pathname}/directs`;
  const followLink = useLinkClickHandler<HTMLButtonElement>(
    target?.link ?? "",
    isThere ? { replace: true } : {},
  );
  if (!target) return null;

  const { icon, link, address, isClick } = target;
  const isIdle = !link && !address && !isClick;
  const hasLabel = Boolean(entry.label) && Platform.isLargeFormat;
  const handleClick = (event: MouseEvent<HTMLButtonElement>) => {
    if (isBusy) {
      event.preventDefault();
      return;
    }
    setBusy(true);
    timer.current = setTimeout(() => setBusy(false), busyTime);
    if (link) {
      followLink(event);
      // A dialog that has its own address is left by then, and goes nowhere. Another tab leaves none.
      if (event.defaultPrevented) leaveDialogs();
    }
    if (isClick) onClick();
    if (address && Platform.isMobile) NativeBridge.openUrl(address, true);
  };
  const isAnchor = address && Platform.isWeb;
  return (
    <ButtonBase
      {...(link && { component: Link, to: link })}
      {...(isAnchor && { component: "a", href: address, target: "_blank", rel: "noopener noreferrer" })}
      className={classNames("contact-button", isIdle || isBusy ? "text-muted" : "hot")}
      style={{ width: hasLabel ? 100 : 48 }}
      disabled={isIdle}
      aria-label={entry.label || entry.action}
      aria-pressed={entry.action === "follow" ? isFollowing : undefined}
      onClick={handleClick}
    >
      <i aria-hidden className={icon} />
      {hasLabel && !isBusy && <span className="contact-label">{entry.label}</span>}
    </ButtonBase>
  );
}

function shows({ action, condition }: ContactAction, userId: string): boolean {
  if (action === "chat" && userId === AppContext.userId) return false;
  return !condition || RuleEngine.run(condition, { userId });
}
