import { useEffect, useRef } from "react";
import { useStableCallback } from "../../core/support/state/useStableCallback";

type AgendaMonthHeaderProps = {
  text: string;
  /** Gets the heading's distance from the top of the window, while it is near. */
  report: (top: number) => void;
};

const nearTop = 400;

/** The month heading within a dated list. It tells where it is whenever something scrolls. */
export default function AgendaMonthHeader({ text, report }: AgendaMonthHeaderProps) {
  const heading = useRef<HTMLHeadingElement>(null);
  const tell = useStableCallback(report);
  useEffect(() => {
    let frame = 0;
    const measure = () => {
      const top = heading.current?.getBoundingClientRect().top;
      if (top !== undefined && top < nearTop) tell(top);
    };
    const schedule = () => {
      cancelAnimationFrame(frame);
      frame = requestAnimationFrame(measure);
    };
    schedule();
    const listening = { capture: true, passive: true };
    document.addEventListener("scroll", schedule, listening);
    return () => {
      cancelAnimationFrame(frame);
      document.removeEventListener("scroll", schedule, listening);
    };
  }, [tell]);
  return (
    <h2 ref={heading} className="agenda-month">
      {text}
    </h2>
  );
}
