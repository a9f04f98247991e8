import type { MouseEvent, ReactNode, SyntheticEvent } from "react";
import { focusHere } from "../../ui/focus/lostFocus";

type TapAreaProps = {
  onClick?: (event: SyntheticEvent) => void;
  className?: string;
  children: ReactNode;
};

/** A part of a card that opens the dispatch at a touch. The keyboard opens it by its name. */
export default function TapArea({ onClick, className, children }: TapAreaProps) {
  const press = (event: MouseEvent<HTMLElement>) => {
    const { currentTarget: area, detail } = event;
    // A screen reader on a phone counts no clicks, and leaves the focus elsewhere: its reader would come back to there.
    if (detail === 0 && !area.contains(document.activeElement)) focusHere(area);
    onClick?.(event);
  };
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: one way for the keyboard is enough
    <div role="presentation" className={className} onClick={press}>
      {children}
    </div>
  );
}
