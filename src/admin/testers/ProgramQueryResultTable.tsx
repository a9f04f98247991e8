import { FormattedMessage } from "react-intl";
import type { ProgramQueryPage } from "../../core/programs/programQuery";
import { scrolledByKeys } from "../../ui/keyboard/scrolledByKeys";
import Empty from "../../ui/loading/Empty";

/** Who takes part in what, a line each. */
export default function ProgramQueryResultTable({ ls }: { ls: ProgramQueryPage["entries"] }) {
  if (!ls?.length) {
    return <Empty title={<FormattedMessage id="search.none-found" defaultMessage="None found" />} />;
  }
  return (
    <div className="query-frame" {...scrolledByKeys}>
      <table className="query-table">
        <tbody>
          {ls.map((entry, index) => (
            <tr key={index}>
              <td>{index + 1}</td>
              <th scope="row">{entry.userName}</th>
              <td>{entry.baseName}</td>
              <td>{entry.startDate}</td>
              <td>{entry.endDate}</td>
              <td>{entry.state}</td>
              <td>{entry.role}</td>
              <td>{entry.orgStatus}</td>
              <td>{entry.cohortName}</td>
            </tr>
          ))}
        </tbody>
      </table>
    </div>
  );
}
