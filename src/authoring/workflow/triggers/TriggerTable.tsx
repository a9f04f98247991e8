import { Link, useLocation } from "react-router";
import { addressBeside } from "../../../admin/frame/addressBeside";
import { beginWith } from "../../../admin/frame/pagePlaces";
import DateText from "../../../ui/dates/DateText";
import { FieldKind } from "../../../ui/forms/FieldKind";
import FieldValueDisplay from "../../../ui/forms/FieldValueDisplay";
import FaIcon from "../../../ui/icons/FaIcon";
import DelayedRender from "../../../ui/loading/DelayedRender";
import EmptyState from "../../../ui/loading/EmptyState";
import type { TriggerRecord } from "./TriggerService";

/** Each leads to its own place in the console, where it is changed and deleted. */
export default function TriggerTable({ ls }: { ls: readonly TriggerRecord[] }) {
  const { pathname } = useLocation();
  if (ls.length === 0) {
    return (
      <DelayedRender delay={800}>
        <EmptyState messageId="dispatch.empty" icon="far fa-cog" />
      </DelayedRender>
    );
  }
  return (
    <table>
      <tbody>
        {ls.map(({ id, status, behaviorKind, behaviorId, name, description, createdAt }) => (
          <tr key={id}>
            <td>
              <FaIcon icon={status === "active" ? "far fa-check" : "far fa-times"} />
              <span className="visually-hidden">{status}</span>
            </td>
            <td>{behaviorKind}</td>
            <td>{behaviorId && <FieldValueDisplay display={FieldKind.LIST_SCRIPT} value={behaviorId} />}</td>
            <td dir="auto">
              <Link to={addressBeside(pathname, "triggers")} onClick={() => id && beginWith("triggers", id)}>
                {name || "---"}
              </Link>
            </td>
            <td dir="auto">{description}</td>
            <td>
              <DateText date={createdAt} />
            </td>
          </tr>
        ))}
      </tbody>
    </table>
  );
}
