import type { Dispatch } from "../record/Dispatch";
import {
  type DispatchAnswer,
  DispatchQueryCache,
  type DispatchQuestion,
  type DispatchSourceMeta,
} from "./DispatchQueryCache";

export type DispatchSourceParent = {
  onData: (list: Dispatch[], meta: DispatchSourceMeta) => void;
  onFailure?: (meta: DispatchSourceMeta) => void;
  onQuerystart?: (meta: DispatchSourceMeta) => void;
};

/** One loader's questions, each with the words in which it asked. It looks at the latest of them. */
export class DispatchSource {
  private readonly requests = new Map<DispatchQuestion, DispatchSourceMeta>();
  private latest?: DispatchQuestion;

  constructor(private readonly parent: DispatchSourceParent) {}

  ask(request: DispatchSourceMeta, limit?: number): void {
    const question = DispatchQueryCache.find(request.query, limit);
    this.latest = question;
    this.requests.set(question, request);
    question.ask(this);
  }

  /** What is still on its way reaches nobody. */
  close(): void {
    for (const question of this.requests.keys()) question.leave(this);
    this.requests.clear();
    this.latest = undefined;
    DispatchQueryCache.tidy();
  }

  isLookingAt(question: DispatchQuestion): boolean {
    return question === this.latest;
  }

  start(question: DispatchQuestion): void {
    this.parent.onQuerystart?.({ ...this.requests.get(question)! });
  }

  receive(question: DispatchQuestion, { ls, facts }: DispatchAnswer): void {
    // Parents sort their list, and others have the same answer.
    this.parent.onData([...ls], { ...this.requests.get(question)!, ...facts });
  }

  fail(question: DispatchQuestion): void {
    this.parent.onFailure?.({ ...this.requests.get(question)! });
  }
}
