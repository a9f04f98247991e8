/*
 * Lets a form choose a wiki page by its whole path. The watched pages are renamed to their paths
 * for the select, while the untouched list serves to look up the plain name when a choice is
 * stored.
 */
import { useMemo } from "react";
import { useWatchedList } from "../../../core/entities/useWatchedList";
import { WikiPageAdminService } from "../../../core/entities/WikiPageAdminService";
import type { ResultOf } from "../../../core/server/graphql";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import EntitySelect from "./EntitySelect";

type Page = NonNullable<NonNullable<ResultOf<WikiPageAdminService["listQuery"]>["pages"]>[number]>;

export default function WikiPagesField(props: FieldWidgetProps) {
  const pages = useWatchedList(
    () => WikiPageAdminService.Instance.list(),
    (data) => data.pages,
  );
  const choices = useMemo(() => pages && choicesFor(pages, props.parentId), [pages, props.parentId]);
  const change = (field: string, id: unknown) => {
    props.change(field, id);
    // Some readers show its name from where it is stored beside it.
    const nameAt = props.config?.nameAt;
    // Looks in `pages`, not in `choices`, so "On the road" is stored and not "Breakfast / On the
    // road". An id that no page has, as after unsetting, writes undefined as the name.
    if (nameAt) props.change(String(nameAt), pages?.find((page) => page.id === id)?.name);
  };
  return <EntitySelect {...props} change={change} entities={choices} canBeUnset />;
}

/** Pages by the way to them: each notebook can have one of the same name. None can stand below itself. */
function choicesFor(pages: readonly Page[], edited?: string): Page[] {
  const byId = new Map(pages.map((page) => [page.id, page]));
  // Climbs from a page to its topmost parent, putting each one in front. It stops at a page that
  // is already on the way, so parents that form a loop can't keep it going.
  const wayTo = (page: Page, below: readonly Page[] = []): readonly Page[] => {
    const way = [page, ...below];
    const above = byId.get(page.parent);
    return above && !way.includes(above) ? wayTo(above, way) : way;
  };
  return pages
    .map((page) => ({ page, way: wayTo(page) }))
    .filter(({ way }) => way.every(({ id }) => id !== edited))
    .map(({ page, way }) => ({ ...page, name: way.map(({ name }) => name).join(" / ") }));
}
