import { useRef } from "react";
import { DisplayRule, type RuleRecord } from "../../../core/org/DisplayRule";
import { WikiPageDialog } from "../../../ui/embedded";
import FaIcon from "../../../ui/icons/FaIcon";
import { useLastingDialog } from "../../../ui/layout/thrownPage";
import { usePage } from "../../host/usePage";
import type { CellProps } from "../CellProps";
import { newestOf } from "../entries/newestOf";
import "./content.css";

export type WikiSettings = {
  connect?: { source?: string };
  wiki?: {
    /** "tracker": depends on the newest entry of that tracker. "always" unless given. */
    show?: "tracker" | "always" | (string & {});
    tracker?: string;
    rule?: RuleRecord;
    contentId?: string;
    contentTitle?: string;
    description?: string;
    styles?: string;
    icon?: string;
  };
};

/** Invites to read a page of the wiki. */
export default function MarkupWiki({ cell }: CellProps<WikiSettings>) {
  const { wiki, connect, title } = cell;
  const entry = usePage(({ data }) =>
    newestOf(
      data[connect?.source ?? ""]?.ls?.filter(({ trackerId }) => trackerId && trackerId === wiki?.tracker) ??
        [],
    ),
  );
  const [isOpen, setOpen] = useLastingDialog<boolean>(`wiki ${wiki?.contentId}`);
  // While the entries load again, the teaser stays as it was.
  const wasShown = useRef(false);
  if (!wiki) return null;
  const { show = "always" } = wiki;
  if (show === "always") wasShown.current = true;
  else if (show === "tracker" && entry) {
    wasShown.current = DisplayRule.matchLeftRule({ setting: "condition", ...wiki.rule }, entry.values);
  }
  if (!wasShown.current) return null;

  const { styles = "border rounded p-2", icon, description, contentId, contentTitle = "" } = wiki;
  return (
    <>
      <button
        type="button"
        className={`plain-button wiki-teaser ${styles}`}
        onClick={() => contentId && setOpen(true)}
      >
        <span className="wiki-teaser-title">
          <bdi>{title}</bdi>
          {icon && <FaIcon icon={icon} />}
        </span>
        {description && (
          <small className="text-muted">
            <bdi>{description}</bdi>
          </small>
        )}
      </button>
      {isOpen && contentId && (
        <WikiPageDialog open id={contentId} title={contentTitle} close={() => setOpen(false)} />
      )}
    </>
  );
}
