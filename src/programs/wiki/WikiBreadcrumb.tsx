import { IconButton } from "@mui/material";
import { useEffect, useState } from "react";
import { useIntl } from "react-intl";
import { Link } from "react-router";
import { useAppContext } from "../../core/server/useSession";
import { EventBus } from "../../core/support/EventBus";
import FaIcon from "../../ui/components/FaIcon";
import { WikiNavigationStack } from "./WikiNavigationStack";
import "./wiki.css";

export type WikiBreadcrumbProps = {
  /** The page where this reading started: there is no way out to the notebooks. */
  root?: string;
  opts?: string;
};

/** The pages that were read on the way here. */
export default function WikiBreadcrumb({ root, opts }: WikiBreadcrumbProps) {
  const { orgId } = useAppContext();
  const { formatMessage } = useIntl();
  const [pages, setPages] = useState(() => WikiNavigationStack.list());
  useEffect(() => {
    const listener = EventBus.subscribe(
      () => setPages([...WikiNavigationStack.list()]),
      EventBus.WikiNavigation,
    );
    return () => EventBus.unsubscribe(listener);
  }, []);
  return (
    <nav className="breadcrumb" aria-label={formatMessage({ id: "wiki.path", defaultMessage: "Pages read" })}>
      {!root && (
        <IconButton
          component={Link}
          to={`/${orgId}/notebooks`}
          aria-label={formatMessage({ id: "wiki.notebooks", defaultMessage: "Notebooks" })}
        >
          <FaIcon icon="far fa-home" />
        </IconButton>
      )}
      {pages.map(({ id, name }, index) =>
        index < pages.length - 1 ? (
          <Link key={id} to={`/${orgId}/wiki/${id}/${opts}`} dir="auto">
            {name || "---"}
          </Link>
        ) : (
          <span key={id} aria-current="page" dir="auto">
            {name || "---"}
          </span>
        ),
      )}
    </nav>
  );
}
