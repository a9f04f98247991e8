import { Box, IconButton } from "@mui/material";
import { useIntl } from "react-intl";
import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";
import { Platform } from "../../core/support/platform/Platform";
import FaIcon from "../../ui/icons/FaIcon";
import SearchInput from "../../ui/lists/SearchInput";
import { useDebouncedFilter } from "./useDebouncedFilter";

type Props = { close: () => void; filter: (filter?: string) => void };

export default function GlobalSearchBar({ close, filter }: Props) {
  const { text, change } = useDebouncedFilter(filter);
  const { formatMessage } = useIntl();
  return (
    <Box
      className="MobileTopDialog"
      sx={{
        display: "flex",
        alignItems: "center",
        gap: 1,
        px: 1.5,
        minHeight: LayoutMetrics.simpleHeader,
        borderBottom: 1,
        borderColor: "divider",
      }}
    >
      <IconButton
        aria-label={formatMessage({ id: "button.close", defaultMessage: "Close" })}
        onClick={close}
        sx={{ width: 44, height: 44, fontSize: 18 }}
      >
        <FaIcon icon={Platform.isMobile ? "far fa-arrow-left" : "far fa-times"} />
      </IconButton>
      {/* The results say how many people and channels there are. */}
      <SearchInput autoFocus filter={text} change={change} found={undefined} style={{ flex: 1 }} />
    </Box>
  );
}
