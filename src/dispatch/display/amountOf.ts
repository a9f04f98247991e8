import { unmistakable } from "../../core/support/numbers/numbers";
import { shownNumber } from "../../expressions/templates/shownNumber";
import { Tracker } from "../trackers/Tracker";
import type { DisplayProperty } from "./DisplayProperty";

/** What was computed is a text for its reader already: a German's "1.234" would be little more than one. */
export const isComputed = (property: DisplayProperty): boolean =>
  Tracker.getAttr("captureAs", property) === "compute";

/** The number to calculate with that a shown value stands for, or NaN. */
export const amountOf = (value: unknown, property: DisplayProperty): number =>
  shownNumber(isComputed(property) ? unmistakable(String(value)) : value);

/** Number formats of a template read the value as a number, others show it as it is. */
const numberFormat = /\b(numeral|abs|time)\b/;

export const writesNumber = ({ $template }: DisplayProperty): boolean => numberFormat.test($template ?? "");
