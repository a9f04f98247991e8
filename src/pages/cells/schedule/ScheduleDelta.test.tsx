import { render } from "@testing-library/react";
import type { PropsWithChildren } from "react";
import { IntlProvider } from "react-intl";
import { expect, test } from "vitest";
import ScheduleDelta from "./ScheduleDelta";

const wrapper = ({ children }: PropsWithChildren) => <IntlProvider locale="en">{children}</IntlProvider>;

test.each([
  ["8.25000-9.00000", "8:15-9:00am 45 minutes"],
  ["8.50000-10.08333", "8:30-10:05am 1 hour 35 minutes"],
])("%s is shown as long as it is", (value, shown) => {
  expect(render(<ScheduleDelta value={value} />, { wrapper }).container.textContent).toBe(shown);
});
