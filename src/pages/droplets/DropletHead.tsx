import { FormattedMessage } from "react-intl";
import FaIcon from "../../ui/icons/FaIcon";
import { type DropletColumn, type DropletSort, dropletColumns } from "./dropletRows";

type Props = { sort?: DropletSort; onSort: (sort?: DropletSort) => void };

/** The titles of the columns, which sort by them: first up, then down, then not at all. */
export default function DropletHead({ sort, onSort }: Props) {
  const next = (by: DropletColumn) => {
    if (sort?.by !== by) return { by, isDescending: false };
    return sort.isDescending ? undefined : { by, isDescending: true };
  };
  return (
    <thead>
      <tr>
        {dropletColumns.map(({ field, title }) => {
          const direction = sort?.by === field && (sort.isDescending ? "descending" : "ascending");
          return (
            <th key={field} scope="col" aria-sort={direction || undefined}>
              <button type="button" className="plain-button" onClick={() => onSort(next(field))}>
                <FormattedMessage {...title} />
                {direction && (
                  <FaIcon icon={direction === "ascending" ? "fas fa-caret-up" : "fas fa-caret-down"} />
                )}
              </button>
            </th>
          );
        })}
        <th className="droplet-actions" />
      </tr>
    </thead>
  );
}
