import { draftPictures, unknownPictures } from "../../core/entities/wikiPictures";
import { useLatest } from "../../core/support/useLatest";

/** Whether the pictures of a text can be shown, also those of a draft that an earlier run or another window began. */
export function useDraftPictures(text?: string | null): boolean {
  const unknown = unknownPictures(text).join();
  const loading = useLatest(draftPictures.load, [unknown]);
  return !unknown || loading.isComplete;
}
