import { useIntl } from "react-intl";
import type { SearchFilter } from "./searchFilters";

/** Names a filter in the person's language; groups and start lists without a text keep their own name. */
export function useFilterTitle(): (filter: SearchFilter) => string {
  const { formatMessage } = useIntl();
  return ({ filterBy, title }) => formatMessage({ id: `search.filter.${filterBy}`, defaultMessage: title });
}
