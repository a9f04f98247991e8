/*
 * Draws the part of the grid that holds people, one row each, as a list that scrolls inside a
 * parent element handed in from outside. The dispatches are sorted into a map by user and day
 * once, and each row's day cells get that map with the user's id to look up by. Pinning narrows
 * the list to one person; unpinning brings the others back and scrolls to the row that stood
 * alone. A ref shared between the rows and their heads remembers whose pin was pressed, so that
 * the focus survives a row being drawn anew. Pin and scroll state are kept under a key made from
 * the digest.
 */
import { IconButton } from "@mui/material";
import { memo, type RefObject, useMemo, useRef, useState } from "react";
import { flushSync } from "react-dom";
import { useIntl } from "react-intl";
import type { StateSnapshot, VirtuosoHandle } from "react-virtuoso";
import { OrgSettings } from "../../core/server/OrgSettings";
import { useStableCallback } from "../../core/support/state/useStableCallback";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { rowsOf } from "../../people/roster/useRosterPlace";
import type { UserRecord } from "../../people/users/UserRecord";
import { UserTemplate } from "../../people/users/UserTemplate";
import UserAvatar from "../../ui/avatars/UserAvatar";
import FaIcon from "../../ui/icons/FaIcon";
import { useFoundPlace, useToldPlace } from "../../ui/layout/usePlaceHere";
import LongList from "../../ui/lists/LongList";
import InnerHtml from "../../ui/text/InnerHtml";
import { sanitizeInline } from "../../ui/text/sanitize";
import type { DaySpan } from "../calendar/daySpan";
import GridDayCells from "./GridDayCells";
import type { GridRender } from "./GridRender";
import { gridCells } from "./gridCells";
import "./grid.css";

type GridUserRowsProps = {
  users: readonly UserRecord[];
  /** Missing while they aren't known. */
  dispatches?: readonly Dispatch[];
  days?: DaySpan;
  render?: GridRender;
  digest?: string;
  /** What scrolls the rows: only those in sight are drawn. */
  scrollParent: HTMLElement | null;
};

type Place = { pinned?: string; rows?: StateSnapshot };

/** Pages look for the entries of the day under which those were written. */
const ownDay = ({ when }: Dispatch) => when;

/** A row a person, a cell a day. A pinned person stands alone. */
export default memo(function GridUserRows(props: GridUserRowsProps) {
  const { users, dispatches, days, render, digest, scrollParent } = props;
  // Only the first render takes the pin from here, as useState ignores later initial values. A
  // changed digest on a mounted grid therefore keeps whoever is pinned now.
  const left = useFoundPlace<Place>(`rows ${digest}`);
  const [pinned, setPinned] = useState(left?.pinned);
  const list = useRef<VirtuosoHandle>(null);
  useToldPlace<Place>(`rows ${digest}`, () => ({ pinned, rows: rowsOf(list.current) }));
  // A ref and not state, since a press must not draw rows by itself; the head reads it when its
  // button is attached.
  const pressed = useRef<string>(undefined);
  const isOfPages = render?.widget === "page";
  // Stays undefined while the dispatches are unknown, which the day cells can tell from an empty
  // map. For pages the key uses the dispatch's own day, otherwise gridCells falls back on
  // localDay.
  const cells = useMemo(
    () => dispatches && gridCells(dispatches, "userId", isOfPages ? ownDay : undefined),
    [dispatches, isOfPages],
  );
  // Rows are keyed, labelled and pinned by id, so users without one are dropped here; the non-null
  // assertions on user.id below rest on this.
  const people = users.filter(({ id }) => id);
  const togglePin = useStableCallback((id: string) => {
    pressed.current = id;
    // The list must hold everybody again before it is asked to scroll, as the index counts in all
    // people and not in the single pinned row. The pinned read afterwards is still the value from
    // before the press, so it tells that somebody was unpinned.
    flushSync(() => setPinned(pinned ? undefined : id));
    // Who stood alone is still in sight among the others.
    if (pinned)
      list.current?.scrollToIndex({ index: people.findIndex((one) => one.id === id), align: "center" });
  });
  // Comes after the hooks, whose number must not change between renders: the parent element is
  // null at first and arrives with a later render.
  if (!scrollParent) return null;
  const draw = (user: UserRecord) => (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset is for forms
    <div className="grid-row" role="group" aria-labelledby={`row-${user.id}`}>
      <PersonHead user={user} isPinned={pinned === user.id} pressed={pressed} onPin={togglePin} />
      <GridDayCells id={user.id!} match="userId" cells={cells} days={days} render={render} digest={digest} />
    </div>
  );
  return (
    <LongList
      ref={list}
      scrollParent={scrollParent}
      place={left?.rows}
      items={people.filter(({ id }) => !pinned || pinned === id)}
      renderItem={draw}
    />
  );
});

type PersonHeadProps = {
  user: UserRecord;
  isPinned: boolean;
  /** Whose pin was pressed last. Their row may be drawn anew since, and gets the focus back. */
  pressed: RefObject<string | undefined>;
  onPin: (id: string) => void;
};

const PersonHead = memo(function PersonHead({ user, isPinned, pressed, onPin }: PersonHeadProps) {
  const { formatMessage } = useIntl();
  const name = UserTemplate.templateAttribute(OrgSettings.setting("userDisplay", ":name"), user);
  // Being a new function in each render, this ref is called again whenever the head is drawn, also
  // for a button that stayed in place. Clearing the id makes sure that one press moves the focus
  // once, and later renders leave it alone.
  const keepFocus = (pin: HTMLButtonElement | null) => {
    if (!pin || pressed.current !== user.id) return;
    pressed.current = undefined;
    pin.focus({ preventScroll: true });
  };
  return (
    <div className="grid-head">
      <UserAvatar id={user.id} size={40} profilePopup />
      <div className="grid-person">
        <IconButton
          ref={keepFocus}
          size="small"
          color={isPinned ? "primary" : "default"}
          aria-label={formatMessage({ id: "grid.pin", defaultMessage: "Show this person alone" })}
          aria-pressed={isPinned}
          onClick={() => onPin(user.id!)}
        >
          <FaIcon icon={isPinned ? "fas fa-thumbtack" : "far fa-thumbtack"} />
        </IconButton>
        <InnerHtml id={`row-${user.id}`} tag="small" className="grid-name" html={sanitizeInline(name)} />
      </div>
    </div>
  );
});
