import { securityIcon } from "../../dispatch/record/DispatchSecurity";
import { securityName } from "../../dispatch/record/securityName";
import FaIcon from "../../ui/icons/FaIcon";
import { classNames } from "../../ui/layout/classNames";

type DispatchSecurityIconProps = {
  /** What the tracker says about security; without it there is nothing to show. */
  setting?: unknown;
  security?: string | null;
};

/** Who may read an entry, at the end of its line. */
export default function DispatchSecurityIcon({ setting, security }: DispatchSecurityIconProps) {
  const icon = securityIcon(security || "org");
  return setting && icon ? <FaIcon icon={icon} className="float-right" /> : null;
}

/** The same on cards, where the org's own level goes without saying. */
export function SecurityMark({ security, className }: { security?: string | null; className?: string }) {
  const icon = security === "org" ? undefined : securityIcon(security);
  return icon ? (
    <FaIcon icon={icon} label={securityName(security!)} className={classNames("text-muted", className)} />
  ) : null;
}
