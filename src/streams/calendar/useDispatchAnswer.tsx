import { type ReactNode, startTransition, useState } from "react";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import DispatchSourceHOC, { type DispatchSourceProps } from "../../dispatch/service/DispatchSourceHOC";
import ActivityBar from "../../ui/components/ActivityBar";
import LoadFailed from "../../ui/components/LoadFailed";
import "./answer.css";

export type DispatchAnswer = {
  /** Has to be drawn: it asks, and says when the answer is late or doesn't come. */
  loader: ReactNode;
  /** Those of the latest answer, which may be one to an earlier question. */
  dispatches: readonly Dispatch[];
  /** Whether the answer belongs to the question. */
  isAnswered: boolean;
};

type Question = Omit<DispatchSourceProps, "onData" | "onFailure" | "onQuerystart" | "id"> & { id: string };

const none: Dispatch[] = [];

/** The dispatches of a screen that goes from one question to the next, as from week to week. */
export function useDispatchAnswer(question: Question): DispatchAnswer {
  const { id, query } = question;
  const [answer, setAnswer] = useState<{ id: string; dispatches: Dispatch[] }>();
  const [failedId, setFailedId] = useState<string>();
  const [attempt, setAttempt] = useState(0);
  const isAnswered = answer?.id === id;
  const hasFailed = failedId === id && !isAnswered;
  const retry = () => {
    setFailedId(undefined);
    setAttempt(attempt + 1);
  };
  // Thousands take a while to draw, and presses can come meanwhile.
  const show = (dispatches: Dispatch[]) => startTransition(() => setAnswer({ id, dispatches }));
  const loader = (
    <div className="answer-loader">
      <DispatchSourceHOC
        key={attempt}
        {...question}
        onQuerystart={() => setFailedId(undefined)}
        onData={(dispatches, meta) => meta.id === id && show(dispatches)}
        onFailure={(meta) => setFailedId(meta.id as string)}
      />
      <ActivityBar active={Boolean(query?.length) && !isAnswered && !hasFailed} />
      {hasFailed && <LoadFailed onRetry={retry} />}
    </div>
  );
  return { loader, dispatches: answer?.dispatches ?? none, isAnswered };
}
