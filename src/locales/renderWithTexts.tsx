import { type RenderResult, render } from "@testing-library/react";
import type { ReactNode } from "react";
import { IntlProvider } from "react-intl";

/** For tests: draws what a screen shows, now and when it is drawn again, with its own default texts. */
export function renderWithTexts(element: ReactNode, messages: Record<string, string> = {}): RenderResult {
  return render(element, {
    wrapper: ({ children }) => (
      <IntlProvider locale="en" messages={messages} onError={() => {}}>
        {children}
      </IntlProvider>
    ),
  });
}
