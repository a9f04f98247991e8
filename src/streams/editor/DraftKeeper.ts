import { AppContext } from "../../core/server/AppContext";
import { draftText, removeDraft, writeDraft } from "./drafts";
import type { EditorState } from "./state/EditorState";

const pause = 250;

/** Keeps what is being written on the device, from the first touch until it is sent or given up. */
export class DraftKeeper {
  private readonly orgId = AppContext.orgId;
  private readonly userId = AppContext.userId;
  private timer?: ReturnType<typeof setTimeout>;
  /** What stood there before anybody did something: that alone is no draft. */
  private untouched?: string;
  private isOver = false;

  constructor(
    private readonly key: string,
    private readonly read: () => EditorState,
    isContinued: boolean,
  ) {
    if (isContinued) this.untouched = "";
  }

  private readonly begin = (): void => {
    this.untouched ??= draftText(this.read());
  };

  /** For the element around the editor: hears of the first touch before it changes anything. */
  readonly touches = {
    onPointerDownCapture: this.begin,
    onKeyDownCapture: this.begin,
    // Who dictates or pastes needs neither.
    onInputCapture: this.begin,
  };

  /** Something has changed. */
  follow = (): void => {
    this.timer ??= setTimeout(this.keep, pause);
  };

  keep = (): void => {
    clearTimeout(this.timer);
    this.timer = undefined;
    // Another person, or the same one in another org, must not find it.
    const isTheirs = AppContext.userId === this.userId && AppContext.orgId === this.orgId;
    if (this.isOver || this.untouched === undefined || !isTheirs) return;
    const text = draftText(this.read());
    if (text === this.untouched) removeDraft(this.key);
    else writeDraft(this.key, text);
  };

  /** It is sent, or not wanted any more. */
  end = (): void => {
    this.isOver = true;
    removeDraft(this.key);
  };
}
