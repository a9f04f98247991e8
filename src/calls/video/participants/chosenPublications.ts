import { isCamera, isScreen } from "../service/trackNames";
import type { TrackPublication } from "../service/VideoService";

/** What a place shows and plays of somebody: one of each kind, the camera or else the screen. */
export function chosenPublications(
  publications: readonly TrackPublication[],
  prefersScreen = false,
): TrackPublication[] {
  const isLeftOut = prefersScreen && publications.some(isScreen) ? isCamera : isScreen;
  const chosen = publications.filter((publication) => !isLeftOut(publication));
  return chosen.filter(({ kind }, index) => chosen.findIndex((other) => other.kind === kind) === index);
}
