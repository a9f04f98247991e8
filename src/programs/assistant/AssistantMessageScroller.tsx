import { type ReactNode, useLayoutEffect, useRef } from "react";
import { ReadingPlace } from "../../chat/conversation/ReadingPlace";
import { scrolledByKeys } from "../../ui/keyboard/scrolledByKeys";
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
    <div ref={scroller} className="assistant-scroll" {...scrolledByKeys}>
      <div ref={content} className="assistant-messages" role="log">
        {children}
      </div>
    </div>
  );
}
