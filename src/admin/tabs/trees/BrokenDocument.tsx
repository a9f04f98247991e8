import { FormattedMessage } from "react-intl";
import Empty from "../../../ui/loading/Empty";

export default function BrokenDocument() {
  return (
    <Empty
      icon="exclamation-circle"
      title={
        <FormattedMessage
          id="admin.tree.broken"
          defaultMessage="This document has errors. It can be shown here once they are mended."
        />
      }
    />
  );
}
