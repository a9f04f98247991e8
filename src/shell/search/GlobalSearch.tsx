import { Box } from "@mui/material";
import { useState } from "react";
import { useIntl } from "react-intl";
import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";
import { Platform } from "../../core/support/platform/Platform";
import ResponsiveDialog from "../../ui/dialogs/ResponsiveDialog";
import FaIcon from "../../ui/icons/FaIcon";
import GlobalSearchBar from "./GlobalSearchBar";
import SearchResults from "./SearchResults";

/** Finds the org's channels and people from anywhere. */
export default function GlobalSearch({ open, close }: { open: boolean; close: () => void }) {
  const [filter, setFilter] = useState<string>();
  const { formatMessage } = useIntl();
  const height = Platform.isMobile
    ? LayoutMetrics.calcHeight(LayoutMetrics.simpleHeader)
    : "calc(80vh - 120px)";
  return (
    <ResponsiveDialog
      open={open}
      close={close}
      variant="managed"
      losesNothing
      label={formatMessage({ id: "search-field.search", defaultMessage: "Search" })}
      header={<GlobalSearchBar close={close} filter={setFilter} />}
    >
      <Box sx={{ height, overflowY: "auto" }}>
        {!filter && (
          <Box sx={{ display: "grid", placeItems: "center", height: "60%", fontSize: 88, color: "#ddd" }}>
            <FaIcon icon="far fa-search" />
          </Box>
        )}
        <SearchResults filter={filter} />
      </Box>
    </ResponsiveDialog>
  );
}
