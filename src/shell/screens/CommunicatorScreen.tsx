import { Box } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import SearchInput from "../../ui/lists/SearchInput";
import Empty from "../../ui/loading/Empty";
import SearchResults from "../search/SearchResults";
import { useDebouncedFilter } from "../search/useDebouncedFilter";

/** Finds whom one wants to talk to: the org's channels and people in one place. */
export default function CommunicatorScreen() {
  const [filter, setFilter] = useState<string>();
  const { text, change } = useDebouncedFilter(setFilter);
  return (
    <Box sx={{ width: "100%", maxWidth: 720, mx: "auto", p: 2 }}>
      {/* The results say how many people and channels there are. */}
      <SearchInput filter={text} change={change} found={undefined} />
      {filter ? (
        <SearchResults filter={filter} />
      ) : (
        <Empty
          icon="far fa-comments"
          title={
            <FormattedMessage
              id="communicator.start"
              defaultMessage="Search for a person or a channel to start talking."
            />
          }
        />
      )}
    </Box>
  );
}
