import { grouped } from "../../core/support/documents/grouped";
import { Listeners } from "../../core/support/events/Listeners";
import { type GroupLink, type LinkIdentity, setLink } from "./GroupLinkService";

type LinkState = { isLinked: boolean; isChanging: boolean };

const unlinked: LinkState = { isLinked: false, isChanging: false };
const linked: LinkState = { isLinked: true, isChanging: false };

const keyOf = ({ groupId, entity, entityId }: LinkIdentity) => `${groupId}:${entity}:${entityId}`;

/** The links of a grid. Each switch follows its own, so that a press redraws one of thousands. */
export class GroupLinks extends Listeners {
  /** As the server had them, by entity: a key for each of the many thousands would hold up the page. */
  private readonly stored: ReadonlyMap<unknown, readonly GroupLink[]>;
  private readonly changed = new Map<string, LinkState>();
  /** What holds after each link's latest change. The next one waits for it, or the earlier one could win. */
  private readonly sent = new Map<string, Promise<boolean>>();

  constructor(
    links: readonly GroupLink[],
    /** Hears of a change that the server didn't make. */
    private readonly onRefused: (failure: unknown) => void,
  ) {
    super();
    this.stored = grouped(links, ({ entityId }) => entityId);
  }

  stateOf(link: LinkIdentity): LinkState {
    const { entity, entityId, groupId } = link;
    const isStored = (other: GroupLink) => other.groupId === groupId && other.entity === entity;
    return this.changed.get(keyOf(link)) ?? (this.stored.get(entityId)?.some(isStored) ? linked : unlinked);
  }

  /** Shows the change at once, and takes it back when the server refuses. */
  async change(link: LinkIdentity, isLinked: boolean): Promise<void> {
    const key = keyOf(link);
    const change = { isLinked, isChanging: true };
    const before = this.sent.get(key) ?? Promise.resolve(this.stateOf(link).isLinked);
    const sent = before.then((wasLinked) =>
      setLink(link, isLinked).then(
        () => isLinked,
        (failure) => {
          this.onRefused(failure);
          return wasLinked;
        },
      ),
    );
    this.sent.set(key, sent);
    this.put(link, change);
    const isLinkedNow = await sent;
    // A later change of the same link answers for itself.
    if (this.stateOf(link) === change) this.put(link, isLinkedNow ? linked : unlinked);
  }

  private put(link: LinkIdentity, state: LinkState): void {
    this.changed.set(keyOf(link), state);
    this.tell();
  }
}
