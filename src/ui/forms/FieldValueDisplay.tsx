import { Box, Link } from "@mui/material";
import { type ComponentType, type ReactNode, Suspense, useMemo } from "react";
import { FormattedMessage } from "react-intl";
import { isMissing } from "../../core/support/isMissing";
import { atTime } from "../../core/support/minutesOfDay";
import { capitalized } from "../../core/support/texts";
import { Util } from "../../core/support/Util";
import FaIcon from "../components/FaIcon";
import { IconColorTable } from "../components/IconColorTable";
import { lazyPart } from "../kinds/lazyPart";
import RichTextView from "../text/RichTextView";
import { CountryCodes } from "./CountryCodes";
import { chosenText } from "./choice/chosenText";
import { FieldKind } from "./FieldKind";
import type { FieldConfig } from "./FieldSpec";
import { LanguageList } from "./LanguageList";
import SecretText from "./readonly/SecretText";
import RecordTable from "./structured/RecordTable";
import { asText } from "./text/asText";
import { dateText } from "./text/dateText";
import { describeCron } from "./text/describeCron";

export type FieldValueDisplayProps = {
  display?: FieldKind | (string & {});
  value?: unknown;
  opts?: Pick<FieldConfig, "transform" | "format" | "zone"> | null;
  /** What the field offers: a choice is shown by the name that it has there. */
  choices?: unknown;
  /** The field's settings. */
  config?: FieldConfig;
  defaultValue?: unknown;
  /** The record that has the value. */
  record?: unknown;
  field?: string;
  label?: unknown;
};

type Display = ComponentType<FieldValueDisplayProps>;

const EntityName = lazyPart<FieldValueDisplayProps>(() => import("./entities/EntityName"));

/** A stored value to read, written the way its kind of field is understood. */
export default function FieldValueDisplay(props: FieldValueDisplayProps) {
  const { display: kind = "", value, defaultValue } = props;
  const name = chosenText(kind, isMissing(value) ? defaultValue : value, props);
  if (name !== undefined) return <>{name}</>;
  const Display = Object.hasOwn(displays, kind) ? displays[kind]! : TextDisplay;
  return <Display {...props} />;
}

const displays: Partial<Record<string, Display>> = {
  [FieldKind.STATUS]: ({ value }) => (
    <StatusDisplay
      isActive={value === "active"}
      otherwise={<FormattedMessage id="admin.dashboard.retired" defaultMessage="Retired" />}
    />
  ),
  [FieldKind.ESTATUS]: ({ value }) => (
    <StatusDisplay
      isActive={value === "active"}
      otherwise={<FormattedMessage id="status.disabled" defaultMessage="Disabled" />}
    />
  ),
  [FieldKind.ICON]: ({ value }) => (
    <>
      <FaIcon icon={IconColorTable.iconClass(asText(value)) ?? ""} className="me-2" />
      {asText(value)}
    </>
  ),
  [FieldKind.COLOR]: ColorDisplay,
  [FieldKind.IMAGE]: ({ value }) => (value ? <img src={asText(value)} alt="" height={32} /> : null),
  [FieldKind.PHONE]: PhoneDisplay,
  [FieldKind.URL]: UrlDisplay,
  [FieldKind.CRON]: ({ value }) => (
    <>{Util.exists(value) ? (describeCron(asText(value)) ?? asText(value)) : "---"}</>
  ),
  [FieldKind.CODE]: ({ value }) => (
    <Box component="span" sx={{ fontFamily: "monospace", fontSize: "90%", overflowWrap: "anywhere" }}>
      {value ? asText(value) : "---"}
    </Box>
  ),
  [FieldKind.READONLY]: ({ value, config }) => {
    if (value && config?.isSecret) return <SecretText>{asText(value)}</SecretText>;
    return <Muted>{value ? asText(value) : "---"}</Muted>;
  },
  [FieldKind.DATE]: DateDisplay,
  [FieldKind.DATE_READONLY]: DateDisplay,
  [FieldKind.LANGUAGES]: ({ value }) => <>{value ? LanguageList.languages()[asText(value)] : "---"}</>,
  [FieldKind.GROUPS]: EntityDisplay,
  [FieldKind.LAYOUTS]: EntityDisplay,
  [FieldKind.LIST_SCRIPT]: EntityDisplay,
  [FieldKind.PROGRAM_KINDS]: EntityDisplay,
  [FieldKind.SWIMLANES]: EntityDisplay,
  [FieldKind.TRACKERS]: EntityDisplay,
  [FieldKind.WIKI_PAGES]: EntityDisplay,
  [FieldKind.MANAGED_CHANNELS]: EntityDisplay,
  [FieldKind.TIME_OFFSET]: ({ value }) => <>{isMissing(value) ? "---" : atTime(Number(value))}</>,
  [FieldKind.JSON_TEXT]: JsonDisplay,
  [FieldKind.JOIN]: ({ value }) => <Muted>{Array.isArray(value) ? value.join(", ") : asText(value)}</Muted>,
  [FieldKind.BLOCK]: (props) => <RichTextView text={asText(transformed(props) || props.defaultValue)} />,
};

function EntityDisplay(props: FieldValueDisplayProps) {
  if (!Util.exists(props.value)) return <TextDisplay {...props} />;
  return (
    <Suspense>
      <EntityName {...props} />
    </Suspense>
  );
}

function TextDisplay(props: FieldValueDisplayProps) {
  return <>{asText(transformed(props) || props.defaultValue || "---")}</>;
}

function transformed({ value, opts }: FieldValueDisplayProps): unknown {
  if (!value || opts?.transform !== "capitalize") return value;
  return capitalized(asText(value));
}

function StatusDisplay({ isActive, otherwise }: { isActive: boolean; otherwise: ReactNode }) {
  return (
    <>
      <FaIcon icon={isActive ? "fas fa-check" : "fas fa-times"} className="me-2" />
      {isActive ? <FormattedMessage id="admin.dashboard.active" defaultMessage="Active" /> : otherwise}
    </>
  );
}

function ColorDisplay({ value }: FieldValueDisplayProps) {
  return (
    <Box component="span" sx={{ display: "inline-flex", alignItems: "center", gap: 1 }}>
      <Box
        component="span"
        sx={{ width: 18, height: 18, borderRadius: "50%", border: "1px solid #999" }}
        style={{ backgroundColor: IconColorTable.colorHex(asText(value)) }}
      />
      {asText(value)}
    </Box>
  );
}

function PhoneDisplay({ value }: FieldValueDisplayProps) {
  if (!value) return <>---</>;
  const country = CountryCodes.matchCountry(Util.processInternationalCodes(asText(value)));
  return (
    <>
      <bdi dir="ltr">{asText(value)}</bdi> [ {country?.name ?? "unknown"} ]
    </>
  );
}

function UrlDisplay({ value }: FieldValueDisplayProps) {
  const url = asText(value);
  const shown = url.length > 60 ? `${url.slice(0, 57)}...` : url;
  // An address that is no web address ("javascript:") stays a text.
  if (!/^(https?:)?\/\/|^[^:]*$/i.test(url.trim())) return <>{shown}</>;
  return (
    <Link href={url} target="_blank" rel="noopener noreferrer" sx={{ overflowWrap: "anywhere" }}>
      {shown}
    </Link>
  );
}

function DateDisplay({ value, opts, record }: FieldValueDisplayProps) {
  return <>{value ? dateText(value, opts ?? undefined, record) : "----"}</>;
}

function JsonDisplay({ value }: FieldValueDisplayProps) {
  const record = useMemo(() => Util.safeParse(asText(value)), [value]);
  return value ? <RecordTable record={record} /> : null;
}

function Muted({ children }: { children: string }) {
  return (
    <Box component="span" sx={{ color: "text.secondary" }}>
      {children}
    </Box>
  );
}
