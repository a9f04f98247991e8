import { lazyPart } from "../../../ui/kinds/lazyPart";
import type { CaptureKind } from "../CaptureKind";

export const mediaKinds = {
  trigger: {
    Part: lazyPart(() => import("./TriggerCapture")),
    samples: [
      { title: "Front and side", $capture: { trigger: "photo", attachmentCount: 2 } },
      { title: "Show the exercise", $capture: { trigger: "video" } },
      { title: "Read the guide", $capture: { trigger: "wiki", wiki: "guide" } },
      { title: "Take a picture", $capture: { trigger: "camera" } },
    ],
  },
} satisfies Record<string, CaptureKind>;
