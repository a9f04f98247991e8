import { Checkbox } from "@mui/material";
import { FormattedMessage } from "react-intl";
import { byName } from "../../core/server/byName";
import { useStore } from "../../core/support/state/Store";
import { useLatest } from "../../core/support/state/useLatest";
import LongList from "../../ui/lists/LongList";
import Empty from "../../ui/loading/Empty";
import WhenLoaded from "../../ui/loading/WhenLoaded";
import type { Memberships } from "../users/memberships";
import "./tabs.css";

type Membership = { id?: string | null; name?: string | null };

type MembershipTableProps = {
  /** Whose memberships they are. */
  userId: string;
  /** What a person can belong to, and the ids of that to which this one does. */
  load: (userId: string) => Promise<[all: readonly Membership[], held: readonly (string | null)[]]>;
  memberships: Memberships;
};

/** What a person can belong to, ticked where they do. */
export default function MembershipTable({ userId, load, memberships }: MembershipTableProps) {
  const list = useLatest(async () => {
    const askedAt = performance.now();
    const [all, held] = await load(userId);
    return { all: [...all].sort(byName), held, askedAt };
  }, [userId]);
  useStore(memberships);

  return (
    <WhenLoaded of={list}>
      {({ all, held, askedAt }) => (
        <div className="membership-list">
          {all.length === 0 && (
            <Empty title={<FormattedMessage id="admin.list.empty" defaultMessage="Nothing here yet" />} />
          )}
          <LongList
            items={all}
            rowHeight={43}
            renderItem={({ id, name }) => {
              const ids = [userId, id!] as const;
              const isHeld = memberships.since(askedAt, ids)?.value ?? held.includes(id!);
              return (
                // biome-ignore lint/a11y/noLabelWithoutControl: the box is the control
                <label>
                  <Checkbox
                    color="primary"
                    checked={isHeld}
                    // The org's scripts may answer one change with others.
                    onChange={() => memberships.press({ ids, from: isHeld, to: !isHeld }).then(list.retry)}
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
