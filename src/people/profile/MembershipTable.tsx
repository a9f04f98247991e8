import { Checkbox } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { ensureGone, ensureThere } from "../../core/saving/ensure";
import { byName } from "../../core/server/byName";
import { Log } from "../../core/support/Log";
import { useLatest } from "../../core/support/state/useLatest";
import LongList from "../../ui/lists/LongList";
import Empty from "../../ui/loading/Empty";
import WhenLoaded from "../../ui/loading/WhenLoaded";
import SaveFailed from "../../ui/notices/SaveFailed";
import "./tabs.css";

export type Memberships = {
  all: readonly { id?: string | null; name?: string | null }[];
  held: ReadonlySet<string | null>;
};

type MembershipTableProps = {
  /** Whose memberships they are. */
  userId: string;
  load: (userId: string) => Promise<Memberships>;
  /** Reject when the server refuses. */
  add: (userId: string, id: string) => Promise<unknown>;
  remove: (userId: string, id: string) => Promise<unknown>;
};

/** What a person can belong to, ticked where they do. The boxes show what the server has. */
export default function MembershipTable({ userId, load, add, remove }: MembershipTableProps) {
  const memberships = useLatest(async () => {
    const { all, held } = await load(userId);
    return { all: [...all].sort(byName), held };
  }, [userId]);
  /** What was known when a box was pressed: no other can be until something newer is. */
  const [pressedOn, setPressedOn] = useState<Memberships>();
  const [failure, setFailure] = useState<Error>();

  async function toggle(id: string, isHeld: boolean): Promise<void> {
    setPressedOn(memberships.data);
    setFailure(undefined);
    const isStored = async () => (await load(userId)).held.has(id);
    try {
      if (isHeld) await ensureGone(() => remove(userId, id), isStored);
      else await ensureThere(() => add(userId, id), isStored);
    } catch (reason) {
      Log.error(reason);
      setFailure(reason as Error);
    }
    // Also after a failure: perhaps somebody else was faster.
    memberships.retry();
  }

  return (
    <WhenLoaded of={memberships}>
      {(known) => (
        <div className="membership-list">
          {failure && <SaveFailed failure={failure} />}
          {known.all.length === 0 && (
            <Empty title={<FormattedMessage id="admin.list.empty" defaultMessage="Nothing here yet" />} />
          )}
          <LongList
            items={known.all}
            rowHeight={43}
            renderItem={({ id, name }) => {
              const isHeld = known.held.has(id!);
              return (
                // biome-ignore lint/a11y/noLabelWithoutControl: the box is the control
                <label>
                  <Checkbox
                    color="primary"
                    checked={isHeld}
                    disabled={pressedOn === known}
                    onChange={() => toggle(id!, isHeld)}
                  />
                  {name}
                </label>
              );
            }}
          />
        </div>
      )}
    </WhenLoaded>
  );
}
