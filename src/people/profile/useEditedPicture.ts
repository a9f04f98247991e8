import { useEffect, useRef, useState } from "react";
import { useLatest } from "../../core/support/state/useLatest";
import { ProfilePictureCache } from "../users/ProfilePictureCache";
import { loadImage } from "./drawPicture";

/** The picture in the editor: the stored one, until somebody picks a file. */
export function useEditedPicture(userId: string) {
  const stored = useLatest(() => ProfilePictureCache.loadLarge(userId), [userId]);
  const [picked, setPicked] = useState<string>();
  const address = useRef<string>(undefined);

  const hold = (next?: string) => {
    if (address.current) URL.revokeObjectURL(address.current);
    address.current = next;
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: only when the editor leaves
  useEffect(() => () => hold(), []);

  /** Answers its address, or nothing for a file that can't be shown; the picture stays. */
  const pick = async (file: File): Promise<string | undefined> => {
    const next = URL.createObjectURL(file);
    try {
      await loadImage(next);
    } catch {
      URL.revokeObjectURL(next);
      return undefined;
    }
    hold(next);
    setPicked(next);
    return next;
  };
  return { image: picked ?? stored.data, stored, isLoading: !picked && stored.loading, pick };
}
