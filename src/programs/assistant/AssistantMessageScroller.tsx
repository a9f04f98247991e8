import { type ReactNode, useLayoutEffect, useRef } from "react";
import { ReadingPlace } from "../../chat/conversation/ReadingPlace";
import "./assistant.css";

/** Keeps the newest message in view, unless somebody reads further up. */
export default function AssistantMessageScroller({ children }: { children: ReactNode }) {
  const scroller = useRef<HTMLDivElement>(null);
  const content = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    const place = new ReadingPlace(scroller.current!, content.current!);
    return () => place.end();
  }, []);
  return (
    // biome-ignore lint/a11y/noNoninteractiveTabindex: the keyboard scrolls only what has the focus
    <div ref={scroller} className="assistant-scroll" tabIndex={0}>
      <div ref={content} className="assistant-messages" role="log">
        {children}
      </div>
    </div>
  );
}
