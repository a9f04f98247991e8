export function arrayMove<T>(list: T[], from: number, to: number): T[] {
  while (list.length <= to) list.push(undefined as T);
  list.splice(to, 0, list.splice(from, 1)[0]!);
  return list;
}
