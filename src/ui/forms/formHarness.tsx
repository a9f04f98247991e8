/*
 * Renders a `FormFieldList` for tests and plays the screen around it: a change is logged, then
 * applied to the document held in state, and the form is drawn again with the result. Tests act
 * through `user` and then look at `changes` for what fields reported and at `document()` for what
 * came of it. Importing the module also raises Testing Library's waiting time for the whole test
 * file.
 */
import { configure } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { useState } from "react";
import { setPath } from "../../core/support/documents/paths";
import { renderWithTexts } from "../../locales/renderWithTexts";
import type { FieldSpec } from "./FieldSpec";
import FormFieldList, { type FormFieldListProps } from "./FormFieldList";

// Widgets load on first use, which takes a while on a busy machine.
configure({ asyncUtilTimeout: 10_000 });

/**
 * May name any prop of the list, but `form`, `data` and `onChange` come after the spread in
 * `Form`, so the harness's own values win over these.
 */
type Setting = Partial<FormFieldListProps>;

type FormProps = {
  form: FieldSpec[];
  data: object;
  setting?: Setting;
  onChange: (path: string, value: unknown) => void;
  onDraw: (document: object) => void;
};

function Form({ form, data, setting, onChange, onDraw }: FormProps) {
  // `data` is only the starting document; new `data` in a later render would not replace what the
  // state holds.
  const [document, setDocument] = useState(data);
  // Runs on every render, which is how the latest document gets out of React's state to the test.
  onDraw(document);
  return (
    <FormFieldList
      {...setting}
      form={form}
      data={document}
      onChange={(path, value) => {
        onChange(path, value);
        // The path "." stands for the whole document, so the value replaces it. Other paths are
        // set on `before` and not on the drawn `document`, so that two changes in one event both
        // survive.
        setDocument((before) => (path === "." ? (value as object) : setPath(before, path, value)));
      }}
    />
  );
}

/** For tests: a form that applies every change to its document, as the screens do, and remembers them. */
export function openForm(
  form: FieldSpec[],
  data: object = {},
  setting: Setting = {},
  messages: Record<string, string> = {},
) {
  const changes: [path: string, value: unknown][] = [];
  let current = data;
  const view = renderWithTexts(
    <Form
      form={form}
      data={data}
      setting={setting}
      onChange={(...change) => changes.push(change)}
      onDraw={(document) => {
        current = document;
      }}
    />,
    messages,
  );
  // `document` is a function because `current` is reassigned with each render; a plain property
  // would stay at the first document. `changes` can be handed out as it is, since it is one array
  // that grows.
  return { ...view, changes, user: userEvent.setup(), document: () => current as Record<string, unknown> };
}
