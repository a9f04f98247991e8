import { type ComponentType, lazy } from "react";
import BooleanField from "./choice/BooleanField";
import CheckboxListField from "./choice/CheckboxListField";
import DropdownField from "./choice/DropdownField";
import KeyedSelectField from "./choice/KeyedSelectField";
import LanguageField from "./choice/LanguageField";
import PluckField from "./choice/PluckField";
import RadioField from "./choice/RadioField";
import RadioListField from "./choice/RadioListField";
import StatusSwitch from "./choice/StatusSwitch";
import type { FieldKind } from "./FieldKind";
import type { FieldWidgetProps } from "./FieldWidgetProps";
import FormTextField from "./FormTextField";
import ReadonlyField from "./ReadonlyField";
import HelpField from "./structured/HelpField";
import HiddenField from "./structured/HiddenField";
import PopupField from "./structured/PopupField";
import TimeZoneSelect from "./TimeZoneSelect";
import AutoNameField from "./text/AutoNameField";
import BlockTextField from "./text/BlockTextField";
import CodeTextField from "./text/CodeTextField";
import EmailField from "./text/EmailField";
import HandleField from "./text/HandleField";
import JsonTextField from "./text/JsonTextField";
import NumericField from "./text/NumericField";

export type FieldWidget = ComponentType<FieldWidgetProps>;

const entityFields = () => import("./entities/entityFields");
const dateFields = () => import("./dates/dateFields");
const uploadFields = () => import("./uploads/uploadFields");

/** The widget of each kind; null for kinds that are only ever shown. Light widgets load with the forms. */
export const fieldWidgets = {
  field: FormTextField,
  email: EmailField,
  code: CodeTextField,
  json: lazy(() => import("./structured/JsonEditorField")),
  readonly: ReadonlyField,
  dropdown: DropdownField,
  status: StatusSwitch,
  entitystatus: StatusSwitch,
  block: BlockTextField,
  numeric: NumericField,
  timezone: TimeZoneSelect,
  cron: FormTextField,
  color: lazy(() => import("./structured/ColorField")),
  icon: FormTextField,
  handle: HandleField,
  checkbox: CheckboxListField,
  radio: RadioField,
  map: KeyedSelectField,
  image: null,
  phone: null,
  date: lazy(async () => ({ default: (await dateFields()).DateField })),
  dateReadonly: ReadonlyField,
  url: null,
  listScript: lazy(async () => ({ default: (await entityFields()).ScriptListField })),
  orgs: lazy(async () => ({ default: (await entityFields()).OrgsField })),
  language: LanguageField,
  timeOffset: lazy(async () => ({ default: (await dateFields()).TimeOffsetField })),
  hidden: HiddenField,
  chips: lazy(() => import("./structured/ChipsField")),
  grouping: lazy(() => import("./structured/GroupingField")),
  groups: lazy(async () => ({ default: (await entityFields()).GroupsField })),
  trackers: lazy(async () => ({ default: (await entityFields()).TrackersField })),
  swimlanes: lazy(async () => ({ default: (await entityFields()).SwimlanesField })),
  attachment: lazy(async () => ({ default: (await uploadFields()).AttachmentField })),
  fieldList: lazy(() => import("./structured/FieldListField")),
  richText: lazy(() => import("./structured/RichTextField")),
  pluck: PluckField,
  help: HelpField,
  join: null,
  jsonText: JsonTextField,
  radioList: RadioListField,
  boolean: BooleanField,
  programKinds: lazy(async () => ({ default: (await entityFields()).ProgramKindsField })),
  attachmentId: lazy(async () => ({ default: (await uploadFields()).AttachmentIdField })),
  table: lazy(() => import("./structured/TableField")),
  layouts: lazy(async () => ({ default: (await entityFields()).LayoutsField })),
  autoName: AutoNameField,
  select: KeyedSelectField,
  childKeys: lazy(() => import("./structured/ChildKeysField")),
  popup: PopupField,
  layoutPreview: lazy(async () => ({ default: (await entityFields()).LayoutPreviewField })),
} satisfies Record<FieldKind, FieldWidget | null> as Record<FieldKind, FieldWidget | null>;
