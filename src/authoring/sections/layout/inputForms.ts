/*
 * Maps each kind of input cell to its label, its look in the editor and the form of its settings.
 * Forms are chosen by key here, so their fields need no condition on `tile`. Kinds with the same
 * settings point to the same array, and the two payment cells append the same booking fields, so
 * an edit to a shared list changes several cells at once. `satisfies` checks each entry against
 * `CellForm` yet keeps the exact keys in the type of the export. The order of the keys matters, as
 * the palette follows it.
 */
import { FieldKind } from "../../../ui/forms/FieldKind";
import type { FieldSpec } from "../../../ui/forms/FieldSpec";
import { condition } from "../condition";
import { table } from "../table";
import { leadsIntoCall, tracker } from "../trackerFields";
import { ActionForm } from "./ActionForm";
import { type CellForm, tall } from "./CellForm";
import { body, inJson } from "./sharedFields";

/**
 * The whole form of nine kinds, from `field` and `date` to `attachment`, and the beginning of
 * `chosen`. From the shared `condition` only `config` is taken, because path and title differ
 * here. `help` stands after the spread so that this example replaces one that `condition.config`
 * may bring; in the other order the shared text could win.
 */
const entered: readonly FieldSpec[] = [
  { path: "form.property", resource: "admin.form.property" },
  { path: "form.default", title: "Default" },
  {
    path: "form.condition",
    title: "Condition on the other fields",
    config: { ...condition.config, help: "For example: values.sport is rowing" },
  },
];

/**
 * Extends `entered` instead of repeating it, so a choice cell has the same first three fields as a
 * plain one, followed by its choices and their sorting. Five kinds use it: `select`, `radio`,
 * `radioList`, `checkbox` and `dropdown`. A field added to `entered` shows up in these as well.
 */
const chosen: readonly FieldSpec[] = [
  ...entered,
  {
    path: "form.opts.enum",
    resource: "admin.form.opts.enum",
    ...table(["Display", "display"], ["Value", "value"]),
  },
  { path: "form.config.sort", title: "Sorts the choices by name", kind: FieldKind.BOOLEAN, default: true },
];

/**
 * Belongs to one product, in both the store and the card form. It is a bare number: the currency
 * is set once for the whole cell, at `options.currency`, so products in one cell cannot differ in
 * it.
 */
const amount: FieldSpec = { path: "amount", title: "Amount", kind: FieldKind.NUMERIC };
/**
 * Like `amount`, its path starts at a product, not at the cell: the first product's text ends up
 * at `products[0].label`. Both payment cells share it, so renaming the path would change where
 * each of them keeps the text.
 */
const label: FieldSpec = { path: "label", title: "Text of the button" };

/** What members can buy in the app store, by the ids that the products have there. */
const StoreProductForm: readonly FieldSpec[] = [
  label,
  amount,
  { path: "id", title: "Product id in the store" },
  { path: "description", resource: "form.description" },
];

/** Where the platform books what members have paid. */
const credited: readonly FieldSpec[] = [
  tracker("options.tracker", "Tracker of the payment", "id"),
  { path: "options.account", title: "Account" },
  { path: "options.currency", title: "Currency (such as usd)" },
  { path: "options.billing", title: "Billing code" },
];

/**
 * Shared by five kinds that have no icon of their own: `field`, `block`, `checkbox`, `timezone`
 * and `chooser`.
 */
const box = "fal fa-rectangle-wide";
/**
 * The palette group of the four cells that do more than take one value: `actions`, `compute`,
 * `groups` and `scheduleResource`. They have to write `palette: behavior` in full, as the
 * shorthand means the other group.
 */
const behavior = "admin.module.behavior";
/**
 * The name has to match the property, because ten entries, from `field` to `boolean`, use the
 * shorthand `palette`. Renaming the constant alone would break them. The kinds from `dropdown` on
 * set no palette at all.
 */
const palette = "admin.module.entry";

/** Cells with which members do or enter something, in the order of the palette. */
export const inputForms = {
  actions: {
    resource: "menu.actions",
    palette: behavior,
    icon: "fal fa-bolt",
    height: tall,
    form: [
      {
        path: "options.layout",
        title: "Look",
        kind: FieldKind.DROPDOWN,
        opts: ["rows", "grid", "tile", "round", "buttons"],
      },
      { path: "actions", title: "Actions", kind: FieldKind.FIELD_LIST, opts: ActionForm },
    ],
  },
  compute: {
    resource: "admin.module.compute",
    palette: behavior,
    icon: "fal fa-server",
    form: [
      {
        path: "options.visual",
        resource: "admin.form.options.visual",
        kind: FieldKind.DROPDOWN,
        opts: ["none", "save"],
      },
      {
        path: "rules",
        resource: "admin.form.rules",
        ...table(["Rule", "text"], ["Set", "key"], ["If true", "success"], ["If false", "fail"]),
      },
      { path: "expressions", resource: "admin.form.resource", ...table(["Rule", "text"], ["Set", "key"]) },
      tracker("save.tracker", "Save as an entry of", "id"),
    ],
  },
  groups: {
    resource: "admin.menu.groups",
    palette: behavior,
    icon: "fal fa-users",
    height: tall,
    form: [body, { path: "empty", title: "Text without groups", kind: FieldKind.BLOCK }],
  },
  scheduleResource: {
    title: "Booking",
    palette: behavior,
    icon: "fal fa-calendar-check",
    height: tall,
    form: [
      {
        path: "opts.dispatch.trackerId",
        title: "Tracker of the appointment",
        kind: FieldKind.TRACKERS,
        config: { allowClear: true, help: leadsIntoCall },
      },
      {
        path: "opts.dispatch.participants",
        title: "Who is booked",
        kind: FieldKind.PARTICIPANTS,
        config: {
          help: "They find it in a calendar of the menu whose query is: all users, all security, given events participant [$context]",
        },
      },
      {
        path: "opts.query",
        title: "Entries that the calendar shows",
        kind: FieldKind.CODE,
        config: {
          help: "Without a query, not even bookings are shown. For example: given user [$context], all trackers",
        },
      },
    ],
  },

  field: { resource: "admin.module.textfield", palette, icon: box, form: entered },
  block: { resource: "admin.module.textblock", palette, icon: box, form: entered },
  select: { resource: "admin.module.dropdown", palette, icon: "fal fa-chevron-down", form: chosen },
  date: { resource: "admin.module.datepicker", palette, icon: "fal fa-calendar-day", form: entered },
  phone: { resource: "search.filter.phone", palette, icon: "fal fa-mobile", form: entered },
  time: { resource: "admin.module.timeEntry", palette, icon: "fal fa-clock", form: entered },
  radio: { resource: "admin.module.radiobuttons", palette, icon: "fal fa-circle", form: chosen },
  radioList: {
    resource: "admin.module.radiolist",
    palette,
    icon: "fal fa-circle",
    height: tall,
    form: chosen,
  },
  checkbox: { resource: "admin.module.checkbox", palette, icon: box, form: chosen },
  boolean: { resource: "admin.module.switch", palette, icon: "fal fa-toggle-on", form: entered },

  dropdown: { title: "Dropdown of a list", form: chosen },
  timezone: { title: "Time zone", icon: box, form: entered },
  color: { title: "Color", icon: "fal fa-palette", form: entered },
  attachment: { title: "File to upload", icon: "fal fa-paperclip", form: entered },
  chooser: {
    title: "Chooser",
    icon: box,
    form: [
      { path: "name", resource: "admin.form.property" },
      { path: "chooser", resource: "admin.form.opts.enum", ...table(["Title", "title"], ["Value", "value"]) },
    ],
  },
  randomSuggest: {
    title: "Suggestion",
    form: [
      { path: "actions", title: "Suggestions", ...table(["Activity", "activity"]) },
      tracker("dispatch.tracker", "Opens a new entry of"),
    ],
  },
  generate: { title: "Groups of fields", form: [inJson("generate.template", "Groups and their fields")] },
  QR: { title: "Code scanner", form: [] },
  purchase: {
    title: "Purchase in the app store",
    form: [
      { path: "options.welcome", title: "Text above the products" },
      {
        path: "products",
        title: "Products",
        kind: FieldKind.FIELD_LIST,
        opts: StoreProductForm,
        config: { template: { type: "consumable" } },
      },
      ...credited,
    ],
  },
  stripe: {
    title: "Payment by card",
    form: [
      { path: "products", title: "Products", kind: FieldKind.FIELD_LIST, opts: [label, amount] },
      { path: "options.stripeKey", title: "Publishable key of the payment service" },
      ...credited,
    ],
  },
  callerid: { title: "Caller id", form: [] },
} satisfies Record<string, CellForm>;
