/*
 * Builds a grid with a row per person and the configured columns beside the name. Three loads feed
 * it: the people, the entries and, once the people are known and a column wants attributes, their
 * documents. The grid waits for the first two, while documents fill in later. All rows get the
 * same list of entries, and each cell narrows it to its person and trackers before the component
 * chosen by render sees it.
 */
import type { ComponentType } from "react";
import { useLatest } from "../../../core/support/state/useLatest";
import { useDispatchAnswers } from "../../../dispatch/service/useDispatchAnswers";
import { withNew } from "../../../dispatch/service/withWrittenHere";
import { ChartCompute } from "../../../expressions/charts/ChartCompute";
import { loadUserDocuments } from "../../../people/users/loadUserDocument";
import type { UserRecord } from "../../../people/users/UserRecord";
import { UserService } from "../../../people/users/UserService";
import UserAvatar from "../../../ui/avatars/UserAvatar";
import ListSkeleton from "../../../ui/loading/ListSkeleton";
import WhenLoaded from "../../../ui/loading/WhenLoaded";
import CellCard from "../CellCard";
import type { CellProps } from "../CellProps";
import GridAttributesColumn from "./GridAttributesColumn";
import type { GridColumn, GridColumnProps } from "./GridColumn";
import GridDispatchColumn from "./GridDispatchColumn";
import GridImagesColumn from "./GridImagesColumn";
import GridMetricsColumn from "./GridMetricsColumn";
import "./people.css";

type GridSettings = { grid?: { users?: string; dispatches?: string; fields?: GridColumn[] } };

/**
 * Handed to the user query as the most people to ask for; no request for further ones follows.
 */
const mostPeople = 100;

/**
 * The keys are what a column's render may say, and the widths, in px, hold where the column sets
 * none. A new kind needs an entry here and a component that takes GridColumnProps.
 */
const columnKinds: Record<string, { Column: ComponentType<GridColumnProps>; width: number }> = {
  metrics: { Column: GridMetricsColumn, width: 200 },
  images: { Column: GridImagesColumn, width: 100 },
  dispatch: { Column: GridDispatchColumn, width: 300 },
  attributes: { Column: GridAttributesColumn, width: 200 },
};

/** A row for each person, with what the org wants to see of everybody side by side. */
export default function MarkupGrid({ cell }: CellProps<GridSettings>) {
  const { users: userQuery, dispatches: dispatchQuery, fields = [] } = cell.grid ?? {};
  // Over midnight, whoever writes in a row goes on there.
  const entries = useDispatchAnswers({ it: { query: dispatchQuery } }, { keep: true });
  // Without a user query the list is empty and no request goes out.
  const people = useLatest(async () => {
    if (!userQuery) return [];
    const { data } = await UserService.Instance.userQuery(userQuery, mostPeople);
    return (data?.users?.entries ?? []) as UserRecord[];
  }, [userQuery]);
  const hasAttributes = fields.some(({ render }) => render === "attributes");
  const rows = (people.data ?? []).map(({ id }) => id);
  // Stays empty unless a column shows attributes, which keeps the loader below from fetching
  // documents that nobody would see.
  const ids = hasAttributes ? rows : [];
  // The ids are joined because the array is a new one at each rendering; as the text "a,b" they
  // compare by content, and documents load again only when the people change.
  const documents = useLatest(
    async () => (ids.length > 0 ? loadUserDocuments(ids) : undefined),
    [ids.join()],
  );
  const answer = entries.data?.it;
  // Also what was written for those who had no entry so far: their rows would offer to write it again.
  const dispatches = answer && withNew({ ...answer, people: rows });
  // Has to stand below the hooks, which must run in the same order at each rendering, with or
  // without a grid.
  if (!cell.grid) return null;
  return (
    <CellCard cell={cell}>
      <WhenLoaded of={people} skeleton={<ListSkeleton />}>
        {(users) => (
          <WhenLoaded of={entries} skeleton={<ListSkeleton />}>
            {() => (
              <div className="people-grid">
                {users.map((user) => (
                  <PersonRow
                    key={user.id}
                    user={user}
                    dispatches={dispatches ?? []}
                    data={documents.data?.[user.id]}
                    fields={fields}
                  />
                ))}
              </div>
            )}
          </WhenLoaded>
        )}
      </WhenLoaded>
    </CellCard>
  );
}

type PersonRowProps = Omit<GridColumnProps, "column"> & { fields: readonly GridColumn[] };

/**
 * Only the fields are taken out; the person's user, entries and document go on to each cell as
 * they came. Columns have no id of their own, so their position serves as key.
 */
function PersonRow({ fields, ...person }: PersonRowProps) {
  const { user } = person;
  return (
    <div className="people-grid-row">
      <div className="people-grid-person">
        <UserAvatar id={user.id} size={32} profilePopup />
        <span dir="auto">{user.name}</span>
      </div>
      {fields.map((column, index) => (
        <GridCell key={index} column={column} {...person} />
      ))}
    </div>
  );
}

function GridCell({ column, user, dispatches, data }: GridColumnProps) {
  const { render = "", width, trackers = [] } = column;
  // The own-key check keeps an inherited name such as "constructor" from passing as a kind. An
  // unknown or absent render leaves the column out altogether.
  const kind = Object.hasOwn(columnKinds, render) ? columnKinds[render] : undefined;
  if (!kind) return null;
  // The entries of everybody come in, so they are cut down to this person's first and then to
  // those that filterDispatch keeps for the column's trackers.
  const own = ChartCompute.filterDispatch(
    dispatches.filter(({ userId }) => userId === user.id),
    trackers,
  );
  // The column's own width wins: a dispatch column without one is 300 px wide, and one with 120 is
  // 120 px wide.
  return (
    <div className="people-grid-column" style={{ width: width ?? kind.width }}>
      <kind.Column column={column} user={user} dispatches={own} data={data} />
    </div>
  );
}
