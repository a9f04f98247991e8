/*
 * Lists the field kinds that show something or work unseen, each with the component for a form
 * (`Part`), often one for a bare value (`Display`), and samples. Kinds that a form can't fill in
 * share `KindName` as their part and differ in their display alone.
 */
import { DateDisplay } from "../dates/dateDisplays";
import { defaultWhileEmpty, type FieldKindRecord } from "../FieldKindRecord";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import HelpField from "./HelpField";
import KindName from "./KindName";
import PopupField from "./PopupField";
import ReadonlyField from "./ReadonlyField";
import { ImageDisplay, JoinDisplay, ReadonlyDisplay, UrlDisplay } from "./readonlyDisplays";

/**
 * `satisfies` checks every record but keeps the exact keys in the type, which an annotation as
 * `Record<string, …>` would lose.
 */
export const readonlyKinds = {
  readonly: {
    Part: ReadonlyField,
    Display: ReadonlyDisplay,
    samples: [{ title: "Duration", value: "45 minutes" }],
  },
  dateReadonly: {
    Part: ReadonlyField,
    Display: DateDisplay,
    // Gives the zone named in the config, or an empty list without one.
    reads: ({ config }: FieldWidgetProps) => (config?.zone ? [config.zone] : []),
    samples: [{ title: "Created", value: "2026-03-14T09:30:00Z" }],
  },
  help: {
    Part: HelpField,
    samples: [{ title: "Help", config: { help: "A member sees this text below the title." } }],
  },
  popup: { Part: PopupField, samples: [{ title: "Popup", value: "Rest day" }] },
  // Brings a fixed value into the document.
  hidden: {
    // Draws nothing, so `start` is what gives this kind its effect.
    Part: () => null,
    start: defaultWhileEmpty,
    samples: [{ title: "Hidden (nothing to see)", default: 1 }],
  },
  // The rest is only ever shown, by `FieldValueDisplay`.
  image: {
    Part: KindName,
    Display: ImageDisplay,
    samples: [{ title: "Image", value: "/static/logo/carvoni/color.svg" }],
  },
  url: {
    Part: KindName,
    Display: UrlDisplay,
    samples: [{ title: "Address", value: "https://example.org/a/rather/long/way/to/the/page/that/is/meant" }],
  },
  join: {
    Part: KindName,
    Display: JoinDisplay,
    samples: [{ title: "Joined", value: ["running", "outdoors"] }],
  },
} satisfies Record<string, FieldKindRecord>;
