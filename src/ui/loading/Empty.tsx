import type { ReactNode } from "react";
import FaIcon from "../icons/FaIcon";

type EmptyProps = {
  /** One friendly sentence. */
  title: ReactNode;
  icon?: string;
  /** The button that changes it. */
  children?: ReactNode;
};

/** Stands where a list has no entries yet. */
export default function Empty({ title, icon, children }: EmptyProps) {
  return (
    <div className="empty-state">
      {icon && <FaIcon icon={icon} className="empty-state-icon" />}
      <p className="text-muted">{title}</p>
      {children}
    </div>
  );
}
