import { useLatest } from "../support/state/useLatest";
import { draftPictures, unknownPictures } from "./wikiPictures";

/** Whether the pictures of a text can be shown, also those of a draft that an earlier run or another window began. */
export function useDraftPictures(text?: string | null): boolean {
  const unknown = unknownPictures(text).join();
  const loading = useLatest(draftPictures.load, [unknown]);
  return !unknown || loading.isComplete;
}
