import { useLatest } from "../../core/support/state/useLatest";
import LoadFailed from "../../ui/loading/LoadFailed";
import LoadingSpinner from "../../ui/loading/LoadingSpinner";
import { type ContentAddress, placeOf } from "./ContentPlace";
import ContentRunner, { MissingContent } from "./ContentRunner";
import { loadContent } from "./loadContent";
import type { ContentFrame } from "./useContentRun";

/** Loads the content of a day and plays the task that an address names. */
export default function ContentLoader({ address, ...frame }: ContentFrame & { address: ContentAddress }) {
  const place = placeOf(address);
  const {
    data: content,
    error,
    retry,
  } = useLatest(() => (place ? loadContent(place.id) : undefined), [place?.id]);
  if (!place) return <MissingContent />;
  if (!content)
    return error ? <LoadFailed error={error} onRetry={retry} /> : <LoadingSpinner sending circle />;
  return <ContentRunner {...frame} content={content} place={place} />;
}
