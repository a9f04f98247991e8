/** What was chosen from a list is stored as a record; people know it by the words that stand there. */
export function choiceLabel(value: object): string | undefined {
  const { label } = value as { label?: unknown };
  return typeof label === "string" ? label : undefined;
}
