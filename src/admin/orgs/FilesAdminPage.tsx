import { useAppContext } from "../../core/server/useSession";
import PageScreen from "../frame/PageScreen";
import AttachedFiles from "../tabs/attachments/AttachedFiles";

const everyResource = { entityType: "resource" };

/** The files that belong to the org itself. */
export default function FilesAdminPage() {
  const { orgId } = useAppContext();
  return (
    <PageScreen>
      <AttachedFiles entityId={orgId} entityType="resource" listed={everyResource} />
    </PageScreen>
  );
}
