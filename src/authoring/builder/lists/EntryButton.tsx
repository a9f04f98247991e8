import type { ReactNode } from "react";
import LostNamesMark from "./LostNamesMark";

type Props = {
  path: string;
  isSelected: boolean;
  /** Whether Tab stops here; the arrow keys reach the others. */
  isTabStop?: boolean;
  /** What else can be done with keys, for those who don't see that it can be dragged. */
  keys?: string;
  onClick: () => void;
  children: ReactNode;
};

/** A line of the builder's left side. */
export default function EntryButton({ path, isSelected, isTabStop, keys, onClick, children }: Props) {
  return (
    <button
      type="button"
      className="builder-entry"
      data-entry={path}
      aria-current={isSelected || undefined}
      aria-keyshortcuts={keys}
      tabIndex={isTabStop ? 0 : -1}
      onClick={onClick}
    >
      {children}
      <LostNamesMark entry={path} />
    </button>
  );
}
