/*
 * Registers the input cells: each entry pairs a component with sample cells and, where it has
 * settings to check, their shapes and needs. The plain form fields share one component and go
 * through one helper, so they differ only in title and options, while chooser, compute, generate
 * and QR are written out. The imports sit in arrow functions, so a component's code is fetched
 * only once load is called.
 */
import { cellKind } from "../CellKind";
import type { MarkupCellConfig } from "../MarkupCellConfig";
import type { FieldSettings } from "./MarkupField";

/**
 * Shared by the samples that pick from options. Passing it to field() is also what adds the option
 * paths to a kind's needs.
 */
const choices = [
  { display: "Morning", value: "morning" },
  { display: "Evening", value: "evening" },
];

/** Each kind of form field that pages offer is a cell. */
const field = (title: string, form: FieldSettings["form"] = {}) => {
  // The property comes from the title, so "Time of day" becomes "time-of-day". The given form is
  // spread last, so a property in it would win over the derived one.
  const sample: MarkupCellConfig & FieldSettings = {
    title,
    display: { span: 4 },
    form: { property: title.toLowerCase().replaceAll(" ", "-"), ...form },
  };
  // Needs depend on the sample: "Nickname" has no enum and needs only form.property, while "Alarm"
  // with choices also gets the nested list of option paths.
  return cellKind({
    load: () => import("./MarkupField"),
    shapes: { form: "a record", "form.enum": "a list" },
    needs: form.enum ? ["form.property", ["form.opts.enum", "form.opts", "form.enum"]] : ["form.property"],
    showsRest: true,
    samples: [sample],
  });
};

/** Cells that write what a member enters into the page's shared values. */
export const inputKinds = {
  chooser: cellKind({
    load: () => import("./MarkupChooser"),
    shapes: { chooser: "a list of records", name: "a text" },
    needs: ["chooser", "name"],
    samples: [
      {
        name: "diet",
        display: { span: 4 },
        chooser: [
          { title: "Light", value: "light" },
          { title: "Hearty", value: "hearty" },
        ],
      },
    ],
  }),
  compute: cellKind({
    load: () => import("./MarkupCompute"),
    shapes: {
      rules: "a list of records",
      expressions: "a list of records",
      behaviors: "a list of records",
      save: "a record",
    },
    samples: [{ display: { span: 4 }, options: { visual: true, button: "Done" } }],
  }),
  generate: cellKind({
    load: () => import("./MarkupGenerate"),
    shapes: { generate: "a record", "generate.template": "a record", "generate.seed": "a list" },
    needs: ["generate.template"],
    samples: [
      {
        display: { span: 6 },
        generate: {
          popup: {
            title: "Exercise",
            $data: { source: [{ value: "squats", display: "Squats", $template: "set" }] },
          },
          template: {
            set: [
              {
                title: "{title}: times",
                $api: "{metric}_dynamic_{index}_times",
                $capture: { as: "number" },
              },
            ],
          },
          seed: ["squats"],
        },
      },
    ],
  }),
  QR: cellKind({ load: () => import("./MarkupQR"), samples: [{ title: "Check in", display: { span: 4 } }] }),
  field: field("Nickname"),
  timezone: field("Time zone"),
  color: field("Colour"),
  date: field("First day"),
  attachment: field("File"),
  block: field("Notes"),
  select: field("Time of day", { enum: choices }),
  radio: field("When", { enum: choices }),
  radioList: field("When best", { enum: choices }),
  time: field("Alarm"),
  checkbox: field("Reminders", { enum: choices }),
  phone: field("Phone"),
  boolean: field("Newsletter"),
  dropdown: field("Session", { enum: choices }),
};
