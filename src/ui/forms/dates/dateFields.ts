export { default as DateField } from "./DateField";
export { default as TimeOffsetField } from "./TimeOffsetField";
