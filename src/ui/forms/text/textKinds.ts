import { lazyPart } from "../../kinds/lazyPart";
import type { FieldKindRecord } from "../FieldKindRecord";
import FormTextField from "../FormTextField";
import AutoNameField from "./AutoNameField";
import BlockTextField from "./BlockTextField";
import CodeTextField from "./CodeTextField";
import EmailField from "./EmailField";
import HandleField from "./HandleField";
import JsonTextField from "./JsonTextField";
import NumericField from "./NumericField";
import { CodeDisplay, IconDisplay, JsonDisplay } from "./textDisplays";

export const textKinds = {
  field: { Part: FormTextField, samples: [{ title: "Text", value: "Morning run" }] },
  email: { Part: EmailField, samples: [{ title: "E-mail", value: "mia.berger@example.org" }] },
  phone: {
    Part: lazyPart(() => import("./PhoneField")),
    Display: lazyPart(() => import("./PhoneDisplay")),
    samples: [{ title: "Phone", value: "+44 20 7946 0000" }],
  },
  numeric: { Part: NumericField, samples: [{ title: "Number", value: 12.5 }] },
  handle: { Part: HandleField, samples: [{ title: "Handle", value: "morning-run" }] },
  autoName: { Part: AutoNameField, samples: [{ title: "Name with a proposal", value: "Calm Harbor" }] },
  icon: {
    Part: lazyPart(() => import("./IconField")),
    Display: IconDisplay,
    samples: [{ title: "Icon", value: "star" }],
  },
  cron: {
    Part: lazyPart(() => import("../cron/CronField")),
    Display: lazyPart(() => import("../cron/CronDisplay")),
    samples: [{ title: "Schedule", value: "0 8 * * 1-5" }],
  },
  block: {
    Part: BlockTextField,
    Display: lazyPart(() => import("./BlockDisplay")),
    samples: [{ title: "Block of text", value: "Warm up slowly.\nStretch afterwards.", config: { rows: 3 } }],
  },
  code: {
    Part: CodeTextField,
    Display: CodeDisplay,
    samples: [{ title: "Code", value: ["user is admin", "or user is trainer"] }],
  },
  jsonText: {
    Part: JsonTextField,
    Display: JsonDisplay,
    samples: [{ title: "JSON as text", value: '{\n  "days": 5\n}' }],
  },
} satisfies Record<string, FieldKindRecord>;
