import { AppContext } from "../server/AppContext";
import { isMissing } from "../support/documents/isMissing";
import { sameInput } from "../support/documents/recordChanges";
import { type UnfinishedKind, unfinishedKey } from "./UnfinishedKind";
import { type Unfinished, UnfinishedStore } from "./UnfinishedStore";
import "./olderDrafts";

/**
 * One thing that the signed-in person began in the current org. It stays on the device until it is sent, stored or
 * given up, over reloads and closed screens, and is the same in all windows. Components have `useUnfinished`.
 */
export class UnfinishedWork<Content> {
  private readonly author = AppContext.userId;
  private readonly key: string;

  constructor(kind: UnfinishedKind, id: string) {
    this.key = unfinishedKey(kind, id);
  }

  /** The same object until it changes. */
  readonly read = () => UnfinishedStore.Instance.read(this.key) as Unfinished<Content> | undefined;

  /** An empty text is nothing to keep. A `name` tells people what this is, where the content is no text. */
  readonly keep = (content: Content, name?: string): void => {
    // A screen can go on for a moment after its person has signed out.
    if (!this.author || AppContext.userId !== this.author) return;
    if (isMissing(content)) this.drop();
    else UnfinishedStore.Instance.write(this.key, { content, name, writtenAt: Date.now() });
  };

  /** It is sent, stored, or not wanted any more. */
  readonly drop = (): void => UnfinishedStore.Instance.delete(this.key);

  /** That much of it is stored. Whatever was begun in its place meanwhile stays. Answers whether nothing was. */
  readonly finish = (content: Content): boolean => {
    const isLatest = sameInput(this.read()?.content, content);
    if (isLatest) this.drop();
    return isLatest;
  };

  /** Hears of each change, also of those in other windows. Answers with the way to stop. */
  readonly listen = UnfinishedStore.Instance.listen;
}
