import { useDeferredValue, useMemo, useState } from "react";
import { useIntl } from "react-intl";
import type { DropletEntry } from "./DropletService";
import { type DropletSort, matchingRows, sortedRows } from "./dropletRows";

export const pageSize = 7;

const none: readonly DropletEntry[] = [];

/** The part of a droplet's rows that is shown: searched, sorted, and a page of them at a time. */
export function useRowPage(rows = none) {
  const { locale } = useIntl();
  const [search, setSearch] = useState<string>();
  const [sort, setSort] = useState<DropletSort>();
  const [wantedPage, setPage] = useState(0);
  const wanted = useDeferredValue(search);
  const sorted = useMemo(() => sortedRows(rows, sort, locale), [rows, sort, locale]);
  const found = useMemo(() => matchingRows(sorted, wanted), [sorted, wanted]);
  const page = Math.min(wantedPage, Math.max(Math.ceil(found.length / pageSize) - 1, 0));
  const shown = found.slice(page * pageSize, (page + 1) * pageSize);
  return { search, setSearch, sort, setSort, shown, total: found.length, page, setPage };
}
