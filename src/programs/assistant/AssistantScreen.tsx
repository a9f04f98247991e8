import { FormattedMessage } from "react-intl";
import { Navigate } from "react-router";
import { useAppContext } from "../../core/server/useSession";
import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";
import { Platform } from "../../core/support/platform/Platform";
import { NotThere } from "../../core/support/state/NotThere";
import { useLatest } from "../../core/support/state/useLatest";
import { LayoutLoader } from "../../pages/layouts/LayoutLoader";
import EditorHeader from "../../ui/layout/EditorHeader";
import { useLeaveTo } from "../../ui/layout/useLeaveTo";
import LoadFailed from "../../ui/loading/LoadFailed";
import LoadingSpinner from "../../ui/loading/LoadingSpinner";
import { readStory } from "./AssistantDocument";
import HelperConversation from "./HelperConversation";

/** A story, told as a conversation. Whoever comes without one chooses it first. */
export default function AssistantScreen({ id }: { id?: string }) {
  const { orgId } = useAppContext();
  return id ? <Story id={id} /> : <Navigate replace to={`/${orgId}/assistants`} />;
}

function Story({ id }: { id: string }) {
  const { orgId } = useAppContext();
  const { data: loaded, error, retry } = useLatest(() => loadStory(id), [id]);
  const close = useLeaveTo(`/${orgId}/assistants`);
  return (
    <div
      className="assistant"
      style={{ height: LayoutMetrics.calcHeight(Platform.isWeb ? LayoutMetrics.header : 0) }}
    >
      <EditorHeader
        title={<FormattedMessage id="assistant.title" defaultMessage="Assistant" />}
        close={close}
      />
      {!loaded && (error ? <LoadFailed error={error} onRetry={retry} /> : <LoadingSpinner sending circle />)}
      {loaded && <HelperConversation key={id} name={loaded.name} doc={loaded.story} onClose={close} />}
    </div>
  );
}

async function loadStory(id: string) {
  const { data } = await new LayoutLoader().item(id);
  const [layout] = LayoutLoader.mapDocuments(data.layouts ?? []);
  const story = layout && readStory(layout.page);
  if (!story) throw new NotThere(`There is no story ${id}`);
  return { name: layout.name, story };
}
