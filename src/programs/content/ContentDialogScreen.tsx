import { useRef, useState } from "react";
import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";
import EditorHeader from "../../ui/layout/EditorHeader";
import ScrollArea from "../../ui/layout/ScrollArea";
import { useLeaveScreen } from "../../ui/layout/useLeaveScreen";
import type { Stopwatch } from "../../ui/stopwatch/Stopwatch";
import ContentLoader from "./ContentLoader";
import type { ContentAddress } from "./ContentPlace";

/** A task on the phone. */
export default function ContentDialogScreen(address: ContentAddress) {
  return <ContentDialog key={Object.values(address).join()} address={address} />;
}

function ContentDialog({ address }: { address: ContentAddress }) {
  const [frame, setFrame] = useState<{ title: string; clock?: Stopwatch }>();
  const canClose = useRef((): boolean => true);
  const leave = useLeaveScreen();
  return (
    <>
      <EditorHeader
        title={frame?.title}
        timer={frame?.clock}
        // What can't be played is left without a question.
        confirm={frame !== undefined}
        close={() => {
          if (canClose.current()) leave();
        }}
      />
      <ScrollArea margin={LayoutMetrics.calcHeight(LayoutMetrics.standardHeader)}>
        <ContentLoader
          address={address}
          title={(title, clock) => setFrame({ title, clock })}
          closeCallback={(ask) => {
            canClose.current = ask;
          }}
        />
      </ScrollArea>
    </>
  );
}
