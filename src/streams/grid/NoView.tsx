import { FormattedMessage } from "react-intl";
import Empty from "../../ui/loading/Empty";

/** The menu entry of a week board offers this member nothing to look at. */
export default function NoView() {
  return (
    <Empty
      icon="calendar"
      title={<FormattedMessage id="grid.no-view" defaultMessage="No view was defined for this grid" />}
    />
  );
}
