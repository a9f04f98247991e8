import { Button } from "@mui/material";
import { useState } from "react";
import { useIntl } from "react-intl";
import { useLatest } from "../../core/support/state/useLatest";
import type { ActionMenuItem } from "../../ui/menus/ActionMenuList";
import ActionSheet from "../../ui/menus/ActionSheet";
import { LinksService } from "./LinksService";
import { filters, groupFilter, type SearchFilter, type StartList, startFilter } from "./searchFilters";
import { useFilterTitle } from "./useFilterTitle";

type Props = {
  filter: SearchFilter;
  start?: StartList;
  disabled: boolean;
  onChoose: (filter: SearchFilter) => void;
};

/** Says by what the search filters, and offers the other ways. */
export default function FilterMenu({ filter, start, disabled, onChoose }: Props) {
  const [isOpen, setOpen] = useState(false);
  const { formatMessage } = useIntl();
  const titleOf = useFilterTitle();
  const { data: groups } = useLatest(async () => {
    const { data } = await LinksService.Instance.list({ entity: "group" });
    return (data?.links ?? []).flatMap(({ entityId, name }) =>
      entityId ? groupFilter(entityId, name ?? "") : [],
    );
  }, []);

  const entry = (choice: SearchFilter): ActionMenuItem => ({
    id: choice.id,
    label: titleOf(choice),
    fn: () => onChoose(choice),
  });
  const heading = (label: string): ActionMenuItem => ({ id: label, label, divider: true });
  const buttons = [
    ...(start ? [entry(startFilter(start))] : []),
    heading(formatMessage({ id: "search.filter.search-all", defaultMessage: "Search all users" })),
    ...Object.values(filters).map(entry),
    heading(formatMessage({ id: "search.filter.by-group", defaultMessage: "Search by group" })),
    ...(groups ?? []).map(entry),
  ];
  return (
    <>
      <Button
        variant="outlined"
        aria-haspopup="dialog"
        disabled={disabled || !(start || groups)}
        endIcon={<i aria-hidden className="far fa-chevron-down" style={{ fontSize: 12 }} />}
        onClick={() => setOpen(true)}
      >
        <span dir="auto" className="text-truncate">
          {titleOf(filter)}
        </span>
      </Button>
      <ActionSheet
        variant="slider"
        show={isOpen}
        close={() => setOpen(false)}
        selectedId={filter.id}
        opts={{
          cancelButton: formatMessage({ id: "button.cancel", defaultMessage: "Cancel" }),
          buttons,
        }}
      />
    </>
  );
}
