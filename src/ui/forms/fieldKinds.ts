import { choiceKinds } from "./choice/choiceKinds";
import { dateKinds } from "./dates/dateKinds";
import { entityKinds } from "./entities/entityKinds";
import { FieldKind } from "./FieldKind";
import type { FieldKindRecord } from "./FieldKindRecord";
import KindName from "./readonly/KindName";
import { readonlyKinds } from "./readonly/readonlyKinds";
import { structuredKinds } from "./structured/structuredKinds";
import { textKinds } from "./text/textKinds";
import { uploadKinds } from "./uploads/uploadKinds";

/** Every kind of form field. Light parts load with the forms. */
const fieldKinds: Readonly<Record<FieldKind, FieldKindRecord>> = {
  ...textKinds,
  ...choiceKinds,
  ...dateKinds,
  ...readonlyKinds,
  ...entityKinds,
  ...structuredKinds,
  ...uploadKinds,
};

const unknownKind: FieldKindRecord = { Part: KindName, samples: [] };

/** Kinds come from stored documents. One that this client doesn't know has no input. */
export function fieldKindOf(name: string = FieldKind.FIELD): FieldKindRecord {
  return Object.hasOwn(fieldKinds, name) ? fieldKinds[name as FieldKind] : unknownKind;
}
