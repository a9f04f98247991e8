/*
 * Assigns a React component to each form field kind, or null where a kind has no input. Small
 * widgets are imported directly, while larger ones are wrapped in `lazy` and fetched when first
 * drawn, so a form needs a Suspense boundary above them. Several kinds share a component: `field`,
 * `cron` and `icon` are all plain text inputs. The closing `satisfies` makes a missing or surplus
 * kind a compile error, and the cast after it widens the type, so that a lookup gives a widget or
 * null.
 */
import { type ComponentType, lazy } from "react";
import { retriable } from "../components/retriable";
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

/**
 * All widgets take the same props, which lets a form draw whichever one it looked up without
 * knowing the kind. The table's values may also be null, and React throws when asked to draw null
 * as a component, so check the result of a lookup first.
 */
export type FieldWidget = ComponentType<FieldWidgetProps>;

/**
 * Starts the import only when a lazy widget calls it. Eight kinds pick their component from this
 * one module, and `lazy` wants an object with a `default`, hence the small async wrappers in the
 * table. React keeps what a lazy loader settles on, a rejection included, and each loader goes
 * through `retriable` before `lazy` gets it.
 */
const entityFields = () => import("./entities/entityFields");
/**
 * Serves `date` and `timeOffset`. `dateReadonly` does without it, since it draws the plain
 * `ReadonlyField`, so a form that only shows dates never loads this module.
 */
const dateFields = () => import("./dates/dateFields");
/**
 * Serves `attachment` and `attachmentId`; whichever is drawn first loads the module for both.
 */
const uploadFields = () => import("./uploads/uploadFields");

/** The widget of each kind; null for kinds that are only ever shown. Light widgets load with the forms. */
export const fieldWidgets = {
  field: FormTextField,
  email: EmailField,
  code: CodeTextField,
  json: lazy(retriable(() => import("./structured/JsonEditorField"))),
  readonly: ReadonlyField,
  dropdown: DropdownField,
  status: StatusSwitch,
  entitystatus: StatusSwitch,
  block: BlockTextField,
  numeric: NumericField,
  timezone: TimeZoneSelect,
  cron: FormTextField,
  color: lazy(retriable(() => import("./structured/ColorField"))),
  icon: FormTextField,
  handle: HandleField,
  checkbox: CheckboxListField,
  radio: RadioField,
  map: KeyedSelectField,
  image: null,
  phone: null,
  date: lazy(retriable(async () => ({ default: (await dateFields()).DateField }))),
  dateReadonly: ReadonlyField,
  url: null,
  listScript: lazy(retriable(async () => ({ default: (await entityFields()).ScriptListField }))),
  orgs: lazy(retriable(async () => ({ default: (await entityFields()).OrgsField }))),
  language: LanguageField,
  timeOffset: lazy(retriable(async () => ({ default: (await dateFields()).TimeOffsetField }))),
  hidden: HiddenField,
  chips: lazy(retriable(() => import("./structured/ChipsField"))),
  grouping: lazy(retriable(() => import("./structured/GroupingField"))),
  groups: lazy(retriable(async () => ({ default: (await entityFields()).GroupsField }))),
  trackers: lazy(retriable(async () => ({ default: (await entityFields()).TrackersField }))),
  swimlanes: lazy(retriable(async () => ({ default: (await entityFields()).SwimlanesField }))),
  attachment: lazy(retriable(async () => ({ default: (await uploadFields()).AttachmentField }))),
  fieldList: lazy(retriable(() => import("./structured/FieldListField"))),
  richText: lazy(retriable(() => import("./structured/RichTextField"))),
  pluck: PluckField,
  help: HelpField,
  join: null,
  jsonText: JsonTextField,
  radioList: RadioListField,
  boolean: BooleanField,
  programKinds: lazy(retriable(async () => ({ default: (await entityFields()).ProgramKindsField }))),
  attachmentId: lazy(retriable(async () => ({ default: (await uploadFields()).AttachmentIdField }))),
  table: lazy(retriable(() => import("./structured/TableField"))),
  layouts: lazy(retriable(async () => ({ default: (await entityFields()).LayoutsField }))),
  autoName: AutoNameField,
  select: KeyedSelectField,
  childKeys: lazy(retriable(() => import("./structured/ChildKeysField"))),
  popup: PopupField,
  layoutPreview: lazy(retriable(async () => ({ default: (await entityFields()).LayoutPreviewField }))),
} satisfies Record<FieldKind, FieldWidget | null> as Record<FieldKind, FieldWidget | null>;
