import { FormattedMessage } from "react-intl";
import { Link } from "react-router";
import { useAppContext } from "../../core/server/useSession";
import { useLatest } from "../../core/support/state/useLatest";
import { LayoutLoader } from "../../pages/layouts/LayoutLoader";
import ScreenTitle from "../../ui/layout/ScreenTitle";
import Empty from "../../ui/loading/Empty";
import ListSkeleton from "../../ui/loading/ListSkeleton";
import LoadFailed from "../../ui/loading/LoadFailed";
import { readStory } from "./AssistantDocument";
import "./assistant.css";

/** The stories that a member can go through with the assistant. */
export default function AssistantTestsScreen() {
  const { orgId } = useAppContext();
  const { data: stories, error, retry } = useLatest(loadStories, []);
  return (
    <div className="screen-column stories">
      <ScreenTitle id="assistant.tests" label="Available tests" />
      {!stories && (error ? <LoadFailed error={error} onRetry={retry} /> : <ListSkeleton shape="line" />)}
      {stories?.length === 0 && (
        <Empty
          icon="far fa-comment-dots"
          title={<FormattedMessage id="assistant.empty" defaultMessage="No tests yet" />}
        />
      )}
      {stories?.map(({ id, name, description }) => (
        <Link key={id} to={`/${orgId}/assistant/${id}`} className="story">
          <strong>
            <bdi>{name}</bdi>
          </strong>
          <small className="text-muted">
            <bdi>{description}</bdi>
          </small>
        </Link>
      ))}
    </div>
  );
}

async function loadStories() {
  const { data } = await new LayoutLoader().loadLayoutList("data", "any");
  const stories = (data.layouts ?? []).filter(({ classification }) => classification === "assistant");
  return LayoutLoader.mapDocuments(stories).map(({ id, name, page }) => ({
    id,
    name,
    description: readStory(page)?.settings?.description,
  }));
}
