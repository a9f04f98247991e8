import { lazyPart } from "../../kinds/lazyPart";
import type { FieldKindRecord } from "../FieldKindRecord";

const fields = () => import("./uploadFields");

export const uploadKinds = {
  attachment: {
    Part: lazyPart(async () => ({ default: (await fields()).AttachmentField })),
    samples: [{ title: "File", value: { remote: true, url: "/static/logo/carvoni/color.svg" } }],
  },
  attachmentId: {
    Part: lazyPart(async () => ({ default: (await fields()).AttachmentIdField })),
    samples: [{ title: "File by its id" }],
  },
} satisfies Record<string, FieldKindRecord>;
