import type { TextId } from "../../locales/TextId";
import { FieldKind } from "../../ui/forms/FieldKind";
import type { FieldSpec } from "../../ui/forms/FieldSpec";

/** Chooses a tracker; most documents know trackers by their handles. */
export const tracker = (path: string, title: string, property: "id" | "handle" = "handle"): FieldSpec => ({
  path,
  title,
  kind: FieldKind.TRACKERS,
  config: { property, allowClear: true },
});

/** Chooses several, by their handles. */
export const trackers = (path: string, resource: TextId): FieldSpec => ({
  path,
  resource,
  kind: FieldKind.TRACKERS,
  config: { mode: "multi", property: "handle" },
});

/** For the tracker of an appointment. */
export const leadsIntoCall = "Its property “video”, displayed as “Start meeting”, leads into the call.";
