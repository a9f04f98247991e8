import { Button } from "@mui/material";
import { useEffect } from "react";
import { FormattedMessage, useIntl } from "react-intl";
import { NativeBridge } from "../../core/device/NativeBridge";
import { useAppContext } from "../../core/server/useSession";
import { Platform } from "../../core/support/platform/Platform";
import { steadyTimeout } from "../../core/support/timing/steadyTimeout";
import { DispatchEditor } from "../../ui/embedded";
import { useLastingState } from "../../ui/layout/thrownPage";
import { fetchEntryForm } from "../content/fetchEntryForm";
import { asNumber } from "../workouts/WorkoutData";
import type { AssistantDocument, StoryFrame } from "./AssistantDocument";
import AssistantMessageScroller from "./AssistantMessageScroller";
import AssistantSpeechBubble from "./AssistantSpeechBubble";
import "./assistant.css";

type HelperConversationProps = { doc: AssistantDocument; name?: string | null; onClose: () => void };

/** Tells a story, message by message. */
export default function HelperConversation({ doc, name, onClose }: HelperConversationProps) {
  const { userId } = useAppContext();
  const { formatMessage } = useIntl();
  const helper = formatMessage({ id: "assistant.name", defaultMessage: "Helper" });
  const story = doc.story ?? [];
  /** When each shown message came. */
  const [times, setTimes] = useLastingState("story", [Date.now()]);
  const [tracker, setTracker] = useLastingState<string | undefined>("story entry", undefined);
  const shown = story.slice(0, times.length);
  const frame = shown.at(-1);
  const isLast = shown.length === story.length;
  const next = () =>
    setTimes((earlier) => (earlier.length < story.length ? [...earlier, Date.now()] : earlier));

  useEffect(() => {
    for (const { action, tracker } of doc.story ?? [])
      if (action === "dispatch") void fetchEntryForm(tracker);
  }, [doc]);

  const isWriting = tracker !== undefined;
  useEffect(() => {
    if (isLast || isWriting || frame?.prompt !== "delay") return;
    if (Platform.isNative) NativeBridge.textToSpeach({ text: frame.message?.en ?? "" });
    return steadyTimeout(() => setTimes((earlier) => [...earlier, Date.now()]), asNumber(frame.param) * 1000);
  }, [frame, isLast, isWriting, setTimes]);

  return (
    <>
      <h2 className="assistant-name" dir="auto">
        {name}
      </h2>
      <AssistantMessageScroller>
        {shown.map(({ message }, index) => (
          <AssistantSpeechBubble key={index} body={message?.en} name={helper} date={times[index]!} />
        ))}
      </AssistantMessageScroller>
      <div className="assistant-prompt">
        {frame && (
          <AssistantPrompt
            frame={frame}
            isLast={isLast}
            onNext={isLast ? onClose : next}
            onDispatch={setTracker}
          />
        )}
      </div>
      {isWriting && <DispatchEditor open opts={{ tracker, user: userId }} close={onClose} />}
    </>
  );
}

type AssistantPromptProps = {
  frame: StoryFrame;
  isLast: boolean;
  onNext: () => void;
  onDispatch: (tracker: string) => void;
};

/** The button that leads on from a message, unless the story goes on by itself. */
function AssistantPrompt({ frame, isLast, onNext, onDispatch }: AssistantPromptProps) {
  const { prompt, action, param, tracker = "" } = frame;
  // A button leads on, and where nothing follows, to the entry.
  const isEntry = action === "dispatch" && (prompt !== "button" || isLast);
  if (prompt === "delay" && !isEntry && !isLast) return null;
  /** Of a delay it is the seconds. */
  const caption = prompt === "button" || (isEntry && prompt !== "delay") ? param : undefined;
  const next = <FormattedMessage id="button.next" defaultMessage="Next" />;
  const close = <FormattedMessage id="button.close" defaultMessage="Close" />;
  if (!isEntry) {
    return (
      <Button variant="outlined" onClick={onNext}>
        {caption || (isLast ? close : next)}
      </Button>
    );
  }
  const canPass = prompt === "next" && !isLast;
  return (
    <>
      <Button variant="outlined" onClick={() => onDispatch(tracker)}>
        {caption || (canPass ? <FormattedMessage id="dispatch.editor" defaultMessage="Write" /> : next)}
      </Button>
      {canPass && <Button onClick={onNext}>{next}</Button>}
    </>
  );
}
