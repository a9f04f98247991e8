import type { ReactNode, SyntheticEvent } from "react";

type TapAreaProps = {
  onClick?: (event: SyntheticEvent) => void;
  className?: string;
  children: ReactNode;
};

/** A part of a card that opens the dispatch at a touch. The keyboard opens it by its name. */
export default function TapArea({ onClick, className, children }: TapAreaProps) {
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: one way for the keyboard is enough
    <div role="presentation" className={className} onClick={onClick}>
      {children}
    </div>
  );
}
