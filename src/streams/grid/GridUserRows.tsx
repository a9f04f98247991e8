import { IconButton } from "@mui/material";
import { memo, useMemo, useState } from "react";
import { useIntl } from "react-intl";
import { OrgSettings } from "../../core/server/OrgSettings";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import type { UserRecord } from "../../people/users/UserRecord";
import { UserTemplate } from "../../people/users/UserTemplate";
import FaIcon from "../../ui/components/FaIcon";
import LongList from "../../ui/components/LongList";
import UserAvatar from "../../ui/components/UserAvatar";
import InnerHtml from "../../ui/text/InnerHtml";
import { sanitizeInline } from "../../ui/text/sanitize";
import type { DaySpan } from "../calendar/daySpan";
import GridDayCells from "./GridDayCells";
import type { GridRender } from "./GridRender";
import { gridCells } from "./gridCells";
import "./grid.css";

export type GridUserRowsProps = {
  users: readonly UserRecord[];
  dispatches: readonly Dispatch[];
  days?: DaySpan;
  render?: GridRender;
  digest?: string;
  /** What scrolls the rows: only those in sight are drawn. */
  scrollParent: HTMLElement | null;
};

/** A row a person, a cell a day. A pinned person stands alone. */
export default memo(function GridUserRows(props: GridUserRowsProps) {
  const { users, dispatches, days, render, digest, scrollParent } = props;
  const [pinned, setPinned] = useState<string>();
  const cells = useMemo(() => gridCells(dispatches, "userId"), [dispatches]);
  if (!scrollParent) return null;
  const draw = (user: UserRecord) => (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset is for forms
    <div className="grid-row" role="group" aria-labelledby={`row-${user.id}`}>
      <PersonHead user={user} isPinned={pinned === user.id} onPin={setPinned} />
      <GridDayCells id={user.id!} match="userId" cells={cells} days={days} render={render} digest={digest} />
    </div>
  );
  return (
    <LongList
      scrollParent={scrollParent}
      items={users.filter(({ id }) => id && (!pinned || pinned === id))}
      renderItem={draw}
    />
  );
});

type PersonHeadProps = { user: UserRecord; isPinned: boolean; onPin: (id?: string) => void };

const PersonHead = memo(function PersonHead({ user, isPinned, onPin }: PersonHeadProps) {
  const { formatMessage } = useIntl();
  const name = UserTemplate.templateAttribute(OrgSettings.setting("userDisplay", ":name"), user);
  return (
    <div className="grid-head">
      <UserAvatar id={user.id} size={40} profilePopup />
      <div className="grid-person">
        <IconButton
          size="small"
          color={isPinned ? "primary" : "default"}
          aria-label={formatMessage({ id: "grid.pin", defaultMessage: "Show this person alone" })}
          aria-pressed={isPinned}
          onClick={() => onPin(isPinned ? undefined : user.id!)}
        >
          <FaIcon icon={isPinned ? "fas fa-thumbtack" : "far fa-thumbtack"} />
        </IconButton>
        <InnerHtml id={`row-${user.id}`} tag="small" className="grid-name" html={sanitizeInline(name)} />
      </div>
    </div>
  );
});
