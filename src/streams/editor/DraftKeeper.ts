import type { SyntheticEvent } from "react";
import { draftName, draftText, draftWork } from "./drafts";
import type { EditorState } from "./state/EditorState";

const pause = 250;

/** Keeps what is being written on the device, from the first touch until it is sent or given up. */
export class DraftKeeper {
  private readonly work;
  private timer?: ReturnType<typeof setTimeout>;
  /** What stood there before anybody did something: that alone is no draft. */
  private untouched?: string;
  private hasStarted = false;
  private isTouched = false;
  /** A page that stands in the place of the form hands on what is typed there only a moment later. */
  private isTypedInPage = false;
  private isOver = false;

  constructor(
    key: string,
    private readonly read: () => EditorState,
    private readonly onTouch: () => void,
  ) {
    this.work = draftWork(key);
  }

  /** From now on there is something to write on: an earlier draft, or not. */
  start(isContinued: boolean): void {
    this.hasStarted = true;
    this.untouched = isContinued ? "" : undefined;
  }

  get isKept(): boolean {
    return this.work.read() !== undefined;
  }

  /** Whether there is a draft as of this moment, not as of the last pause. */
  hasWork(): boolean {
    this.keep();
    return this.isKept || this.isTypedInPage;
  }

  /** Calls when another window has sent or dropped the draft. Who has written on in this one keeps their words. */
  followWindows(onGone: () => void): () => void {
    let wasKept = this.isKept;
    return this.work.listen(() => {
      const isGone = wasKept && !this.isKept && !this.isOver;
      wasKept = this.isKept;
      if (!isGone) return;
      if (this.isTouched) this.follow();
      else onGone();
    });
  }

  /** Somebody is about to do something here. */
  readonly begin = (): void => {
    this.onTouch();
    if (!this.hasStarted) return;
    this.isTouched = true;
    this.untouched ??= draftText(this.read());
  };

  /** For the element around the editor: hears of the first touch before it changes anything. */
  readonly touches = {
    onPointerDownCapture: this.begin,
    onKeyDownCapture: this.begin,
    // Who dictates or pastes needs neither.
    onInputCapture: ({ target }: Pick<SyntheticEvent, "target">) => {
      this.isTypedInPage ||= (target as Element).closest("[data-form]") !== null;
      this.begin();
    },
  };

  /** What the editor does by itself makes no draft, also where somebody has touched it before. */
  leaveOut(change: () => void): void {
    const isUntouched = this.untouched === draftText(this.read());
    change();
    if (isUntouched) this.untouched = draftText(this.read());
  }

  /** Something has changed. */
  follow = (): void => {
    this.timer ??= setTimeout(this.keep, pause);
  };

  keep = (): void => {
    clearTimeout(this.timer);
    this.timer = undefined;
    if (this.isOver || this.untouched === undefined) return;
    const state = this.read();
    const text = draftText(state);
    if (text === this.untouched) this.work.drop();
    else this.work.keep(JSON.parse(text), draftName(state));
  };

  /** The outbox has it, or it is not wanted any more. */
  end = (): void => {
    this.isOver = true;
    this.work.drop();
  };
}
