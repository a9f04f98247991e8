import { useNavigate } from "react-router";
import { useAppContext } from "../../core/server/useSession";
import { useLatest } from "../../core/support/useLatest";
import { LayoutLoader } from "../../pages/layouts/LayoutLoader";
import EditorHeader from "../../ui/components/EditorHeader";
import LoadFailed from "../../ui/components/LoadFailed";
import LoadingSpinner from "../../ui/components/LoadingSpinner";
import type { AssistantDocument } from "./AssistantDocument";
import HelperConversation from "./HelperConversation";

/** A story, told as a conversation. */
export default function AssistantScreen({ id = "" }: { id?: string }) {
  const { orgId } = useAppContext();
  const navigate = useNavigate();
  const { data: layout, error, retry } = useLatest(() => loadStory(id), [id]);
  const close = () => navigate(`/${orgId}/assistants`);
  return (
    <div className="assistant">
      <EditorHeader title="Assistant" close={close} />
      {!layout && (error ? <LoadFailed error={error} onRetry={retry} /> : <LoadingSpinner sending circle />)}
      {layout && <HelperConversation key={id} name={layout.name} doc={layout.page} onClose={close} />}
    </div>
  );
}

async function loadStory(id: string) {
  const { data } = await new LayoutLoader().item(id);
  const [layout] = LayoutLoader.mapDocuments<AssistantDocument>(data.layouts ?? []);
  if (!layout?.page) throw new Error(`There is no story ${id}`);
  return { ...layout, page: layout.page };
}
