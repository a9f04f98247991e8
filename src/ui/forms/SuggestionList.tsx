import { type ComponentProps, useLayoutEffect } from "react";

/**
 * The list of every field that suggests something, by the theme. A screen reader's press moves the focus to whatever can
 * have it, and the list would close before anything is chosen. The arrow keys skip suggestions without the attribute.
 */
export default function SuggestionList(list: ComponentProps<"ul">) {
  useLayoutEffect(() => {
    for (const suggestion of document.querySelectorAll(`[id="${list.id}"] [tabindex="-1"]`))
      suggestion.setAttribute("tabindex", "none");
  });
  return <ul {...list} />;
}
