import { useWatchedList } from "../../../core/entities/useWatchedList";
import { WikiPageAdminService } from "../../../core/entities/WikiPageAdminService";
import type { ResultOf } from "../../../core/server/graphql";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import EntitySelect from "./EntitySelect";

type Page = NonNullable<NonNullable<ResultOf<WikiPageAdminService["listQuery"]>["pages"]>[number]>;

/** Pages by the way to them: each notebook can have one of the same name. */
export default function WikiPagesField(props: FieldWidgetProps) {
  const pages = useWatchedList(
    () => WikiPageAdminService.Instance.list(),
    (data) => data.pages,
  );
  const ways = pages?.map((page) => wayTo(page, pages));
  // A page can't stand below itself.
  const possible = ways?.filter((way) => way.every(({ id }) => id !== props.parentId));
  const named = possible?.map((way) => ({
    ...way.at(-1),
    name: way.map(({ name }) => name).join(" / "),
  }));
  return <EntitySelect {...props} entities={named} canBeUnset />;
}

function wayTo(page: Page, pages: readonly Page[], below: readonly Page[] = []): readonly Page[] {
  const way = [page, ...below];
  const above = pages.find(({ id }) => id === page.parent);
  return above && !way.includes(above) ? wayTo(above, pages, way) : way;
}
