import { IconButton } from "@mui/material";
import { useState } from "react";
import { useIntl } from "react-intl";
import { Link } from "react-router";
import { useAppContext } from "../../core/server/useSession";
import { EventBus } from "../../core/support/events/EventBus";
import { useBusEvent } from "../../core/support/events/useBusEvent";
import FaIcon from "../../ui/icons/FaIcon";
import { crumbWidth } from "./crumbWidth";
import { WikiNavigationStack } from "./WikiNavigationStack";
import { wikiPath } from "./wikiPath";
import "./wiki.css";

type WikiBreadcrumbProps = {
  /** The page where this reading started: there is no way out to the notebooks. */
  root?: string;
  /** The key of the reader's navigation options, which links pass on. */
  opts?: string;
  /** Shows the way to the notebooks and nothing else. */
  home?: boolean;
  /** Shows the way, but leads nowhere. */
  disabled?: boolean;
};

/** The pages that were read on the way here. */
export default function WikiBreadcrumb({ root, opts, home, disabled }: WikiBreadcrumbProps) {
  const { formatMessage } = useIntl();
  const pages = useVisitedPages();
  const style = { maxWidth: `${crumbWidth(pages.length)}vw` };
  return (
    <nav className="breadcrumb" aria-label={formatMessage({ id: "wiki.path", defaultMessage: "Pages read" })}>
      {!root && <HomeCrumb disabled={disabled} />}
      {!home &&
        pages.map(({ id, name }, index) => {
          const isLast = index === pages.length - 1;
          return isLast || disabled ? (
            <span
              key={id}
              ref={isLast ? showCrumb : undefined}
              aria-current={isLast ? "page" : undefined}
              dir="auto"
              style={style}
            >
              {name || "---"}
            </span>
          ) : (
            <Link key={id} to={wikiPath(id, opts)} dir="auto" style={style}>
              {name || "---"}
            </Link>
          );
        })}
    </nav>
  );
}

/** A long way scrolls, and what is read now stands at its end. */
const showCrumb = (crumb: HTMLElement | null) =>
  crumb?.scrollIntoView({ block: "nearest", inline: "nearest" });

function HomeCrumb({ disabled }: Pick<WikiBreadcrumbProps, "disabled">) {
  const { orgId } = useAppContext();
  const { formatMessage } = useIntl();
  return (
    <IconButton
      component={Link}
      to={`/${orgId}/notebooks`}
      disabled={disabled}
      aria-label={formatMessage({ id: "wiki.notebooks", defaultMessage: "Notebooks" })}
    >
      <FaIcon icon="far fa-home" />
    </IconButton>
  );
}

function useVisitedPages() {
  const [pages, setPages] = useState(WikiNavigationStack.list);
  useBusEvent(EventBus.WikiNavigation, () => setPages(WikiNavigationStack.list()));
  return pages;
}
